#pragma once

#include <glm/vec4.hpp>

#include "engine/core/fields.h"

namespace engine {

// What moves evenly from one value to another is seen as up to four numbers: floats, whole numbers, truth
// values, vectors and colours. Other types have none.
int CountNumbers(const ValueType& type);
glm::vec4 ReadNumbers(const void* value, const ValueType& type);
void WriteNumbers(void* value, const ValueType& type, const glm::vec4& numbers);

}  // namespace engine
