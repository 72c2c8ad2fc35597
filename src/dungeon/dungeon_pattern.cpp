/*
 * Builds the cell patterns for each corridor thickness once, at the first request, and hands out
 * references to them afterwards. Thickness 0 gives empty patterns.
 */
#include "dungeon/dungeon_pattern.h"

#include <cstdlib>

namespace {

// All brushes are square, but for that of thickness 4, whose corners are cut.
bool InBrush(int thickness, IntVector2 cell) {
    const int x = std::abs(cell.x), y = std::abs(cell.y);
    // At thickness 4 the cell (3, 1) belongs to the brush, while (3, 2) is cut off.
    return x < thickness && y < thickness && (thickness != 4 || x + y <= 4);
}

bool BesideBrush(int thickness, IntVector2 cell) {
    // Moves a coordinate one cell towards the middle, so testing the moved cell amounts to testing
    // the brush grown by one cell all round, corners included.
    const auto inwards = [](int place) { return place - (place > 0) + (place < 0); };
    return InBrush(thickness, {inwards(cell.x), inwards(cell.y)});
}

DungeonPattern MakePattern(int thickness) {
    DungeonPattern pattern;
    for (int y = -thickness; y <= thickness; ++y) {
        for (int x = -thickness; x <= thickness; ++x) {
            const IntVector2 cell{x, y};
            if (InBrush(thickness, cell)) pattern.step_pattern.push_back(cell);
            if (!BesideBrush(thickness, cell)) continue;
            for (const DungeonSide side : DUNGEON_SIDES) {
                // Only cells whose neighbour ahead lies outside the grown brush form its front.
                // For thickness 2 that is 5 cells a side.
                if (BesideBrush(thickness, cell + Ahead(side))) continue;
                pattern.hit_pattern[static_cast<int>(side)].push_back(cell);
            }
        }
    }
    return pattern;
}

}  // namespace

const DungeonPattern& DungeonPattern::GetPattern(int thickness) {
    static const auto patterns = [] {
        std::array<DungeonPattern, MAX_THICKNESS + 1> all;
        for (int i = 0; i <= MAX_THICKNESS; ++i) all[i] = MakePattern(i);
        return all;
    }();
    // A negative thickness becomes a huge index here, so it throws as well.
    return patterns.at(static_cast<std::size_t>(thickness));
}
