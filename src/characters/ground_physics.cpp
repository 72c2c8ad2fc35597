/*
 * Does the stateless sums behind movement over the ground and asks the physics engine whether a
 * line or circle meets a collider of the walls mask.
 */
#include "characters/ground_physics.h"

#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/core/numbers.h"
#include "engine/physics/physics.h"
#include "engine/physics/shape.h"
#include "game/vorn_consts.h"

namespace GroundPhysics {
namespace {

bool TouchesWall(const engine::Shape& shape) {
    return !engine::Physics::Find(shape, VornConsts::WALLS_MASK).empty();
}

}  // namespace

float AngleOf(glm::vec2 v) { return std::atan2(v.y, v.x) * 57.29578f; }

// 45 degrees is half a turn step and goes to 0, while 135 is one and a half and goes to 180.
float RoundToQuarterTurn(float degrees) { return 90 * engine::RoundEven(degrees / 90); }

glm::vec2 Rotated(glm::vec2 v, float degrees) {
    const float sin = std::sin(glm::radians(degrees)), cos = std::cos(glm::radians(degrees));
    return {v.x * cos - v.y * sin, v.x * sin + v.y * cos};
}

glm::vec2 Slowed(glm::vec2 velocity, float friction) {
    // Each axis is cut by itself, since multiplying alone would take long to reach zero: with
    // friction 0.5, (0.8, 0.015) becomes (0.4, 0).
    const auto cut = [](float part) { return std::abs(part) < MIN_DELTA ? 0 : part; };
    return {cut(velocity.x * friction), cut(velocity.y * friction)};
}

glm::vec2 ToScreenVelocity(glm::vec2 cells_a_second) {
    return glm::vec2(cells_a_second.x, cells_a_second.y * VERTICAL_K) * VornConsts::GRID_SIZE_VECTOR2;
}

bool IsWallBetween(glm::vec2 from, glm::vec2 to) { return TouchesWall(engine::Shape::Line(from, to)); }

bool IsWallAt(glm::vec2 point, float radius) { return TouchesWall(engine::Shape::Circle(point, radius)); }

}  // namespace GroundPhysics
