#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>

#include "engine/core/text.h"

// Lets points stand in the lines of the log, as "(96, 48)".
namespace glm {

inline void Append(std::string& text, vec2 point) { text += engine::Join("(", point.x, ", ", point.y, ")"); }
inline void Append(std::string& text, vec3 point) {
    text += engine::Join("(", point.x, ", ", point.y, ", ", point.z, ")");
}

}  // namespace glm
