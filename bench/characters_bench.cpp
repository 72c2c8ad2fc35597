/*
 * Times the dressing of a crowd whose animation keeps undoing it. Each step writes plain walk
 * pictures into the renderers and then runs the skins' late update; in the other order the plain
 * pictures would be left standing.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "characters/skin_changer.h"
#include "engine/app/app.h"
#include "engine/core/text.h"
#include "engine/render/sprite_renderer.h"
#include "engine/resources/resources.h"

using namespace engine;

namespace {

// 100 people of five parts each, whose animators put back the plain pictures of a walk in every frame. The
// time includes that.
void SwapSkins(benchmark::State& state) {
    constexpr int PEOPLE = 100, PARTS = 5, FRAMES = 6;
    App app;
    std::vector<Shared<Sprite>> walk;
    for (int i = 0; i < FRAMES; ++i) walk.push_back(Resources::Load<Sprite>(Join("020_bdy_down_walk_", i)));
    std::vector<SkinChanger> skins;
    std::vector<SpriteRenderer*> parts;
    for (int i = 0; i < PEOPLE; ++i) {
        SceneObject& person = SceneObject::Create("person");
        for (int j = 0; j < PARTS; ++j)
            parts.push_back(&SceneObject::Create("part", &person).AddComponent<SpriteRenderer>());
        skins.emplace_back(Ref<SceneObject>(&person))
            .ApplySkin(SkinPreset::Load(Join("villager_", 1 + i % 6)));
    }
    std::size_t frame = 0;
    const auto step = [&] {
        ++frame;
        // Moves each part on by one picture a step: in step 1 part 0 gets walk[1] and part 5 gets
        // walk[0].
        for (std::size_t i = 0; i < parts.size(); ++i) parts[i]->sprite = walk[(frame + i) % FRAMES];
        for (SkinChanger& skin : skins) skin.CustomLateUpdate();
    };
    // Six steps show each part all six pictures, so work done at a first meeting stays out of the
    // timing and the heap figure.
    for (int i = 0; i < FRAMES; ++i) step();

    const std::size_t heap = mallinfo2().uordblks;
    for (auto _ : state) step();
    state.counters["heap_growth"] = static_cast<double>(mallinfo2().uordblks - heap);
}
BENCHMARK(SwapSkins)->Unit(benchmark::kMicrosecond);

}  // namespace
