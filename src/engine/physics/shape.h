#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/rect.h"

namespace engine {

/// What a collider covers or a query looks at: an outline of world points, thick by a radius.
/// One point is a disc, two are a line or a capsule, more are a closed polygon of any form, also a
/// hollow-sided one. Without points it covers nothing. Borders count: shapes that touch overlap.
class Shape {
public:
    Shape() = default;
    explicit Shape(std::vector<glm::vec2> outline, float radius = 0);

    static Shape Point(glm::vec2 point) { return Shape({point}); }
    static Shape Circle(glm::vec2 center, float radius) { return Shape({center}, radius); }
    /// The way of a disc from one point to another; with radius 0 a line of sight.
    static Shape Line(glm::vec2 from, glm::vec2 to, float radius = 0) { return Shape({from, to}, radius); }
    static Shape Box(const Rect& rect);
    static Shape Box(glm::vec2 center, glm::vec2 size, float degrees = 0);

    bool empty() const { return outline_.empty(); }
    const std::vector<glm::vec2>& outline() const { return outline_; }
    float radius() const { return radius_; }
    /// The upright rectangle around all of it.
    const Rect& bounds() const { return bounds_; }
    /// The shape fills its bounds.
    bool upright() const { return upright_; }

    bool Contains(glm::vec2 point) const;
    bool Overlaps(const Shape& other) const;

private:
    std::vector<glm::vec2> outline_;
    float radius_ = 0;
    Rect bounds_;
    bool upright_ = false;
};

}
