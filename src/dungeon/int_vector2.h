#pragma once

#include "engine/core/fields.h"

// A cell of a grid, or a point in whole pixels.
struct IntVector2 {
    int x = 0;
    int y = 0;
    friend bool operator==(const IntVector2&, const IntVector2&) = default;
    FIELDS(IntVector2, x, y)
};
