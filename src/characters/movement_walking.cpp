/*
 * Turns two orders, walking to a place and following an object, into directions for
 * SetMovementDir. A walk gets its points from a grid search, a road search or a straight line, and
 * they land in _cur_astar_path; a search answers later, through OnPathFound or OnPathFailed.
 * UpdatePathfinding steers from point to point until OnCameToLastPoint ends the walk. A follower
 * heads straight for its target while no wall is between them and otherwise uses the same grid
 * search and path, so both orders share one searcher and one waypoint index.
 */
#include <cfloat>
#include <glm/common.hpp>

#include "characters/ground_physics.h"
#include "characters/movement_component.h"
#include "characters/paths/astar_searcher.h"
#include "characters/paths/astar_tools.h"
#include "characters/paths/gd_point_graph.h"
#include "engine/paths/paths.h"
#include "engine/scene/scene_object.h"
#include "environment/camera_tools.h"
#include "foundation/text/vector_text.h"
#include "foundation/vec_tools.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "world/look/round_and_sort_component.h"
#include "world/world_game_object.h"

using GroundPhysics::Normalized;

namespace {

constexpr float CINEMATIC_EASE_IN = 0.5f, LONGEST_CINEMATIC_WALK = 100;  // seconds
// A path point at least this deep in z is a mark, not a place to walk to: the character is put
// straight on the point after it.
constexpr float JUMP_DEPTH = 1000;
// A point is reached within so many pixels, or within this share of a step.
constexpr float REACHED_DISTANCE = 0.1f, REACHED_SHARE = 0.6f;
// Pixels on each side of the player's walk, enough for a way round the widest station.
constexpr float ROOM_FOR_A_DETOUR = 96;

std::string AreaText(std::optional<std::uint32_t> area) { return area ? engine::Join(*area) : "null"; }

// Points without a node are passed over. Of equally near points the first wins, and the result is
// null when none fits the area.
Ref<GDPoint> NearestRoadPoint(glm::vec2 position, std::optional<std::uint32_t> area) {
    Ref<GDPoint> nearest;
    float least = FLT_MAX;
    for (const Ref<GDPoint>& point : WorldMap::gd_points()) {
        if (!point || !point->node() || (area && point->node()->area() != *area)) continue;
        const glm::vec2 way = glm::vec2(point->pos()) - position;
        if (glm::dot(way, way) >= least) continue;
        least = glm::dot(way, way);
        nearest = point;
    }
    return nearest;
}

void LogNoRoad(std::optional<std::uint32_t> area) {
    LogError("Nearest GDPoint is null! filter_astar_area = ", AreaText(area));
    for (const Ref<GDPoint>& point : WorldMap::gd_points()) {
        if (point)
            LogInfo("GD point ", point->object().name(),
                    ", area = ", point->node() ? point->node()->area() : 0);
    }
}

}  // namespace

// Made on first use, since the searcher's constructor may add components to the object.
AStarSearcher& MovementComponent::astar() {
    if (!_astar) _astar = Shared<AStarSearcher>::Make(wgo());
    return *_astar;
}

// ---- Walking ----

void MovementComponent::GoTo(Ref<engine::SceneObject> dest, const WalkOrder& order) {
    GoTo(glm::vec2(dest->position()), order);
}

void MovementComponent::GoTo(glm::vec2 dest, const WalkOrder& order) {
    if (_state == MovementState::Following) return LogInfo("GoTo ", go()->name(), ": it follows somebody");
    // Comes before IsWalkingTo, because the searcher remembers the snapped place; a repeated order
    // would not be recognised by the unsnapped one.
    if (order.snap_to_node) {
        if (const engine::Node node = engine::Paths::me->GetNearest(dest))
            dest = AStarTools::ToVector2(node.position);
    }
    // Asked before the state changes, as the answer depends on the state that the character is
    // still in.
    const bool on_its_way = IsWalkingTo(dest);
    ChangeMovementState(MovementState::GoTo);
    wgo()->round_and_sort().SetEnabled(true);
    // The old speed has to be stored before the order's own replaces it, or there would be nothing
    // to go back to at the end.
    StoreSpeedBeforeWalking();
    SetSpeed(order.speed);
    // Tag and event come from the newest order even if it is for the same place, and an empty one
    // replaces what was there.
    _errand.target_gd_point_tag = order.target_gd_point ? order.target_gd_point->gd_tag : "";
    _errand.event_on_complete = order.event_on_complete;
    if (order.with_cinematic) {
        CameraTools::PlayCinematics(go(), CINEMATIC_EASE_IN, LONGEST_CINEMATIC_WALK);
        _errand.with_cinematic = true;
    }
    if (on_its_way) return;

    LogInfo("GoTo ", go()->name(), ", dest = ", dest);
    _errand.on_complete = order.on_complete;
    _errand.on_failed = order.on_failed;
    player_controlled_by_script = order.from_script && wgo()->is_player();
    _using_gd_graph = order.goto_method == GoToMethod::GDGraph;
    _cur_astar_path.reset();
    _due = Due::Nothing;
    switch (order.goto_method) {
        case GoToMethod::AStar:
            return SearchGridPath(dest);
        case GoToMethod::GDGraph:
            return SearchRoadPath(dest, order.filter_astar_area, order.target_gd_point);
        case GoToMethod::Direct:
            // Gives IsWalkingTo a destination to compare with and drops any running search, whose
            // answer would replace the straight path. Walking starts at index 1, since point 0 is
            // where the character stands.
            astar().SetDest(dest);
            _cur_astar_path = {glm::vec3(glm::vec2(go()->position()), 0), glm::vec3(dest, 0)};
            _path_waypoint = 1;
    }
}

