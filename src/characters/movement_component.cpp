/*
 * Moves a character by one order at a time: along a found path, straight on, after a target or
 * along a curve. UpdateComponent judges the order's progress each frame, while
 * FixedUpdateComponent moves the body, by a steered velocity or directly along the curve. A new
 * order changes the state first and fills _errand afterwards, since EndOrder resets what orders
 * share and hands back the old errand. OnComplete and OnPathFailed run its callbacks after that
 * reset, so a callback may begin the next order. Only a path walk is taken up again after loading.
 */
#include "characters/movement_component.h"

#include <algorithm>
#include <numeric>

#include "characters/ground_physics.h"
#include "characters/movement_curve.h"
#include "characters/paths/astar_searcher.h"
#include "data/definitions/object_definition.h"
#include "engine/core/time.h"
#include "engine/physics/body.h"
#include "engine/resources/resources.h"
#include "engine/scene/scene_object.h"
#include "environment/camera_tools.h"
#include "foundation/extention_tools.h"
#include "foundation/json_utility_helper.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/look/round_and_sort_component.h"
#include "world/timed_components.h"
#include "world/world_game_object.h"

TYPE(MovementCurve, engine::Asset);

using ExtentionTools::EqualsTo;
using GroundPhysics::Normalized;

namespace {

constexpr int STUCK_FRAMES = 6;
constexpr const char* LINEAR_CURVE = "Curves/linear";

}  // namespace

// Returns the value for this step and then lets it fade towards zero, never past it. With value 2
// and dec_speed 4, a step of 0.1 seconds returns 2 and leaves 1.6.
float MovementComponent::Modifier::Use(float delta_time) {
    const float before = value, faded = dec_speed * delta_time;
    if (!EqualsTo(value, 0)) value = value > 0 ? std::max(value - faded, 0.f) : std::min(value + faded, 0.f);
    return before;
}

// ---- Each frame ----

void MovementComponent::StartComponent() {
    if (started) return;
    WorldGameObjectComponent::StartComponent();
    if (!wgo()) return LogError("WGO is null");
    _current_pos = go()->position();
    if (!wgo()->obj_def) return LogError("Obj def is null for WGO ", go()->name());
    UpdateBodyPhysics();
}

void MovementComponent::UpdateComponent(float delta_time) {
    // Comes first because IsStuck and UpdateVectorMove read the step it measures.
    MeasureStep();
    switch (_state) {
        case MovementState::GoTo:
            if (_due == Due::Search && MainGame::game_started) return ResumeSavedWalk();
            if (_due == Due::Failure || (delta_time > 0 && IsStuck())) OnPathFailed();
            return;
        case MovementState::GoToVector:
            return UpdateVectorMove();
        case MovementState::Following:
            return UpdateFollowing(delta_time);
        default:
            return;
    }
}

void MovementComponent::FixedUpdateComponent(float delta_time) {
    // A curve moves the body itself, so steering must not add to it. Otherwise UpdateMovement runs
    // even without an order, which lets leftover speed slide out by friction.
    if (_state == MovementState::AnimCurve) return UpdateCurveMove();
    if (_state == MovementState::GoTo) UpdatePathfinding(delta_time);
    UpdateMovement(movement_dir, delta_time);
}

void MovementComponent::MeasureStep() {
    const glm::vec3 position = go()->position();
    // The newest step sits at index 0. EndOrder resets only _steps_kept, so the array may still
    // hold steps of an earlier order, which average_step leaves out.
    std::shift_right(_last_steps.begin(), _last_steps.end(), 1);
    _last_steps[0] = VecTools::GridDistTo(_current_pos, position);
    _steps_kept = std::min(_steps_kept + 1, STEPS_COUNT);
    _current_pos = position;
}

float MovementComponent::average_step() const {
    if (_steps_kept == 0) return 0;
    return std::accumulate(_last_steps.begin(), _last_steps.begin() + _steps_kept, 0.f) /
           static_cast<float>(_steps_kept);
}

