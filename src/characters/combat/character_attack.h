#pragma once

#include <limits>
#include <vector>

#include "characters/movement_curve.h"
#include "data/item_types.h"
#include "engine/animation/state_behaviour.h"
#include "foundation/direction.h"
#include "world/world_object_part.h"

class ProjectileEmitter;

// Carries out a character's attacks, one at a time. An attack lasts for one loop of its animation or one run
// of the object's timer, and then tells its starter whether it has hit anybody; that callback may start the
// next one. It lies on the visual part.
class BaseCharacterAttack : public WorldObjectPartComponent {
public:
    static constexpr const char* ATTACK_TYPE = "attack_type";
    static constexpr const char* ATTACK_TYPE_F = "attack_type_f";

    using AttackResult = Callback<bool>;

    bool performing_attack() const { return _performing; }

    // Each answers false while another attack is running. The aim matters only to attacks that lunge.
    virtual bool Perform(Direction dir, int type, AttackResult on_performed, bool anim_based_timing);
    virtual bool Perform(Ref<WorldGameObject> target, int type, AttackResult on_performed,
                         bool anim_based_timing);
    bool Perform(int type, AttackResult on_performed, bool anim_based_timing);
    void Stop(bool call_callback);
    // Ends it without telling its starter.
    virtual void InterruptAttack() { Stop(false); }
    // Notes that it has hit.
    void SuccessAttack() { _successed = true; }

    // For the events of clips.
    virtual void OnFirstAttackStepDone() {}
    void AttackAnimationEnded() { Stop(true); }
    void InitAnimator() { ForceRecache(); }

    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    // An animator that is switched off tells nobody, so the attack ends here.
    void OnDisable() override;

protected:
    virtual void UpdateAttackState(bool is_attacking, int type);

    bool _anim_based_timing = false;
    double _stopped_time = std::numeric_limits<double>::lowest();

private:
    void OnLoop() { Stop(true); }
    void OnItemLoop(ItemType item_type, bool flag);
    void ClearAllLoopCallbacks();

    bool _performing = false;
    bool _successed = false;
    AttackResult _on_performed;

    FIELDS(BaseCharacterAttack)
};

// One of the attacks that a mob knows.
struct CurvedAttackType {
    float dist = 0;  // of the lunge, in cells
    float time = 0;  // seconds; 0: as long as the animation
    Shared<MovementCurve> curve;
    int sub_types = 0;                                 // how many animations take turns in a series
    Ref<ProjectileEmitter> enable_projectile_emitter;  // shoots meanwhile

    FIELDS(CurvedAttackType, dist, time, curve, sub_types, enable_projectile_emitter)
};

// Attacks that lunge. Each type says itself how long it takes.
class CurvedAttack : public BaseCharacterAttack {
public:
    std::vector<CurvedAttackType> types;
    float max_delay_for_subtype = 0;  // the longest pause within a series, in seconds

    using BaseCharacterAttack::Perform;
    bool Perform(Direction dir, int type, AttackResult on_performed, bool anim_based_timing) override;
    bool Perform(Ref<WorldGameObject> target, int type, AttackResult on_performed,
                 bool anim_based_timing) override;
    void InterruptAttack() override;
    // Ends the lunge where it is.
    void OnFirstAttackStepDone() override;

protected:
    void UpdateAttackState(bool is_attacking, int type) override;

private:
    // The record of a type, or nullptr.
    const CurvedAttackType* Find(int type) const;
    bool Lunge(glm::vec2 dir, int type, AttackResult on_performed);

    int _last_subtype = 0;
    int _lunge = 0;  // the number of its move along a curve
    Ref<ProjectileEmitter> _last_enabled_emitter;

    FIELDS(CurvedAttack, types, max_delay_for_subtype)
};

// On the attacking states of an animator: the attack ends when the state does.
class AttackAnimationState : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(AttackAnimationState)
};
