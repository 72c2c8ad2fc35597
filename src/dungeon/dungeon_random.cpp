/*
 * Supplies the dungeon's random numbers from one seeded source and counts the draws, so that a
 * seed and a count restore its exact position; SetRandomSeed has to come before any draw.
 */
#include "dungeon/dungeon_random.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/core/per_run.h"
#include "engine/core/random.h"

namespace {

engine::PerRun<std::optional<engine::SeededRandom>> source;

}  // namespace

void DungeonRandom::SetRandomSeed(int seed, int random_calls_count) {
    source->emplace(seed).Skip(static_cast<std::uint64_t>(std::max(random_calls_count, 0)));
}

bool DungeonRandom::RandomIsInitialized() { return source->has_value(); }

int DungeonRandom::GetRandomCallsCount() { return *source ? static_cast<int>(source->value().drawn()) : 0; }

float DungeonRandom::RandomFloat(float min, float max) {
    return min + (max - min) * static_cast<float>(source->value().NextShare());
}

int DungeonRandom::RandomInt(int min, int max) {
    const int drawn =
        static_cast<int>(std::floor(RandomFloat(static_cast<float>(min), static_cast<float>(max))));
    // Keeps max out of the range even if the float reaches it: for 0 to 4, a drawn 4 becomes 3.
    return drawn == max ? max - 1 : drawn;
}
