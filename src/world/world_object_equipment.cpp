/*
 * Moves items between an object's bag (inventory) and its toolbelt (secondary_inventory), and
 * answers what is worn or wielded. EquipItem and UnEquipItem decide what is to happen, and the two
 * toolbelt methods do the moving, adding to one list and erasing from the other. Lookups by slot
 * or type ask the toolbelt first and then the bag, where an item counts only if it is marked as
 * equipped.
 */
#include "world/world_game_object.h"

#include <algorithm>

#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"
#include "world/interaction_component.h"

namespace {

constexpr float DAMAGE_WITHOUT_SWORD = 10;

// The first item with a definition that fits, or none.
ItemPtr First(const ItemList& list, auto fits) {
    // Items without a definition are passed over, so the conditions handed in may use definition()
    // without testing it.
    const auto found =
        std::ranges::find_if(list, [&](const ItemPtr& item) { return item->definition() && fits(*item); });
    return found == list.end() ? nullptr : *found;
}

ItemType TypeOf(const ItemPtr& item) {
    return item && item->definition() ? item->definition()->type : ItemType::None;
}

EquipmentType SlotOf(const Item& item) {
    return item.definition() ? item.definition()->equipment_type() : EquipmentType::None;
}

}  // namespace

void WorldGameObject::EquipItem(const ItemPtr& item, int toolbar_index) {
    if (!item || item->IsEmpty() || item->durability_state() == Item::DurabilityState::Broken) return;
    // With an index only the id is recorded in the save; neither the bag nor the toolbelt changes
    // here.
    if (toolbar_index != -1) return MainGame::me->save->SetToolbarEquipped(item->id, toolbar_index);
    const EquipmentType slot = SlotOf(*item);
    if (slot == EquipmentType::None) return;
    const ItemPtr chosen = item;  // it may be an entry of a list that changes now
    // A slot can be taken by a mark in the bag or by an item on the toolbelt. Both are freed
    // before the new item goes on.
    for (const ItemPtr& other : _data->inventory) {
        if (other->equipped_as == slot) other->equipped_as = EquipmentType::None;
    }
    if (const ItemPtr worn = GetItemFromToolbelt(slot)) UnequipItemFromToolbelt(worn);
    EquipItemToToolbelt(chosen);
}

bool WorldGameObject::EquipItemToToolbelt(const ItemPtr& item) {
    // Without this check the same item could lie on the toolbelt twice.
    if (std::ranges::count(_data->secondary_inventory, item)) {
        LogError("Error: Can't equip item to the toolbelt: already equipped, id = ", item->id);
        return false;
    }
    _data->secondary_inventory.push_back(item);
    // Erases by the copy just added, because the parameter may refer to the very entry of the bag
    // that the erasing overwrites. For the same reason the adding has to come first.
    std::erase(_data->inventory.entries(), _data->secondary_inventory.back());
    return true;
}

void WorldGameObject::UnequipItemFromToolbelt(const ItemPtr& item) {
    if (!std::ranges::count(_data->secondary_inventory, item)) {
        return LogError("Error: Can't unequip item from the toolbelt: not equipped, id = ", item->id);
    }
    _data->inventory.push_back(item);
    // Same order as in EquipItemToToolbelt, with the lists exchanged.
    std::erase(_data->secondary_inventory.entries(), _data->inventory.back());
}

void WorldGameObject::UnEquipItem(const ItemPtr& item) {
    if (!item || item->IsEmpty()) return;
    const ItemPtr taken = item;
    // The mark comes off whoever the owner is; the toolbelt and the toolbar matter only for the
    // player.
    const bool was_marked = std::exchange(taken->equipped_as, EquipmentType::None) != EquipmentType::None;
    if (!_is_player) return;
    if (std::ranges::count(_data->secondary_inventory, taken)) {
        UnequipItemFromToolbelt(taken);
        // The item has just gone back into a bag that may have been full already.
        DropItemIfDoesntFitInventory(taken);
    } else if (was_marked && taken->is_equipped_to_toolbar()) {
        MainGame::me->save->UnEquip(taken->id);
    }
}

ItemPtr WorldGameObject::GetItemFromToolbelt(EquipmentType equipment_type) {
    return First(_data->secondary_inventory,
                 [&](const Item& item) { return SlotOf(item) == equipment_type; });
}

ItemPtr WorldGameObject::GetEquippedItem(EquipmentType eq_type) {
    if (ItemPtr worn = GetItemFromToolbelt(eq_type)) return worn;
    return First(_data->inventory, [&](const Item& item) { return item.equipped_as == eq_type; });
}

ItemPtr WorldGameObject::GetEquippedTool(ItemType item_type) {
    // Made anew at each call and kept in no list, so it is there whatever the owner carries.
    if (item_type == ItemType::Hand) return Item::Make("hand_tool");
    const auto is_such = [&](const Item& item) { return item.definition()->type == item_type; };
    if (ItemPtr worn = First(_data->secondary_inventory, is_such)) return worn;
    // On the toolbelt the type alone is enough; in the bag the item must also be equipped.
    return First(_data->inventory, [&](const Item& item) { return item.is_equipped() && is_such(item); });
}

ItemPtr WorldGameObject::GetEquippedTool() {
    // With the interaction component disabled there is no tool, and GetEquippedToolType then
    // answers None.
    const InteractionComponent& reach = components().interaction();
    return reach.enabled() ? reach.GetWorkToolTypeForNearest() : nullptr;
}

ItemType WorldGameObject::GetEquippedToolType() { return TypeOf(GetEquippedTool()); }

ItemPtr WorldGameObject::GetEquippedWeapon() { return GetEquippedTool(ItemType::Sword); }

ItemType WorldGameObject::GetEquippedWeaponType() {
    return _is_player ? TypeOf(GetEquippedWeapon()) : ItemType::None;
}

// For anyone but the player the damage is a parameter of the object itself. For him it is the
// sword's value plus "add_damage", so 12 and 3 give 15, and without a sword a fixed amount.
float WorldGameObject::GetDamage(int damage_type) {
    const std::string name = HPActionComponent::DamageParam(damage_type);
    if (!_is_player) return _data->GetParam(name);
    if (const ItemPtr sword = GetEquippedWeapon())
        return sword->GetCalculatedParam(name) + GetParam("add_damage");
    LogError("Weapon is nul!!!");
    return DAMAGE_WITHOUT_SWORD;
}

void WorldGameObject::TryEquipPickupedDrop(const ItemPtr& item, bool check_last_item) {
    const ItemList& bag = _data->inventory;
    // Only what is in the bag: anything else would be worn here and still lie where it is.
    const ItemPtr gained = !check_last_item ? GetItemById(item->id) : bag.empty() ? nullptr : bag.back();
    // With check_last_item the last entry of the bag may be some other item, so the ids are
    // compared.
    if (!gained || gained->id != item->id) return;
    // Put on only if the slot is free, so that picking something up does not replace what is
    // already worn.
    if (SlotOf(*gained) != EquipmentType::None && !GetEquippedItem(SlotOf(*gained))) EquipItem(gained);
}

bool WorldGameObject::SetCurrentItem(ItemType new_item) {
    LogInfo("set ", new_item);
    _current_item_type = new_item;
    return true;
}
