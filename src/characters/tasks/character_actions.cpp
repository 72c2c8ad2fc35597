// The actions of behaviour trees by which a character moves, idles, spawns others and dies.

#include "characters/base_character_component.h"
#include "characters/character_idle.h"
#include "characters/tasks/character_task.h"
#include "engine/core/guard.h"
#include "engine/core/random.h"
#include "engine/scene/scene_object.h"
#include "foundation/extention_tools.h"
#include "foundation/vec_tools.h"
#include "story/gs.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/timed_components.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

namespace {

using engine::Parameter;

// An idle that fails is named in the log, and the action goes on without it.
void TellIdle(TaskActor& actor, const char* action, void (BaseCharacterIdle::*order)()) {
    // The character and its idle are looked up inside the guard too, so an exception from the
    // lookup is logged like one from the order itself.
    engine::Guarded(engine::Join("Exception at ", action, ", WGO \"", actor.self_name(), '"'),
                    [&] { ((*actor.self_ch().idle()).*order)(); });
}

// ---- Actions that take time ----

enum class MoveDirection : int { None, ToPlayer, FromPlayer, Random, ToAnchor };
ENUM(MoveDirection, None, ToPlayer, FromPlayer, Random, ToAnchor);

// Plays an animation and moves along the visual part's curve for it: a hop, a dodge.
class Action_AnimateAndMove : public WGOBehaviourAction {
public:
    Parameter<CharAnimState> animation = CharAnimState::Idle;
    Parameter<MoveDirection> direction = MoveDirection::None;
    Parameter<float> dist = 1;
    Parameter<float> min_dist = 0;     // that it keeps from the player
    Parameter<float> time = 0;         // seconds; 0: one loop of the animation
    Parameter<bool> use_astar = true;  // changes nothing
    Parameter<bool> interruptable = true;
    Parameter<bool> look_at_player = false;

    void OnStart() override {
        BaseCharacterComponent& character = self_ch();
        character.ChangeDamageFlagIgnoring(!interruptable());
        // The same animation already moving along a curve counts as done, so no second curve is
        // begun over it.
        if (character.anim_state() == animation() && character.movement_state() == MovementState::AnimCurve)
            return EndAction(true);
        if (look_at_player()) character.LookAt(player_wgo());
        switch (direction()) {
            case MoveDirection::None:
                return ProcessDir(glm::vec2(0), dist());
            case MoveDirection::ToPlayer:
                return Approach(WayToPlayer());
            case MoveDirection::FromPlayer:
                return ProcessDir(-WayToPlayer(), dist());
            case MoveDirection::Random:
                return ProcessDir(engine::RandomInCircle(), dist());
            case MoveDirection::ToAnchor:
                if (const auto anchor = character.anchor_obj())
                    ProcessDir(VecTools::DirTo(character.go(), anchor), dist());
        }
    }

    // Whoever has stopped the move calls nobody back.
    void OnTick() override {
        // ProcessDir keeps the number of its own move, and 0 means that none has begun. Once the
        // character's number differs, this move is no longer the current one and its callback
        // can't be waited for.
        if (_move != 0 && _move != self_ch().curve_number()) EndAction(false);
    }

    void OnStop() override {
        // Forgotten first, and even when the object is gone, so that a later run doesn't compare
        // against an old number.
        _move = 0;
        if (!self_wgo()) return;
        // Only its own animation is brought to an end; a state that something else has set
        // meanwhile is left alone.
        if (self_ch().anim_state() == animation()) self_ch().OnStopped();
        self_ch().ChangeDamageFlagIgnoring(false);
    }

private:
    void Approach(glm::vec2 way) {
        // With the player 3 cells away and min_dist 1 there is room for 2: a dist of 1 moves it 1
        // cell, a dist of 5 moves it 2.
        const float room = glm::length(way) - min_dist();
        // Near enough already counts as arrived, and a hop of no length is not begun.
        if (room < 0 || ExtentionTools::EqualsTo(room, 0)) return EndAction(true);
        ProcessDir(way, std::min(room, dist()));
    }

    void ProcessDir(glm::vec2 dir, float distance) {
        self_ch().SetAnimationState(animation());
        const bool timed = time() > 0;
        if (timed) {
            TimerComponent& timer = self_wgo()->components().timer();
            // Cleared before it is played, so that an earlier run doesn't mix with this one.
            timer.ClearTimer();
            timer.Play(time());
        }
        // The direction goes in as it is, with the length given separately in `distance`. The
        // `!timed` flag is on just when no time was set and the animation has to settle the
        // duration.
        self_ch().CurveMove(dir, self_wgo()->GetWOP()->GetCurve(animation()), distance,
                            {this, [](Action_AnimateAndMove& self) { self.EndAction(true); }}, !timed, "",
                            true);
        // Read after CurveMove, which begins the new move; the number of the move before would
        // make the next OnTick fail the action.
        _move = self_ch().curve_number();
    }

    int _move = 0;

    FIELDS(Action_AnimateAndMove, animation, direction, dist, min_dist, time, use_astar, interruptable,
           look_at_player)
};
TYPE(Action_AnimateAndMove, WGOBehaviourAction);

// Goes after the player until it is near him. It fails when it has lost the way.
class Action_FollowPlayer : public WGOBehaviourAction {
public:
    Parameter<float> speed = 0;  // 0: as it is
    Parameter<float> min_dist = 0.5f;

    void OnStart() override {
        // Idling ends before the chase begins, lest both steer the character.
        TellIdle(*this, "Action_FollowPlayer", &BaseCharacterIdle::StopIdle);
        self_ch().FollowTarget(player_wgo(), min_dist(),
                               {this, [](Action_FollowPlayer& self) { self.EndAction(true); }});
        self_ch().SetSpeed(speed());
    }
    // Arrival ends the action through the callback above. If the character leaves the Following
    // state in some other way, that arrival is no longer waited for and the action fails.
    void OnTick() override {
        if (self_ch().movement_state() != MovementState::Following) EndAction(false);
    }

