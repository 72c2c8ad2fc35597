#pragma once

#include <vector>

#include "data/item_ptr.h"

class WorldGameObject;

// Goods that were held for a while and must not get lost. The items are handed over for good.
namespace GiveBack {

// Into the player's bag; what does not fit there goes to the storages, or to the ground, as below.
void ToPlayer(const std::vector<ItemPtr>& items, WorldGameObject& place);
// Into the storages of the zone that this object stands in; what they refuse is dropped beside it.
void ToStorages(const std::vector<ItemPtr>& items, WorldGameObject& place);

}  // namespace GiveBack