bool MovementComponent::IsStuck() {
    // Only a full window is judged, so an order that has just begun is not taken for stuck. The
    // counter stands last in the chain below, so it rises only on standing frames with a path in a
    // running game, and the sixth gives up.
    const bool stands = _steps_kept == STEPS_COUNT && average_step() < STEP_EPSILON;
    if (!stands || !_cur_astar_path || !MainGame::game_started || ++_stuck_counter < STUCK_FRAMES)
        return false;
    LogWarning(go()->name(), " stucked, #path## fail");
    return true;
}

// ---- Steering ----

void MovementComponent::SetMovementDir(glm::vec2 dir) {
    movement_dir = dir;
    if (started) OnChangeDir(dir);
}

void MovementComponent::UpdateMovement(glm::vec2 dir, float delta_time) {
    WorldGameObject& self = *wgo();
    if (self.is_dead()) return;
    movement_dir = Normalized(dir);
    if (self.is_player()) UpdateBodyPhysics();
    const bool steers = movement_dir != glm::vec2(0);
    if (!steers && _delta_vec == glm::vec2(0)) return;
    _stopped = false;

    const ObjectDefinition& definition = *self.obj_def;
    float speed = self.GetParam(ObjectDefinition::SPEED);
    if (EqualsTo(speed, VornConsts::PLAYER_SPEED)) speed += self.GetParam(ObjectDefinition::SPEED_BUFF);
    // Modifiers fade only on steps that come this far, so they wait while the character stands
    // still.
    speed += _mod_speed.Use(delta_time);
    // Use stands before the || so that this modifier fades even where the definition already says
    // yes.
    const bool accelerate_always = _mod_accel_always.Use(delta_time) > 1 || definition.accelerate_always();
    const float acceleration =
        definition.res.Get(ObjectDefinition::ACCELERATION, 1) + _mod_accel.Use(delta_time);
    const float friction = definition.friction() + _mod_friction.Use(delta_time);

    if (!steers) {
        _delta_vec = GroundPhysics::Slowed(_delta_vec, friction);
    } else if (accelerate_always || !_max_speed_reached) {
        // Builds up to full speed, which is length 1: with an acceleration of 0.4 from rest the
        // lengths are 0.4, 0.8 and 1.2, the last cut to 1 below. After that, unless
        // accelerate_always holds, a new direction is taken over at once and turning costs no
        // speed.
        _delta_vec += acceleration * movement_dir;
    } else {
        _delta_vec = movement_dir;
    }
    if (EqualsTo(velocity(), 0)) {
        _delta_vec = glm::vec2(0);
        _max_speed_reached = false;
        return;
    }
    if (velocity() > 1) {
        _delta_vec = Normalized(_delta_vec);
        _max_speed_reached = true;
    }

    UpdateBodyPhysics();
    self.round_and_sort().MarkPositionDirty();
    _cur_move_dv = GroundPhysics::ToScreenVelocity(_delta_vec * speed);
    if (const auto moved = body()) moved->MoveTo(moved->position() + _cur_move_dv * delta_time);
}

// Needs obj_def for everyone but the player. For him the order of the checks matters: death makes
// him Static even with control enabled, and control makes him Dynamic even under an order.
void MovementComponent::UpdateBodyPhysics() {
    using enum engine::BodyType;
    if (!body()) return;
    if (!wgo()->is_player()) return body()->SetBodyType(wgo()->obj_def->dynamic_mob ? Dynamic : Kinematic);
    if (wgo()->is_dead()) return body()->SetBodyType(Static);
    if (control_enabled()) return body()->SetBodyType(Dynamic);
    body()->SetBodyType(_state == MovementState::None ? Static : Kinematic);
}

float MovementComponent::velocity() const { return glm::length(_delta_vec); }

// ---- The beginning and the end of orders ----

void MovementComponent::ChangeMovementState(MovementState new_state, bool force_state_change) {
    if (new_state != _state || force_state_change) EndOrder(new_state);
}

