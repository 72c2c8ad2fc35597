// The actions of behaviour trees that hurt: blows and shots.

#include "characters/base_character_component.h"
#include "characters/combat/character_attack.h"
#include "characters/combat/projectile_emitter.h"
#include "characters/ground_physics.h"
#include "characters/tasks/character_task.h"
#include "characters/tasks/shot_directions.h"
#include "engine/scene/scene_object.h"
#include "foundation/vec_tools.h"
#include "world/world_game_object.h"

namespace {

using engine::Parameter;

// Looks at the player, lets loose, and ends when the blow or the throw reports. Meanwhile it may be deaf to
// the blows that it takes.
class AttackingAction : public WGOBehaviourAction {
public:
    Parameter<bool> look_at_player = false;
    Parameter<bool> interruptable = true;
    Parameter<Direction> direction = Direction::ToPlayer;

    // LetLoose comes last because it may end the action before it returns; were the flag set after
    // that, the character could stay deaf to blows with no OnStop left to undo it.
    void OnStart() final {
        if (look_at_player()) self_ch().LookAt(player_wgo());
        self_ch().ChangeDamageFlagIgnoring(!interruptable());
        LetLoose();
    }
    // The flag is cleared even when this action never raised it. Without a world object there is
    // no character to clear it on, and self_ch would have nothing to go through.
    void OnStop() final {
        if (self_wgo()) self_ch().ChangeDamageFlagIgnoring(false);
    }

protected:
    // A subclass starts its blow or shot here and hands report() on with it; that callback later
    // brings the result to OnPerformed.
    virtual void LetLoose() = 0;
    // Turns the reported result into the one that the tree gets. A direct EndAction(false) for
    // something that could not begin does not pass through here.
    virtual bool CountsAsSuccess(bool success) { return success; }

    Callback<bool> report() { return {this, &AttackingAction::OnPerformed}; }

    // Of length 1.
    glm::vec2 Aim(Direction towards, bool along_an_axis) {
        // The two lines below replace this for the directions that depend on the character: the
        // way it faces, and the way to the player.
        glm::vec2 aim = VecTools::ToVec(towards);
        if (towards == Direction::IgnoreDirection) aim = self_ch().direction;
        if (towards == Direction::ToPlayer) aim = WayToPlayer();
        // For a way of (3, -1) the axis is (1, 0), while the plain aim is about (0.95, -0.32).
        return along_an_axis ? ShotDirections::DominantAxis(aim) : GroundPhysics::Normalized(aim);
    }

    // Without one the action fails.
    Ref<ProjectileEmitter> FindEmitter() {
        if (!_projectile_emitter) _projectile_emitter = object().GetComponentInChildren<ProjectileEmitter>();
        if (_projectile_emitter) return _projectile_emitter;
        LogError("[", self_name(), "] has no projectile emitter");
        // The action is already ended when the caller gets nullptr, so the caller has only to
        // return.
        EndAction(false);
        return nullptr;
    }

private:
    void OnPerformed(bool success) { EndAction(CountsAsSuccess(success)); }

    Ref<ProjectileEmitter> _projectile_emitter;

    FIELDS(AttackingAction, look_at_player, interruptable, direction)
};
TYPE(AttackingAction, WGOBehaviourAction);

// One of the character's attacks. With `return_success_result` it fails when it has hit nobody.
class Action_PerformAttack : public AttackingAction {
public:
    Parameter<int> type = 0;
    Parameter<bool> return_success_result;

protected:
    void LetLoose() override {
        if (direction() == Direction::None)
            return LogError("Wrong perform attack direction on ", self_name(), ": dir=", direction());
        BaseCharacterAttack& attack = *self_ch().attack();
        // The player is handed over as an object, the other ways as a mere direction.
        const bool begun = direction() == Direction::ToPlayer
                               ? attack.Perform(player_wgo(), type(), report(), true)
                               : attack.Perform(direction(), type(), report(), true);
        // An attack that was turned down is not waited for; without this the action would keep
        // running.
        if (!begun) EndAction(false);
    }
    // With the setting off a reported miss still counts as success, so a sequence in the tree goes
    // on after it.
    bool CountsAsSuccess(bool success) override { return success || !return_success_result(); }

    FIELDS(Action_PerformAttack, type, return_success_result)
};
TYPE(Action_PerformAttack, AttackingAction);

// One shot. With `round_dir` one at the player goes the nearest of the four ways.
class Action_ThrowProjectile : public AttackingAction {
public:
    Parameter<bool> return_success_result;
    Parameter<bool> round_dir = false;

protected:
    void LetLoose() override {
        if (direction() == Direction::None)
            return LogError("Wrong Throw projectile direction on ", self_name(), ": dir=", direction());
        const Ref<ProjectileEmitter> emitter = FindEmitter();
        if (!emitter) return;
        const bool at_player = direction() == Direction::ToPlayer;
        if (at_player && !round_dir()) return emitter->DoShot(&player_wgo()->object(), report());
        // At this point at_player implies round_dir, so only a shot at the player is brought onto
        // an axis; for another direction the aim is merely normalized.
        emitter->DoShot(Aim(direction(), at_player), report());
    }
    bool CountsAsSuccess(bool success) override { return success || !return_success_result(); }

    FIELDS(Action_ThrowProjectile, return_success_result, round_dir)
};
TYPE(Action_ThrowProjectile, AttackingAction);

enum class ShotType : int { Around, Fan };
ENUM(ShotType, Around, Fan);

// Several shots at once: all around, or in a fan at the player.
class Action_ThrowProjectilesAround : public AttackingAction {
public:
    Parameter<int> projectiles_count = 6;
    Parameter<ShotType> shot_type = ShotType::Around;
    Parameter<float> fan_shot_angle = 10;  // degrees between two shots
    // Brings the aim onto one of the four axes first, and the whole pattern turns with it.
    Parameter<bool> do_round = false;

protected:
    void LetLoose() override {
        Trace("Executing");
        const int count = projectiles_count();
        if (count < 2) {
            LogError("[", self_name(), "] projectiles_count < 2");
            return EndAction(false);
        }
        const bool fan = shot_type() == ShotType::Fan;
        // A fan takes no notice of the direction, so None is allowed for it.
        if (!fan && direction() == Direction::None)
            return LogError("Can not Throw Projectiles Around: direction is None");
        const Ref<ProjectileEmitter> emitter = FindEmitter();
        if (!emitter) return;
        const glm::vec2 aim = Aim(fan ? Direction::ToPlayer : direction(), do_round());
        // One report goes with the whole volley, not one with each shot.
        emitter->DoShots(
            fan ? ShotDirections::Fan(aim, count, fan_shot_angle()) : ShotDirections::Around(aim, count),
            report());
    }
    // Overridden for the log alone; the result goes through unchanged, so a volley reported as
    // false fails the action.
    bool CountsAsSuccess(bool success) override {
        if (running()) Trace("OnPerformed");
        return success;
    }

private:
    void Trace(const char* moment) {
        LogInfo("#AI# ", moment, " \"Throw projectiles around\" {took_at_player=", look_at_player(),
                "; interruptable=", interruptable(), ";projectiles_count=", projectiles_count(),
                "}\n on WGO \"", self_name(), "\"");
    }

    FIELDS(Action_ThrowProjectilesAround, projectiles_count, shot_type, fan_shot_angle, do_round)
};
TYPE(Action_ThrowProjectilesAround, AttackingAction);

}  // namespace
