// What scenes cost: updates, copies and references.

#include <benchmark/benchmark.h>

#include "engine/app/app.h"
#include "engine/scene/scene.h"

using namespace engine;

namespace {

class Counter : public Component {
public:
    void Update() override { ++count; }
    int count = 0;
    FIELDS(Counter, count)
};
TYPE(Counter, Component);

// Not a component itself. Objects are asked for it by interface, and Part answers through its
// second base class.
class Clickable {
public:
    virtual ~Clickable() = default;
    virtual int Click() = 0;
};

// As much as a part of a window row holds.
class Part : public Component, public Clickable {
public:
    int Click() override { return ++clicks; }
    std::string text = "12 x iron nails";
    Ref<SceneObject> icon, frame;
    Ref<Part> next;
    Event<int> pressed;
    float color[8] = {};
    int clicks = 0;
    FIELDS(Part, text, icon, frame, next, clicks)
};
TYPE(Part, Component);

void UpdatesOf10000Objects(benchmark::State& state) {
    App app;
    for (int i = 0; i < 10000; ++i) {
        SceneObject& object = SceneObject::Create("object");
        object.AddComponent<Counter>();
        object.SetActive(state.range(0));
    }
    // One frame goes by untimed, so that work done only in the first frame does not count.
    app.Frame(0.01f);
    for (auto _ : state) app.Frame(0.01f);
}
BENCHMARK(UpdatesOf10000Objects)->ArgName("active")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);

void Copies300WindowRows(benchmark::State& state) {
    App app;
    SceneObject& row = SceneObject::Create("row");
    std::vector<Part*> parts;
    for (int i = 0; i < 8; ++i) {
        SceneObject& object = i ? SceneObject::Create("part", &row) : row;
        // Objects with an even number get two parts and the others one, which makes 12 parts on
        // the 8 objects of a row.
        for (int k = 0; k < (i % 2 ? 1 : 2); ++k) parts.push_back(&object.AddComponent<Part>());
    }
    // Each part but the first refers to the one before it, and its event to the first, so a row is
    // full of references into itself.
    for (std::size_t i = 1; i < parts.size(); ++i) {
        parts[i]->next = parts[i - 1];
        parts[i]->pressed.Add({parts[0], [](Part& self, int) { self.Click(); }});
    }
    // The model is switched off, so each copy has to be switched on by itself.
    row.SetActive(false);
    for (auto _ : state) {
        SceneObject& list = SceneObject::Create("list");
        for (int i = 0; i < 300; ++i) row.Clone(&list).SetActive(true);
        // Clearing away is not timed. Without it 2,400 more objects would pile up in every round.
        state.PauseTiming();
        Destroy(&list);
        app.Frame(0.01f);
        state.ResumeTiming();
    }
}
BENCHMARK(Copies300WindowRows)->Unit(benchmark::kMicrosecond);

void FollowsReferences(benchmark::State& state) {
    App app;
    std::vector<Ref<Clickable>> references;
    for (int i = 0; i < 1000; ++i) {
        // This link, taken from a button without a Part, is replaced below before it is followed.
        references.push_back(SceneObject::Create("button").GetLink<Clickable>());
        SceneObject& object = SceneObject::Create("button");
        object.AddComponent<Part>();
        references.back() = object.GetLink<Clickable>();
    }
    int clicks = 0;
    for (auto _ : state) {
        for (const auto& reference : references) clicks += reference->Click();
        benchmark::DoNotOptimize(clicks);
    }
    // Gives the rate per reference followed, not per round of 1,000.
    state.SetItemsProcessed(state.iterations() * 1000);
}
BENCHMARK(FollowsReferences);

void FindsComponentsByInterface(benchmark::State& state) {
    App app;
    SceneObject& object = SceneObject::Create("button");
    // Three components that are not Clickable come first, so they are there for the search to pass
    // over.
    for (int i = 0; i < 3; ++i) object.AddComponent<Counter>();
    object.AddComponent<Part>();
    for (auto _ : state) benchmark::DoNotOptimize(object.GetComponent<Clickable>());
}
BENCHMARK(FindsComponentsByInterface);

}  // namespace
