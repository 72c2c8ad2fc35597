/*
 * Runs one attack at a time from Perform to Stop. Perform sets the animation and subscribes to the
 * timer or to an animator loop; whichever end comes first reaches Stop, which unsubscribes,
 * restores the pose and only then calls the starter back. CurvedAttack wraps this with a move
 * along a curve, a projectile emitter and a series of animations, and undoes them in its
 * UpdateAttackState, which Stop calls. AttackAnimationState is one more way into Stop, for
 * animator states that are left.
 */
#include "characters/combat/character_attack.h"

#include "characters/base_character_component.h"
#include "characters/combat/combat_component.h"
#include "characters/combat/projectile_emitter.h"
#include "characters/player_component.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "foundation/extention_tools.h"
#include "foundation/vec_tools.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/timed_components.h"
#include "world/world_game_object.h"

TYPE(BaseCharacterAttack, WorldObjectPartComponent);
METHODS(BaseCharacterAttack, OnFirstAttackStepDone, AttackAnimationEnded, InitAnimator);
TYPE(CurvedAttackType);
TYPE(CurvedAttack, BaseCharacterAttack);
TYPE(AttackAnimationState, engine::StateBehaviour);

void BaseCharacterAttack::StartComponent() {
    WorldObjectPartComponent::StartComponent();
    ForceRecache();
}

void BaseCharacterAttack::UpdateComponent(float) {
    components().combat().RotateColliders(character().dir_angle());
    // Its animation was replaced, perhaps before the animator had begun it: no loop will come.
    const CharAnimState state = character().anim_state();
    // Tool counts as attacking too, since attacks with an item are shown that way. An attack timed
    // by the timer is left to it, whatever the animation shows.
    if (_performing && _anim_based_timing && state != CharAnimState::Attack && state != CharAnimState::Tool)
        Stop(true);
}

// The callback is copied first because InterruptAttack drops it unheard. It is then called by
// hand, so that whoever started a mob's attack does not wait for an end that never comes; the
// player's starter is not told.
void BaseCharacterAttack::OnDisable() {
    if (!_performing || !wgo()) return;
    const AttackResult on_performed = _on_performed;
    const bool successed = _successed;
    InterruptAttack();
    if (!wgo()->is_player()) on_performed(successed);
}

bool BaseCharacterAttack::Perform(Direction, int type, AttackResult on_performed, bool anim_based_timing) {
    return Perform(type, std::move(on_performed), anim_based_timing);
}

bool BaseCharacterAttack::Perform(Ref<WorldGameObject>, int type, AttackResult on_performed,
                                  bool anim_based_timing) {
    return Perform(type, std::move(on_performed), anim_based_timing);
}

bool BaseCharacterAttack::Perform(int type, AttackResult on_performed, bool anim_based_timing) {
    // Nothing may be changed before this test, or a refused call would disturb the running attack.
    if (_performing) return false;
    components().combat().StartCombat();
    UpdateAttackState(true, type);
    _performing = true;
    _successed = false;
    _on_performed = std::move(on_performed);
    _anim_based_timing = anim_based_timing;

    // One source of the end is chosen here for the whole attack: the timer, the loop of the
    // equipped item's animation, or the plain loop for bare hands.
    if (!anim_based_timing) {
        components().timer().on_loop.Add({this, &BaseCharacterAttack::OnLoop});
    } else if (wgo()->GetEquippedWeaponType() != ItemType::None) {
        components().animated_behaviour().on_item_loop.Add({this, &BaseCharacterAttack::OnItemLoop});
    } else {
        components().animated_behaviour().on_loop.Add({this, &BaseCharacterAttack::OnLoop});
    }
    // The sign is turned round: an "energy" of -2 on the weapon asks the player for 2. The attack
    // goes on whatever the answer.
    if (const ItemPtr weapon = wgo()->is_player() ? wgo()->GetEquippedWeapon() : nullptr)
        character().player()->TrySpendEnergy(-weapon->definition()->params_on_use.Get("energy"));
    return true;
}

void BaseCharacterAttack::OnItemLoop(ItemType item_type, bool) {
    // Another tool's loop is that of the swing before the attack.
    if (item_type == ItemType::Sword || !wgo()->is_player()) Stop(true);
}

// Removes all three, as nothing records which one Perform chose.
void BaseCharacterAttack::ClearAllLoopCallbacks() {
    components().timer().on_loop.Remove(this);
    components().animated_behaviour().on_loop.Remove(this);
    components().animated_behaviour().on_item_loop.Remove(this);
}

// A loop, a clip event and a state exit may all report the same end; the flag lets only the first
// through. The callback comes last and is taken out of its field beforehand, because it may call
// Perform at once, and anything reset after it would spoil the new attack.
void BaseCharacterAttack::Stop(bool call_callback) {
    if (!std::exchange(_performing, false)) return;
    _stopped_time = engine::Time::now();
    ClearAllLoopCallbacks();
    UpdateAttackState(false, 0);
    const AttackResult on_performed = std::exchange(_on_performed, nullptr);
    if (call_callback) on_performed(_successed);
}

