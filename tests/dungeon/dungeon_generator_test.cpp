/*
 * Checks generated levels as grids of cells, mostly without a world around them. A preset and a
 * seed give a Dungeon, and Layout walks over its floor from the first room through doorways and
 * corridors. DungeonRandom is shared by the tests and counts its draws, so a test that needs the
 * count sets the seed or generates a level first. A SavedDungeon carries the seed and the draws
 * from one generation to the next.
 */
#include <set>

#include "dungeon/dungeon.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/dungeon_random.h"
#include "dungeon/saved_dungeons_list.h"
#include "dungeon/texture_drawer.h"
#include "engine/core/random.h"
#include "support/test_game.h"

namespace {

using Cell = Dungeon::CellType;
using WallType = Tileset::WallType;
using Action = ActionChances::ActionType;

constexpr int STARTER_LEVELS = 3;
constexpr int ROOM_IN_THE_WORLD = 46;  // cells to each side

// A level as the player meets it: what has a floor, and what of that has a wall on it.
class Layout {
public:
    // Keeps only a reference, so the dungeon has to outlive the layout.
    explicit Layout(const Dungeon& dungeon) : _dungeon(dungeon) {
        for (const DungeonRoom* room : dungeon.placed_rooms()) {
            for (const IntVector2 enter : room->enters_coords) {
                const DungeonSide side = SideOf(*room, enter);
                // The other cells of an entrance follow from its first one along the side. With a
                // thickness of 5 the loop runs from 1 to 3 and leaves out the walls at 0 and 4.
                for (int i = 1; i < dungeon.walkers[0].real_thickness - 1; ++i)
                    doorways.emplace_back(room->coords + enter + Across(side) * i, side);
            }
        }
    }

    bool IsFree(IntVector2 cell) const {
        if (_dungeon.GetCellType(cell) == Cell::Corridor)
            return TextureDrawer::WallAt(_dungeon, cell) == WallType::Unknown;
        // In a room only the outermost ring of cells is closed: in one 6 wide, x is free from 1 to
        // 4. Doorways are the gaps in that ring.
        for (const DungeonRoom* room : _dungeon.placed_rooms()) {
            const auto [x, y] = cell - room->coords;
            if (x > 0 && y > 0 && x < room->size().x - 1 && y < room->size().y - 1) return true;
        }
        return std::ranges::count(doorways, cell, &Doorway::first) > 0;
    }

    // Fails the test when one could step off the floor, even across a corner.
    std::set<std::pair<int, int>> ReachedFrom(IntVector2 start) const {
        std::set<std::pair<int, int>> reached{{start.x, start.y}};
        // A cell joins the reached ones as soon as it is found, before its turn comes, so none is
        // put on the stack twice and the walk ends.
        for (std::vector open{start}; !open.empty();) {
            const IntVector2 cell = open.back();
            open.pop_back();
            for (const DungeonSide side : DUNGEON_SIDES) {
                const IntVector2 next = cell + Ahead(side);
                // Neighbours are checked even where a wall bars the way, so a gap behind it shows.
                // Over the four sides the turned step covers the four corners.
                EXPECT_NE(_dungeon.GetCellType(next), Cell::Nothing) << next.ToString();
                EXPECT_NE(_dungeon.GetCellType(next + Ahead(Turned(side, 1))), Cell::Nothing)
                    << next.ToString();
                if (!reached.contains({next.x, next.y}) && IsFree(next)) {
                    reached.emplace(next.x, next.y);
                    open.push_back(next);
                }
            }
        }
        return reached;
    }

    using Doorway = std::pair<IntVector2, DungeonSide>;
    std::vector<Doorway> doorways;  // their open cells

private:
    static DungeonSide SideOf(const DungeonRoom& room, IntVector2 enter) {
        if (enter.x == 0) return DungeonSide::Left;
        if (enter.x == room.size().x - 1) return DungeonSide::Right;
        return enter.y == 0 ? DungeonSide::Down : DungeonSide::Up;
    }

    const Dungeon& _dungeon;
};

// How many cells the level reaches from where it began.
int Reach(const Dungeon& dungeon) {
    int reach = 0;
    for (int y = 0; y < dungeon.dungeon_height; ++y) {
        for (int x = 0; x < dungeon.dungeon_width; ++x) {
            if (dungeon.GetCellType({x, y}) == Cell::Nothing) continue;
            // The larger distance counts, not the sum: a cell 10 to the right and 4 up has a reach
            // of 10.
            reach = std::max(
                {reach, std::abs(x - dungeon.enter_to_dunge.x), std::abs(y - dungeon.enter_to_dunge.y)});
        }
    }
    return reach;
}

class DungeonGenerator : public testing::Test {
protected:
    Shared<Dungeon> Generate(const DungeonPreset& preset, int seed) {
        // The record is marked as visited, so the preset keeps the given seed instead of taking a
        // predefined one.
        record = {};
        record.is_empty = false;
        record.seed = seed;
        return preset.GenerateDungeon(record, statistics);
    }

