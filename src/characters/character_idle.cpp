/*
 * Swaps an idle character between pauses and moves. The countdown in UpdateComponent ends a pause,
 * the callback handed to the movement code ends a move, and both go through ChangeState, which
 * reads from _state which of the two is over. Subclasses supply the kind of move and pick their
 * goals around the home kept in _start_pos.
 */
#include "characters/character_idle.h"

#include "characters/base_character_component.h"
#include "characters/ground_physics.h"
#include "characters/mob_spawner.h"
#include "engine/core/random.h"
#include "engine/scene/scene_object.h"
#include "foundation/extention_tools.h"
#include "foundation/text/vector_text.h"
#include "game/vorn_consts.h"
#include "map/world_map.h"
#include "world/world_game_object.h"

TYPE(BaseCharacterIdle, WorldObjectPartComponent);
TYPE(StandartIdle, BaseCharacterIdle);
TYPE(JumpingIdle, BaseCharacterIdle);

namespace {

// Bounds the search where walls cover the ring, which would otherwise never end.
constexpr int MOST_DRAWS = 100;

}  // namespace

void BaseCharacterIdle::StartIdle() {
    SetEnabled(true);
    if (_state != IdleState::None) return;
    character().idle_used = true;
    const Ref<MobSpawner> spawner = character().spawner;
    _start_pos = (spawner ? spawner->object() : wgo()->object()).position();
    LogInfo("StartIdle, start_pos = ", _start_pos, ", spawner is null: ", !spawner);
    Wait(true);
}

// The state is None before the movement is stopped, so a ChangeState that still arrives does
// nothing.
void BaseCharacterIdle::StopIdle() {
    const bool was_moving = std::exchange(_state, IdleState::None) == IdleState::Moving;
    _delay = 0;
    if (was_moving && character().movement_state() != MovementState::AnimCurve) character().StopMovement();
}

void BaseCharacterIdle::UpdateComponent(float delta_time) {
    // A pause that has run out leaves _delay at 0, so the countdown answers true during the move
    // that follows; without the test for Waiting that move would end on the next frame.
    if (NeedStateChange(delta_time) && _state == IdleState::Waiting) ChangeState();
}

bool BaseCharacterIdle::NeedStateChange(float delta_time) {
    if (_state == IdleState::None) return false;
    _delay = std::max(_delay - delta_time, 0.f);
    return _delay <= 0;
}

void BaseCharacterIdle::ChangeState() {
    if (_state == IdleState::Moving) {
        Wait(true);
    } else if (_state == IdleState::Waiting) {
        MoveToRandomPos();
    }
}

void BaseCharacterIdle::Wait(bool stop) {
    if (stop) character().StopMovement();
    _state = IdleState::Waiting;
    // A wait_time of 3 with a range of 0.2 gives 2.4 to 3.6 seconds.
    _delay = wait_time * (1 + engine::RandomFloat(-wait_time_range, wait_time_range));
}

std::optional<glm::vec2> BaseCharacterIdle::GetNextDest() {
    for (int draw = 0; draw < MOST_DRAWS; ++draw) {
        // A radius of 3 and a radius_range of 0.8 put the point 2.4 to 3 cells from home.
        const float distance = radius * engine::RandomFloat(radius_range, 1) * VornConsts::GRID_SIZE;
        const glm::vec2 point = _start_pos + engine::RandomDirection() * distance;
        // Home itself comes up only when the ring has next to no size, and further draws would not
        // help.
        if (ExtentionTools::EqualsTo(point, _start_pos)) break;
        if (!GroundPhysics::IsWallAt(point)) return point;
    }
    LogError("No free point for idle movement");
    return std::nullopt;
}

BaseCharacterIdle::SerializableCharacterIdle BaseCharacterIdle::Serialize() {
    const Ref<MobSpawner> spawner = character().spawner;
    // A spawner is saved by its place and looked up by it on loading; has_spawner tells one at
    // zero from none.
    return {.spawner_coords = spawner ? spawner->object().position() : glm::vec3(0),
            .start_pos = _start_pos,
            .has_spawner = static_cast<bool>(spawner),
            .state = _state,
            .delay = _delay};
}

void BaseCharacterIdle::Deserialize(const SerializableCharacterIdle& data) {
    character().idle_used = true;
    if (data.has_spawner && !character().spawner)
        character().spawner = WorldMap::GetSpawnerByCoords(data.spawner_coords);
    _start_pos = data.start_pos;
    _delay = data.delay;
    _state = data.state == IdleState::Waiting ? IdleState::Waiting : IdleState::None;
    // The saved walk goes on during the pause, but would not report its end.
    if (data.state == IdleState::Moving) Wait(false);
}

void StandartIdle::MoveToRandomPos() {
    // A stroll never takes the place of a walk that the story waits for.
    if (character().movement_state() == MovementState::GoTo) return Wait(false);
    const std::optional<glm::vec2> goal = GetNextDest();
    if (!goal) return Wait(true);
    const glm::vec2 position = wgo()->object().position(), way = *goal - position;
    // With a goal 2.5 cells away and a max_moving_range of 1, it walks 1 cell towards it.
    const float length = std::min(glm::length(way), max_moving_range * VornConsts::GRID_SIZE);
    _state = IdleState::Moving;
    // A failed walk leads to a pause as well; otherwise the state would stay Moving.
    const Callback<> ended(this, &StandartIdle::ChangeState);
    character().GoTo(position + GroundPhysics::Normalized(way) * length,
                     {.on_complete = ended, .on_failed = ended, .speed = speed});
}

void JumpingIdle::StartIdle() {
    if (_state != IdleState::None) return;
    _start_pos = wgo()->object().position();
    // A hop that StopIdle left running is not cut short.
    Wait(character().anim_state() != CharAnimState::Jump &&
         character().movement_state() != MovementState::AnimCurve);
}

void JumpingIdle::Wait(bool stop) {
    BaseCharacterIdle::Wait(stop);
    character().SetAnimationState(CharAnimState::Idle);
}

void JumpingIdle::MoveToRandomPos() {
    glm::vec2 way(0);
    if (!engine::Chance(at_place_probability)) {
        const std::optional<glm::vec2> goal = GetNextDest();
        if (!goal) return Wait(true);
        // Only the goal's direction counts, as jump_dist sets the length; a hop in place leaves
        // way at zero.
        way = GroundPhysics::Normalized(*goal - glm::vec2(wgo()->object().position()));
    }
    character().SetAnimationState(CharAnimState::Jump);
    character().CurveMove(way, wgo()->GetWOP()->GetCurve(CharAnimState::Jump), jump_dist,
                          {this, &JumpingIdle::ChangeState});
    _state = IdleState::Moving;
}
