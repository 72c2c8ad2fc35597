#include <benchmark/benchmark.h>

#include "engine/app/app.h"
#include "engine/app/window.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene.h"

using namespace engine;

namespace {

// 5,000 sprites of eight atlases, mixed in depth, each with its own tint, skew and wind. The time is what the
// game spends to find, sort, shape and colour them; `with_card_ms` adds the card, which is software on most
// machines that measure.
void Draw5000Sprites(benchmark::State& state) {
    App app;
    if (const std::string problem = Window::Open("bench", {64, 36}, true); !problem.empty()) {
        state.SkipWithError(problem.c_str());
        return;
    }
    auto& camera = SceneObject::Create("camera").AddComponent<Camera>();
    camera.orthographic_size = 1000;
    std::vector<Shared<Texture>> atlases;
    for (int i = 0; i < 8; ++i) atlases.push_back(Shared<Texture>::Make(256, 256));
    for (int i = 0; i < 5000; ++i) {
        SceneObject& object = SceneObject::Create("sprite");
        object.SetPosition({RandomFloat(-1700, 1700), RandomFloat(-950, 950), RandomFloat(-2800, 2300)});
        auto& renderer = object.AddComponent<SpriteRenderer>();
        const glm::ivec2 corner(RandomInt(0, 200), RandomInt(0, 200));
        renderer.sprite = Shared<Sprite>::Make("sprite", atlases[i % 8], corner, glm::ivec2(32, 48));
        Parameters own;
        own.SetColor("_Color2", {RandomShare(), RandomShare(), RandomShare(), 1});
        own.SetFloat("_Skew", RandomFloat(-1, 1));
        own.SetFloat("_WindK", 1);
        own.SetFloat("_WindPhase", RandomFloat(0, 3));
        renderer.SetProperties(own);
    }
    // Called when all sprites are ready and nothing has gone to the card yet.
    double ready = 0, with_card = 0;
    camera.drawing.Add([&ready](Batch&) { ready = Time::real_now(); });
    app.Frame(1 / 60.0f);
    for (auto _ : state) {
        const double start = Time::real_now();
        Camera::DrawAll();
        with_card += Time::real_now() - start;
        state.SetIterationTime(ready - start);
    }
    state.counters["with_card_ms"] = benchmark::Counter(with_card * 1000, benchmark::Counter::kAvgIterations);
    state.counters["draw_calls"] = Graphics::figures.draw_calls;
    state.counters["sprites"] = Graphics::figures.quads;
    Window::Close();
}
// A whole frame of the title screen, without the card.
void Churchyard(benchmark::State& state) {
    App app;
    if (const std::string problem = Window::Open("bench", {64, 36}, true); !problem.empty()) {
        state.SkipWithError(problem.c_str());
        return;
    }
    const auto load = Scenes::Load("title_screen");
    while (!load->done) app.Frame(1 / 60.0f);
    double ready = 0;
    Scenes::FindComponent<Camera>()->drawing.Add([&ready](Batch&) { ready = Time::real_now(); });
    for (auto _ : state) {
        const double start = Time::real_now();
        app.Frame(1 / 60.0f);
        state.SetIterationTime(ready - start);
    }
    state.counters["draw_calls"] = Graphics::figures.draw_calls;
    state.counters["sprites"] = Graphics::figures.quads;
    Window::Close();
}
BENCHMARK(Churchyard)->UseManualTime()->Unit(benchmark::kMillisecond);

BENCHMARK(Draw5000Sprites)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
