#include "engine/paths/paths.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <random>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "engine/paths/grid_graph.h"
#include "engine/physics/box_collider.h"
#include "engine/scene/scene_object.h"

using namespace engine;

namespace {

using Clock = std::chrono::steady_clock;

constexpr float NODE = 24;

double Milliseconds(Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

// A square world of houses, or of one winding way between walls.
class World {
public:
    enum Kind { HOUSES, WINDING };

    explicit World(int side, Kind kind = HOUSES) : size_(static_cast<float>(side) * NODE) {
        if (kind == HOUSES) {
            // A free way leads all around them.
            std::mt19937 random(1);
            const auto place = [&] { return static_cast<float>(1 + random() % (side - 12)); };
            for (int i = 0; i < side * side / 150; ++i) {
                const glm::vec2 corner(place(), place());
                AddWall(corner, corner + glm::vec2(2 + random() % 9, 2 + random() % 7));
            }
        } else {
            const auto end = static_cast<float>(side);
            for (float x = 4; x < end; x += 8) {
                AddWall({x, 0}, {x + 1, end - 2});
                AddWall({x + 4, 2}, {x + 5, end});
            }
        }
        SceneObject& host = SceneObject::Create("paths");
        host.SetActive(false);
        grid = &host.AddComponent<GridGraph>();
        grid->center = glm::vec3(size_ / 2, size_ / 2, 0);
        grid->width = grid->depth = side;
        grid->node_size = NODE;
        paths = &host.AddComponent<Paths>();
        host.SetActive(true);
        app_.Frame(1 / 60.0f);
    }

    // Between two corners, in nodes.
    static SceneObject& AddWall(glm::vec2 min, glm::vec2 max) {
        SceneObject& wall = SceneObject::Create("wall");
        wall.SetXY((min + max) / 2.f * NODE);
        wall.AddComponent<BoxCollider>().SetSize((max - min) * NODE - 1.f);
        return wall;
    }

    // Sends this many walkers across the world at once and runs until the last of them has its path. Notes
    // how many frames that took, and the longest time that path finding took in one of them.
    void Cross(int walkers) {
        int waiting = walkers;
        for (int i = 0; i < walkers; ++i) {
            const float aside = static_cast<float>(i) * NODE;
            auto& seeker = SceneObject::Create("walker").AddComponent<Seeker>();
            seeker.StartPath({aside, 0}, {size_ - aside, size_}, 1, [&](Path& path) {
                --waiting;
                nodes = path.nodes.size();
            });
        }
        for (frames = 0, longest = 0; waiting > 0; ++frames) {
            const Clock::time_point start = Clock::now();
            paths->Update();
            longest = std::max(longest, Milliseconds(Clock::now() - start));
        }
    }

    Ref<GridGraph> grid;
    Ref<Paths> paths;
    std::size_t nodes = 0;  // of the last path
    int frames = 0;
    double longest = 0;

private:
    Log::Sink quiet_;
    App app_;
    float size_;
};

void CrossTheWorld(benchmark::State& state) {
    World world(500, static_cast<World::Kind>(state.range(1)));
    double longest = 1000;
    for (auto _ : state) {
        world.Cross(static_cast<int>(state.range(0)));
        longest = std::min(longest, world.longest);
    }
    state.counters["nodes"] = static_cast<double>(world.nodes);
    state.counters["frames"] = world.frames;
    state.counters["longest_frame_ms"] = longest;
}
BENCHMARK(CrossTheWorld)
    ->ArgNames({"walkers", "winding"})
    ->ArgsProduct({{1, 50}, {World::HOUSES, World::WINDING}})
    ->Unit(benchmark::kMillisecond);

// A shed comes and goes somewhere in the middle, and the 20 x 20 nodes around it are tested again.
void UpdateABox(benchmark::State& state) {
    const int side = static_cast<int>(state.range(0));
    World world(side);
    const glm::vec2 middle(static_cast<float>(side / 2));
    SceneObject& shed = World::AddWall(middle - 1.f, middle + 1.f);
    const Rect box = Rect::Around(middle * NODE, glm::vec2(19 * NODE));
    for (auto _ : state) {
        shed.SetActive(!shed.active());
        world.grid->UpdateArea(box);
        while (world.grid->ContinueUpdate()) {
        }
        if (state.range(1)) world.grid->NumberAreas();
    }
}
BENCHMARK(UpdateABox)
    ->ArgNames({"side", "areas"})
    ->ArgsProduct({{500, 1000}, {false, true}})
    ->Unit(benchmark::kMicrosecond);

// Before the player walks this far on its own small grid.
void ScanTheWayOfThePlayer(benchmark::State& state) {
    World world(1000);
    world.grid->node_size = 8;
    world.grid->diameter = 3.4f;
    world.grid->width = world.grid->depth = static_cast<int>(state.range(0)) / 8;
    for (auto _ : state) world.paths->Scan(0);
}
BENCHMARK(ScanTheWayOfThePlayer)->ArgName("pixels")->Arg(1000)->Arg(8000)->Unit(benchmark::kMicrosecond);

}  // namespace
