/*
 * Times two jobs of the map that grow with the number of objects: the chunk manager's update under
 * a moving camera, and the refresh of the build grid in a crowded zone. Both set up a SmallWorld
 * first and then call the one method directly, so the rest of a frame stays out of the result.
 */
#include <benchmark/benchmark.h>

#include "engine/render/mesh_renderer.h"
#include "foundation/singleton_game_objects.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/build_grid.h"
#include "map/build_mode_logics.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "support/small_world.h"

using engine::SceneObject;

namespace {

// 20,000 objects, so dense that the twelve watched sections hold 2,000; the camera walks at the player's
// pace.
void CullingStep(benchmark::State& state) {
    SmallWorld world;
    constexpr float APART = 84.7f;
    for (int i = 0; i < 20000; ++i) {
        SceneObject& object = SceneObject::Create("thing", world.root.get());
        // Centred on the origin, 200 to a row: thing 250 gets (-50, -49) * 84.7.
        object.SetXY(glm::vec2(i % 200 - 100, i / 200 - 50) * APART);
        object.AddComponent<ChunkedGameObject>();
    }
    ChunkManager::RescanAllObjects();
    world.game.Step(5);
    ChunkManager& manager = *SingletonGameObjects::FindOrCreate<ChunkManager>();
    int frame = 0;
    for (auto _ : state) {
        // Walks to and fro without a jump: x falls from 3000 to 0 in 500 passes and climbs back in
        // the next 500, six units at a time.
        world.MoveCamera({static_cast<float>(std::abs(frame++ % 1000 - 500)) * 6, 0});
        manager.Update();
    }
}
BENCHMARK(CullingStep)->Unit(benchmark::kMillisecond)->Iterations(3000);

void BuildGridRefresh(benchmark::State& state) {
    SmallWorld world;
    world.AddZone("yard", {{-3000, -3000}, {3000, 3000}});
    // The posts reach 22 * 128 = 2816 units from the middle, so they all stand within the yard's
    // 3000.
    for (int i = 0; i < 2000; ++i) world.Spawn("post", glm::vec2(i % 45 - 22, i / 45 - 22) * 128.0f);
    SceneObject& overlay = SceneObject::Create("grid");
    overlay.AddComponent<engine::MeshRenderer>();
    world.main->build_grid = &overlay.AddComponent<BuildGrid>();
    world.main->build_mode_logics->SetCurrentBuildZone("yard");
    for (auto _ : state) world.main->build_grid->RefreshGrid();
}
BENCHMARK(BuildGridRefresh)->Unit(benchmark::kMillisecond);

}  // namespace
