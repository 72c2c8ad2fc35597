#pragma once

#include <glm/geometric.hpp>
#include <glm/vec2.hpp>

// What all share that walk, slide or look over the ground.
namespace GroundPhysics {

// Up and down the screen things move this much slower, since the ground is seen at a slant.
constexpr float VERTICAL_K = 0.8f;
// A velocity below this is none.
constexpr float MIN_DELTA = 0.01f;

// Of length 1, or zero for what is too short to point anywhere.
template <class Vector>
Vector Normalized(Vector v) {
    const float length = glm::length(v);
    return length > 0.00001f ? v / length : Vector(0);
}
// In degrees, 0 to the right and 90 up.
float AngleOf(glm::vec2 v);
// To the nearest quarter turn, a half to the even one.
float RoundToQuarterTurn(float degrees);
// Against the clock.
glm::vec2 Rotated(glm::vec2 v, float degrees);

// What a step of friction, the share that is kept, leaves of a velocity.
glm::vec2 Slowed(glm::vec2 velocity, float friction);
// Pixels a second on the screen for cells a second on the ground.
glm::vec2 ToScreenVelocity(glm::vec2 cells_a_second);

bool IsWallBetween(glm::vec2 from, glm::vec2 to);
bool IsWallAt(glm::vec2 point, float radius = 0);

}  // namespace GroundPhysics
