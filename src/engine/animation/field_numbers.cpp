/*
 * Turns a field's value into a vec4 and back, with the ValueType deciding how the memory behind
 * the pointer is read. Types made of floats are copied as they lie, while truth values and whole
 * numbers are converted and come back from x alone.
 */
#include "engine/animation/field_numbers.h"

#include <cstring>

#include "engine/core/color.h"
#include "engine/core/numbers.h"

namespace engine {

int CountNumbers(const ValueType& type) {
    switch (type.kind) {
        case Kind::Bool:
        case Kind::Int:
        case Kind::Enum:
        case Kind::Float:
            return 1;
        case Kind::Vector2:
            return 2;
        case Kind::Vector3:
            return 3;
        case Kind::Vector4:
            return 4;
        case Kind::Record:
            return type.record == &Color::Type ? 4 : 0;
        default:
            return 0;
    }
}

glm::vec4 ReadNumbers(const void* value, const ValueType& type) {
    if (type.kind == Kind::Bool) return glm::vec4(*static_cast<const bool*>(value));
    // An enum has to be stored in 32 bits for this.
    if (type.kind == Kind::Int || type.kind == Kind::Enum) {
        return glm::vec4(*static_cast<const std::int32_t*>(value));
    }
    glm::vec4 numbers(0);
    // Types without numbers copy nothing and give zeros.
    std::memcpy(&numbers, value, CountNumbers(type) * sizeof(float));
    return numbers;
}

void WriteNumbers(void* value, const ValueType& type, const glm::vec4& numbers) {
    if (type.kind == Kind::Bool) {
        *static_cast<bool*>(value) = numbers.x >= 0.5f;
    } else if (type.kind == Kind::Int || type.kind == Kind::Enum) {
        *static_cast<std::int32_t*>(value) = RoundToInt(numbers.x);
    } else {
        // Copies no more floats than the type has, so that a Vector2 doesn't overwrite what
        // follows it in memory.
        std::memcpy(value, &numbers, CountNumbers(type) * sizeof(float));
    }
}

}  // namespace engine