bool MovementComponent::IsWalkingTo(glm::vec2 dest) const {
    return _state == MovementState::GoTo && _astar && (_cur_astar_path || _astar->finding()) &&
           VecTools::GridDistTo(dest, _astar->destination()) < MIN_GOTO_DEST_DIF;
}

void MovementComponent::SearchGridPath(glm::vec2 dest) {
    const glm::vec2 position = go()->position();
    int graph = AStarTools::PLAYER_GRAPH_N;
    if (wgo()->is_player()) {
        // The player's graph is refreshed only round this walk: from (0, 0) to (100, 50) that is
        // (-96, -96) to (196, 146). It has to happen before Find.
        AStarTools::RefreshPlayerGraph(glm::min(position, dest) - ROOM_FOR_A_DETOUR,
                                       glm::max(position, dest) + ROOM_FOR_A_DETOUR);
    } else {
        graph = AStarTools::WORLD_GRAPH_N;
        AStarTools::UpdateAstarBounds(position, dest);
    }
    // The way it was going when the search began; it is kept up until the answer comes, so that
    // the character need not halt.
    _dir_before_path_finding = movement_dir;
    astar().EnablePathSmoother(true);
    astar().Find(dest, {this, &MovementComponent::OnPathFound}, {this, &MovementComponent::OnPathFailed},
                 1 << graph);
}

void MovementComponent::SearchRoadPath(glm::vec2 dest, std::optional<std::uint32_t> area,
                                       Ref<GDPoint> target) {
    // With a target point, an area of 0 counts as none given, and the point's own area is taken if
    // it has a node.
    if (area.value_or(0) == 0 && target) {
        if (target->node()) area = target->node()->area();
        LogWarning("Set new filter_astar_area = ", AreaText(area), " for WGO [", wgo()->obj_id, "]");
    }
    const glm::vec2 position = go()->position();
    const Ref<GDPoint> start = NearestRoadPoint(position, area);
    if (!start) {
        // Like any search it fails later, when the caller has set its speed.
        LogNoRoad(area);
        // Also forgets a search left from an earlier order, which could otherwise answer before
        // the failure is reported.
        astar().SetDest(dest);
        _due = Due::Failure;
        return;
    }
    LogInfo("Nearest GD point: ", start->object().name(), ", pos = ", start->pos(), ", obj_pos = ", position);
    _nearest_gd_point_pos = start->pos();
    _dir_before_path_finding = movement_dir;
    astar().EnablePathSmoother(false);
    astar().Find(start->object().position(), dest, {this, &MovementComponent::OnPathFound},
                 {this, &MovementComponent::OnPathFailed}, 1 << AStarTools::GD_GRAPH_N);
}

void MovementComponent::ResumeSavedWalk() {
    // Cleared first, because SearchRoadPath may set it again to report a failure.
    _due = Due::Nothing;
    const glm::vec2 dest = astar().destination();
    if (!_using_gd_graph) return SearchGridPath(dest);
    const std::string& tag = _errand.target_gd_point_tag;
    SearchRoadPath(dest, std::nullopt, tag.empty() ? nullptr : WorldMap::GetGDPointByGDTag(tag, false));
}

void MovementComponent::OnPathFound() {
    _dir_before_path_finding = glm::vec2(0);
    _cur_astar_path = astar().path();
    std::vector<glm::vec3>& path = _cur_astar_path.value();
    if (path.empty()) LogError("Can not cache astar path: Incorrect path! #path#");
    // The first point of a path is where one stands. A road begins somewhere else.
    if (_state == MovementState::GoTo && _using_gd_graph)
        path.insert(path.begin(), glm::vec3(_nearest_gd_point_pos, 0));
    // Index 0 is skipped as already reached. On a road A, B, C the insertion gives A, A, B, C, so
    // index 1 is still A and the character first walks to the road.
    _path_waypoint = 1;
    // Nothing may use `path` after this call: a callback may give an order that replaces the
    // vector it refers to.
    if (path.size() <= 1) OnCameToLastPoint(true);
}

