#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "characters/character_states.h"
#include "engine/core/curve.h"
#include "game/saves/serializable_wgo.h"
#include "world/world_game_object_component.h"

class AStarSearcher;
class GDPoint;
class PacingComponent;

// How the way to a place is found: round what stands in the world, along the designer's roads, or not at all.
enum class GoToMethod : int { AStar, GDGraph, Direct };
ENUM(GoToMethod, AStar, GDGraph, Direct);

// What a walk may be told beside its destination: `GoTo(door, {.on_complete = knock})`.
struct WalkOrder {
    bool snap_to_node = false;  // ends at the nearest node of the graphs
    Callback<> on_complete{};
    Callback<> on_failed{};  // no way, or stuck; a walk that is stopped calls nobody
    bool with_cinematic = false;
    float speed = 0;  // until its end; 0: as it is
    GoToMethod goto_method = GoToMethod::AStar;
    std::string event_on_complete{};                   // unlike the callbacks, it outlives saving and loading
    std::optional<std::uint32_t> filter_astar_area{};  // the net of roads to start in
    bool from_script = false;                          // the player's keys rest until the walk is over
    Ref<GDPoint> target_gd_point{};                    // whose pose is taken on arrival
};

// The legs of a character. It steers the body in a direction, with acceleration and friction, and carries out
// one order at a time: to walk to a place, to follow somebody, to go some way straight on, or to move along a
// curve. However an order ends, everything is put back first and the caller is told last, so a callback may
// give the next order. Places count pixels; speeds and distances count cells.
class MovementComponent : public WorldGameObjectComponent {
public:
    static constexpr int STEPS_COUNT = 5;
    static constexpr float STEP_EPSILON = 0.001f;
    static constexpr float MIN_GOTO_DEST_DIF = 0.1f;
    static constexpr float FOLLOW_PATHFINDING_DELAY = 0.5f;
    static constexpr float WALLS_CHECK_DELAY = 0.1f;

    using GoToMethod = ::GoToMethod;
    using MovementState = ::MovementState;

    // Something added to the way it moves, which fades to nothing at so much a second.
    struct Modifier {
        float value = 0;
        float dec_speed = 0;

        // Its value before it fades for this long.
        float Use(float delta_time);
    };

    glm::vec2 movement_dir{0};                 // where it wants to go; zero: nowhere
    bool player_controlled_by_script = false;  // the player walks by order, and his keys rest
    int idle_animation = 0;                    // how it stands, as the last designer's point said

    // What a character is kept near; saved with the movement.
    bool anchor_is_wgo = false;
    std::string anchor_obj_gd_point_tag;
    std::string anchor_obj_wgo_custom_tag;

    // ---- Orders ----

    // Walks to a place. An order for the place that it is walking to already keeps the first one's callbacks,
    // and a follower takes none.
    void GoTo(glm::vec2 dest, const WalkOrder& order = {});
    void GoTo(Ref<engine::SceneObject> dest, const WalkOrder& order = {});
    // Goes after somebody, round walls, until it is nearer than the distance. If it is that near already,
    // the callback comes at once and the event not at all.
    void FollowTarget(Ref<engine::SceneObject> target, float min_follow_dist,
                      Callback<> on_complete = nullptr, bool with_cinematic = false,
                      const std::string& event_on_complete = {});
    void FollowTarget(Ref<WorldGameObject> target, float min_follow_dist, Callback<> on_complete = nullptr,
                      bool with_cinematic = false, const std::string& event_on_complete = {});
    void GoToVector(glm::vec2 dir, float dist, Callback<> on_complete = nullptr,
                    const std::string& event_on_complete = {});
    // Moves as the curve says, for one loop of the animation or one run of the object's timer. With a
    // distance of 0 the direction is the whole way.
    void CurveMove(glm::vec2 dir, const engine::Curve* curve, float dist, Callback<> on_complete = nullptr,
                   bool based_on_anim_timing = true, const std::string& event_on_complete = {},
                   bool force_state_change = false);
    void CurveMoveTo(Ref<engine::SceneObject> obj, const engine::Curve* curve, float dist,
                     Callback<> on_complete = nullptr, bool based_on_anim_timing = true);
    void SetMovementDir(glm::vec2 dir);

    // ---- Stopping. Nobody is called back. ----

    void StopMovement();
    // The same, when there is any order.
    void StopTargetFollowing();
    // Takes the speed away but keeps the order.
    void StopImmediate();
    // A follower waits so many seconds.
    void StopFollowByDelay(float delay);
    void Unstuck() { _state = MovementState::GoTo; }
    // Drops the present order for a state that has none yet. To the same state only by force.
    void ChangeMovementState(MovementState new_state, bool force_state_change = false);

    // ---- Speed ----

    // Only above 0.
    void SetSpeed(float speed);
    void StoreSpeedBeforeWalking();
    void RestoreSpeedAfterWalking();
    void SetMovementModifiers(std::optional<Modifier> acceleration, std::optional<Modifier> friction,
                              std::optional<Modifier> accel_always, std::optional<Modifier> speed);

