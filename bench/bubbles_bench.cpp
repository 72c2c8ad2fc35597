// What hints over the world cost: a frame under a moving camera with 100 of them, and with none.

#include <benchmark/benchmark.h>

#include "gui/bubbles/bubble_widget_data.h"
#include "support/test_world.h"
#include "world/world_game_object.h"

namespace {

void FrameWithInteractionBubbles(benchmark::State& state) {
    TestWorld world(TestWorld::Content{{"objects", R"([{"id": "post"}])"}});
    for (int i = 0; i < 100; ++i) {
        const auto post = world.Put("post", {i % 10 - 5, i / 10 * 0.5f + 2});
        if (i >= state.range(0)) continue;
        post->SetBubbleWidgetData("[E] Open", BubbleWidgetID::Interaction);
        post->SetBubbleWidgetData(Shared<BubbleWidgetProgressData>::Make([] { return 0.5f; }),
                                  BubbleWidgetID::CraftingProgress);
    }
    int frame = 0;
    for (auto _ : state) {
        world.player().object().SetXY({++frame % 100 * 3, 0});
        world.Step();
    }
}
BENCHMARK(FrameWithInteractionBubbles)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

}  // namespace
