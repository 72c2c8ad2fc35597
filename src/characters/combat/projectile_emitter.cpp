/*
 * Turns requests for shots into projectiles. The DoShot variants and DoShots store an aim, then
 * start the throwing animation and either spawn at once or leave a countdown to Update, which also
 * fires the periodic shots. SpawnProjectile reads the stored aim and launches one projectile or a
 * volley. The caller hears back separately, when the animator leaves the throwing state.
 */
#include "characters/combat/projectile_emitter.h"

#include "characters/combat/projectile_object.h"
#include "characters/ground_physics.h"
#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "foundation/extention_tools.h"
#include "foundation/text/vector_text.h"
#include "foundation/vec_tools.h"
#include "map/chunked_game_object.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"
#include "world/world_simple_object.h"

TYPE(ProjectileEmitter, engine::Component);
TYPE(Projectile_ThrowingAnimation, engine::StateBehaviour);

using ExtentionTools::EqualsTo;

namespace {

// Shorter entries of a volley are skipped; a single shot is not tested against it.
constexpr float SHORTEST_DIRECTION = 0.5f;

}  // namespace

void ProjectileEmitter::Start() {
    // A named direction replaces the vector; with None the vector from the data is used, brought
    // to unit length.
    if (direction == Direction::None) {
        direction_vector = GroundPhysics::Normalized(direction_vector);
    } else if (VecTools::ToVec(direction) == glm::vec2(0)) {
        LogError("Wrong direction: ", direction);
    } else {
        direction_vector = VecTools::ToVec(direction);
    }
    engine::SceneObject& owner = FindOwner();
    if (!animator) animator = owner.GetComponent<engine::Animator>();
    const auto colliders = owner.GetComponentsInChildren<engine::Collider>(engine::Among::All);
    // Handed to the projectiles, so that they pass through their own shooter.
    _self_colliders.assign(colliders.begin(), colliders.end());
}

engine::SceneObject& ProjectileEmitter::FindOwner() {
    _father_wgo = object().GetComponentInParent<WorldGameObject>();
    const engine::Component* whole = _father_wgo.get();
    if (!whole) whole = object().GetComponentInParent<WorldSimpleObject>();
    if (!whole) whole = object().GetComponentInParent<ChunkedGameObject>();
    // Projectiles become siblings of the shooter rather than its children, so they don't move
    // along with it.
    _parent_tf = whole ? whole->object().parent() : &object();
    // Animator and colliders are looked for under this part when there is one.
    if (_father_wgo && _father_wgo->GetWOP()) return _father_wgo->GetWOP()->object();
    return whole ? whole->object() : object();
}

engine::SceneObject& ProjectileEmitter::throwing_pos_tf() const {
    return throwing_position_go ? *throwing_position_go : object();
}

void ProjectileEmitter::Update() {
    const float delta = engine::Time::delta();
    // The countdown runs even while the emitter is paused, so a throw that has begun still gets
    // its projectile.
    if (_spawn_projectile_after && (*_spawn_projectile_after -= delta) <= 0) {
        _spawn_projectile_after.reset();
        SpawnProjectile();
    }
    // The time runs down only in the last test, so a pause freezes it. It begins at 0, which makes
    // the first unpaused frame shoot.
    if (!has_period() || is_paused || (_time_left_for_shot -= delta) > 0) return;
    DoShot();
    _time_left_for_shot = period;
    // A period of 2 with a delta of 0.5 gives waits between 1.5 and 2.5 seconds.
    if (!EqualsTo(period_delta, 0, 0.01f))
        _time_left_for_shot += engine::RandomFloat(-period_delta, period_delta);
}

void ProjectileEmitter::DoShot(ShootingEnded anim_end) {
    EnsureStarted();
    if (animator && animator->HasParameter(SHOOT_TRIGGER)) animator->SetTrigger(SHOOT_TRIGGER);
    on_anim_end = std::move(anim_end);
    if (EqualsTo(projectile_spawn_delay, 0)) return SpawnProjectile();
    _spawn_projectile_after = projectile_spawn_delay;
}

void ProjectileEmitter::DoShot(glm::vec2 dir, ShootingEnded anim_end) {
    // Has to come before the aim is set, because Start may overwrite direction_vector with the
    // named direction.
    EnsureStarted();
    _directions.clear();
    _target_tf = nullptr;
    direction_vector = GroundPhysics::Normalized(dir);
    // An aim given outright doesn't stray, nor do later shots that reuse it.
    direction_delta = 0;
    DoShot(std::move(anim_end));
}

void ProjectileEmitter::DoShot(Ref<engine::SceneObject> target, ShootingEnded anim_end) {
    _directions.clear();
    _target_tf = target;
    DoShot(std::move(anim_end));
}

void ProjectileEmitter::DoShots(const std::vector<glm::vec2>& dirs, ShootingEnded anim_end) {
    // Refused before anything is changed: the old aim stays and anim_end is not called.
    if (dirs.empty()) return LogError("Can not DoShots: dirs is nuil or empty!");
    _directions = dirs;
    DoShot(std::move(anim_end));
}

void ProjectileEmitter::SpawnProjectile() {
    if (_directions.empty()) Launch(GetThrowingDirection());
    // A target serves one spawn. Later periodic shots go back to direction_vector, while a list of
    // directions stays until another request clears it.
    _target_tf = nullptr;
    for (const glm::vec2 dir : _directions) {
        if (glm::length(dir) < SHORTEST_DIRECTION) {
            LogWarning("ProjectileEmitter skip direction ", dir);
        } else {
            Launch(dir);
        }
    }
}

void ProjectileEmitter::Launch(glm::vec2 dir) {
    ProjectileObject::Create(projectile_name, _parent_tf, throwing_pos_tf().position(), dir, _father_wgo,
                             _self_colliders);
}

glm::vec2 ProjectileEmitter::GetThrowingDirection() const {
    // A target is aimed at from where the shot starts, and without straying.
    if (_target_tf) return VecTools::DirTo(&throwing_pos_tf(), _target_tf);
    if (EqualsTo(direction_delta, 0, 0.1f)) return direction_vector;
    // With a delta of 10 the shot turns by something between -10 and 10 degrees.
    const float degrees = engine::RandomFloat(-direction_delta, direction_delta);
    const glm::vec2 strayed = GroundPhysics::Rotated(direction_vector, degrees);
    LogInfo("Projectile rand direction: direction=", direction_vector, ", degree=", degrees,
            ", rand_direction=", strayed);
    return strayed;
}

void Projectile_ThrowingAnimation::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    if (auto* emitter = animator.object().GetComponent<ProjectileEmitter>())
        std::exchange(emitter->on_anim_end, nullptr)(true);
}
