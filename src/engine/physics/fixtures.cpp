/*
 * Turns a shape into fixtures of the library, which takes only convex polygons with few corners.
 * AddFixtures hands over a fitting outline whole and has any other cut up by Triangles; a point
 * becomes a disc, and a line two discs with a rectangle between them. Maker converts pixels to
 * cells, leaves out what is too thin and collects what it made, so the result may be empty.
 */
#include "engine/physics/fixtures.h"

#include <box2d/b2_body.h>
#include <box2d/b2_circle_shape.h>
#include <box2d/b2_fixture.h>
#include <box2d/b2_polygon_shape.h>

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine {
namespace {

using Outline = std::vector<glm::vec2>;

// In pixels; the library takes nothing for solid that is thinner.
constexpr float THINNEST = 0.5f;

// Twice the area, positive when the points go round against the clock.
float Turn(glm::vec2 a, glm::vec2 b, glm::vec2 c) {
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

// Adds up a fan of triangles from the first point. Those outside a hollow side count negative and
// cancel out, and the whole is negative for an outline that runs clockwise.
float Area(const Outline& outline) {
    float area = 0;
    for (std::size_t i = 1; i + 1 < outline.size(); ++i)
        area += Turn(outline[0], outline[i], outline[i + 1]) / 2;
    return area;
}

// Convex means that all corners turn the same way, whichever it is; a straight corner counts for
// neither.
bool IsConvex(const Outline& outline) {
    bool left = false, right = false;
    for (std::size_t i = 0, count = outline.size(); i < count; ++i) {
        const float turn = Turn(outline[i], outline[(i + 1) % count], outline[(i + 2) % count]);
        left |= turn > 0;
        right |= turn < 0;
    }
    return !(left && right);
}

// Cuts off one corner after the other that has no other point in it.
std::vector<Outline> Triangles(Outline rest) {
    // The test for a free corner takes a left turn as bulging out, so the points must run against
    // the clock.
    if (Area(rest) < 0) std::reverse(rest.begin(), rest.end());
    std::vector<Outline> triangles;
    while (rest.size() > 3) {
        // When no corner is free, as may happen where an outline crosses itself, corner 0 is cut
        // off. Each round therefore removes one point and the loop ends: five points give three
        // triangles.
        std::size_t ear = 0;
        for (std::size_t i = 0, count = rest.size(); i < count; ++i) {
            const glm::vec2 a = rest[(i + count - 1) % count], b = rest[i], c = rest[(i + 1) % count];
            const bool free = Turn(a, b, c) >= 0 && std::none_of(rest.begin(), rest.end(), [&](glm::vec2 p) {
                                  return p != a && p != b && p != c && Turn(a, b, p) >= 0 &&
                                         Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0;
                              });
            if (free) {
                ear = i;
                break;
            }
        }
        const std::size_t count = rest.size();
        triangles.push_back({rest[(ear + count - 1) % count], rest[ear], rest[(ear + 1) % count]});
        rest.erase(rest.begin() + std::ptrdiff_t(ear));
    }
    triangles.push_back(rest);
    return triangles;
}

class Maker {
public:
    explicit Maker(b2Body& body) : body_(body) {}

    void AddDisc(glm::vec2 center, float radius) {
        // Put this way, a radius that is NaN turns back too.
        if (!(radius > 0)) return;
        b2CircleShape disc;
        disc.m_p = ToCells(center);
        disc.m_radius = radius / PIXELS;
        Add(disc);
    }
    void AddConvex(const Outline& outline) {
        float way_round = glm::distance(outline.back(), outline.front());
        for (std::size_t i = 1; i < outline.size(); ++i)
            way_round += glm::distance(outline[i - 1], outline[i]);
        // Far out, numbers are coarse. Asked this way round, it also leaves out what has no size or no place.
        const float thinnest = std::max(THINNEST, glm::length(outline.front()) * 1e-6f);
        // For a long form this compares its width with thinnest: 100 by 0.4 has an area of 40
        // against 0.5 * 200.8 / 2 = 50.2 and is left out, while 100 by 1 has 100 against 50.5.
        if (!(std::abs(Area(outline)) > thinnest * way_round / 2)) return;
        std::vector<b2Vec2> points;
        for (glm::vec2 point : outline) points.push_back(ToCells(point));
        b2PolygonShape polygon;
        polygon.Set(points.data(), int(points.size()));
        Add(polygon);
    }

    std::vector<b2Fixture*> made;

private:
    void Add(const b2Shape& shape) {
        b2FixtureDef definition;
        definition.shape = &shape;
        definition.friction = 0;
        // The library copies the shape, so a local one will do. The density stays 0, and so adding
        // a fixture leaves the mass of the body alone.
        made.push_back(body_.CreateFixture(&definition));
    }

    b2Body& body_;
};

}  // namespace

std::vector<b2Fixture*> AddFixtures(b2Body& body, const Shape& shape) {
    Maker maker(body);
    const Outline& outline = shape.outline();
    if (outline.size() > 2) {
        if (outline.size() <= b2_maxPolygonVertices && IsConvex(outline)) {
            maker.AddConvex(outline);
        } else {
            for (const Outline& triangle : Triangles(outline)) maker.AddConvex(triangle);
        }
    } else if (!outline.empty()) {
        const glm::vec2 from = outline.front(), to = outline.back();
        maker.AddDisc(from, shape.radius());
        if (from != to) {
            const glm::vec2 along = glm::normalize(to - from) * shape.radius();
            const glm::vec2 side(-along.y, along.x);
            maker.AddDisc(to, shape.radius());
            // From (0, 0) to (10, 0) with radius 2, side is (0, 2) and the corners are (0, -2),
            // (10, -2), (10, 2) and (0, 2).
            maker.AddConvex({from - side, to - side, to + side, from + side});
        }
    }
    return std::move(maker.made);
}

}  // namespace engine