// Leaves it to the caller which callback of the returned errand to run, if any. The errand, target
// and path of a new order may be stored only after this, or they would be cleared with the old
// ones.
MovementComponent::Errand MovementComponent::EndOrder(MovementState new_state) {
    if (!started) StartComponent();
    if (wgo()->is_player()) LogInfo("ChangeMovementState from = ", _state, " ==> ", new_state);
    const MovementState old_state = std::exchange(_state, new_state);
    Errand errand = std::exchange(_errand, {});
    _steps_kept = _stuck_counter = 0;
    if (old_state != MovementState::None) idle_animation = 0;
    if (new_state == MovementState::None && movement_dir != glm::vec2(0)) SetMovementDir(glm::vec2(0));
    // A step of zero seconds drops the steering and applies friction without moving the body.
    if (old_state == MovementState::Following) UpdateMovement(glm::vec2(0), 0);
    if (old_state == MovementState::AnimCurve) StopListeningToCurve();
    if (new_state == MovementState::None) _stopped = true;

    _target = nullptr;
    _cur_astar_path.reset();
    _due = Due::Nothing;
    if (_astar) _astar->Clear();
    player_controlled_by_script = false;
    RestoreSpeedAfterWalking();
    if (errand.with_cinematic) CameraTools::StopCinematics();
    if (wgo()->obj_def && wgo()->obj_def->IsNPC()) wgo()->RedrawBubble(false);
    return errand;
}

void MovementComponent::OnComplete() {
    // Held here because the callback may remove the object, which is why self is asked again
    // before the event is fired.
    const Ref<WorldGameObject> self = wgo();
    if (self->is_player()) LogInfo("Movement.OnComplete");
    const Errand errand = EndOrder(MovementState::None);
    if (!errand.target_gd_point_tag.empty()) {
        self->OnCameToGDPoint(WorldMap::GetGDPointByGDTag(errand.target_gd_point_tag));
        OnPoseTaken();
    }
    errand.on_complete();
    if (self && !errand.event_on_complete.empty()) self->FireEvent(errand.event_on_complete);
}

void MovementComponent::OnPathFailed() {
    // A mob, or the player on his way to work, may well find something in the way. A walk that the story has
    // ordered should not.
    const bool by_own_will = wgo()->is_player() ? !player_controlled_by_script : wgo()->obj_def->IsMob();
    engine::Log::Write(by_own_will ? engine::LogLevel::Warning : engine::LogLevel::Error,
                       engine::Join("Failed pathfinding! [", wgo()->obj_id, "]"));
    // Has to follow the reading of player_controlled_by_script above, because EndOrder clears it.
    EndOrder(MovementState::None).on_failed();
}

void MovementComponent::StopImmediate() {
    if (body() && body()->body_type() != engine::BodyType::Static) body()->SetVelocity(glm::vec2(0));
    _max_speed_reached = false;
    _delta_vec = glm::vec2(0);
}

// StopImmediate runs even when there is no order, so a leftover slide ends too.
void MovementComponent::StopMovement() {
    ChangeMovementState(MovementState::None);
    StopImmediate();
}

// Ends any order, not only following; without one, leftover speed goes on sliding.
void MovementComponent::StopTargetFollowing() {
    if (_state != MovementState::None) StopMovement();
}

void MovementComponent::StopFollowByDelay(float delay) {
    _follow_delay = delay;
    // Drops the steering but keeps the order and its target, unlike StopMovement.
    if (delay > 0) UpdateMovement(glm::vec2(0), 0);
}

bool MovementComponent::IsInMovingState() const {
    return _state != MovementState::None || (_astar && _astar->finding());
}

// ---- Straight on ----

void MovementComponent::GoToVector(glm::vec2 dir, float dist, Callback<> on_complete,
                                   const std::string& event_on_complete) {
    ChangeMovementState(MovementState::GoToVector);
    _goto_vector_dir = Normalized(dir);
    _goto_vector_dist = dist;
    _errand.on_complete = std::move(on_complete);
    _errand.event_on_complete = event_on_complete;
}

void MovementComponent::UpdateVectorMove() {
    // Only ground really covered counts, so a blocked character does not use up its distance. With
    // 1 cell to go and steps of 0.4, the rest is 0.6, 0.2 and -0.2, so it ends on the third frame,
    // 0.2 cells too far.
    _goto_vector_dist -= _last_steps[0];
    if (_goto_vector_dist <= 0) return OnComplete();
    SetMovementDir(_goto_vector_dir);
}

