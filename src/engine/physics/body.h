#pragma once

#include <glm/vec2.hpp>
#include <optional>

#include "engine/core/shared.h"
#include "engine/scene/component.h"

class b2Body;

namespace engine {

class Collider;

// Dynamic bodies bump into all others and slide along them. Kinematic ones push through, and static ones
// don't move.
enum class BodyType { Static, Kinematic, Dynamic };
ENUM(BodyType, Static, Kinematic, Dynamic);

// Lets physics move its object, with the form of the colliders on it and below. It never turns, and no speed
// takes it through a wall. Moving the object itself moves the body there at once. Speeds are in pixels a
// second.
class Body : public Component {
public:
    BodyType body_type() const { return body_type_; }
    void SetBodyType(BodyType type);
    float mass() const { return mass_; }
    void SetMass(float mass);
    // The part of its speed that a body loses in each second, for small numbers; large ones stop it soon.
    float drag() const { return drag_; }
    void SetDrag(float drag);

    glm::vec2 position() const;
    // At the end of the next step it is there, or as far as it comes, and stands still. The last call before
    // a step counts.
    void MoveTo(glm::vec2 position);

    // Changes its speed by impulse / mass, at once or, for a force, during the next step.
    void AddImpulse(glm::vec2 impulse);
    void AddForce(glm::vec2 force);
    glm::vec2 velocity() const;
    void SetVelocity(glm::vec2 velocity);
    // Lies still from now on, whatever it lies in, until something bumps into it or moves it.
    void Sleep();
    // Sleeps now, and whenever it enters the world again.
    void StartAsleep();

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class PhysicsWorld;

    // What belongs to its time in the world.
    struct State {
        b2Body* body = nullptr;
        std::vector<Collider*> colliders;
        glm::vec2 place{0};  // of the object, as physics left it
        std::optional<glm::vec2> target;
        glm::vec2 velocity{0};  // that leads to the target
        glm::vec2 force{0};
    };

    void ApplyMass();

    BodyType body_type_ = BodyType::Dynamic;
    float mass_ = 1;
    float drag_ = 0;
    bool starts_asleep_ = false;
    Fresh<State> state_;

    FIELDS(Body, body_type_, mass_, drag_, starts_asleep_)
};

}  // namespace engine