    // ---- What it is doing ----

    MovementState movement_state() const { return _state; }
    bool IsInMovingState() const;
    bool IsStopped() const { return _stopped; }
    Ref<engine::SceneObject> following_target() const { return _target; }
    bool is_following_target() const { return static_cast<bool>(_target); }
    // The way of a thirtieth of a second at full speed, and that which it really made in the last frames.
    float step();
    float average_step() const;
    // Tells one move along a curve from the next; 0 while there is none.
    int curve_number() const { return _state == MovementState::AnimCurve ? _curves_begun : 0; }
    // The share of its full speed.
    float velocity() const;
    AStarSearcher& astar();

    SerializableWGO::SerializebleMovementComponent GetSerializedMovementComponent() const;
    // A walk goes on, with a new search if need be. Other orders are forgotten.
    void DeserializeMovementComponent(const SerializableWGO::SerializebleMovementComponent& data);

    // One step of steering.
    void UpdateMovement(glm::vec2 dir, float delta_time);
    // Gives the body the type that fits what the character is doing.
    void UpdateBodyPhysics();

    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    void FixedUpdateComponent(float delta_time) override;
    bool HasUpdate() const override { return true; }
    bool HasFixedUpdate() const override { return true; }

protected:
    // Hears each direction that an order steers in.
    virtual void OnChangeDir(glm::vec2 dir) = 0;
    // The character has taken the pose of a designer's point.
    virtual void OnPoseTaken() = 0;
    virtual bool control_enabled() const = 0;
    void PlaceAt(glm::vec3 position);

private:
    // Whom the present order reports to, and what has to be undone after it.
    struct Errand {
        Callback<> on_complete;
        Callback<> on_failed;
        std::string event_on_complete;
        std::string target_gd_point_tag;
        bool with_cinematic = false;
    };

    // What the next frame has to do for a walk: one that was saved without a path, or that has no road.
    enum class Due { Nothing, Search, Failure };

    // The end of every order: gives back speed, keys and camera, and answers whom it was for.
    Errand EndOrder(MovementState new_state);
    void OnComplete();
    void OnPathFailed();
    void MeasureStep();
    bool IsStuck();
    void UpdateVectorMove();

    void OnCurveUpdate(float normalized_time) { _curve_normalized_time = normalized_time; }
    void OnCurveLoop();
    void UpdateCurveMove();
    void StopListeningToCurve();
    PacingComponent& curve_pace() const;
    void TakeCurve(const engine::Curve* curve);

    // Walking and following (movement_walking.cpp).
    bool IsWalkingTo(glm::vec2 dest) const;
    void SearchGridPath(glm::vec2 dest);
    void SearchRoadPath(glm::vec2 dest, std::optional<std::uint32_t> area, Ref<GDPoint> target);
    void ResumeSavedWalk();
    void OnPathFound();
    void UpdatePathfinding(float delta_time);
    void OnCameToLastPoint(bool stop);
    void UpdateFollowing(float delta_time);

    MovementState _state = MovementState::None;
    Errand _errand;

    // Steering.
    glm::vec2 _delta_vec{0};  // its velocity as a share of the full speed
    glm::vec2 _cur_move_dv{0};
    bool _max_speed_reached = false;
    bool _stopped = true;
    float _stored_speed = 0;
    bool _in_stored_speed_mode = false;
    Modifier _mod_accel, _mod_friction, _mod_accel_always, _mod_speed;

    // How far it has really come.
    glm::vec3 _current_pos{0};
    std::array<float, STEPS_COUNT> _last_steps{};  // the newest first
    int _steps_kept = 0;
    int _stuck_counter = 0;

    // Walking. While there is no path yet it waits; a path without points ends at once.
    Shared<AStarSearcher> _astar;
    std::optional<std::vector<glm::vec3>> _cur_astar_path;
    int _path_waypoint = 0;
    glm::vec2 _current_point_pos{0};
    glm::vec2 _dir_before_path_finding{0};
    glm::vec2 _nearest_gd_point_pos{0};
    bool _using_gd_graph = false;
    Due _due = Due::Nothing;

    // Following.
    Ref<engine::SceneObject> _target;
    float _min_follow_dist = 0;
    float _follow_delay = 0;
    float _follow_pathfinding_delay = 0;
    float _walls_check_delay = 0;
    bool _no_walls_to_target = false;

    // Going straight on, and along a curve.
    glm::vec2 _goto_vector_dir{0};
    float _goto_vector_dist = 0;
    engine::Curve _current_curve;
    glm::vec2 _curve_delta{0};
    glm::vec2 _prev_curve_pos{0};
    float _curve_normalized_time = 0;
    std::int64_t _curve_mvmnt_start_frame = 0;
    bool _curve_based_on_anim_timing = false;
    int _curves_begun = 0;
};
