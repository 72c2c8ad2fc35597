/*
 * Passes questions and steps on to the current PhysicsWorld; a step is counted in Time before the
 * world moves.
 */
#include "engine/physics/physics.h"

#include "engine/core/time.h"
#include "engine/physics/physics_world.h"

namespace engine {

std::vector<Collider*> Physics::Find(const Shape& shape, std::uint32_t layers) {
    return PhysicsWorld::Now().Find(shape, layers);
}

Rect Physics::Bounds(const SceneObject& object, Among among) {
    Rect bounds;
    for (const Collider* collider : object.GetComponentsInChildren<Collider>(among)) {
        // bounds() is empty for a collider that is switched off, so All has to ask for the shape
        // itself.
        bounds.Add(among == Among::All ? collider->shape().bounds() : collider->bounds());
    }
    return bounds;
}

void Physics::Step() {
    Time::CountFixedStep();
    PhysicsWorld::Now().Step(Time::fixed_step());
}

Event<float>& Physics::stepping() { return PhysicsWorld::Now().stepping; }

}  // namespace engine
