#include "crafting/give_back.h"

#include "data/item.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

void GiveBack::ToPlayer(const std::vector<ItemPtr>& items, WorldGameObject& place) {
    std::vector<ItemPtr> goods = items, left;
    std::erase_if(goods, [](const ItemPtr& item) { return !item || item->IsEmpty(); });
    if (goods.empty()) return;
    MainGame::me->player->TryPutToInventory(goods, left);
    ToStorages(left, place);
}

void GiveBack::ToStorages(const std::vector<ItemPtr>& items, WorldGameObject& place) {
    if (items.empty()) return;
    std::vector<ItemPtr> left;
    place.PutToAllPossibleInventories(items, left);
    if (!left.empty()) place.DropItems(left);
}
