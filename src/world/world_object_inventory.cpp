#include "world/world_game_object.h"

#include "data/game_res.h"
#include "data/item.h"

void WorldGameObject::RestoreSavedInventory(const ItemPtr& inventory) { _data = inventory; }

Shared<MultiInventory> WorldGameObject::GetMultiInventory(const std::vector<Ref<WorldGameObject>>&,
                                                          const std::string&, PlayerMultiInventory, bool) {
    PENDING("what world objects hold");
    return {};
}

Shared<MultiInventory> WorldGameObject::GetMultiInventoryForInteraction(
    const std::vector<Ref<WorldGameObject>>&) {
    PENDING("what world objects hold");
    return {};
}

Shared<MultiInventory> WorldGameObject::GetMultiInventoryOfWGOWithoutWorldZone() {
    PENDING("what world objects hold");
    return {};
}

bool WorldGameObject::AddToInventory(const ItemPtr&) {
    PENDING("what world objects hold");
    return {};
}

bool WorldGameObject::AddToInventory(const std::string&, int) {
    PENDING("what world objects hold");
    return {};
}

bool WorldGameObject::AddToInventory(const std::vector<ItemPtr>&) {
    PENDING("what world objects hold");
    return {};
}

bool WorldGameObject::CheckItemAutouse(const ItemPtr&) {
    PENDING("what world objects hold");
    return {};
}

GameRes WorldGameObject::UseItemFromInventory(const ItemPtr&, std::optional<glm::vec3>) {
    PENDING("what world objects hold");
    return {};
}

ItemPtr WorldGameObject::GetItemOfType(ItemType) {
    PENDING("what world objects hold");
    return {};
}

ItemPtr WorldGameObject::GetItemById(const std::string&) {
    PENDING("what world objects hold");
    return {};
}

ItemPtr WorldGameObject::GetBodyFromInventory(bool) {
    PENDING("what world objects hold");
    return {};
}

int WorldGameObject::GetItemInsertionCoeff(const ItemPtr&) {
    PENDING("what world objects hold");
    return {};
}

bool WorldGameObject::is_autopsy_table() const {
    return obj_id == "autopsi_table" || obj_id.find("mf_preparation") != std::string::npos;
}

bool WorldGameObject::is_body_storage() const {
    return obj_id.starts_with("corpse_bed") || obj_id.starts_with("corpse_fridge");
}

bool WorldGameObject::CanInsertItem(const ItemPtr&) {
    PENDING("what world objects hold");
    return {};
}

bool WorldGameObject::CanPutToAllPossibleInventories(const std::vector<ItemPtr>&, std::vector<ItemPtr>&) {
    PENDING("what world objects hold");
    return {};
}

void WorldGameObject::PutToAllPossibleInventories(const std::vector<ItemPtr>&, std::vector<ItemPtr>&) {
    PENDING("what world objects hold");
}

void WorldGameObject::TryPutToInventory(std::vector<ItemPtr>&, std::vector<ItemPtr>&) {
    PENDING("what world objects hold");
}

int WorldGameObject::CanCollectDrop(Ref<DropResGameObject>) {
    PENDING("what world objects hold");
    return {};
}

void WorldGameObject::DropItem(const ItemPtr&, Direction, glm::vec3, float, bool) {
    PENDING("what world objects hold");
}

void WorldGameObject::DropItemIfDoesntFitInventory(const ItemPtr&) { PENDING("what world objects hold"); }

void WorldGameObject::DropItemAndFly(const ItemPtr&, glm::vec2) { PENDING("what world objects hold"); }

glm::vec3 WorldGameObject::GetDropPos() {
    PENDING("what world objects hold");
    return {};
}

void WorldGameObject::GiveItemToPlayersHands(const ItemPtr&) { PENDING("what world objects hold"); }
