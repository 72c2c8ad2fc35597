#pragma once

#include <glm/vec2.hpp>
#include <vector>

// The ways in which a thrower's shots go.
namespace ShotDirections {

// The one of the four directions that is nearest; a tie is up or down, and no direction is up.
glm::vec2 DominantAxis(glm::vec2 aim);
// Evenly around the circle, beginning with the aim.
std::vector<glm::vec2> Around(glm::vec2 aim, int count);
// So many degrees apart with the aim in their middle, from there outwards to the left and the right in turn.
std::vector<glm::vec2> Fan(glm::vec2 aim, int count, float degrees);

}  // namespace ShotDirections
