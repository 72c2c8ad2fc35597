#include "world/world_game_object.h"

void WorldGameObject::EquipItem(const ItemPtr&, int) { PENDING("the equipment of world objects"); }

void WorldGameObject::UnEquipItem(const ItemPtr&) { PENDING("the equipment of world objects"); }

bool WorldGameObject::EquipItemToToolbelt(const ItemPtr&) {
    PENDING("the equipment of world objects");
    return {};
}

void WorldGameObject::UnequipItemFromToolbelt(const ItemPtr&) { PENDING("the equipment of world objects"); }

ItemPtr WorldGameObject::GetItemFromToolbelt(EquipmentType) {
    PENDING("the equipment of world objects");
    return {};
}

ItemPtr WorldGameObject::GetEquippedItem(EquipmentType) {
    PENDING("the equipment of world objects");
    return {};
}

ItemPtr WorldGameObject::GetEquippedTool(ItemType) {
    PENDING("the equipment of world objects");
    return {};
}

ItemPtr WorldGameObject::GetEquippedTool() {
    PENDING("the equipment of world objects");
    return {};
}

ItemType WorldGameObject::GetEquippedToolType() {
    PENDING("the equipment of world objects");
    return {};
}

ItemPtr WorldGameObject::GetEquippedWeapon() {
    PENDING("the equipment of world objects");
    return {};
}

ItemType WorldGameObject::GetEquippedWeaponType() {
    PENDING("the equipment of world objects");
    return {};
}

float WorldGameObject::GetDamage(int) {
    PENDING("the equipment of world objects");
    return {};
}

void WorldGameObject::TryEquipPickupedDrop(const ItemPtr&, bool) {
    PENDING("the equipment of world objects");
}

bool WorldGameObject::SetCurrentItem(ItemType) {
    PENDING("the equipment of world objects");
    return {};
}
