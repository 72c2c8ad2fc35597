#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "dungeon/dungeon_statistics.h"
#include "dungeon/dungeon_walker.h"

// One try at a level: a grid of cells, and the walkers that carve corridors and rooms into it.
class Dungeon {
public:
    enum class CellType : std::uint8_t { Nothing, Corridor, Room };
    static constexpr int SIZE = 256;  // the most cells a side
    static constexpr int MIN_DUNGE_WIDTH = 16, MIN_DUNGE_HEIGHT = 16;

    // Without an entrance the main walker starts in the middle. The statistics outlive it.
    Dungeon(int width, int height, std::optional<IntVector2> enter, int room_borders,
            DungeonStatistics& statistics);
    Dungeon(const Dungeon&) = delete;
    Dungeon& operator=(const Dungeon&) = delete;

    const int dungeon_width, dungeon_height;
    const int room_borders;  // how many rings around a room have to be empty
    const IntVector2 enter_to_dunge;
    DungeonStatistics& statistics;
    // The main walker, then the sub walkers.
    std::vector<DungeonWalker> walkers;

    // Lets the main walker and then each sub walker that was started go to their ends; whether all got there.
    bool TryGenerateDungeon();
    // Takes the upper row and the right column off all corridors, which gives them an even width.
    void MakePostproduction();

    // These answer false outside of the grid.
    bool TrySetCellType(IntVector2 cell, CellType type);
    bool TryGetCellType(IntVector2 cell, CellType& type);
    bool IsEmptyCell(IntVector2 cell) {
        return Holds(cell, statistics.touched_borders_3) && GetCellType(cell) == CellType::Nothing;
    }
    // The cell has to lie within the grid.
    CellType GetCellType(IntVector2 cell) const { return _cells[IndexOf(cell)]; }

    bool IsCorrectDungeon() const {
        return dungeon_width >= MIN_DUNGE_WIDTH && dungeon_height >= MIN_DUNGE_HEIGHT;
    }
    // Every walker has placed all its rooms.
    bool is_correst() const;
    std::vector<const DungeonRoom*> placed_rooms() const;
    // The first sub walker that waits for a branch, or nullptr.
    DungeonWalker* DormantWalker();

private:
    static std::size_t IndexOf(IntVector2 cell) { return static_cast<std::size_t>(cell.y * SIZE + cell.x); }
    bool Holds(IntVector2 cell, int& misses) const {
        const bool inside = cell.x >= 0 && cell.x < dungeon_width && cell.y >= 0 && cell.y < dungeon_height;
        misses += !inside;
        return inside;
    }

    std::array<CellType, SIZE * SIZE> _cells{};
};
