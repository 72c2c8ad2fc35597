// What an interface costs: 500 labels and 300 cells as they fill an inventory.

#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/app/app.h"
#include "engine/core/text.h"
#include "engine/gui/event_trigger.h"
#include "engine/gui/gui.h"
#include "engine/gui/gui_collider.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/pointer.h"
#include "engine/gui/sprite_widget.h"
#include "engine/gui/text/label.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"

using namespace engine;

namespace {

// A hidden interface ready to be shown. The app is a member, so it exists before the constructor's
// body makes the first scene object. The root is a plain pointer, valid as long as the scene keeps
// the object.
struct Interface {
    Interface() {
        SceneObject::Create("camera").AddComponent<Camera>().orthographic_size = 0.5f;
        root = &SceneObject::Create("interface");
        // Hidden before anything is added, so the widgets are built under an inactive root and
        // each benchmark decides when they come to life.
        root->SetActive(false);
        root->AddComponent<GuiRoot>();
        const auto font = Resources::Load<BitmapFont>("small");
        for (int i = 0; i < 500; ++i) {
            auto& label = SceneObject::Create("label", root).AddComponent<Label>();
            label.SetFont(font);
            label.SetText(Join("[c][ffbd00]", i, "[-][/c] iron nails (gld)3"));
            // Five labels to a row: label 7 lies in column 2, row 1, at (-60, -147).
            label.object().SetLocalPosition({i % 5 * 120 - 300, i / 5 * 3 - 150, 0});
        }
        for (int i = 0; i < 300; ++i) {
            auto& cell = SceneObject::Create("cell", root).AddComponent<SpriteWidget>();
            cell.SetSprite("cell_normal");
            cell.FitSprite();
            cell.object().AddComponent<GuiCollider>();
            cell.object().AddComponent<EventTrigger>();
            // Twenty cells to a row, which makes fifteen rows: cell 45 lies in column 5, row 2, at
            // (-140, -110).
            cell.object().SetLocalPosition({i % 20 * 32 - 300, i / 20 * 20 - 150, 0});
            SceneObject::Create("icon", &cell.object()).AddComponent<SpriteWidget>().SetSprite("i_bread");
            auto& count = SceneObject::Create("count", &cell.object()).AddComponent<Label>();
            count.SetFont(font);
            count.SetText(std::to_string(i));
        }
    }

    App app;
    SceneObject* root;
};

// A first layout can be had only once from an interface, so each pass builds a new one. The clock
// is read by hand around LayOut, which leaves building, showing and tearing down out of the
// result.
void FirstLayout(benchmark::State& state) {
    for (auto _ : state) {
        Interface interface;
        interface.root->SetActive(true);
        const auto start = std::chrono::steady_clock::now();
        Gui::LayOut();
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
}
BENCHMARK(FirstLayout)->UseManualTime()->Unit(benchmark::kMillisecond);

// The cost of a frame in which nothing has changed, with the interface shown (1) and hidden (0).
void UnchangedFrame(benchmark::State& state) {
    Interface interface;
    interface.root->SetActive(state.range(0));
    // A whole frame ahead of the loop takes the first layout out of the timing.
    interface.app.Frame(0.01f);
    for (auto _ : state) {
        Pointer::Dispatch();
        Gui::LayOut();
    }
}
BENCHMARK(UnchangedFrame)->ArgName("shown")->Arg(1)->Arg(0);

// Against UnchangedFrame with the interface shown, the difference is the price of one new text.
void OneTextChanges(benchmark::State& state) {
    Interface interface;
    interface.root->SetActive(true);
    interface.app.Frame(0.01f);
    auto* label = interface.root->GetComponentInChildren<Label>();
    int seconds = 0;
    for (auto _ : state) {
        // The number rises with each pass, so the label never gets the text it already has.
        label->SetText(std::to_string(++seconds));
        Pointer::Dispatch();
        Gui::LayOut();
    }
}
BENCHMARK(OneTextChanges)->Unit(benchmark::kMicrosecond);

}  // namespace
