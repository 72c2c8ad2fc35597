#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/tracked.h"
#include "foundation/direction.h"

namespace engine {
class SceneObject;
}

// Directions and distances on the plane of the world. Depth never counts. A cell is 96 units wide.
namespace VecTools {

// The direction that a vector points to most; a tie is up or down.
Direction ToDirection(glm::vec2 vec);
// The unit vector of a direction; zero when it is none of the four.
glm::vec2 ToVec(Direction dir);
inline glm::vec3 ToVec3(Direction dir) { return {ToVec(dir), 0}; }
// The angles in degrees that turn a thing which looks up.
glm::vec3 ToRotaionVector(Direction dir);
Direction ClockwiseDir(Direction dir);
Direction Opposite(Direction dir);

float DistSqrTo(glm::vec3 from, glm::vec3 to, float scale = 1);
float DistTo(glm::vec3 from, glm::vec3 to);
// In cells.
float GridDistTo(glm::vec2 from, glm::vec2 to, float grid_size = 96);
glm::vec2 DirTo(glm::vec2 from, glm::vec2 to, float grid_size = 96);
// Zero when one of them is gone.
glm::vec2 DirTo(engine::Ref<engine::SceneObject> from, engine::Ref<engine::SceneObject> to,
                float grid_size = 96);

// A random vector of length 1. Slanting ones come more often than upright ones.
glm::vec2 GetRandomNormalizedVec2();
glm::vec3 GetRandomNormalizedVec3();
// In radians.
float Atan2(glm::vec2 v);

}  // namespace VecTools
