#pragma once

#include <glm/mat2x2.hpp>
#include <glm/vec2.hpp>

#include "engine/core/rect.h"

namespace engine {

class SceneObject;

// Where the points of one object lie in the coordinates of another. It follows the tree instead of going
// through world positions, so whole and half pixels stay exact.
struct Placement {
    glm::mat2 axes{1};
    glm::vec2 origin{0};

    static Placement Of(const SceneObject& object, const SceneObject& space);
    // Of a child in its parent.
    static Placement Of(const SceneObject& object);

    // Neither turned nor scaled.
    bool plain() const { return axes == glm::mat2(1); }

    glm::vec2 operator()(glm::vec2 point) const { return axes * point + origin; }
    // The upright rectangle around the placed one.
    Rect operator()(const Rect& rect) const;
    // One after the other: the right one first.
    Placement operator*(const Placement& first) const { return {axes * first.axes, (*this)(first.origin)}; }
    Placement Inverse() const;

    friend bool operator==(const Placement&, const Placement&) = default;
};

}  // namespace engine
