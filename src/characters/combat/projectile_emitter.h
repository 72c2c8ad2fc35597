#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/state_behaviour.h"
#include "engine/scene/component.h"
#include "foundation/direction.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Collider;
}

class WorldGameObject;

// Shoots one kind of projectile for a mob or a trap: when it is asked to, and, if it has a period, again and
// again while an attack has unpaused it. The aim of the last request stays for later shots.
class ProjectileEmitter : public engine::Component {
public:
    static constexpr const char* SHOOT_TRIGGER = "do_shot";

    using ShootingEnded = Callback<bool>;

    bool is_paused = true;
    std::string projectile_name;
    Direction direction = Direction::None;  // None: along the vector
    glm::vec2 direction_vector{0};
    float direction_delta = 0;                      // degrees by which a shot may stray
    Ref<engine::SceneObject> throwing_position_go;  // where shots start, if not here
    float period = 0;                               // seconds between two shots,
    float period_delta = 0;                         // more or less by this
    float projectile_spawn_delay = 0;               // from the start of the throw to the projectile
    Ref<engine::Animator> animator;
    ShootingEnded on_anim_end;  // of the last shot

    bool has_period() const { return period > 0.01f; }
    engine::SceneObject& throwing_pos_tf() const;

    // Each calls back when the animation of the throw is over. A shot replaces one that is still delayed.
    void DoShot(ShootingEnded anim_end = nullptr);
    void DoShot(glm::vec2 dir, ShootingEnded anim_end);
    void DoShot(Ref<engine::SceneObject> target, ShootingEnded anim_end);
    // One projectile in each direction.
    void DoShots(const std::vector<glm::vec2>& dirs, ShootingEnded anim_end);
    void SpawnProjectile();
    glm::vec2 GetThrowingDirection() const;

    void Start() override;
    void Update() override;

private:
    // The object that it shoots for, with all its colliders.
    engine::SceneObject& FindOwner();
    void Launch(glm::vec2 dir);

    Ref<WorldGameObject> _father_wgo;
    Ref<engine::SceneObject> _parent_tf;  // of its projectiles
    std::vector<Ref<engine::Collider>> _self_colliders;
    Ref<engine::SceneObject> _target_tf;  // of the next shot
    std::vector<glm::vec2> _directions;   // none: single shots
    float _time_left_for_shot = 0;
    std::optional<float> _spawn_projectile_after;

    FIELDS(ProjectileEmitter, projectile_name, direction, direction_vector, direction_delta,
           throwing_position_go, period, period_delta, projectile_spawn_delay, animator)
};

// On the throwing state of an animator: tells whoever asked the emitter on that object for the shot.
class Projectile_ThrowingAnimation : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(Projectile_ThrowingAnimation)
};
