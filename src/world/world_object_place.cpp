#include "world/world_game_object.h"

void WorldGameObject::RecalculateGridShape() { PENDING("the place of world objects"); }

glm::vec2 WorldGameObject::GetTotemCenterInLocalCoords() {
    PENDING("the place of world objects");
    return {};
}

bool WorldGameObject::DoesIncludeGridPos(int, int) {
    PENDING("the place of world objects");
    return {};
}

bool WorldGameObject::HasTotemInfluenceOnWGO(Ref<WorldGameObject>) {
    PENDING("the place of world objects");
    return {};
}

void WorldGameObject::ForceInitOptimizedColliders() { PENDING("the place of world objects"); }

void WorldGameObject::MoveWhenPlacingGlobalPos(glm::vec2) { PENDING("the place of world objects"); }

void WorldGameObject::MoveWhenPlacingLocalPos(glm::vec2) { PENDING("the place of world objects"); }

void WorldGameObject::PlaceAtPos(glm::vec2) { PENDING("the place of world objects"); }

Ref<WorldZone> WorldGameObject::GetMyWorldZone() {
    PENDING("the place of world objects");
    return {};
}

std::string WorldGameObject::GetMyWorldZoneId() {
    PENDING("the place of world objects");
    return {};
}

void WorldGameObject::RecalculateZoneBelonging() { PENDING("the place of world objects"); }

Ref<GDPoint> WorldGameObject::GetParentGDPoint() {
    PENDING("the place of world objects");
    return {};
}

bool WorldGameObject::IsDisabled() {
    PENDING("the place of world objects");
    return {};
}

void WorldGameObject::OnCameToGDPoint(Ref<GDPoint>) { PENDING("the place of world objects"); }

void WorldGameObject::TeleportToGDPoint(const std::string&) { PENDING("the place of world objects"); }

bool WorldGameObject::IsMoving() {
    PENDING("the place of world objects");
    return {};
}
