#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/shared.h"
#include "engine/physics/shape.h"
#include "engine/scene/component.h"

class b2DynamicTree;
class b2Fixture;

namespace engine {

class Body;

// Gives its object a form that others bump into or, as a trigger, only notice. It follows its object and all
// above it, turned, scaled and mirrored, and every change counts at once. The nearest Body on its object or
// above moves it; without one it stands, unless its object is moved.
class Collider : public Component {
public:
    bool trigger() const { return is_trigger_; }
    void SetTrigger(bool trigger) { Set(is_trigger_, trigger); }
    glm::vec2 offset() const { return offset_; }
    void SetOffset(glm::vec2 offset) { Set(offset_, offset); }

    // The body that moves it, or nullptr.
    Body* body() const;

    // What it covers in the world, also while it is switched off.
    const Shape& shape() const;
    bool Contains(glm::vec2 point) const { return shape().Contains(point); }
    // Empty while it is switched off.
    Rect bounds() const { return active() ? shape().bounds() : Rect(); }

    void OnEnable() override;
    void OnDisable() override;
    void OnMoved() override;

protected:
    // Its form around the offset, in the coordinates of its object.
    virtual Shape LocalShape() const = 0;

    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        OnMoved();
    }

private:
    friend class PhysicsWorld;

    // What belongs to this very collider, and to its time in the world.
    struct State {
        Shape shape;
        bool shape_valid = false;

        std::uint32_t number = 0;       // counts colliders in the order of their coming
        b2DynamicTree* tree = nullptr;  // that its box is in
        std::int32_t proxy = 0;         // its place there
        std::int32_t waiting = -1;      // its place among those whose change the world still has to take in
        bool solid_due = false;         // its fixtures wait for the next step
        bool has_listener = false;      // as it was in the step named below
        std::uint32_t asked_in = 0;
        Ref<Body> body;
        Shape solid;  // what its fixtures stand for, around the body
        std::vector<b2Fixture*> fixtures;
    };

    glm::vec2 offset_{0};
    bool is_trigger_ = false;
    mutable Fresh<State> state_;

    FIELDS(Collider, offset_, is_trigger_)
};

}  // namespace engine
