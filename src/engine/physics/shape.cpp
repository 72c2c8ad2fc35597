/*
 * Tells whether a point or another shape touches an outline thickened by a radius. The constructor
 * works out the bounds, and whether the shape fills them; Contains and Overlaps ask these first
 * and go to the edges only when that settles nothing. Encloses finds what lies inside a polygon,
 * Edge what lies near its border.
 */
#include "engine/physics/shape.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace engine {
namespace {

float Cross(glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; }

struct Edge {
    glm::vec2 from, to;

    Rect bounds() const { return {glm::min(from, to), glm::max(from, to)}; }

    // Measures to the nearest point of the edge, at the share t of its way. From (0, 0) to (4, 0)
    // with the point (6, 3), t is 24 / 16, cut to 1, and the answer 4 + 9 = 13.
    float DistanceSquared(glm::vec2 point) const {
        glm::vec2 along = to - from;
        float length = glm::dot(along, along);
        float t = length > 0 ? glm::clamp(glm::dot(point - from, along) / length, 0.f, 1.f) : 0.f;
        glm::vec2 gap = point - (from + t * along);
        return glm::dot(gap, gap);
    }

    // Strict on purpose: edges that merely touch or run along each other give a product of 0 and
    // so false. ComesWithin finds those by the distances of their ends.
    bool Crosses(const Edge& other) const {
        glm::vec2 mine = to - from, theirs = other.to - other.from;
        return Cross(mine, other.from - from) * Cross(mine, other.to - from) < 0 &&
               Cross(theirs, from - other.from) * Cross(theirs, to - other.from) < 0;
    }

    bool ComesWithin(float distance, const Edge& other) const {
        float squared = distance * distance;
        return Crosses(other) || DistanceSquared(other.from) <= squared ||
               DistanceSquared(other.to) <= squared || other.DistanceSquared(from) <= squared ||
               other.DistanceSquared(to) <= squared;
    }
};

/// Calls visit(edge) until it answers true. A disc has one edge without length, a line one.
template <class Visit>
bool AnyEdge(const std::vector<glm::vec2>& outline, Visit visit) {
    if (outline.size() < 3) return !outline.empty() && visit(Edge{outline.front(), outline.back()});
    glm::vec2 last = outline.back();
    for (glm::vec2 point : outline) {
        if (visit(Edge{last, point})) return true;
        last = point;
    }
    return false;
}

bool Encloses(const std::vector<glm::vec2>& outline, glm::vec2 point) {
    bool inside = false;
    if (outline.size() < 3) return inside;
    AnyEdge(outline, [&](const Edge& edge) {
        // Counts the edges to the right of the point; an odd number means inside. An end at
        // exactly its height counts as below, so a border passing through a corner there is
        // counted once.
        if ((edge.from.y > point.y) != (edge.to.y > point.y)) {
            float side = Cross(edge.to - edge.from, point - edge.from);
            if ((side > 0) == (edge.to.y > edge.from.y)) inside = !inside;
        }
        return false;
    });
    return inside;
}

}

Shape::Shape(std::vector<glm::vec2> outline, float radius) : outline_(std::move(outline)), radius_(radius) {
    for (glm::vec2 point : outline_) bounds_.Add(point);
    bounds_ = bounds_.Grown(radius_);
    if (radius_ == 0 && outline_.size() == 1) upright_ = true;
    // Either the first side is vertical or it is horizontal. A radius would round the corners and
    // leave the bounds unfilled.
    if (radius_ == 0 && outline_.size() == 4) {
        const auto& p = outline_;
        upright_ = (p[0].x == p[1].x && p[1].y == p[2].y && p[2].x == p[3].x && p[3].y == p[0].y) ||
                   (p[0].y == p[1].y && p[1].x == p[2].x && p[2].y == p[3].y && p[3].x == p[0].x);
    }
}

Shape Shape::Box(const Rect& rect) {
    if (rect.empty()) return {};
    return Shape({rect.min, {rect.max.x, rect.min.y}, rect.max, {rect.min.x, rect.max.y}});
}

Shape Shape::Box(glm::vec2 center, glm::vec2 size, float degrees) {
    // Without the detour over sine and cosine the sides stay exactly upright, which the
    // constructor's comparisons need.
    if (degrees == 0) return Box(Rect::Around(center, size));
    float angle = glm::radians(degrees);
    glm::vec2 right = glm::vec2(std::cos(angle), std::sin(angle)) * size.x * 0.5f;
    glm::vec2 up = glm::vec2(-std::sin(angle), std::cos(angle)) * size.y * 0.5f;
    return Shape({center - right - up, center + right - up, center + right + up, center - right + up});
}

bool Shape::Contains(glm::vec2 point) const {
    if (!bounds_.Contains(point)) return false;
    if (upright_ || Encloses(outline_, point)) return true;
    return AnyEdge(outline_,
                   [&](const Edge& edge) { return edge.DistanceSquared(point) <= radius_ * radius_; });
}

bool Shape::Overlaps(const Shape& other) const {
    if (!bounds_.Overlaps(other.bounds_)) return false;
    if (upright_ && other.upright_) return true;
    // One point of each is enough: if neither outline holds the other's first point, shapes that
    // overlap must have edges within reach.
    if (Encloses(outline_, other.outline_.front()) || Encloses(other.outline_, outline_.front())) return true;
    float reach = radius_ + other.radius_;
    return AnyEdge(outline_, [&](const Edge& mine) {
        Rect near = mine.bounds().Grown(reach);
        return near.Overlaps(other.bounds_) && AnyEdge(other.outline_, [&](const Edge& theirs) {
                   return near.Overlaps(theirs.bounds()) && mine.ComesWithin(reach, theirs);
               });
    });
}

}
