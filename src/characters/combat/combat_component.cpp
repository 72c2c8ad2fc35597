/*
 * Turns contacts of hit colliders into damage. A collider that is switched on enters itself in its
 * component's list of active ones, and the first to do so begins a new blow. Its contacts are
 * sorted in CheckContact; those with the other side go to HitOther, which decides whether they
 * count and lets the target take the damage in WasHitBy. StartComponent has to link the colliders
 * to their component first, since without that link they ignore both switching and contacts.
 */
#include "characters/combat/combat_component.h"

#include <algorithm>
#include <cmath>

#include "characters/base_character_component.h"
#include "characters/combat/character_attack.h"
#include "characters/ground_physics.h"
#include "data/definitions/object_definition.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"
#include "world/world_game_object.h"

TYPE(CombatCollider, engine::Component);

void CombatComponent::UpdateEnableState(ObjectDefinition::ObjType obj_type) {
    set_enabled(obj_type == ObjectDefinition::ObjType::Mob || wgo()->is_player());
}

void CombatComponent::StartComponent() {
    WorldGameObjectComponent::StartComponent();
    _combat_colliders.clear();
    for (CombatCollider* collider : go()->GetComponentsInChildren<CombatCollider>(engine::Among::All)) {
        // The link comes before the switching on, because OnEnable and CheckContact do nothing
        // without it.
        collider->StartComponent(this);
        collider->SetEnabled(true);
        _combat_colliders.push_back({collider, collider->object().local_position()});
    }
    // Comes after the loop, so that a collider entered by OnEnable above does not pass for an
    // attack in HitOther.
    _active_combat_colliders.clear();
}

void CombatComponent::UpdateComponent(float) {
    // Puts back a collider that something has moved from the place it had at the start.
    for (const auto& [collider, place] : _combat_colliders) {
        if (collider && collider->object().local_position() != place)
            collider->object().SetLocalPosition(place);
    }
}

void CombatComponent::RotateColliders(float dir_angle) {
    for (const Weapon& weapon : _combat_colliders) {
        if (weapon.collider && weapon.collider->rotate_collider) weapon.collider->RotateCollider(dir_angle);
    }
}

bool CombatComponent::HitOther(CombatComponent& other, DamageType damage_type) {
    BaseCharacterComponent& character = components().character();
    const Ref<BaseCharacterAttack> attack = character.attack();
    // Either is enough: an attack that is being performed or a hit collider that is out.
    if (!attack->performing_attack() && _active_combat_colliders.empty()) return false;
    if (Contains(_collided_ids, other.GetInstanceID())) return false;
    if (character.is_following_target() && character.following_target() != other.go()) return false;
    // Noted before the damage is dealt, so a second collider touching the same target in this blow
    // gets false above.
    _collided_ids.push_back(other.GetInstanceID());
    other.WasHitBy(*this, damage_type);
    attack->SuccessAttack();
    return true;
}

void CombatComponent::WasHitBy(CombatComponent& other, DamageType damage_type) {
    if (!components().hp().enabled() || wgo()->is_dead()) return;
    components().character().TakeDamageFrom(other.wgo()->GetDamage(static_cast<int>(damage_type)),
                                            other.go()->position());
    // With no health left its own weapons are switched off.
    if (wgo()->hp() > 0) return;
    for (const Weapon& weapon : _combat_colliders) ExtentionTools::Deactivate(weapon.collider);
}

void CombatCollider::RotateCollider(float dir_angle) {
    // The 90 makes up for being drawn facing down: a facing of -90 gives a turn of 0. Without
    // rounding, 30.7 becomes 30 + 90 = 120.
    const float turn = do_not_round_rotation ? std::trunc(dir_angle) + 90
                                             : GroundPhysics::RoundToQuarterTurn(dir_angle) + 90;
    // An empty _turn differs from any number, so the first call sets the angle; later ones do so
    // only on a change.
    if (std::exchange(_turn, turn) != turn) object().SetAngle(turn);
}

void CombatCollider::OnEnable() {
    if (!_combat_component) return;
    _hit_colliders.clear();
    auto& active = _combat_component->_active_combat_colliders;
    // Tested before this one is added. A collider that comes out while another is still active
    // joins the running blow and can't hurt the same target again.
    if (active.empty()) _combat_component->StartCombat();
    active.push_back(this);
}

void CombatCollider::OnDisable() {
    if (_combat_component) std::erase(_combat_component->_active_combat_colliders, this);
}

void CombatCollider::CheckContact(engine::Collider& other) {
    // A trigger is a view fan, the reach of somebody's hands or another weapon.
    if (!_combat_component || other.trigger()) return;
    if (Contains(_skip_colliders, &other) || Contains(_hit_colliders, &other)) return;
    auto* target = other.object().GetComponentInParent<WorldGameObject>();
    if (!target) return;

    const bool is_weapon = other.object().GetComponent<CombatCollider>();
    // Two of the same side, such as mob and mob, can't hurt each other, and weapons don't count as
    // bodies.
    if (is_weapon || target->is_player() == _combat_component->wgo()->is_player()) {
        // At 20 entries the oldest makes room; if it is touched again it is simply sorted anew.
        if (_skip_colliders.size() == MAX_SKIP) _skip_colliders.erase(_skip_colliders.begin());
        _skip_colliders.push_back(&other);
    } else if (_combat_component->HitOther(target->components().combat(), damage)) {
        // A refused hit is not noted, so the next contact, which may be the exit, tries again.
        _hit_colliders.push_back(&other);
    }
}
