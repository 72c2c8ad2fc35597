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

// What pays first for a need of any quality: all that one inventory has, or one quality wherever it lies.
enum class PayBy { Inventory, Quality };

// Shares out the contents of these items, so that no unit is promised twice; none when there is not enough.
// Needs of one certain thing are served first, those of any quality take from what remains. Where the player
// has chosen a quality, its id stands at the place of the need in the third list. The parts stand in the
// order of the needs.
std::optional<std::vector<NeedPart>> ShareOut(std::span<const Item* const> inventories,
                                              std::span<const ItemPtr> needs,
                                              std::span<const std::string> multiquality_ids = {},
                                              int multiplier = 1, PayBy order = PayBy::Inventory);
