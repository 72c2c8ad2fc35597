// A world of many objects: its frame, and the way into a save and out of it.

#include <benchmark/benchmark.h>

#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/world_map.h"
#include "support/test_world.h"

namespace {

// Sets out bushes in rows of 70 and lets ten frames go by, so that what they do on their arrival
// is over before the timing.
void Plant(TestWorld& world, std::int64_t count) {
    for (int i = 0; i < count; ++i) {
        // The + 1 keeps row 0 free: bush 75 gets (-30, 2) * 192, which is (-5760, 384).
        WorldMap::SpawnWGO(MainGame::me->world_root, "bush_round",
                           glm::vec2(i % 70 - 35, i / 70 + 1) * 192.0f, "");
    }
    world.Step(10);
}

void FrameOfAGame(benchmark::State& state) {
    TestWorld world;
    Plant(world, state.range(0));
    for (auto _ : state) world.Step();
}
BENCHMARK(FrameOfAGame)->Arg(1000)->Arg(4000)->Unit(benchmark::kMicrosecond);

void WriteTheWorld(benchmark::State& state) {
    TestWorld world;
    Plant(world, state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(world.save().ToBinary());
}
BENCHMARK(WriteTheWorld)->Arg(1000)->Arg(4000)->Unit(benchmark::kMillisecond);

void LeaveAndLoad(benchmark::State& state) {
    TestWorld world;
    Plant(world, state.range(0));
    world.Save();
    // Loads over the running game, so clearing away the old world is part of each pass.
    for (auto _ : state) world.Load();
}
BENCHMARK(LeaveAndLoad)->Arg(1000)->Arg(4000)->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace
