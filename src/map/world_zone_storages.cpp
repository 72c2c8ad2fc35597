/*
 * Offers the storages of a zone as one and spreads dropped items over them. Both ways of putting
 * away go through Store, which may split a stack and leaves the rest in the item itself, so the
 * next storage is offered only what remains. An item leaves drop_list once a storage has taken the
 * last of it, and what is still there becomes cant_insert.
 */
#include <algorithm>

#include "data/definitions/object_definition.h"
#include "data/inventory.h"
#include "engine/scene/scene_object.h"
#include "game/main_game.h"
#include "map/world_zone.h"
#include "world/world_game_object.h"

namespace {

bool IsStorage(const Ref<WorldGameObject>& wgo) {
    return wgo->obj_def && wgo->obj_def->open_in_multiinventory;
}

// Puts in as many as the storage takes. Answers whether that was all; if not, the item holds the rest.
bool Store(WorldGameObject& storage, const ItemPtr& item) {
    // With 7 pieces and room for 5, a copy of 5 goes in, the item keeps 2 and the answer is false.
    // With no room, or when AddItem refuses, the item is unchanged.
    const int count = std::min(storage.RoomFor(item), item->value);
    if (count < 1 || !storage.data()->AddItem(item->Copy(count))) return false;
    if (count == item->value) return true;
    item->value -= count;
    return false;
}

// Such entries are never offered to a storage. They stay in drop_list and so reach cant_insert.
bool IsNothing(const ItemPtr& item) { return !item || item->IsEmpty(); }

}  // namespace

std::optional<std::vector<Shared<Inventory>>> WorldZone::GetMultiInventory(const Objects& exceptions,
                                                                           PlayerMultiInventory player_mi,
                                                                           bool include_toolbelt) const {
    // Tests the raw list, so this answer comes even when the player was asked for. If there are
    // entries but all of them have gone, the result is an empty list instead.
    if (_wgos->empty()) return std::nullopt;
    std::vector<Shared<Inventory>> inventories;
    bool player_met = false;
    for (const Ref<WorldGameObject>& wgo : Members()) {
        if (wgo->IsWorker() || std::ranges::find(exceptions, wgo) != exceptions.end()) continue;
        if (wgo->is_player() && player_mi == PlayerMultiInventory::ExcludePlayer) continue;
        // Remembers that the player is a member, so that his bag isn't added a second time below.
        player_met |= wgo->is_player();
        if (IsStorage(wgo)) inventories.push_back(Shared<Inventory>::Make(*wgo));
    }
    if (player_mi != PlayerMultiInventory::IncludePlayer || player_met) return inventories;

    const ItemPtr& bag = MainGame::me->player->data();
    inventories.push_back(Shared<Inventory>::Make(bag));
    // The toolbelt comes only together with the bag added here. In the cases that returned above,
    // include_toolbelt changes nothing.
    if (include_toolbelt) inventories.push_back(Inventory::OfToolbelt(*bag));
    return inventories;
}

void WorldZone::PutToAllPossibleInventoriesSmart(std::vector<ItemPtr>& drop_list,
                                                 std::vector<ItemPtr>& cant_insert) {
    Objects storages = Members();
    std::erase_if(storages, std::not_fn(IsStorage));
    // Of two that hold as many, the later one is tried first.
    std::ranges::reverse(storages);
    // erase_if asks about each item once, so the storing can happen inside the question.
    std::erase_if(drop_list, [&](const ItemPtr& item) {
        if (IsNothing(item)) return false;
        Objects in_turn = storages;
        // The order is made anew for each item, since the coefficient depends on it. If A, B and C
        // joined in that order with 2, 5 and 5, the reversed list and the stable sort give C, B,
        // A.
        std::ranges::stable_sort(in_turn, std::greater(), [&](const Ref<WorldGameObject>& storage) {
            return storage->GetItemInsertionCoeff(item);
        });
        return std::ranges::any_of(
            in_turn, [&](const Ref<WorldGameObject>& storage) { return Store(*storage, item); });
    });
    // Overwrites what cant_insert held. If both are one list, this changes nothing.
    cant_insert = drop_list;
}

void WorldZone::PutToAllPossibleInventories(std::vector<ItemPtr>& drop_list,
                                            std::vector<ItemPtr>& cant_insert) {
    for (const Ref<WorldGameObject>& wgo : Members()) {
        // A member without a definition is only reported. IsStorage then turns it down and the
        // loop goes on.
        if (!wgo->obj_def) {
            LogError("Not found object definition for WGO \"", wgo->object().name(),
                     "\", obj_def=", wgo->obj_id);
        }
        if (!IsStorage(wgo)) continue;
        std::erase_if(drop_list, [&](const ItemPtr& item) { return !IsNothing(item) && Store(*wgo, item); });
    }
    cant_insert = drop_list;
}
