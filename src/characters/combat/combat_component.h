#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "data/definitions/object_definition.h"
#include "engine/physics/trigger_listener.h"
#include "engine/scene/component.h"
#include "world/world_game_object_component.h"

class CombatCollider;

ENUM(ObjectDefinition::DamageType, Damage_0, Damage_1, Damage_2, Damage_3, Damage_4, Damage_5, Damage_6,
     Damage_7, Damage_8, Damage_9);

// Deals and takes blows, for the player and for mobs. A blow goes only between the player and somebody else,
// only during an attack or while a hit collider is out, and hurts each target once.
class CombatComponent : public WorldGameObjectComponent {
public:
    using DamageType = ObjectDefinition::DamageType;

    // A new blow begins: everybody can be hit again.
    void StartCombat() { _collided_ids.clear(); }
    // Answers whether it counted as a hit, which it does on the dead too.
    bool HitOther(CombatComponent& other, DamageType damage_type);
    void WasHitBy(CombatComponent& other, DamageType damage_type);
    // Turns those of its hit colliders that follow the character's facing.
    void RotateColliders(float dir_angle);

    void StartComponent() override;
    void UpdateComponent(float delta_time) override;
    bool HasUpdate() const override { return true; }
    int GetExecutionOrder() const override { return 6; }
    void UpdateEnableState(ObjType obj_type) override;

private:
    friend class CombatCollider;

    struct Weapon {
        Ref<CombatCollider> collider;
        glm::vec3 local_position;  // where it is held
    };

    std::vector<Weapon> _combat_colliders;
    std::vector<Ref<CombatCollider>> _active_combat_colliders;  // switched on since the start
    std::vector<std::int64_t> _collided_ids;                    // of the components that this blow has hit
};

// The reach of a sword or of teeth: on a trigger below the character, drawn facing down, that the clip of the
// attack switches on and off.
class CombatCollider : public engine::Component, public engine::TriggerListener {
public:
    static constexpr std::size_t MAX_SKIP = 20;

    ObjectDefinition::DamageType damage{};  // which of the attacker's damages it deals
    bool rotate_collider = false;           // turns with the character,
    bool do_not_round_rotation = false;     // by any angle instead of quarter turns

    void StartComponent(Ref<CombatComponent> cc) { _combat_component = cc; }
    void RotateCollider(float dir_angle);

    void OnEnable() override;
    void OnDisable() override;
    void OnTriggerEnter(engine::Collider& other) override { CheckContact(other); }
    void OnTriggerExit(engine::Collider& other) override { CheckContact(other); }

private:
    void CheckContact(engine::Collider& other);

    Ref<CombatComponent> _combat_component;
    std::optional<float> _turn;                          // as it was set last
    std::vector<Ref<engine::Collider>> _skip_colliders;  // that it can never hit
    std::vector<Ref<engine::Collider>> _hit_colliders;   // since it was switched on

    FIELDS(CombatCollider, damage, rotate_collider, do_not_round_rotation)
};