void BaseCharacterAttack::UpdateAttackState(bool is_attacking, int type) {
    // What has become a thing in the middle of its attack has no animator any more.
    if (!is_attacking && !character().enabled()) return;
    const ItemType weapon = wgo()->GetEquippedWeaponType();
    // The player attacks in the Tool state even with bare hands, others only with a sword.
    const bool with_item = wgo()->is_player() || weapon == ItemType::Sword;
    components().animator().SetFloat(ATTACK_TYPE_F, static_cast<float>(type));
    if (is_attacking)
        return character().SetAnimationState(with_item ? CharAnimState::Tool : CharAnimState::Attack, weapon);
    // Stands up only from the attack's own pose. If Dying has replaced it, say, that stays, and so
    // does the Tool state of a mob without a sword.
    const CharAnimState state = character().anim_state();
    if (state == CharAnimState::Attack || (with_item && state == CharAnimState::Tool))
        character().OnStopped();
    components().animator().SetInteger(ATTACK_TYPE, 0);
}

// ---- Lunges ----

const CurvedAttackType* CurvedAttack::Find(int type) const {
    return type >= 0 && type < std::ssize(types) ? &types[type] : nullptr;
}

bool CurvedAttack::Perform(Direction dir, int type, AttackResult on_performed, bool) {
    const glm::vec2 way = dir == Direction::IgnoreDirection ? character().direction : VecTools::ToVec(dir);
    return Lunge(way, type, std::move(on_performed));
}

bool CurvedAttack::Perform(Ref<WorldGameObject> target, int type, AttackResult on_performed, bool) {
    return Lunge(VecTools::DirTo(&wgo()->object(), ExtentionTools::ObjectOf(target)), type,
                 std::move(on_performed));
}

bool CurvedAttack::Lunge(glm::vec2 dir, int type, AttackResult on_performed) {
    const CurvedAttackType* known = Find(type);
    // An unknown type, or one with a time of 0, lasts as long as its animation; a time of 0.8 runs
    // the timer for 0.8 seconds.
    const bool by_animation = !known || ExtentionTools::EqualsTo(known->time, 0);
    // Skipped during an attack, whose timer would otherwise start over although Perform is about
    // to refuse.
    if (!performing_attack() && !by_animation) components().timer().Play(known->time);
    const Ref<ProjectileEmitter> emitter = known ? known->enable_projectile_emitter : nullptr;
    // An emitter that is already shooting is not noted, so the end of the attack does not pause
    // it.
    if (emitter && emitter->is_paused && emitter->has_period()) {
        emitter->is_paused = false;
        _last_enabled_emitter = emitter;
    }
    if (!Perform(type, std::move(on_performed), by_animation)) return false;

    const engine::Curve* curve = wgo()->GetWOP()->GetCurve(CharAnimState::Attack);
    // The type's own curve goes before the visual part's.
    if (known && known->curve) curve = &known->curve->curve;
    character().CurveMove(dir, curve, known ? known->dist : 0, nullptr, by_animation);
    _lunge = character().curve_number();
    // What it steered towards before would make it stand up from the attack when the lunge is cut short.
    character().movement_dir = glm::vec2(0);
    return true;
}

void CurvedAttack::UpdateAttackState(bool is_attacking, int type) {
    BaseCharacterAttack::UpdateAttackState(is_attacking, type);
    if (!is_attacking) {
        if (const auto emitter = std::exchange(_last_enabled_emitter, nullptr)) emitter->is_paused = true;
        // Another move may have taken over the legs and the timer.
        const int curve = character().curve_number();
        // If _lunge is 7, a current number of 7 stops the move, 0 leaves only the timer to clear,
        // and 8 belongs to a later move, so both are left alone.
        if (curve != 0 && curve != _lunge) return;
        if (!_anim_based_timing) components().timer().ClearTimer();
        if (curve != 0) character().StopMovement();
        return;
    }
    const CurvedAttackType* known = Find(type);
    const bool in_series = known && engine::Time::now() - _stopped_time <= max_delay_for_subtype;
    // With 3 sub_types and short pauses the attacks show 0, 1, 2, 0; a pause longer than
    // max_delay_for_subtype starts again at 0. With 0 or 1 sub_types it is always 0.
    _last_subtype = in_series && _last_subtype + 1 < known->sub_types ? _last_subtype + 1 : 0;
    // ATTACK_TYPE carries the place in the series, while the base method has put the type itself
    // into ATTACK_TYPE_F.
    components().animator().SetInteger(ATTACK_TYPE, _last_subtype);
    LogInfo("ATTACK STATE!!!!");
}

// Clears the timer and stops the movement even when no attack is running or another move has taken
// over, unlike the end through Stop alone.
void CurvedAttack::InterruptAttack() {
    BaseCharacterAttack::InterruptAttack();
    components().timer().ClearTimer();
    character().StopMovement();
}

void CurvedAttack::OnFirstAttackStepDone() { character().StopMovement(); }

void AttackAnimationState::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    auto* part = animator.object().GetComponent<WorldObjectPart>();
    if (!part) return LogError("Non found WOP!");
    // Stop ignores this if the attack has already ended in another way.
    part->parent()->components().character().attack()->Stop(true);
    LogInfo("[", part->object().name(), "] Attack animation ended!");
}
