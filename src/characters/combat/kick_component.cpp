/*
 * Moves a kicked object step by step over the ground. Kick stores the velocity and takes the first
 * step, then FixedUpdateComponent calls Slide until friction, a wall or InterruptKick ends it.
 * StartComponent sorts components into kickers and kickable ones; the latter enter the shared list
 * through OnEnableStateChanged. Kickers go through that list in UpdateComponent and call CheckKick
 * on its members.
 */
#include "characters/combat/kick_component.h"

#include <cmath>

#include "characters/base_character_component.h"
#include "characters/ground_physics.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/core/per_run.h"
#include "engine/physics/body.h"
#include "engine/scene/scene_object.h"
#include "foundation/vec_tools.h"
#include "game/vorn_consts.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

constexpr float USUAL_SPEED = 1, USUAL_FRICTION = 0.9f;

// Those that kickers can push. Hardly any are, so a kicker's frame costs next to nothing.
engine::PerRun<std::vector<Ref<KickComponent>>> kickables;

}  // namespace

void KickComponent::SetDropResGameObject(Ref<DropResGameObject> dgo) {
    _drop_go = dgo;
    // From here on there is no world object, and the code below takes a null wgo() as the sign of
    // a thing on the ground.
    ForceSetGameObjectLinks(nullptr, &dgo->object());
}

void KickComponent::UpdateEnableState(ObjectDefinition::ObjType obj_type) {
    using enum ObjectDefinition::ObjType;
    set_enabled(obj_type == Mob || obj_type == NPC || _drop_go || (wgo() && wgo()->is_player()));
    OnEnableStateChanged();
}

void KickComponent::StartComponent() {
    WorldGameObjectComponent::StartComponent();
    if (wgo() && !wgo()->obj_def) LogError("Obj def is null for WGO ", go()->name());
    _is_kicker = wgo() && components().character().enabled();
    // A world object without an enabled character can be pushed from the start. A thing on the
    // ground starts inactive, until somebody calls set_active(true).
    set_active(wgo() && !_is_kicker);
}

void KickComponent::set_active(bool value) {
    _active = value;
    OnEnableStateChanged();
}

void KickComponent::OnEnableStateChanged() {
    // Leaves the list before it may join again, so it is never in there twice; links that have
    // died go too.
    std::erase_if(*kickables, [this](const Ref<KickComponent>& kick) { return !kick || kick == this; });
    if (enabled() && started && _active && is_kickable()) kickables->push_back(this);
}

void KickComponent::ResetAtGameStart() { kickables->clear(); }

void KickComponent::UpdateComponent(float delta_time) {
    if (is_kickable() || kickables->empty() || DelayedUpdate(delta_time)) return;
    const glm::vec3 position = go()->position();
    // By index, since the callback of a kick may change the list.
    for (std::size_t i = 0; i < kickables->size(); ++i) {
        // A copy, since a reference into the list would dangle if the callback makes the list
        // grow.
        const Ref<KickComponent> kick = (*kickables)[i];
        if (kick && kick->enabled() && kick->go()) kick->CheckKick(position, KICK_DIST, KICK_FACTOR);
    }
}

void KickComponent::CheckKick(glm::vec3 kicker_pos, float min_dist, float factor) {
    if (is_kicker()) return;
    if (!body()) {
        LogWarning("no rigidbody");
        return set_enabled(false);
    }
    // Points from the kicker to this object, so the kick drives it away.
    const glm::vec2 offset = VecTools::DirTo(kicker_pos, go()->position());
    if (glm::length(offset) <= min_dist) Kick(offset, factor);
}

KickComponent& KickComponent::Kick(glm::vec2 direction, float force_factor, Callback<> on_stoped) {
    // The length of the direction doesn't matter: (3, 4) with a factor of 2 gives (1.2, 1.6).
    delta_vec = GroundPhysics::Normalized(direction) * force_factor;
    _on_stoped = std::move(on_stoped);
    _in_process = true;
    // Has to be known before the first Slide, which would otherwise stop a kick that begins in a
    // wall.
    _began_in_wall = InWall();
    Slide(friction(), VornConsts::FIXED_DELTA_TIME);
    return *this;
}

KickComponent& KickComponent::KickFrom(glm::vec2 from_pos, float force_factor, Callback<> on_stoped) {
    return Kick(glm::vec2(go()->position()) - from_pos, force_factor, std::move(on_stoped));
}

// An object's steps are half a frame long, those of a thing on the ground a whole one.
void KickComponent::FixedUpdateComponent(float delta_time) {
    // The friction holds for one usual step. At 0.9, a world object keeps 0.9 of its speed after
    // half a frame and 0.9 * 0.9 = 0.81 after a whole one.
    const float usual_step = VornConsts::FIXED_DELTA_TIME / (wgo() ? 2 : 1);
    if (_in_process) Slide(std::pow(friction(), delta_time / usual_step), delta_time);
}

void KickComponent::Slide(float kept_speed, float seconds) {
    if (wgo() && wgo()->is_dead()) return;
    const bool in_wall = InWall();
    // What began in a wall may slide out of it. Once it is outside, the flag below drops and the
    // next wall stops it.
    if (in_wall && !_began_in_wall) return InterruptKick(true);
    _began_in_wall = in_wall;
    delta_vec = GroundPhysics::Slowed(delta_vec, kept_speed);
    // Friction ends a kick only when Slowed returns exactly zero.
    if (delta_vec == glm::vec2(0)) return InterruptKick(true);
    const auto moved = body();
    if (!moved) return;
    const glm::vec2 from = moved->position();
    const glm::vec2 to = from + GroundPhysics::ToScreenVelocity(delta_vec * speed()) * seconds;
    // Before a wall rather than in it, or behind a thin one.
    if (!in_wall && GroundPhysics::IsWallBetween(from, to)) return InterruptKick(true);
    moved->MoveTo(to);
}

void KickComponent::InterruptKick(bool call_on_stoped) {
    _in_process = false;
    delta_vec = glm::vec2(0);
    // The callback is taken out and the state cleared before the call, so a new kick started by
    // the callback is not wiped out.
    const Callback<> on_stoped = std::exchange(_on_stoped, nullptr);
    if (call_on_stoped) on_stoped();
}

bool KickComponent::InWall() { return GroundPhysics::IsWallAt(go()->position(), RADIUS); }

KickComponent& KickComponent::SetSpeed(float value) {
    // Zero or less leaves the earlier value in force.
    if (value > 0) _speed = value;
    return *this;
}

KickComponent& KickComponent::SetFriction(float value) {
    if (value > 0) _friction = value;
    return *this;
}

float KickComponent::speed() {
    if (!wgo()) return DROP_KICK_SPEED;
    // A value from SetSpeed goes before the definition, and USUAL_SPEED serves where the
    // definition has none. Things on the ground use their constant whatever was set.
    return _speed ? *_speed : wgo()->obj_def->res.Get(ObjectDefinition::KICK_SPEED, USUAL_SPEED);
}

float KickComponent::friction() {
    if (!wgo()) return DROP_KICK_FRICTION;
    return _friction ? *_friction : wgo()->obj_def->res.Get(ObjectDefinition::KICK_FRICTION, USUAL_FRICTION);
}
