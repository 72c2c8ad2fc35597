#pragma once

#include <glm/vec2.hpp>

#include "engine/core/enum.h"

namespace engine {

// The point of a box that lies on its object's position.
enum class WidgetPivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
ENUM(WidgetPivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);

// Where that is in the box: (0, 0) is its bottom left, (1, 1) its top right.
constexpr glm::vec2 PivotPoint(WidgetPivot pivot) {
    const int number = static_cast<int>(pivot);
    return {number % 3 * 0.5f, 1 - number / 3 * 0.5f};
}

}  // namespace engine
