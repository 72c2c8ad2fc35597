#pragma once

#include <glm/vec2.hpp>

#include "engine/core/fields.h"

enum class TechPointType : int { R, G, B };
ENUM(TechPointType, R, G, B);

// An orb of insight that lies in the world.
struct SerializedTechPointDrop {
    glm::vec2 pos{0};
    TechPointType type{};
    FIELDS(SerializedTechPointDrop, pos, type)
};
