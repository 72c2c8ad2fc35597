/*
 * Works out the unit directions of a volley. Around and Fan get each shot by turning (1, 0) to the
 * aim's angle plus an offset, so the length of the aim plays no part.
 */
#include "characters/tasks/shot_directions.h"

#include <cmath>

#include "characters/ground_physics.h"

namespace ShotDirections {
namespace {

glm::vec2 Beside(glm::vec2 aim, float degrees) {
    return GroundPhysics::Rotated({1, 0}, GroundPhysics::AngleOf(aim) + degrees);
}

}  // namespace

glm::vec2 DominantAxis(glm::vec2 aim) {
    if (std::abs(aim.x) > std::abs(aim.y)) return {aim.x < 0 ? -1 : 1, 0};
    return {0, aim.y < 0 ? -1 : 1};
}

std::vector<glm::vec2> Around(glm::vec2 aim, int count) {
    std::vector<glm::vec2> shots;
    for (int i = 0; i < count; ++i)
        shots.push_back(Beside(aim, 360.f * static_cast<float>(i) / static_cast<float>(count)));
    return shots;
}

std::vector<glm::vec2> Fan(glm::vec2 aim, int count, float degrees) {
    std::vector<glm::vec2> shots;
    float turn = count % 2 ? 0 : -degrees / 2;
    for (int i = 0; i < count; ++i) {
        // Each step swings to the other side and one gap further. Three shots 10 degrees apart lie
        // at 0, 10 and -10; four begin at -5 and go on with 5, -15 and 15.
        turn += degrees * static_cast<float>(i % 2 ? i : -i);
        shots.push_back(Beside(aim, turn));
    }
    return shots;
}

}  // namespace ShotDirections
