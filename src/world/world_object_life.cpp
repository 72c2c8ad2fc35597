#include "world/world_game_object.h"

#include "data/game_res.h"
#include "data/item.h"

TYPE(WorldGameObject::SerializableEvents);
TYPE(WorldGameObject, engine::Component);

WorldGameObject::WorldGameObject() = default;
WorldGameObject::WorldGameObject(const WorldGameObject& other) = default;
WorldGameObject::~WorldGameObject() = default;

ComponentsManager& WorldGameObject::components() {
    PENDING("the life of world objects");
    throw engine::Missing("ComponentsManager");
}

bool WorldGameObject::has_components() const {
    PENDING("the life of world objects");
    return {};
}

void WorldGameObject::ForceDeinitComponents() { PENDING("the life of world objects"); }

CustomDrawers& WorldGameObject::custom_drawers() {
    PENDING("the life of world objects");
    throw engine::Missing("CustomDrawers");
}

RoundAndSortComponent& WorldGameObject::round_and_sort() {
    PENDING("the life of world objects");
    throw engine::Missing("RoundAndSortComponent");
}

Ref<WorldObjectPart> WorldGameObject::GetWOP() {
    PENDING("the life of world objects");
    return {};
}

Ref<engine::Camera> WorldGameObject::cam() {
    PENDING("the life of world objects");
    return {};
}

std::string WorldGameObject::ToString() const {
    PENDING("the life of world objects");
    return {};
}

void WorldGameObject::SetObject(const std::string&) { PENDING("the life of world objects"); }

void WorldGameObject::ResetObject() { PENDING("the life of world objects"); }

void WorldGameObject::ResetAllObjects() { PENDING("the life of world objects"); }

void WorldGameObject::ResetMobs() { PENDING("the life of world objects"); }

void WorldGameObject::InitNewObject(bool) { PENDING("the life of world objects"); }

void WorldGameObject::OnJustSpawned() { PENDING("the life of world objects"); }

void WorldGameObject::InitAllWorldWGOs() { PENDING("the life of world objects"); }

Ref<WorldGameObject> WorldGameObject::InstantiateWGOPrefab() {
    PENDING("the life of world objects");
    return {};
}

void WorldGameObject::RestoreFromSerializedObject(const SerializableWGO&, bool) {
    PENDING("the life of world objects");
}

void WorldGameObject::PreDisable() { PENDING("the life of world objects"); }

void WorldGameObject::RefindContentParent() { PENDING("the life of world objects"); }

void WorldGameObject::InitDockPoints() { PENDING("the life of world objects"); }

const std::vector<Ref<DockPoint>>& WorldGameObject::RefindDockPoints() {
    PENDING("the life of world objects");
    static const std::vector<Ref<DockPoint>> none;
    return none;
}

void WorldGameObject::ResetDocks(bool) { PENDING("the life of world objects"); }

void WorldGameObject::Awake() { PENDING("the life of world objects"); }

void WorldGameObject::OnEnable() { PENDING("the life of world objects"); }

void WorldGameObject::Start() { PENDING("the life of world objects"); }

void WorldGameObject::OnDisable() { PENDING("the life of world objects"); }

void WorldGameObject::OnDestroy() { PENDING("the life of world objects"); }
