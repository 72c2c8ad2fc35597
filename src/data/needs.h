#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "data/item_ptr.h"

// What is taken for one need of a recipe.
struct NeedPart {
    ItemPtr need;
    std::string id;
    int count;
};

// Shares out the contents of these items, so that no unit is promised twice; none when there is not enough.
// Needs of one certain thing come first, those of any quality take from what remains. Where the player has
// chosen a quality, its id stands at the place of the need in the third list.
std::optional<std::vector<NeedPart>> ShareOut(std::span<const Item* const> inventories,
                                              std::span<const ItemPtr> needs,
                                              std::span<const std::string> multiquality_ids = {},
                                              int multiplier = 1);
