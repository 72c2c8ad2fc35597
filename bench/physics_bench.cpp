/*
 * Times the physics on a field of 5,000 still boxes: 200 walkers on the move, single point
 * queries, and two ways to learn which cells of a 200 x 200 grid are covered. Each benchmark makes
 * its own App and then the field, both outside the timed loop. The last two use the same cell
 * spacing and box size, so their times can be compared: one asks for all colliders at once and
 * marks their cells, the other asks once per cell.
 */
#include <benchmark/benchmark.h>

#include <glm/geometric.hpp>

#include "engine/app/app.h"
#include "engine/physics/body.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/cell_grid.h"
#include "engine/physics/circle_collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/trigger_listener.h"

using namespace engine;

namespace {

constexpr std::uint32_t ALL = ~0u;

class TouchCounter : public Component, public TriggerListener {
public:
    void OnTriggerEnter(Collider&) override { ++entered; }

    int entered = 0;
    FIELDS(TouchCounter, entered)
};
TYPE(TouchCounter, Component);

void MakeStatics(int count) {
    const int side = 71;
    for (int i = 0; i < count; ++i) {
        SceneObject& object = SceneObject::Create("thing");
        // Rows of 71, 90 apart: thing 75 is the fifth of the second row, at (360, 90).
        object.SetXY({i % side * 90, i / side * 90});
        auto& box = object.AddComponent<BoxCollider>();
        box.SetSize({40 + i % 3 * 20, 30});
        box.SetTrigger(i % 4 == 0);
    }
}

void Walkers(benchmark::State& state) {
    App app;
    MakeStatics(5000);
    std::vector<Body*> walkers;
    for (int i = 0; i < 200; ++i) {
        SceneObject& object = SceneObject::Create("walker");
        object.SetXY({i % 15 * 400 + 45, i / 15 * 400 + 45});
        walkers.push_back(&object.AddComponent<Body>());
        object.AddComponent<CircleCollider>().SetRadius(14);
        object.AddComponent<TouchCounter>();
        SceneObject& hand = SceneObject::Create("hand", &object);
        auto& reach = hand.AddComponent<BoxCollider>();
        reach.SetSize({60, 60});
        reach.SetTrigger(true);
    }
    int step = 0;
    for (auto _ : state) {
        for (std::size_t i = 0; i < walkers.size(); ++i) {
            // step / 60 divides whole numbers, so a walker keeps its heading for 60 steps and then
            // turns by one radian.
            const float angle = float(i) + float(step / 60);
            walkers[i]->MoveTo(walkers[i]->position() + glm::vec2(std::cos(angle), std::sin(angle)) * 5.0f);
        }
        Physics::Step();
        ++step;
    }
}
BENCHMARK(Walkers)->Unit(benchmark::kMicrosecond);

void PointQuery(benchmark::State& state) {
    App app;
    MakeStatics(5000);
    float x = 0;
    for (auto _ : state) {
        benchmark::DoNotOptimize(Physics::Find(Shape::Point({x, x}), ALL));
        // Goes along the diagonal up to 6006 and starts again, so the points fall on boxes as well
        // as between them.
        x = x < 6000 ? x + 7 : 0;
    }
}
BENCHMARK(PointQuery);

constexpr int SIDE = 200;

void CellsByGrid(benchmark::State& state) {
    App app;
    MakeStatics(5000);
    for (auto _ : state) {
        CellGrid grid({0, 0}, SIDE, SIDE, 32, 28.8f);
        for (const Collider* collider : Physics::Find(Shape::Box(grid.bounds()), ALL))
            grid.Cover(collider->shape());
        benchmark::DoNotOptimize(grid);
    }
}
BENCHMARK(CellsByGrid)->Unit(benchmark::kMicrosecond);

void CellsByQueries(benchmark::State& state) {
    App app;
    MakeStatics(5000);
    for (auto _ : state) {
        int covered = 0;
        // 40,000 queries a round, where CellsByGrid needs one.
        for (int i = 0; i < SIDE * SIDE; ++i) {
            const glm::vec2 cell(i % SIDE * 32, i / SIDE * 32);
            covered += !Physics::Find(Shape::Box(cell, {28.8f, 28.8f}), ALL).empty();
        }
        benchmark::DoNotOptimize(covered);
    }
}
BENCHMARK(CellsByQueries)->Unit(benchmark::kMicrosecond);

}  // namespace
