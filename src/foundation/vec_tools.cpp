/*
 * Turns directions into vectors, angles and neighbours, and measures between points. The four
 * lookups by direction read one table through Of, so a direction's values stay together. Distances
 * between 3D points drop z before they start: DistTo takes the root of DistSqrTo, which in turn
 * squares the vector from DirTo.
 */
#include "foundation/vec_tools.h"

#include <array>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/random.h"
#include "engine/scene/scene_object.h"
#include "foundation/extention_tools.h"

namespace VecTools {
namespace {

struct Facing {
    glm::vec2 vector{0};
    float angle = 0;
    Direction clockwise = Direction::None;
    Direction opposite = Direction::None;
};

// The rows follow the numbers of Direction, with right, up, left and down at 1 to 4; the others
// hold zeros and None. at() throws for a number above 6.
const Facing& Of(Direction dir) {
    static constexpr std::array<Facing, 7> facings{{
        {},
        {{1, 0}, -90, Direction::Down, Direction::Left},
        {{0, 1}, 0, Direction::Right, Direction::Down},
        {{-1, 0}, 90, Direction::Up, Direction::Right},
        {{0, -1}, 180, Direction::Left, Direction::Up},
    }};
    return facings.at(static_cast<std::size_t>(dir));
}

}  // namespace

Direction ToDirection(glm::vec2 vec) {
    if (ExtentionTools::EqualsTo(glm::length(vec), 0)) return Direction::None;
    // Strictly greater, so (3, 3) gives Up and (3, -3) gives Down; (-4, 3) gives Left.
    if (std::abs(vec.x) > std::abs(vec.y)) return vec.x < 0 ? Direction::Left : Direction::Right;
    return vec.y < 0 ? Direction::Down : Direction::Up;
}

glm::vec2 ToVec(Direction dir) { return Of(dir).vector; }
glm::vec3 ToRotaionVector(Direction dir) { return {0, 0, Of(dir).angle}; }
Direction ClockwiseDir(Direction dir) { return Of(dir).clockwise; }
Direction Opposite(Direction dir) { return Of(dir).opposite; }

float DistSqrTo(glm::vec3 from, glm::vec3 to, float scale) {
    // The scale divides before squaring: points 192 apart give 4 at a scale of 96.
    const glm::vec2 way = DirTo(glm::vec2(from), glm::vec2(to), scale);
    return glm::dot(way, way);
}

float DistTo(glm::vec3 from, glm::vec3 to) { return std::sqrt(DistSqrTo(from, to)); }

float GridDistTo(glm::vec2 from, glm::vec2 to, float grid_size) {
    return glm::distance(from, to) / grid_size;
}

glm::vec2 DirTo(glm::vec2 from, glm::vec2 to, float grid_size) { return (to - from) / grid_size; }

glm::vec2 DirTo(engine::Ref<engine::SceneObject> from, engine::Ref<engine::SceneObject> to, float grid_size) {
    if (!from || !to) return glm::vec2(0);
    return DirTo(glm::vec2(from->position()), glm::vec2(to->position()), grid_size);
}

glm::vec2 GetRandomNormalizedVec2() {
    const float x = engine::RandomFloat(-1, 1);
    const float y = engine::RandomFloat(-1, 1);
    const float length = std::hypot(x, y);
    // Too short a vector has no usable direction and would divide by almost nothing, so it becomes
    // zero.
    return length > 0.00001f ? glm::vec2(x, y) / length : glm::vec2(0);
}

glm::vec3 GetRandomNormalizedVec3() {
    const float x = engine::RandomFloat(-1, 1);
    const float y = engine::RandomFloat(-1, 1);
    const float z = engine::RandomFloat(-1, 1);
    const float length = std::hypot(x, y, z);
    return length > 0.00001f ? glm::vec3(x, y, z) / length : glm::vec3(0);
}

float Atan2(glm::vec2 v) { return std::atan2(v.y, v.x); }

}  // namespace VecTools
