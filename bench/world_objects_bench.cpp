#include <benchmark/benchmark.h>

#include "game/custom_update_manager.h"
#include "game/main_game.h"
#include "map/world_map.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

// The fixed, update and late steps of 2,000 active trees, rocks, chests and benches that nobody touches. They
// are to take less than 0.5 ms a frame. The two steps of the physics are part of the time.
void WorldObjectsAtRest(benchmark::State& state) {
    constexpr int COUNT = 2000;
    constexpr const char* KINDS[] = {"tree_full", "rock_small", "chest", "working_table"};
    TestWorld world;
    std::vector<Ref<WorldGameObject>> things;
    for (int i = 0; i < COUNT; ++i) {
        const glm::vec2 place = glm::vec2(2 + i % 50, 2 + i / 50) * 192.0f;
        things.push_back(WorldMap::SpawnWGO(MainGame::me->world_root, KINDS[i % 4], place, ""));
    }
    world.Step(5);
    // No whole frame follows, so the culling leaves them awake.
    for (const Ref<WorldGameObject>& thing : things) thing->object().SetActive(true);
    CustomUpdateManager::wgos->Tidy();
    if (CustomUpdateManager::wgos->size() < COUNT) return state.SkipWithError("they are not all awake");

    for (auto _ : state) {
        CustomUpdateManager::me->Update();
        CustomUpdateManager::me->LateUpdate();
    }
}
BENCHMARK(WorldObjectsAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
