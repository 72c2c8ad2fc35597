#pragma once

#include <array>

#include "dungeon/int_vector2.h"

// Where a walker goes, and a side of a room. The grid's y grows upwards.
enum class DungeonSide : int { Left, Up, Right, Down };
ENUM(DungeonSide, Left, Up, Right, Down);

inline constexpr std::array DUNGEON_SIDES{DungeonSide::Left, DungeonSide::Up, DungeonSide::Right,
                                          DungeonSide::Down};

// After so many quarter turns to the right; -1 is one to the left.
inline DungeonSide Turned(DungeonSide side, int quarters) {
    return static_cast<DungeonSide>((static_cast<int>(side) + quarters) & 3);
}

// One cell that way.
inline IntVector2 Ahead(DungeonSide side) {
    constexpr IntVector2 STEPS[] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
    return STEPS[static_cast<int>(side)];
}

// One cell across that way, towards the higher numbers: the way in which a doorway runs on that side.
inline IntVector2 Across(DungeonSide side) { return Ahead(side).x ? IntVector2{0, 1} : IntVector2{1, 0}; }

// How far a cell lies in the direction of a step.
inline int Along(IntVector2 cell, IntVector2 step) { return cell.x * step.x + cell.y * step.y; }