    TestGame game;
    DungeonStatistics statistics;
    SavedDungeon record;
};

TEST_F(DungeonGenerator, EveryRoomIsReachedThroughClosedCorridors) {
    for (int level = 1; level <= STARTER_LEVELS; ++level) {
        const Shared<DungeonPreset> preset = DungeonPreset::Load(level);
        ASSERT_TRUE(preset);
        for (int seed = 0; seed < 12; ++seed) {
            SCOPED_TRACE(engine::Join("level ", level, ", seed ", seed));
            const Shared<Dungeon> dungeon = Generate(*preset, seed);
            const Layout layout(*dungeon);
            const auto rooms = dungeon->placed_rooms();
            ASSERT_GE(rooms.size(), preset->main_walker.rooms.size());
            const auto reached = layout.ReachedFrom(rooms[0]->coords + IntVector2{1, 1});
            for (const DungeonRoom* room : rooms)
                EXPECT_TRUE(reached.contains({room->coords.x + 1, room->coords.y + 1}));
            for (const auto& [cell, side] : layout.doorways)
                EXPECT_TRUE(layout.IsFree(cell + Ahead(side))) << cell.ToString();
        }
    }
}

TEST_F(DungeonGenerator, TheRecordLeadsToTheSameLevelInOneTry) {
    const Shared<DungeonPreset> preset = DungeonPreset::Load(3);
    Shared<Dungeon> first;
    // Goes through the seeds until the record holds a count of draws other than 0, which means
    // that earlier tries had failed. A seed that succeeds at once would prove nothing here.
    for (int seed = 0; record.random_calls_count == 0; ++seed) first = Generate(*preset, seed);
    const int draws = DungeonRandom::GetRandomCallsCount();

    const Shared<Dungeon> again = preset->GenerateDungeon(record, statistics);
    EXPECT_TRUE(game.log().back().ends_with("Iterations = 1"));
    EXPECT_EQ(DungeonRandom::GetRandomCallsCount(), draws);
    const auto same = [](const DungeonRoom* a, const DungeonRoom* b) {
        return a->coords == b->coords && a->room_interior == b->room_interior &&
               a->enters_coords == b->enters_coords;
    };
    EXPECT_TRUE(std::ranges::equal(first->placed_rooms(), again->placed_rooms(), same));
}

TEST_F(DungeonGenerator, OnlyAFirstVisitTakesAPredefinedSeed) {
    DungeonPreset preset = *DungeonPreset::Load(1);
    preset.predefined_seeds = {{77, 0}};
    // The record is still untouched, so this is a first visit and 77 is taken. Generate then marks
    // it as visited, and the 5 stays.
    preset.GenerateDungeon(record, statistics);
    EXPECT_EQ(record.seed, 77);
    Generate(preset, 5);
    EXPECT_EQ(record.seed, 5);
}

// Any other seed may lead a corridor into the parish, or beyond the grid on which mobs find their way.
TEST_F(DungeonGenerator, TheStarterSeedsSucceedAtOnceAndKeepToTheirCornerOfTheWorld) {
    for (int level = 1; level <= STARTER_LEVELS; ++level) {
        const Shared<DungeonPreset> preset = DungeonPreset::Load(level);
        ASSERT_TRUE(preset->use_predefined_seeds && !preset->predefined_seeds.empty());
        for (const auto [seed, draws] : preset->predefined_seeds) {
            DungeonRandom::SetRandomSeed(seed, draws);
            // A single try is run directly, without GenerateDungeon, so a bad seed can't hide
            // behind a later success.
            const Shared<Dungeon> dungeon = preset->PrepareTry(statistics);
            EXPECT_TRUE(dungeon->TryGenerateDungeon()) << seed;
            EXPECT_LE(Reach(*dungeon), ROOM_IN_THE_WORLD) << seed;
        }
    }
}

TEST_F(DungeonGenerator, APresetThatWouldCrashOrShutThePlayerInIsRefused) {
    const std::pair<const char*, void (*)(DungeonPreset&)> cases[] = {
        {"2 to 7", [](DungeonPreset& preset) { preset.main_walker.thickness = 8; }},
        {"2 to 7", [](DungeonPreset& preset) { preset.main_walker.thickness = 1; }},
        {"no floor", [](DungeonPreset& preset) { preset.tileset = Shared<Tileset>::Make(); }},
        {"two rooms", [](DungeonPreset& preset) { preset.main_walker.rooms.resize(1); }},
        {"no interior", [](DungeonPreset& preset) { preset.sub_walkers[0].rooms[0].room_type = "ballroom"; }},
    };
    // Each case spoils a fresh copy of a good preset, and the message has to name that very fault.
    for (const auto& [fault, spoil] : cases) {
        DungeonPreset preset = *DungeonPreset::Load(1);
        spoil(preset);
        EXPECT_NE(preset.FindFault().find(fault), std::string::npos) << fault;
    }
    EXPECT_FALSE(DungeonPreset::Load(99));
}

TEST_F(DungeonGenerator, AWalkerKeepsOffTheEdge) {
    const SerializedWalker settings{.step_length = 2};
    // From x = 4 the walker steps 2 to the left and digs out the cell {1, 17}. From x = 3 it is
    // refused and the cell stays empty. Both rounds share the statistics, which count the one
    // refusal.
    for (const auto& [x, refused] : {std::pair{3, true}, {4, false}}) {
        Dungeon dungeon(32, 32, IntVector2{x, 16}, 2, statistics);
        DungeonWalker walker(true, dungeon, {}, 3, settings);
        walker.cur_direction = DungeonSide::Left;
        EXPECT_EQ(walker.TryDoStep(), !refused);
        EXPECT_EQ(dungeon.GetCellType({1, 17}), refused ? Cell::Nothing : Cell::Corridor);
    }
    EXPECT_EQ(statistics.touched_borders_7, 1);
}

TEST_F(DungeonGenerator, ChosenActionsShiftTheChances) {
    DungeonRandom::SetRandomSeed(1, 0);
    // DoStep is certain here, and choosing it raises the chance of a room from 0 to 0.05.
    ActionChances chances{{1, 0, 0, 0, 0}};
    EXPECT_EQ(chances.GetAction(false), Action::DoStep);
    EXPECT_FLOAT_EQ(chances[Action::PlaceRoom], 0.05f);
    // PlaceRoom is the only chance above 0 and is chosen. It then falls to 0, and its 0.4 goes to
    // DoStep.
    chances = {{0, 0, 0, 0.4f, 0}};
    EXPECT_EQ(chances.GetAction(false), Action::PlaceRoom);
    EXPECT_EQ(chances.chances, (std::array{0.4f, 0.0f, 0.0f, 0.0f, 0.0f}));
    // A forced turn takes no draw, and may leave a chance below 0.
    EXPECT_EQ(chances.GetTurn(), Action::TurnLeft);
    EXPECT_LT(chances[Action::TurnLeft], 0);
    EXPECT_EQ(chances.GetTurn(), Action::TurnRight);
    EXPECT_EQ(DungeonRandom::GetRandomCallsCount(), 2);
}

TEST_F(DungeonGenerator, TilesArePickedByWeightAndMirroredOnTheRight) {
    const auto load = [](const char* id) {
        return engine::Resources::Load<engine::Template>(engine::Join("objects/WorldSimpleObjects/", id));
    };
    const auto plain = load("crypt_wall"), niche = load("crypt_wall_niche");
    DungeonRandom::SetRandomSeed(1, 0);
    Tileset tileset;
    tileset.wall_left = Shared<WSOList>::Make();
    tileset.wall_left->AddWSO(plain, 0);
    EXPECT_FALSE(tileset.GetTileTemplate(WallType::Right).wso);
    tileset.wall_right_mirror = true;
    auto& parent = engine::SceneObject::Create("level");
    EXPECT_EQ(tileset.GetTileTemplate(WallType::Right).PlaceAt(parent, {3, 4})->local_scale().x, -1);
    // A list of one tile leaves nothing to choose, so no draw is taken and later numbers don't
    // shift.
    EXPECT_EQ(DungeonRandom::GetRandomCallsCount(), 0);

    tileset.wall_left->AddWSO(niche, 0);
    // When all weights are 0, the first tile is taken.
    EXPECT_EQ(tileset.wall_left->GetRandomWSO(), plain);
    tileset.wall_left->weights = {0, 1};
    EXPECT_EQ(tileset.wall_left->GetRandomWSO(), niche);
}

TEST_F(DungeonGenerator, LevelsKeepTheirSeedsAndRecords) {
    SavedDungeonsList list;
    list.SetGlobalSeed(12345);
    // The first global seed stays; this second call changes nothing.
    list.SetGlobalSeed(-7);
    engine::SeededRandom random(12345);
    // The seeds are successive draws of one generator, so level 3 has the third number.
    for (int level = 1; level <= 3; ++level) EXPECT_EQ(list.GetDungeonSeed(level), random.NextInt(0, 100000));
    EXPECT_EQ(list.GetDungeonSeed(0), -1);
    const Shared<SavedDungeon> second = list.GetSavedDungeon(2);
    // Asking for a far level must not replace the records that already exist.
    list.GetSavedDungeon(15);
    EXPECT_EQ(list.GetSavedDungeon(2), second);
}

}  // namespace