    FIELDS(Action_FollowPlayer, speed, min_dist)
};
TYPE(Action_FollowPlayer, WGOBehaviourAction);

// Idles until the tree has something better to do.
class Action_Idle : public WGOBehaviourAction {
public:
    void OnStart() override {
        // A chase left from before is called off first, or it would go on under the idle.
        if (self_ch().movement_state() == MovementState::Following) self_ch().StopTargetFollowing();
        TellIdle(*this, "Action_Idle", &BaseCharacterIdle::StartIdle);
    }
    void OnStop() override {
        // The tree may be stopped because its object is going away. When the object is removed,
        // has no id or the id "0", or the visual part is being destroyed, the idle is left
        // untouched.
        const Ref<WorldGameObject> self = self_wgo();
        if (!self || self->is_removed() || self->obj_id.empty() || self->obj_id == "0" ||
            object().destroying())
            return;
        self_ch().idle()->StopIdle();
    }

    FIELDS(Action_Idle)
};
TYPE(Action_Idle, WGOBehaviourAction);

// ---- Actions that are done at once ----

// Runs a cell away from the player while he is in range, and stands otherwise.
class Action_EscapePlayer : public WGOBehaviourAction {
public:
    Parameter<float> speed = 0;
    Parameter<float> range = 1;

    // Done within one tick and successful in both cases, so the tree has to run it again for each
    // further cell of flight.
    void OnTick() override {
        if (self_wgo()->IsInRange(player_wgo(), range())) {
            self_ch().GoToVector(-WayToPlayer(), 1);
            self_ch().SetSpeed(speed());
        } else {
            self_ch().StopMovement();
        }
        EndAction(true);
    }

    FIELDS(Action_EscapePlayer, speed, range)
};
TYPE(Action_EscapePlayer, WGOBehaviourAction);

// Brings forth another object where it stands. That one may keep to the same anchor, or else to it.
class Action_SpawnWGO : public WGOBehaviourAction {
public:
    Parameter<std::string> obj_id;
    Parameter<std::string> custom_tag;
    Parameter<bool> set_yourself_as_anchor = true;
    Parameter<bool> return_true = true;

    void OnStart() override {
        if (obj_id().empty()) return;
        const Ref<engine::SceneObject> self = &self_wgo()->object();
        const Ref<WorldGameObject> spawned = GS::Spawn(obj_id(), self, custom_tag());
        if (set_yourself_as_anchor() && spawned && spawned->components().character().enabled()) {
            // Its own anchor goes first: a mob kept at P hands P to its offspring, and they to
            // theirs. Only when it has no anchor to share does it become the anchor itself.
            const Ref<engine::SceneObject> shared = self_ch().enabled() ? self_ch().anchor_obj() : nullptr;
            spawned->components().character().SetAnchor(shared ? shared : self);
        }
        // The setting alone decides the result; a spawn that brought nothing is not reported as a
        // failure.
        EndAction(return_true());
    }

    FIELDS(Action_SpawnWGO, obj_id, custom_tag, set_yourself_as_anchor, return_true)
};
TYPE(Action_SpawnWGO, WGOBehaviourAction);

// Sets off a trigger and ends at once, without waiting for the animation. With return_true off the
// tree gets a failure although the trigger was set.
class Action_AnimationTrigger : public WGOBehaviourAction {
public:
    Parameter<std::string> trigger_name;
    Parameter<bool> return_true = true;

    void OnStart() override {
        self_wgo()->components().animator().SetTrigger(trigger_name());
        EndAction(return_true());
    }

    FIELDS(Action_AnimationTrigger, trigger_name, return_true)
};
TYPE(Action_AnimationTrigger, WGOBehaviourAction);

// One thing that always works.
class InstantAction : public WGOBehaviourAction {
public:
    // Final, so that a subclass gives only Act. If Act throws, the success below is not reached.
    void OnStart() final {
        Act();
        EndAction(true);
    }

protected:
    virtual void Act() = 0;

    FIELDS(InstantAction)
};
TYPE(InstantAction, WGOBehaviourAction);

// Begins to die.
class Action_DoZeroHP : public InstantAction {
    void Act() override { self_wgo()->DoPreZeroHPActivity(); }

    FIELDS(Action_DoZeroHP)
};
TYPE(Action_DoZeroHP, InstantAction);

// Turns once to where the player is now; it doesn't keep him in sight afterwards.
class Action_LookAtPlayer : public InstantAction {
    void Act() override { self_ch().LookAt(player_wgo()); }

    FIELDS(Action_LookAtPlayer)
};
TYPE(Action_LookAtPlayer, InstantAction);

class Action_SetItem : public InstantAction {
    Parameter<ItemType> item = ItemType::None;

    void Act() override { self_wgo()->SetCurrentItem(item()); }

    FIELDS(Action_SetItem, item)
};
TYPE(Action_SetItem, InstantAction);

// Orders StopMovement outright, where Action_StopFollow asks only for the end of a chase.
class Action_StopAnyMovement : public InstantAction {
    void Act() override { self_ch().StopMovement(); }

    FIELDS(Action_StopAnyMovement)
};
TYPE(Action_StopAnyMovement, InstantAction);

class Action_StopFollow : public InstantAction {
    void Act() override { self_ch().StopTargetFollowing(); }

    FIELDS(Action_StopFollow)
};
TYPE(Action_StopFollow, InstantAction);

}  // namespace
