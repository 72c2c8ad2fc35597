#pragma once

#include <array>
#include <vector>

#include "dungeon/dungeon_side.h"

// The brush of a walker, as cells counted from its middle. One of thickness t is 2t - 1 cells wide.
struct DungeonPattern {
    static constexpr int MAX_THICKNESS = 7;

    // Throws for a thickness outside of 0 to 7.
    static const DungeonPattern& GetPattern(int thickness);

    std::vector<IntVector2> step_pattern;  // what it marks
    // For each direction, the front edge of the brush grown by one cell: what has to stay empty in a move.
    std::array<std::vector<IntVector2>, 4> hit_pattern;
};
