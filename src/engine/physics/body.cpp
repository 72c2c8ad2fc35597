/*
 * Passes a body's settings and wishes on to the library's body, which exists only between OnEnable
 * and OnDisable. Outside that time type, mass and drag are just stored, and PhysicsWorld::Add
 * applies them later. Impulses and speeds reach the library at once, while targets and forces wait
 * in the state for the next step.
 */
#include "engine/physics/body.h"

#include <box2d/b2_body.h>

#include <cmath>
#include <utility>

#include "engine/core/log.h"
#include "engine/physics/fixtures.h"
#include "engine/physics/physics_world.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(Body, Component);

void Body::OnEnable() { PhysicsWorld::Now().Add(*this); }

void Body::OnDisable() { PhysicsWorld::Now().Remove(*this); }

void Body::SetBodyType(BodyType type) {
    if (type == body_type_) return;
    body_type_ = type;
    if (!state_->body) return;
    state_->body->SetType(static_cast<b2BodyType>(type));
    // SetType makes the library work out the mass from the fixtures again, so the chosen mass has
    // to be put back.
    ApplyMass();
    if (type == BodyType::Static) state_->target.reset();
}

void Body::SetMass(float mass) {
    mass_ = mass;
    if (state_->body) ApplyMass();
}

void Body::ApplyMass() {
    const b2MassData data{mass_, b2Vec2(0, 0), 0};
    state_->body->SetMassData(&data);
}

void Body::SetDrag(float drag) {
    drag_ = drag;
    if (state_->body) state_->body->SetLinearDamping(drag);
}

glm::vec2 Body::position() const { return object().position(); }

void Body::MoveTo(glm::vec2 position) {
    // A NaN or an infinity in either coordinate makes the sum not finite, so one test covers both.
    if (!std::isfinite(position.x + position.y)) {
        LogError("Can't move ", object().name(), " to nowhere");
        return;
    }
    if (state_->body && body_type_ != BodyType::Static) state_->target = position;
}

void Body::AddImpulse(glm::vec2 impulse) {
    if (state_->body) state_->body->ApplyLinearImpulseToCenter(ToCells(impulse), true);
}

void Body::AddForce(glm::vec2 force) { state_->force += force; }

glm::vec2 Body::velocity() const {
    return state_->body ? ToPixels(state_->body->GetLinearVelocity()) : glm::vec2(0);
}

void Body::SetVelocity(glm::vec2 velocity) {
    if (state_->body) state_->body->SetLinearVelocity(ToCells(velocity));
}

void Body::Sleep() {
    if (state_->body) state_->body->SetAwake(false);
}

void Body::StartAsleep() {
    // Only the first call puts it to sleep; later ones find the flag set and change nothing.
    if (!std::exchange(starts_asleep_, true)) Sleep();
}

}  // namespace engine
