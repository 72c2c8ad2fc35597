// What loading and leaving a game do to many objects at once: four times the objects should cost about four
// times as much.

#include <benchmark/benchmark.h>

#include "engine/app/app.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/physics_world.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"

using namespace engine;

namespace {

// A component with a routine that waits for a billion seconds, so each object still has a sleeping
// routine when it is destroyed.
struct Dreamer : Component {
    void OnEnable() override { StartRoutine(Dream()); }
    Routine Dream() { co_await Seconds(1e9); }
    FIELDS(Dreamer)
};
TYPE(Dreamer, Component);

// Makes a parent with count children, each carrying one Part.
template <class Part>
SceneObject& Populate(std::int64_t count) {
    SceneObject& world = SceneObject::Create("world");
    for (int i = 0; i < count; ++i) {
        SceneObject& thing = SceneObject::Create("thing", &world);
        // Rows of 150, 100 units apart: thing 301 is put at (100, 200).
        thing.SetLocalPosition({i % 150 * 100, i / 150 * 100, 0});
        thing.SetLocalScale(glm::vec3(50));
        thing.AddComponent<Part>();
    }
    return world;
}

void DestroysSiblingsOldestFirst(benchmark::State& state) {
    App app;
    for (auto _ : state) {
        state.PauseTiming();
        // Built with the clock paused, since the destroying uses the objects up.
        const SceneObject& world = Populate<Dreamer>(state.range());
        state.ResumeTiming();
        for (SceneObject* thing : world.children()) Destroy(thing);
        // Part of the timing, so that removal put off until the end of a frame is counted too.
        app.Frame(0.01f);
    }
}
BENCHMARK(DestroysSiblingsOldestFirst)->Arg(5000)->Arg(20000)->Unit(benchmark::kMillisecond);

// The same objects serve all passes: they are switched on, asked about once and switched off
// again. The query in between makes the physics world deal with the colliders while they are on.
void SwitchesCollidersOffAfterAQuery(benchmark::State& state) {
    App app;
    SceneObject& world = Populate<BoxCollider>(state.range());
    for (auto _ : state) {
        world.SetActive(true);
        // A mask with all bits set leaves out no layer.
        benchmark::DoNotOptimize(PhysicsWorld::Now().Find(Shape({{0, 0}}, 1), ~0u));
        world.SetActive(false);
    }
}
BENCHMARK(SwitchesCollidersOffAfterAQuery)->Arg(5000)->Arg(20000)->Unit(benchmark::kMillisecond);

}  // namespace
