/*
 * Handles where a world object stands: the grid cells it covers, moves by hand, its zone and the
 * designer points it is sent to. A move writes the transform first, then rounds it, and refreshes
 * the position cache last, so that the cache takes the final place. Cell questions are answered
 * from the lists that RecalculateGridShape stored, so it has to run before them. TeleportToGDPoint
 * ties the groups together: it places the object, applies the point's settings and then updates
 * the chunk.
 */
#include "world/world_game_object.h"

#include <algorithm>
#include <cmath>

#include "characters/base_character_component.h"
#include "data/definitions/object_definition.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "environment/camera_tools.h"
#include "game/vorn_consts.h"
#include "map/build_grid.h"
#include "map/chunked_game_object.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/look/round_and_sort_component.h"
#include "world/optimized_collider.h"

// ---- Cells of the build grid ----

void WorldGameObject::RecalculateGridShape() {
    if (is_removed()) return;
    // A part sets up its colliders only some frames after it is enabled; here they are made at
    // once, before the cells are worked out.
    ForceInitOptimizedColliders();
    _cells = BuildGrid::CellsOf(*this);
    _cells_totem_local.clear();
    // These cells are relative to the totem, and the list stays empty for anything else.
    if (obj_def && obj_def->IsTotem()) _cells_totem_local = BuildGrid::CellsWithin(obj_def->totem_radius);
}

glm::vec2 WorldGameObject::GetTotemCenterInLocalCoords() { return glm::vec2(0); }

bool WorldGameObject::DoesIncludeGridPos(int x, int y) {
    return std::ranges::find(_cells, glm::ivec2(x, y)) != _cells.end();
}

bool WorldGameObject::HasTotemInfluenceOnWGO(Ref<WorldGameObject> o) {
    if (!obj_def || !obj_def->IsTotem()) {
        LogError("HasTotemInfluenceOnWGO must be called only on a totem");
        return false;
    }
    // The totem's place is turned into a cell and its local cells are added to it. A totem in cell
    // (10, 4) with a local cell (-1, 2) asks the other object about (9, 6); one shared cell is
    // enough.
    const glm::vec2 place = pos() / static_cast<float>(BuildGrid::BUILD_GRID_SIZE);
    const glm::ivec2 own(RoundToInt(place.x), RoundToInt(place.y));
    return std::ranges::any_of(_cells_totem_local, [&](glm::ivec2 cell) {
        return o->DoesIncludeGridPos(own.x + cell.x, own.y + cell.y);
    });
}

void WorldGameObject::ForceInitOptimizedColliders() { OptimizedCollider2D::InitAll(object()); }

// ---- Moving it by hand ----

void WorldGameObject::MoveWhenPlacingGlobalPos(glm::vec2 pos) {
    object().SetXY(pos);
    // The local position is read back after the global move, so both ways of placing share the
    // same rounding and cache refresh.
    MoveWhenPlacingLocalPos(glm::vec2(object().local_position()));
}

void WorldGameObject::MoveWhenPlacingLocalPos(glm::vec2 pos) {
    object().SetLocalPosition({pos, object().local_position().z});
    round_and_sort().DoRound();
    RefreshPositionCache();
}

void WorldGameObject::PlaceAtPos(glm::vec2 position) {
    object().SetXY(position);
    round_and_sort().DoUpdateStuff(true);
    RefreshPositionCache();
    // The camera goes to the position asked for, not to the rounded one.
    if (_is_player) CameraTools::MoveToPos(position);
}

// ---- Zones ----

Ref<WorldZone> WorldGameObject::GetMyWorldZone() {
    if (is_removed()) {
        LogError("ERROR: Trying to get world zone of a removed game object, id: ", obj_id);
        return nullptr;
    }
    // Asks physics about the object's present point and does not use the stored _zone. Where zones
    // overlap, the first collider found with a zone above it decides.
    for (const auto* collider : engine::Physics::Find(engine::Shape::Point(glm::vec2(object().position())),
                                                      VornConsts::ZONES_MASK)) {
        if (auto* zone = collider->object().GetComponentInParent<WorldZone>()) return zone;
    }
    return nullptr;
}

std::string WorldGameObject::GetMyWorldZoneId() {
    const Ref<WorldZone> zone = GetMyWorldZone();
    return zone ? zone->id : "";
}

void WorldGameObject::RecalculateZoneBelonging() {
    // An object that can't belong to a zone keeps whatever _zone held before.
    if (obj_def && obj_def->can_belong_to_zone) _zone = WorldZone::GetZoneOfObject(this);
}

// ---- Designer points ----

Ref<GDPoint> WorldGameObject::GetParentGDPoint() {
    // A search that finds nothing is remembered too, so the tree is climbed only once and a later
    // change of parent is not seen.
    if (!_parent_gd_point)
        _parent_gd_point = Ref<GDPoint>(object().GetComponentInParent<GDPoint>(engine::Among::All));
    return *_parent_gd_point;
}

bool WorldGameObject::IsDisabled() {
    return GetParentGDPoint() && !GetParentGDPoint()->object().active_self();
}

void WorldGameObject::OnCameToGDPoint(Ref<GDPoint> p) {
    if (!p) return;
    BaseCharacterComponent& character = components().character();
    character.idle_animation = p->idle_animation;
    if (obj_def && obj_def->IsNPC()) components().animator().ResetTrigger(OUT_ANY_CUSTOM_LOOP);
    // A point without a direction leaves the character facing as it did.
    if (p->direction != Direction::None && character.enabled()) character.LookAt(p->direction);
    TriggerSmartAnimation(p->smart_anim_trigger);
    cur_gd_point = p->gd_tag;
}

void WorldGameObject::TeleportToGDPoint(const std::string& gd_point_tag) {
    const Ref<GDPoint> point = WorldMap::GetGDPointByGDTag(gd_point_tag);
    if (!point) return LogError("Can't find GD point: ", gd_point_tag);
    LogInfo("Teleporting ", object().name(), " to GD point: ", point->object().name());
    PlaceAtPos(glm::vec2(point->object().position()));
    // The player is only moved: the point's animations, direction and tag are not applied to him.
    if (!_is_player) OnCameToGDPoint(point);
    // Comes after the move, since the chunk depends on the new place.
    if (chunk()) chunk()->RecalculateChunk();
}

bool WorldGameObject::IsMoving() {
    return obj_def && obj_def->IsNPC() && components().character().IsInMovingState();
}
