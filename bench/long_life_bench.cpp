// What gathers in a long game must not make its frames heavy: the dead that nobody buried, things made where
// nobody looks, full chests, and many mobs at once.

#include <benchmark/benchmark.h>

#include "data/drops/drop_res_game_object.h"
#include "data/item.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/gui_elements.h"
#include "gui/item_cell.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "screens/game_gui.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

// Takes its place in cells, as TestWorld::Put does, and turns it into world units.
void LayDown(const std::string& item, glm::vec2 cell) {
    const glm::vec3 place(cell * float(VornConsts::GRID_SIZE), 0);
    DropResGameObject::Restore(place, Item::Make(item), MainGame::me->world_root);
}

// Sixty frames pass untimed, so the benchmarks that use this measure a world that has settled and
// not the arrival of its things.
void MeasureFrames(benchmark::State& state, TestWorld& world) {
    world.Step(60);
    for (auto _ : state) world.Step();
}

// A fixed number of frames, because the world lives on while it is measured: with a free count, a
// faster machine would measure a later stretch of its life.
void Frames(benchmark::internal::Benchmark* bench) { bench->Iterations(600)->Unit(benchmark::kMicrosecond); }

void UnburiedBodiesOnOneSpot(benchmark::State& state) {
    TestWorld world;
    // The same cell for each body, so that they all crowd one another.
    for (int i = 0; i < state.range(); ++i) LayDown("body", {2, 0});
    MeasureFrames(state, world);
}
BENCHMARK(UnburiedBodiesOnOneSpot)->Arg(100)->Arg(200)->Apply(Frames);

// A body of each night at the gate, and two pieces of each day's work lying about the parish.
void DayOneHundred(benchmark::State& state) {
    TestWorld world({}, {.real_world = true});
    // In cells, since LayDown multiplies by the grid size again.
    const glm::vec2 here = world.player().pos() / float(VornConsts::GRID_SIZE);
    for (int day = 0; day < 100; ++day) {
        LayDown("body", here + glm::vec2(3, 0));
        for (const char* item : {"wood", "stone"}) {
            // Ten days to a row, three cells apart: the wood and the stone of day 47 lie together
            // at (6, -3) from the player.
            LayDown(item, here + glm::vec2(day % 10 * 3 - 15, day / 10 * 3 - 15));
        }
    }
    MeasureFrames(state, world);
}
BENCHMARK(DayOneHundred)->Apply(Frames);

void PlantBushesOutOfSight(std::int64_t count) {
    for (int i = 0; i < count; ++i) {
        // Columns 100 to 199, so the nearest bush is a hundred cells to the side of the origin;
        // 12,000 of them fill 120 rows.
        const glm::vec2 cell(100 + i % 100, i / 100);
        WorldMap::SpawnWGO(MainGame::me->world_root, "bush_round", cell * float(VornConsts::GRID_SIZE), "");
    }
}

void ObjectsMadeOutOfSight(benchmark::State& state) {
    TestWorld world;
    PlantBushesOutOfSight(state.range());
    MeasureFrames(state, world);
}
BENCHMARK(ObjectsMadeOutOfSight)->Arg(12000)->Apply(Frames);

void MobsInSight(benchmark::State& state) {
    TestWorld world;
    // 500 rats make 20 rows of 25, from -7 to 7.4 across and from -5 to 4.5 upwards.
    for (int i = 0; i < state.range(); ++i) world.Put("rat", {i % 25 * 0.6f - 7, i / 25 * 0.5f - 5});
    MeasureFrames(state, world);
}
BENCHMARK(MobsInSight)->Arg(500)->Apply(Frames);

void SaveGraves(benchmark::State& state) {
    TestWorld world;
    // Every second cell, 70 to a row, beginning three cells up from the origin.
    for (int i = 0; i < state.range(); ++i) world.Put("grave_ground", {i % 70 * 2, i / 70 * 2 + 3});
    for (auto _ : state) world.Save();
}
BENCHMARK(SaveGraves)->Arg(1000)->Arg(5000)->Iterations(3)->Unit(benchmark::kMillisecond);

void LoadObjects(benchmark::State& state) {
    TestWorld world;
    PlantBushesOutOfSight(state.range());
    world.Save();
    for (auto _ : state) {
        state.PauseTiming();
        // Leaving is done with the clock paused, so the result is the way in alone.
        world.LeaveToMenu();
        state.ResumeTiming();
        world.Load();
    }
}
BENCHMARK(LoadObjects)->Arg(3000)->Arg(12000)->Iterations(3)->Unit(benchmark::kMillisecond);

// The frame in which the bag opens, and the slowest one after it.
void OpeningTheBagNearFullChests(benchmark::State& state) {
    TestWorld world;
    world.MovePlayerTo({60, 0});
    for (int i = 0; i < state.range(); ++i) {
        // Ten chests to a row, in columns 56 to 65 around the player at 60: 20 chests make two
        // rows, 50 make five.
        const ItemPtr goods = world.Put("chest", {56 + i % 10, 2 + i / 10})->data();
        for (int piece = 0; piece < goods->inventory_size(); ++piece) goods->AddItem(Item::Make("axe"));
    }
    // Has to follow the placing of the chests, so that the zones are worked out with them in
    // place.
    WorldZone::RecalculateAllZones();
    GameGUI& bag = *GUIElements::me->game_gui;
    std::size_t cells = 0;
    for (auto _ : state) {
        bag.OpenAtTab(GameTabType::Inventory);
        world.Step();
        // The opening and its first frame are timed; from here the clock rests. Sixty frames give
        // the bag time to fill before its cells are counted, and thirty more let it close, so the
        // next pass opens it anew.
        state.PauseTiming();
        world.Step(60);
        cells = world.gui().object().GetComponentsInChildren<BaseItemCellGUI>().size();
        bag.Hide();
        world.Step(30);
        state.ResumeTiming();
    }
    // The count from the last pass, to show how much interface the time was spent on.
    state.counters["cells"] = static_cast<double>(cells);
}
BENCHMARK(OpeningTheBagNearFullChests)->Arg(20)->Arg(50)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
