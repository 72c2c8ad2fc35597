#pragma once

#include <cfloat>
#include <glm/common.hpp>
#include <glm/vec2.hpp>

namespace engine {

/// An upright rectangle. A new one is empty: it holds nothing until something is added.
struct Rect {
    glm::vec2 min{FLT_MAX};
    glm::vec2 max{-FLT_MAX};

    static Rect Around(glm::vec2 center, glm::vec2 size) {
        return {center - size * 0.5f, center + size * 0.5f};
    }

    bool empty() const { return min.x > max.x || min.y > max.y; }
    /// Centre and size are zero while the rectangle is empty.
    glm::vec2 center() const { return empty() ? glm::vec2(0) : (min + max) * 0.5f; }
    glm::vec2 size() const { return empty() ? glm::vec2(0) : max - min; }

    void Add(glm::vec2 point) {
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    void Add(const Rect& other) {
        min = glm::min(min, other.min);
        max = glm::max(max, other.max);
    }
    /// This rectangle with a margin on each side.
    Rect Grown(float margin) const { return empty() ? *this : Rect{min - margin, max + margin}; }

    /// The border belongs to the rectangle.
    bool Contains(glm::vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x <= max.x && point.y <= max.y;
    }
    bool Overlaps(const Rect& other) const {
        return min.x <= other.max.x && min.y <= other.max.y && other.min.x <= max.x && other.min.y <= max.y;
    }
};

}
