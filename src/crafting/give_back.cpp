/*
 * Finds a home for held items, with the ground as the last resort. ToPlayer passes what the bag
 * leaves over to ToStorages, which passes what the zone leaves over to DropItems.
 */
#include "crafting/give_back.h"

#include "data/item.h"
#include "game/main_game.h"
#include "map/world_zone.h"
#include "world/world_game_object.h"

bool GiveBack::ToBag(const ItemPtr& item, WorldGameObject& owner, WorldGameObject& place) {
    // A tech point skips the inventory attempt altogether, so the answer for it is false.
    if (!item->is_tech_point() && owner.AddToInventory(item)) return true;
    place.DropItem(item);
    return false;
}

void GiveBack::ToPlayer(const std::vector<ItemPtr>& items, WorldGameObject& place) {
    std::vector<ItemPtr> goods = items, left;
    // Null and empty entries are removed from the copy; the caller's list stays as it was.
    std::erase_if(goods, [](const ItemPtr& item) { return !item || item->IsEmpty(); });
    if (goods.empty()) return;
    MainGame::me->player->TryPutToInventory(goods, left);
    ToStorages(left, place);
}

void GiveBack::ToStorages(const std::vector<ItemPtr>& items, WorldGameObject& place) {
    if (!items.empty()) ToStorages(items, place.GetMyWorldZone().get(), place);
}

void GiveBack::ToStorages(std::vector<ItemPtr> items, WorldZone* zone, WorldGameObject& place) {
    if (zone && !items.empty()) zone->PutToAllPossibleInventoriesSmart(items, items);
    if (!items.empty()) place.DropItems(items);
}
