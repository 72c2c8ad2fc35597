#pragma once

#include <box2d/b2_math.h>

#include <vector>

#include "engine/physics/shape.h"

class b2Body;
class b2Fixture;

namespace engine {

// The physics library counts in cells.
constexpr float PIXELS = 96;
inline glm::vec2 ToPixels(b2Vec2 point) { return glm::vec2(point.x, point.y) * PIXELS; }
// The library ends the program when it is given what is no number; that becomes 0.
inline b2Vec2 ToCells(glm::vec2 point) {
    const b2Vec2 cells(point.x / PIXELS, point.y / PIXELS);
    return cells.IsValid() ? cells : b2Vec2(0, 0);
}

// Gives a body the form of a shape, in pixels around the body. It takes several parts when the shape is thick
// or hollow-sided.
std::vector<b2Fixture*> AddFixtures(b2Body& body, const Shape& shape);

}  // namespace engine
