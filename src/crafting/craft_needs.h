#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/item_ptr.h"

// The qualities that the player has chosen for a recipe: an item id at the place of each need, or "".
using MultiqualityIds = std::vector<std::string>;
// What a craft takes in the place of its recipe's needs. An empty list takes nothing; no list takes those.
using OverrideNeeds = std::optional<std::vector<ItemPtr>>;
