#pragma once

#include <vector>

#include "engine/physics/shape.h"

class b2Body;
class b2Fixture;

namespace engine {

// The physics library counts in cells.
constexpr float PIXELS = 96;

// Gives a body the form of a shape, in pixels around the body. It takes several parts when the shape is thick
// or hollow-sided.
std::vector<b2Fixture*> AddFixtures(b2Body& body, const Shape& shape);

}  // namespace engine
