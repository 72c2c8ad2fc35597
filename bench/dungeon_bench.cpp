/*
 * Times level generation by running a fixed series of tries on a lengthened preset and counting
 * how many succeed.
 */
#include <benchmark/benchmark.h>

#include "dungeon/dungeon.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/dungeon_random.h"
#include "engine/app/app.h"
#include "engine/core/log.h"

namespace {

// A thousand tries at a level of fifteen rooms.
void DungeonTries(benchmark::State& state) {
    engine::Log::Sink quiet;
    engine::App app;
    DungeonPreset preset = *DungeonPreset::Load(3);
    // Works on a copy of the preset; places up to fifteen are filled with copies of its second
    // room.
    preset.main_walker.rooms.resize(15, preset.main_walker.rooms[1]);
    DungeonStatistics statistics;
    int successes = 0;
    for (auto _ : state) {
        // The same seed gives each pass the same series of tries.
        DungeonRandom::SetRandomSeed(1, 0);
        successes = 0;
        for (int i = 0; i < 1000; ++i) successes += preset.PrepareTry(statistics)->TryGenerateDungeon();
    }
    state.counters["successes"] = successes;
}
BENCHMARK(DungeonTries)->Unit(benchmark::kMillisecond);

}  // namespace
