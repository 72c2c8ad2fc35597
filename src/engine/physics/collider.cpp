/*
 * Keeps the form of a collider in world coordinates and tells the PhysicsWorld when it changes.
 * OnMoved only drops the stored form and notes the collider; shape() builds it again when someone
 * next asks, so many moves in a row cost one rebuild.
 */
#include "engine/physics/collider.h"

#include <glm/geometric.hpp>

#include "engine/physics/body.h"
#include "engine/physics/physics_world.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(Collider, Component);

Body* Collider::body() const {
    for (const SceneObject* object = &this->object(); object; object = object->parent()) {
        Body* body = object->GetComponent<Body>();
        // A body that is switched off is passed over, and one further up may take its place.
        if (body && body->active()) return body;
    }
    return nullptr;
}

const Shape& Collider::shape() const {
    if (!state_->shape_valid) {
        const Shape local = LocalShape();
        const glm::mat3& axes = object().axes();
        const glm::vec2 right(axes[0]), up(axes[1]), place(object().position());
        std::vector<glm::vec2> outline;
        outline.reserve(local.outline().size());
        for (glm::vec2 point : local.outline()) {
            point += offset_;
            outline.push_back(place + right * point.x + up * point.y);
        }
        // A radius has only one scale, that of the longer axis: 3 becomes 6 under a scale of 2 by
        // 1.
        state_->shape =
            Shape(std::move(outline), local.radius() * std::max(glm::length(right), glm::length(up)));
        state_->shape_valid = true;
    }
    return state_->shape;
}

void Collider::OnEnable() { PhysicsWorld::Now().Add(*this); }

void Collider::OnDisable() { PhysicsWorld::Now().Remove(*this); }

void Collider::OnMoved() {
    state_->shape_valid = false;
    if (active()) PhysicsWorld::Now().Note(*this);
}

}  // namespace engine
