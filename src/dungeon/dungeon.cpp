/*
 * Runs the walkers of one dungeon over its shared grid and counts in the statistics why tries
 * fail. TryGenerateDungeon takes the main walker to its end first, then the started sub walkers in
 * order. Walkers reach the grid through the checked cell methods, which count accesses outside it.
 * MakePostproduction is a separate step for after a successful run.
 */
#include "dungeon/dungeon.h"

#include <algorithm>

#include "engine/core/text.h"

namespace {

constexpr int MAIN_WALKER_TICKS = 10000, SUB_WALKER_TICKS = 2000;

bool Walk(DungeonWalker& walker, int most_ticks, int& endless, int& incorrect) {
    for (int ticks = 1; !walker.is_finished; ++ticks) {
        walker.CalculateTick();
        // A walker that needs one tick more than allowed counts as endless, even if that tick
        // finishes it, and is then not counted as incorrect.
        if (ticks <= most_ticks) continue;
        ++endless;
        return false;
    }
    incorrect += !walker.is_correct;
    return walker.is_correct;
}

}  // namespace

TYPE(DungeonStatistics);
TYPE(IntVectors);

std::string DungeonStatistics::ToString() const {
    std::string text = "#dgen# Dungeon statistics: \n-Global: ";
    for (const engine::Field& field : Type().fields) {
        // The local group starts at this member, found by its address, so the order of the
        // reflected fields shapes the text. Each field is read as an int; one of another type
        // would be misread.
        if (field.In(this) == &is_wrong_direction) text += "\n-Local: ";
        text += engine::Join(field.name.starts_with("pre_") ? " - " : " ", field.name, "=",
                             *static_cast<const int*>(field.In(this)), ";");
    }
    return text;
}

// A border below 1 is replaced by 2, so 0 can't be used to let rooms touch.
Dungeon::Dungeon(int width, int height, std::optional<IntVector2> enter, int room_borders,
                 DungeonStatistics& statistics)
    : dungeon_width(std::min(width, SIZE)),
      dungeon_height(std::min(height, SIZE)),
      room_borders(room_borders < 1 ? 2 : room_borders),
      enter_to_dunge(enter.value_or(IntVector2{width / 2, height / 2})),
      statistics(statistics) {}

bool Dungeon::TryGenerateDungeon() {
    if (!Walk(walkers.at(0), MAIN_WALKER_TICKS, statistics.finish_main_walker_by_iterator,
              statistics.main_walker_is_not_correct)) {
        return false;
    }
    // Stops at the first sub walker that fails and leaves the later ones where they are. A dormant
    // one counts as a success, since no branch called for it.
    return std::all_of(walkers.begin() + 1, walkers.end(), [&](DungeonWalker& walker) {
        return walker.dormant() || Walk(walker, SUB_WALKER_TICKS, statistics.finish_sub_walker_by_iterator,
                                        statistics.sub_walker_is_not_correct);
    });
}

void Dungeon::MakePostproduction() {
    const auto open = [&](int x, int y) { return GetCellType({x, y}) != CellType::Nothing; };
    // The loops end one short because GetCellType does not check its range. The cells looked at
    // come later in this order, so a removal can't set off another: a corridor on rows 0 to 2
    // loses only row 2.
    for (int x = 0; x < dungeon_width - 1; ++x) {
        for (int y = 0; y < dungeon_height - 1; ++y) {
            if (GetCellType({x, y}) != CellType::Corridor) continue;
            if (!open(x, y + 1) || !open(x + 1, y) || !open(x + 1, y + 1))
                _cells[IndexOf({x, y})] = CellType::Nothing;
        }
    }
}

bool Dungeon::TrySetCellType(IntVector2 cell, CellType type) {
    if (!Holds(cell, statistics.touched_borders_1)) return false;
    _cells[IndexOf(cell)] = type;
    return true;
}

bool Dungeon::TryGetCellType(IntVector2 cell, CellType& type) {
    const bool inside = Holds(cell, statistics.touched_borders_2);
    // The output is set to Nothing outside the grid too, so a caller never reads a stale value.
    type = inside ? GetCellType(cell) : CellType::Nothing;
    return inside;
}

bool Dungeon::is_correst() const {
    return std::ranges::all_of(walkers,
                               [](const auto& walker) { return walker.is_finished && walker.is_correct; });
}

std::vector<const DungeonRoom*> Dungeon::placed_rooms() const {
    std::vector<const DungeonRoom*> rooms;
    for (const DungeonWalker& walker : walkers) {
        for (const DungeonRoom& room : walker.placed_rooms()) rooms.push_back(&room);
    }
    return rooms;
}

// Points into walkers, so it holds only until that vector reallocates.
DungeonWalker* Dungeon::DormantWalker() {
    const auto found = std::ranges::find_if(walkers, &DungeonWalker::dormant);
    return found == walkers.end() ? nullptr : &*found;
}
