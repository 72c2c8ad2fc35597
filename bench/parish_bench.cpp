// The real parish: a whole frame in the village without the card, and the way into a save and out of it.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "environment/environment_engine.h"
#include "environment/smart_weather_state.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/world_map.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

// Among the villagers at the market, at noon, in rain, fog and wind.
void GoToMarket(TestWorld& world) {
    EnvironmentEngine::me->SetEngineGlobalState(EnvironmentEngine::State::RealTime);
    EnvironmentEngine::me->ChangeEnvironment("tp_cottage_a");
    EnvironmentEngine::me->weather_is_forced = true;
    for (const auto& channel : EnvironmentEngine::me->states) channel->forced_value = 1;
    EnvironmentEngine::SetTime(0);
    world.MovePlayerTo(TestWorld::Find("osk")->pos() / float(VornConsts::GRID_SIZE) + glm::vec2(1, -2));
    world.Step(100, 0.1f);
}

// With so many times the parish's objects; those that are added lie out of sight.
void FrameInTheVillage(benchmark::State& state) {
    TestWorld world({}, {.real_world = true});
    const std::int64_t more = std::ssize(WorldMap::objs()) * (state.range(0) - 1);
    for (int i = 0; i < more; ++i) {
        const glm::vec2 cell(-20 - i % 100, 10 + i / 100);
        WorldMap::SpawnWGO(MainGame::me->world_root, "bush_round", cell * float(VornConsts::GRID_SIZE), "");
    }
    GoToMarket(world);
    std::chrono::duration<double, std::milli> longest{};
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        world.Step();
        longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - start);
    }
    state.counters["longest_ms"] = longest.count();
    state.counters["objects"] = static_cast<double>(WorldMap::objs().size());
}
BENCHMARK(FrameInTheVillage)->Arg(1)->Arg(10)->Iterations(3000)->Unit(benchmark::kMicrosecond);

void SaveTheParish(benchmark::State& state) {
    TestWorld world({}, {.real_world = true});
    GoToMarket(world);
    for (auto _ : state) world.Save();
}
BENCHMARK(SaveTheParish)->Iterations(20)->UseRealTime()->Unit(benchmark::kMillisecond);

void LoadTheParish(benchmark::State& state) {
    TestWorld world({}, {.real_world = true});
    GoToMarket(world);
    world.Save();
    for (auto _ : state) {
        state.PauseTiming();
        world.LeaveToMenu();
        state.ResumeTiming();
        world.Load();
    }
}
BENCHMARK(LoadTheParish)->Iterations(5)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