// ---- Along a curve ----

void MovementComponent::CurveMove(glm::vec2 dir, const engine::Curve* curve, float dist,
                                  Callback<> on_complete, bool based_on_anim_timing,
                                  const std::string& event_on_complete, bool force_state_change) {
    TakeCurve(curve);
    // ChangeMovementState does nothing from one curve to the next unless forced, so the old
    // callbacks are removed here. It must happen before _curve_based_on_anim_timing changes, since
    // that flag chooses the component they are removed from.
    if (_state == MovementState::AnimCurve) StopListeningToCurve();
    ChangeMovementState(MovementState::AnimCurve, force_state_change);
    // With a dist of 0, dir is the whole way: (3, 4) then means 5 cells, while a dist of 10 makes
    // it (6, 8).
    _curve_delta = EqualsTo(dist, 0) ? dir : Normalized(dir) * dist;
    _prev_curve_pos = glm::vec2(0);
    _curve_normalized_time = 0;
    _curve_mvmnt_start_frame = engine::Time::frame();
    _curve_based_on_anim_timing = based_on_anim_timing;
    ++_curves_begun;
    _errand.on_complete = std::move(on_complete);
    _errand.event_on_complete = event_on_complete;

    curve_pace().SetCallbacks({this, &MovementComponent::OnCurveUpdate},
                              {this, &MovementComponent::OnCurveLoop});
    _stopped = false;
    UpdateBodyPhysics();
}

void MovementComponent::CurveMoveTo(Ref<engine::SceneObject> obj, const engine::Curve* curve, float dist,
                                    Callback<> on_complete, bool based_on_anim_timing) {
    CurveMove(VecTools::DirTo(go(), obj), curve, dist, std::move(on_complete), based_on_anim_timing);
}

// Keeps a copy, so the caller's curve need not outlast the move. If the linear one cannot be
// loaded either, a default curve lets the order begin all the same.
void MovementComponent::TakeCurve(const engine::Curve* curve) {
    if (curve) {
        _current_curve = *curve;
        return;
    }
    LogError("Null curve, using linear for wgo ", wgo()->obj_id);
    const auto linear = engine::Resources::Load<MovementCurve>(LINEAR_CURVE);
    if (!linear) LogError("Coudln't load curve");
    _current_curve = linear ? linear->curve : engine::Curve();
}

void MovementComponent::UpdateCurveMove() {
    // The curve gives the share of the way that is done, and the body moves by the difference from
    // the last step: for a way of (4, 0), values of 0.25 and then 0.75 move it 1 cell and then 2.
    const glm::vec2 reached = _curve_delta * _current_curve.Evaluate(_curve_normalized_time);
    const glm::vec2 step =
        (reached - std::exchange(_prev_curve_pos, reached)) * VornConsts::GRID_SIZE_VECTOR2;
    if (const auto moved = body()) moved->MoveTo(moved->position() + step);
}

void MovementComponent::OnCurveLoop() {
    if (wgo()->is_player()) {
        LogInfo("OnCurveLoop, state = ", _state, ", fr = ", engine::Time::frame(),
                ", start fr = ", _curve_mvmnt_start_frame);
    }
    // That is the end of the animation before this one.
    if (engine::Time::frame() == _curve_mvmnt_start_frame) return;
    if (_state == MovementState::AnimCurve) OnComplete();
}

void MovementComponent::StopListeningToCurve() {
    curve_pace().RemoveCallbacks({this, &MovementComponent::OnCurveUpdate},
                                 {this, &MovementComponent::OnCurveLoop});
}

PacingComponent& MovementComponent::curve_pace() const {
    if (_curve_based_on_anim_timing) return components().animated_behaviour();
    return components().timer();
}

// ---- Speed ----

float MovementComponent::step() { return wgo()->GetParam(ObjectDefinition::SPEED) / 30; }

// Zero and negative speeds are ignored, also when RestoreSpeedAfterWalking hands over a stored 0.
void MovementComponent::SetSpeed(float speed) {
    if (speed > 0) wgo()->SetParam(ObjectDefinition::SPEED, speed);
}

