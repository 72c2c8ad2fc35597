/*
 * Times one update pass over a field of stations, most of them idle, to show what the idle ones
 * add to the cost of those at work.
 */
#include <benchmark/benchmark.h>

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "game/main_game.h"
#include "map/world_map.h"
#include "support/test_world.h"
#include "world/components_manager.h"

namespace {

// A frame's pass over 2,000 stations, of which every tenth burns by itself. It is to take less than 0.1 ms.
void UpdateAllCrafts(benchmark::State& state) {
    TestWorld world(
        {{"objects", R"([{"id": "kiln", "has_craft": true}])"},
         {"craft", R"([{"id": "bake", "craft_in": ["kiln"], "is_auto": true, "craft_time": 1000000}])"}});
    const auto bake = GameBalance::me()->GetData<CraftDefinition>("bake");
    for (int i = 0; i < 2000; ++i) {
        // Fifty stations to a row and 96 units apart: station 123 stands at column 23, row 2.
        const auto kiln =
            WorldMap::SpawnWGO(MainGame::me->world_root, "kiln", glm::vec2(i % 50, i / 50) * 96.0f, "");
        CraftComponent& craft = kiln->components().craft();
        craft.OnEnabled();
        // The test for i % 10 comes first, so Craft is called for 200 stations only. Returning
        // after the error leaves before the timing loop.
        if (i % 10 == 0 && !craft.Craft(bake)) return state.SkipWithError("the craft has not begun");
    }
    for (auto _ : state) CraftComponent::UpdateAllCrafts(1 / 60.0f);
}
BENCHMARK(UpdateAllCrafts)->Unit(benchmark::kMicrosecond);

}  // namespace