void MovementComponent::UpdatePathfinding(float delta_time) {
    if (!_cur_astar_path) {
        if (!wgo()->is_player() && astar().finding() && _dir_before_path_finding != glm::vec2(0))
            SetMovementDir(_dir_before_path_finding);
        return;
    }
    const std::vector<glm::vec3>& path = *_cur_astar_path;
    // Grows with speed, so that a fast character does not step over a point and turn back for it.
    // With a velocity of 100 and a frame of 0.02 s the step is 2 and the reach 1.2.
    const float reach = std::max(REACHED_DISTANCE, glm::length(_cur_move_dv) * delta_time * REACHED_SHARE);
    for (; _path_waypoint < std::ssize(path); ++_path_waypoint) {
        const glm::vec3 point = path[_path_waypoint];
        // Skips the mark and lands on the next point, and the loop then moves past that one too. A
        // mark at the very end has no landing point and is walked to like any other.
        if (point.z >= JUMP_DEPTH && _path_waypoint + 1 < std::ssize(path)) {
            PlaceAt(path[++_path_waypoint]);
            continue;
        }
        _current_point_pos = point;
        const glm::vec2 way = _current_point_pos - glm::vec2(go()->position());
        if (glm::length(way) > reach) return SetMovementDir(Normalized(way));
    }
    OnCameToLastPoint(false);
}

void MovementComponent::PlaceAt(glm::vec3 position) {
    go()->SetPosition(position);
    wgo()->RefreshPositionCache();
}

void MovementComponent::OnCameToLastPoint(bool stop) {
    if (_state == MovementState::Following) {
        // That was where the target stood a moment ago.
        _cur_astar_path.reset();
        return astar().Clear();
    }
    if (wgo()->is_player()) {
        // Being within reach is not being there, so the player is put exactly on the end, keeping
        // his z. An empty path has no last point, and the destination stands in for it.
        const glm::vec2 end = _cur_astar_path->empty() ? astar().destination() : _cur_astar_path->back();
        PlaceAt({end, go()->position().z});
    }
    if (stop || wgo()->is_player()) StopImmediate();
    OnComplete();
}

// ---- Following ----

void MovementComponent::FollowTarget(Ref<WorldGameObject> target, float min_follow_dist,
                                     Callback<> on_complete, bool with_cinematic,
                                     const std::string& event_on_complete) {
    FollowTarget(Ref<engine::SceneObject>(target ? &target->object() : nullptr), min_follow_dist,
                 std::move(on_complete), with_cinematic, event_on_complete);
}

void MovementComponent::FollowTarget(Ref<engine::SceneObject> target, float min_follow_dist,
                                     Callback<> on_complete, bool with_cinematic,
                                     const std::string& event_on_complete) {
    if (glm::length(VecTools::DirTo(go(), target)) < min_follow_dist) {
        StopMovement();
        return on_complete();
    }
    ChangeMovementState(MovementState::Following);
    _target = target;
    _min_follow_dist = min_follow_dist;
    _errand.on_complete = std::move(on_complete);
    _errand.event_on_complete = event_on_complete;
    // Zero makes the first update look for walls at once and, if there is one, search at once.
    _walls_check_delay = _follow_pathfinding_delay = 0;
    if (with_cinematic) {
        CameraTools::PlayCinematics(go(), CINEMATIC_EASE_IN, FLT_MAX);
        _errand.with_cinematic = true;
    }
}

void MovementComponent::UpdateFollowing(float delta_time) {
    if (!_target) return StopMovement();
    if ((_follow_delay -= delta_time) > 0) return;
    const glm::vec2 position = go()->position(), goal = _target->position();
    if (VecTools::GridDistTo(position, goal) < _min_follow_dist) {
        StopImmediate();
        return OnComplete();
    }
    if ((_walls_check_delay -= delta_time) <= 0) {
        _walls_check_delay = WALLS_CHECK_DELAY;
        _no_walls_to_target = !GroundPhysics::IsWallBetween(position, goal);
        // As soon as a wall comes between them again, the search starts without waiting out the
        // rest of the half second.
        if (_no_walls_to_target) _follow_pathfinding_delay = 0;
    }
    if (_no_walls_to_target) return SetMovementDir(Normalized(goal - position));

    // A running search is left to finish. Each new Find replaces the one before, so a search
    // slower than the delay would never be answered.
    if ((_follow_pathfinding_delay -= delta_time) <= 0 && !astar().finding()) {
        _follow_pathfinding_delay = FOLLOW_PATHFINDING_DELAY;
        SearchGridPath(goal);
    }
    if (!astar().finding() && _cur_astar_path) return UpdatePathfinding(delta_time);
    const bool keeps_on = _dir_before_path_finding != glm::vec2(0);
    // Without a usable path it keeps its earlier direction during a search, or else heads for the
    // target even though a wall is between.
    SetMovementDir(keeps_on ? _dir_before_path_finding : Normalized(goal - position));
}