// Only the first call stores, or a second would take the walking speed for the character's own:
// with 2 stored and 4 set for the walk, calling again still leaves 2 to return to.
void MovementComponent::StoreSpeedBeforeWalking() {
    if (!std::exchange(_in_stored_speed_mode, true)) _stored_speed = wgo()->GetParam(ObjectDefinition::SPEED);
}

void MovementComponent::RestoreSpeedAfterWalking() {
    if (std::exchange(_in_stored_speed_mode, false)) SetSpeed(_stored_speed);
}

// Replaces all four: one left out becomes a default Modifier, so an earlier one that is still
// fading does not live on.
void MovementComponent::SetMovementModifiers(std::optional<Modifier> acceleration,
                                             std::optional<Modifier> friction,
                                             std::optional<Modifier> accel_always,
                                             std::optional<Modifier> speed) {
    _mod_accel = acceleration.value_or(Modifier());
    _mod_friction = friction.value_or(Modifier());
    _mod_accel_always = accel_always.value_or(Modifier());
    _mod_speed = speed.value_or(Modifier());
}

// ---- Saving ----

SerializableWGO::SerializebleMovementComponent MovementComponent::GetSerializedMovementComponent() const {
    // Of the errand only the event's name and the point's tag are saved, not the callbacks, so
    // whatever must still happen after loading has to hang on those two.
    return {
        .avaliable = enabled(),
        .cur_astar_path = JsonUtilityHelper::ToJsonList(_cur_astar_path.value_or(std::vector<glm::vec3>())),
        .path_waypoint = _path_waypoint,
        .state = _state,
        .event_on_complete = _errand.event_on_complete,
        .anchor_gd_tag = anchor_obj_gd_point_tag,
        .anchor_custom_tag = anchor_obj_wgo_custom_tag,
        .anchor_is_wgo = anchor_is_wgo,
        .using_gd_path = _using_gd_graph,
        .idle_animation = idle_animation,
        .target_gd_point_tag = _errand.target_gd_point_tag,
        .astar_dest = _astar ? _astar->destination() : glm::vec2(0),
        .current_point_pos = _current_point_pos,
        .current_pos = _current_pos,
        .stored_speed = _stored_speed,
        .in_stored_speed_mode = _in_stored_speed_mode,
    };
}

// Sets the fields directly, since EndOrder could clear the idle animation and use up the stored
// speed that have just been loaded.
void MovementComponent::DeserializeMovementComponent(
    const SerializableWGO::SerializebleMovementComponent& data) {
    if (data.state != MovementState::None) LogInfo("Deserializing moving object: ", data.state);
    set_enabled(data.avaliable);
    anchor_obj_gd_point_tag = data.anchor_gd_tag;
    anchor_obj_wgo_custom_tag = data.anchor_custom_tag;
    anchor_is_wgo = data.anchor_is_wgo;
    idle_animation = data.idle_animation;
    _using_gd_graph = data.using_gd_path;
    _current_point_pos = data.current_point_pos;
    _current_pos = data.current_pos;
    _stored_speed = data.stored_speed;
    _in_stored_speed_mode = data.in_stored_speed_mode;
    _errand = {};
    _cur_astar_path.reset();
    _due = Due::Nothing;

    // Whom it followed, and along which curve it moved, is not saved.
    _state = data.state == MovementState::GoTo ? MovementState::GoTo : MovementState::None;
    if (_state == MovementState::None) return;
    _errand.event_on_complete = data.event_on_complete;
    _errand.target_gd_point_tag = data.target_gd_point_tag;
    astar().SetDest(data.astar_dest);
    _path_waypoint = data.path_waypoint;
    std::vector<glm::vec3> path;
    if (!data.cur_astar_path.empty()) path = JsonUtilityHelper::FromJsonList<glm::vec3>(data.cur_astar_path);
    // The saved path is used only if the waypoint lies inside it, for 5 points from 0 to 4.
    // Otherwise, also when no path was saved, Due::Search makes UpdateComponent call
    // ResumeSavedWalk once the game has started.
    if (_path_waypoint >= 0 && _path_waypoint < std::ssize(path)) {
        _cur_astar_path = std::move(path);
    } else {
        _due = Due::Search;
    }
}
