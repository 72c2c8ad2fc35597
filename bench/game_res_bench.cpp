#include <benchmark/benchmark.h>

#include "data/game_res.h"

namespace {

// Reads a value from the middle of a set of `count` values, as every formula and screen does all the time.
void ReadValueByName(benchmark::State& state) {
    GameRes res;
    const int count = static_cast<int>(state.range(0));
    for (int i = 0; i < count; ++i)
        res.Set(i == count / 2 ? "sanity_of_player" : "_rel_npc_" + std::to_string(i), 1);
    std::string name = "sanity_of_player";
    for (auto _ : state) {
        benchmark::DoNotOptimize(name);
        benchmark::DoNotOptimize(res.Get(name));
    }
}
BENCHMARK(ReadValueByName)->Arg(5)->Arg(20)->Arg(200);

}  // namespace
