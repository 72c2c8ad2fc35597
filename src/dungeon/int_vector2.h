#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/numbers.h"

// A cell of a grid, or a point in whole pixels.
struct IntVector2 {
    int x = 0;
    int y = 0;

    // The nearest one; halves go to the even number.
    static IntVector2 Nearest(glm::vec2 point) {
        return {engine::RoundToInt(point.x), engine::RoundToInt(point.y)};
    }
    glm::vec2 ToVector2() const { return {x, y}; }
    std::string ToString() const { return "[" + std::to_string(x) + ", " + std::to_string(y) + "]"; }

    friend bool operator==(const IntVector2&, const IntVector2&) = default;
    friend IntVector2 operator+(IntVector2 a, IntVector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend IntVector2 operator-(IntVector2 a, IntVector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend IntVector2 operator*(IntVector2 a, int factor) { return {a.x * factor, a.y * factor}; }
    FIELDS(IntVector2, x, y)
};

struct IntVectors {
    std::vector<IntVector2> list;
    FIELDS(IntVectors, list)
};
