/*
 * Times the machinery that moves the game's characters: behaviour trees and animators in whole
 * frames, and flow graphs node by node. Small tasks and a node defined here do next to no work
 * themselves, so what is measured is the engine around them. They count their runs, and the
 * benchmarks check the counts afterwards, so a tree or chain that stands still is reported as an
 * error and not as a good time.
 */
#include <benchmark/benchmark.h>

#include "engine/animation/animator.h"
#include "engine/app/app.h"
#include "engine/core/text.h"
#include "engine/graphs/behaviour_tree_owner.h"
#include "engine/graphs/flow_script_controller.h"
#include "engine/render/sprite_renderer.h"

using namespace engine;

namespace {

// Looks at the x coordinate alone, not at a distance.
class IsNear : public ConditionTask {
public:
    Parameter<float> range = 3;
    bool OnCheck() override { return object().position().x < range(); }
    FIELDS(IsNear, range)
};
TYPE(IsNear, ConditionTask);

// Does nothing but count. The counter is shared by all trees, so it has to be set to zero before a
// measurement.
class Stroll : public ActionTask {
public:
    static inline std::int64_t ticks = 0;
    void OnTick() override { ++ticks; }
    FIELDS(Stroll)
};
TYPE(Stroll, ActionTask);

// A mob that looks around in each frame while it wanders.
constexpr const char* MOB = R"({"task": "Selector", "children": [
    {"task": "Sequence", "children": [{"task": "IsNear", "range": 1}, {"task": "Stroll"}]},
    {"task": "Sequence", "children": [{"task": "IsNear", "range": 2}, {"task": "Stroll"}]},
    {"task": "Stroll"}
]})";

// Nothing in the benchmark sets hop or lifts mood above 3, so the ways out of standing are tested
// without being taken.
constexpr const char* CROW = R"({
    "parameters": ["hop", "angle = -90.0", "mood = 0"],
    "clips": {
        "stand": {"seconds": 1, "sprites": ["crow_idle_0", "crow_idle_1"],
                  "tracks": [{"set": "angle", "to": [0, 2, 0]}]},
        "hop": {"seconds": 0.4, "sprites": ["crow_hop_0", "crow_hop_1"]}
    },
    "states": {
        "standing": {"clip": {"by": "angle", "of": {"-90": "stand", "90": "hop"}},
                     "next": [{"to": "hopping", "if": "hop"}, {"to": "hopping", "if": "mood > 3"}]},
        "hopping": {"clip": "hop", "next": [{"to": "standing", "after": 1}]}
    }
})";

// 1,000 behaviour trees and 500 animators, in whole frames.
void TreesAndAnimators(benchmark::State& state) {
    App app;
    const auto tree = BehaviourTree::Read(MOB, "mob");
    const auto controller = AnimatorController::Read(CROW, "crow");
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& mob = SceneObject::Create("mob");
        // At x = 10 both IsNear checks, with ranges 1 and 2, fail, so the selector goes through
        // its whole list to the last Stroll.
        mob.SetPosition({10, 0, 0});
        mob.AddComponent<BehaviourTreeOwner>().SetTree(tree);
    }
    for (int i = 0; i < state.range(1); ++i) {
        SceneObject& crow = SceneObject::Create("crow");
        crow.AddComponent<SpriteRenderer>();
        auto& animator = crow.AddComponent<Animator>();
        animator.controller = controller;
        // Spreads the starts from 0 to 0.9, so the crows do not change pictures in step: crow 13
        // starts at 0.3.
        animator.start = static_cast<float>(i % 10) / 10;
    }
    // The first frame takes the start of trees and animators out of the timing. The counter is
    // cleared after it, since the trees may have ticked already.
    app.Frame(0.01f);
    Stroll::ticks = 0;
    for (auto _ : state) app.Frame(1 / 60.0f);
    // One tick for each tree in each frame: 60 frames of 1,000 trees must give 60,000.
    if (Stroll::ticks != state.iterations() * state.range(0)) state.SkipWithError("the trees did not run");
}
// The runs with one kind alone show its share, and the run with neither gives the cost of an empty
// frame to subtract.
BENCHMARK(TreesAndAnimators)
    ->ArgNames({"trees", "animators"})
    ->Args({1000, 500})
    ->Args({1000, 0})
    ->Args({0, 500})
    ->Args({0, 0})
    ->Unit(benchmark::kMicrosecond);

std::int64_t additions = 0;

// Adds its two inputs. The sum is written before out() passes control on, because the next node
// reads it as its input a.
NODE(Add, FlowNode) {
    auto a = Input<int>("a");
    auto b = Input<int>("b");
    auto sum = Output<int>("sum");
    auto out = FlowOut("Out");
    FlowIn("In", [=] {
        sum = a() + b();
        ++additions;
        out();
    });
}

// The time for one node of a chain, each of which reads the value of the one before.
void FlowNodes(benchmark::State& state) {
    constexpr int NODES = 100;
    App app;
    std::string graph =
        R"({"event": {"node": "OnEvent", "in": {"Event": "go"}, "then": "0"}, "0": {"node": "Add", "then": "1"})";
    // Node i takes a from node i - 1 and 1 as b. The last one gets no "then", which ends the
    // chain, and the brace added at Read closes the graph.
    for (int i = 1; i <= NODES; ++i) {
        graph += Join(R"(, ")", i, R"(": {"node": "Add", "in": {"a": {"from": ")", i - 1, R"("}, "b": 1})");
        graph += i < NODES ? Join(R"(, "then": ")", i + 1, R"("})") : "}";
    }
    auto& script = SceneObject::Create("script").AddComponent<FlowScriptController>();
    script.SetGraph(FlowGraph::Read(graph + "}", "chain"));
    script.StartGraph();
    additions = 0;
    for (auto _ : state) script.SendEvent("go");
    // Node 0 adds as well, so one event makes 101 additions.
    if (additions != state.iterations() * (NODES + 1))
        state.SkipWithError("the chain did not run to its end");
    state.SetItemsProcessed(state.iterations() * NODES);
    // An inverted rate is time per item: the seconds for one node, with the event and node 0
    // spread over the hundred.
    state.counters["node"] = benchmark::Counter(static_cast<double>(state.iterations()) * NODES,
                                                benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(FlowNodes);

}  // namespace
