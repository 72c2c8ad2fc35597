/*
 * Brings the player to a place of work and tells whether he stands there properly.
 * GetNearestDockPoint() picks a candidate, FindDockPoint() claims it as _current_dp, and
 * DoDockCheck(), called each frame while he wants to work, walks him there. _docked_obj stays null
 * until he has arrived, which is how ProcessWork() tells walking from working. ResetDockPoints()
 * gives the claim up.
 */
#include <algorithm>

#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "foundation/vec_tools.h"
#include "game/vorn_consts.h"
#include "input/vorn_input.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

namespace {

constexpr float LOOK_AHEAD = 19.2f;      // pixels before the character from which places are compared
constexpr float TURNING_PENALTY = 3500;  // in square pixels, for a place that faces another way

// Those around a position at which there is work; of one object only, if one is given.
std::vector<DockPoint*> DockPointsAround(glm::vec2 position, const Ref<WorldGameObject>& only) {
    std::vector<DockPoint*> points;
    const auto circle = engine::Shape::Circle(position, PlayerCharacter::AUTO_DOCK_DIST);
    for (engine::Collider* collider : engine::Physics::Find(circle, 1 << VornConsts::DOCKS_LAYER)) {
        auto* point = collider->object().GetComponent<DockPoint>();
        const Ref<WorldGameObject> owner = point ? point->parent_wgo() : nullptr;
        if (!owner || (only && owner != only)) continue;
        if (point->IsFreeForPlayer() && owner->HasWorkForPlayer()) points.push_back(point);
    }
    return points;
}

}  // namespace

Ref<DockPoint> PlayerCharacter::GetNearestDockPoint() {
    const glm::vec2 position = go()->position();
    const InteractionComponent& reach = components().interaction();
    std::vector<DockPoint*> points;
    // The points of a thing highlighted for work are taken at any distance, as long as they are
    // free. Otherwise the surroundings are searched, and only for the nearest object if that has
    // an action.
    if (const Ref<WorldGameObject> thing = reach.wgo_hilighted_for_work()) {
        for (const Ref<DockPoint>& point : thing->dock_points()) {
            if (point && point->IsFreeForPlayer()) points.push_back(point.get());
        }
    } else {
        points = DockPointsAround(position, reach.nearest_has_action() ? reach.nearest() : nullptr);
    }
    if (points.empty()) return nullptr;
    const glm::vec2 ahead = position + VecTools::ToVec(anim_direction()) * LOOK_AHEAD;
    return *std::ranges::min_element(points, {}, [&](DockPoint* point) {
        // The smallest squared distance wins, plus the penalty if he would have to turn. A place
        // 60 pixels off that faces his way costs 3600 and loses to one 5 pixels off that doesn't,
        // at 25 + 3500 = 3525; at 50 pixels it would win with 2500.
        const glm::vec2 way = glm::vec2(point->object().position()) - ahead;
        return glm::dot(way, way) + (point->GetActionDir() == anim_direction() ? 0 : TURNING_PENALTY);
    });
}

void PlayerCharacter::FindDockPoint() {
    _docked_obj = nullptr;  // he may still have to walk, also when it is a new point of the same object
    _current_dp = _nearest_dock_point ? _nearest_dock_point : GetNearestDockPoint();
    if (_current_dp) _current_dp->SetTarget(this);
}

void PlayerCharacter::ResetDockPoints() {
    // The member is emptied before the point is released, so a second call does nothing.
    if (const Ref<DockPoint> point = std::exchange(_current_dp, nullptr)) point->SetTarget(nullptr);
}

bool PlayerCharacter::IsKeptFromWork() {
    const Ref<WorldGameObject> nearest = FindObjectForInteraction();
    return (nearest && nearest->has_linked_worker()) || wgo()->player_cant_work();
}

bool PlayerCharacter::DoDockCheck() {
    if (playing_animation()) return true;
    if (!_current_dp) FindDockPoint();
    const Ref<DockPoint> point = _current_dp;
    if (!point) return false;
    if (!point->parent_wgo()->CanProcessWork()) {
        // Both are cleared, or the next FindDockPoint() would take the same place again without
        // searching.
        _nearest_dock_point = _current_dp = nullptr;
        return false;
    }
    const glm::vec2 place = point->object().position();
    point->CheckIfReached();
    if (!point->reached && !point->just_rotate) {
        // Where he can't get to, he tries once for each press of the key.
        GoTo(place, {.on_failed = {this, [](PlayerCharacter& self) { self.dont_work_anymore = true; }}});
        return true;
    }
    if (point->just_rotate) LookAt(point->reach_dir);
    StopMovement();
    CheckPossibleStopWalking();
    // Marks him as arrived. He is then set exactly on the place, because DockIsOk() allows a
    // distance of less than EPS, and the cached position has to follow.
    _docked_obj = point->parent_wgo();
    go()->SetXY(place);
    wgo()->RefreshPositionCache();
    return true;
}

bool PlayerCharacter::DockIsOk() {
    // A highlighted drop on the ground rules work out. Otherwise he must have something before
    // him, stand at the point of the object he docked to, and face its way.
    return !DropResGameObject::currently_higlighted_obj && _current_dp && FindObjectForInteraction() &&
           _current_dp->parent_wgo() == _docked_obj && _current_dp->GetActionDir() == anim_direction() &&
           _current_dp->CalcDistToTarget(this) < DockPoint::EPS;
}
