#pragma once

#include <vector>

#include "data/item_ptr.h"

class WorldGameObject;
class WorldZone;

// Goods that were held for a while and must not get lost. The items are handed over for good.
namespace GiveBack {

// Into somebody's inventory, whole and so that quests hear of it, or else onto the ground beside the place,
// where tech points always go. Answers whether he has it.
bool ToBag(const ItemPtr& item, WorldGameObject& owner, WorldGameObject& place);
// Into the player's bag; what does not fit there goes to the storages, or to the ground, as below.
void ToPlayer(const std::vector<ItemPtr>& items, WorldGameObject& place);
// Into the storages of the zone that this object stands in; what they refuse is dropped beside it.
void ToStorages(const std::vector<ItemPtr>& items, WorldGameObject& place);
// The same with the storages of any zone, or of none.
void ToStorages(std::vector<ItemPtr> items, WorldZone* zone, WorldGameObject& place);

}  // namespace GiveBack
