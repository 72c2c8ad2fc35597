// The real parish: what its frames cost with and without the card, the way into the game and into a save, and
// the memory of a long evening. Single slow frames of real play are found by the road: TOMBREL_SLOW_FRAMES.

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <memory>

#include "characters/worker.h"
#include "crafting/craft_component.h"
#include "data/item.h"
#include "engine/app/window.h"
#include "engine/render/graphics.h"
#include "environment/environment_engine.h"
#include "environment/smart_weather_state.h"
#include "environment/time_of_day.h"
#include "game/game_loader.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/saved_workers_list.h"
#include "game/vorn_consts.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "support/save_folder.h"
#include "support/test_world.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

constexpr float NOON = 0.5f, DUSK = 0.8f;

glm::vec2 CellOf(const Ref<WorldGameObject>& thing) { return thing->pos() / float(VornConsts::GRID_SIZE); }
glm::vec2 Market() { return CellOf(TestWorld::Find("osk")) + glm::vec2(1, -2); }
glm::vec2 BeforeTheChurch() {
    return CellOf(WorldMap::GetWorldGameObjectByCustomTag("tp_church_a")) + glm::vec2(0, -1.3f);
}

// With so much of rain, fog and wind. He stays until the weather has set in and the mist of the hour has
// risen.
void GoOutside(TestWorld& world, glm::vec2 cell, float hour, float weather) {
    EnvironmentEngine& sky = *EnvironmentEngine::me;
    sky.SetEngineGlobalState(EnvironmentEngine::State::RealTime);
    sky.ChangeEnvironment("tp_cottage_a");
    sky.weather_is_forced = true;
    for (const auto& channel : sky.states) channel->forced_value = weather;
    sky.EnableTime(false);
    TimeOfDay::me->SetTimeK(hour);
    world.MovePlayerTo(cell);
    world.Step(250, 0.1f);
}

void GoToMarket(TestWorld& world) { GoOutside(world, Market(), NOON, 1); }

void SetZombieToWork(const Ref<WorldGameObject>& station) {
    const auto risen = WorldMap::SpawnWGO(MainGame::me->world_root, "zombie", station->pos(), "");
    const auto worker = TestWorld::save().workers->CreateNewWorker(risen, "zombie", Item::Make("body"));
    WorldMap::RemoveZombieWorkerToStock(risen);
    Ref<WorldGameObject> placed;
    bool done = false;
    WorldMap::SpawnZombieWorkerFromStock(station, worker->GetOverheadItem(), placed, done);
}

// Six sawyers in sight of the market, with wood for long, and the porter on his way.
std::vector<Ref<WorldGameObject>> SetZombiesToWork(TestWorld& world, glm::vec2 market) {
    const ItemPtr store = world.Put("chest", market + glm::vec2(2, 0))->data();
    store->SetInventorySize(200);
    store->AddItem("wood", 150);
    std::vector<Ref<WorldGameObject>> pits;
    for (int i = 0; i < 6; ++i) {
        const auto pit =
            pits.emplace_back(world.Put("saw_pit", market + glm::vec2(i % 3 * 4 - 4, i / 3 * 3 - 2)));
        SetZombieToWork(pit);
        CraftComponent& saw = pit->components().craft();
        saw.EnqueueCraft(CraftComponent::DeserializeCraftDefinition("saw_plank"), {}, 500, false);
    }
    WorldMap::GetWorldGameObjectByCustomTag("wood_chest")->AddToInventory("plank", 40);
    SetZombieToWork(WorldMap::GetWorldGameObjectByCustomTag("porter_post"));
    WorldZone::RecalculateAllZones();
    world.Step(120);
    return pits;
}

// Among the villagers, in rain, fog and wind, without the card. With so many times the parish's objects;
// those that are added lie out of sight.
void FrameInTheVillage(benchmark::State& state) {
    TestWorld world({}, {.real_world = true});
    const std::int64_t more = std::ssize(WorldMap::objs()) * (state.range(0) - 1);
    for (int i = 0; i < more; ++i) {
        const glm::vec2 cell(-20 - i % 100, 10 + i / 100);
        WorldMap::SpawnWGO(MainGame::me->world_root, "bush_round", cell * float(VornConsts::GRID_SIZE), "");
    }
    GoToMarket(world);
    const auto pits = SetZombiesToWork(world, CellOf(&world.player()));
    EnvironmentEngine::me->EnableTime(true);
    for (auto _ : state) world.Step();
    state.counters["objects"] = static_cast<double>(WorldMap::objs().size());
    state.counters["sawyers_at_work"] = static_cast<double>(std::ranges::count_if(pits, [](const auto& pit) {
        const CraftComponent& saw = pit->components().craft();
        return saw.is_crafting() && !saw.worker_is_paused();
    }));
}
BENCHMARK(FrameInTheVillage)->Arg(1)->Arg(10)->Iterations(3000)->Unit(benchmark::kMicrosecond);

// A whole frame before the church at 1280 x 720, HUD and card included. The CPU column is the time of all
// threads: where the card is software, it tells what the pixels cost.
void PixelsOfTheChurchyard(benchmark::State& state, float hour, float weather) {
    TestWorld world({}, {.real_world = true});
    GoOutside(world, BeforeTheChurch(), hour, weather);
    if (const std::string problem = engine::Window::Open("bench", {1280, 720}, true); !problem.empty())
        return state.SkipWithError(problem.c_str());
    engine::Window::SetVerticalSync(0);
    MainGame::me->OnScreenSizeChanged(-1, -1);
    world.Step(3);
    engine::Graphics::ReadPixels();  // waits for the card
    for (benchmark::IterationCount frame = 1; auto _ : state) {
        world.Step();
        if (frame++ == state.max_iterations) engine::Graphics::ReadPixels();
    }
    state.counters["draw_calls"] = engine::Graphics::figures.draw_calls;
    state.counters["resident_MB"] = static_cast<double>(engine::Resources::used_memory()) / 1e6;
    engine::Window::Close();
}
void AllThreads(benchmark::internal::Benchmark* bench) {
    bench->Iterations(60)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
}
BENCHMARK_CAPTURE(PixelsOfTheChurchyard, dusk, DUSK, 0)->Apply(AllThreads);
BENCHMARK_CAPTURE(PixelsOfTheChurchyard, noon, NOON, 0)->Apply(AllThreads);
BENCHMARK_CAPTURE(PixelsOfTheChurchyard, dusk_in_rain_and_fog, DUSK, 1)->Apply(AllThreads);

// All that the program does ahead of the main menu, but for opening its window and drawing.
void StartToTheMainMenu(benchmark::State& state) {
    const SaveFolder folder;
    int frames = 0;
    for (auto _ : state) {
        auto game = std::make_unique<TestGame>();
        engine::Scenes::Load(Preloader::SCENE);
        for (frames = 0; !GameLoader::camera_initialized; ++frames) game->Step();
        state.PauseTiming();
        game.reset();
        state.ResumeTiming();
    }
    state.counters["frames"] = frames;
}
BENCHMARK(StartToTheMainMenu)->Iterations(5)->Unit(benchmark::kMillisecond);

void SaveTheParish(benchmark::State& state) {
    TestWorld world({}, {.real_world = true});
    GoToMarket(world);
    for (auto _ : state) world.Save();
}
BENCHMARK(SaveTheParish)->Iterations(20)->UseRealTime()->Unit(benchmark::kMillisecond);

void LoadTheParish(benchmark::State& state) {
    TestWorld world({}, {.real_world = true});
    GoToMarket(world);
    world.Save();
    for (auto _ : state) {
        state.PauseTiming();
        world.LeaveToMenu();
        state.ResumeTiming();
        world.Load();
    }
}
BENCHMARK(LoadTheParish)->Iterations(5)->UseRealTime()->Unit(benchmark::kMillisecond);

// Half of it in the village and half before the church, and then it is saved.
void LiveADay(TestWorld& world) {
    const engine::Log::Sink forgotten;  // the world's own would keep all lines
    EnvironmentEngine& sky = *EnvironmentEngine::me;
    for (const glm::vec2 cell : {Market(), BeforeTheChurch()}) {
        GoOutside(world, cell, TimeOfDay::me->GetTimeK(), 0);
        sky.weather_is_forced = false;
        sky.EnableTime(true);
        world.Step(RoundToInt(TimeOfDay::SECONDS_IN_DAY / 2 * 10), 0.1f);
    }
    world.Save();
}

// A new game with workers, a day, a visit to the crypt, and the way back into its save.
void PlayAGame(TestWorld& world) {
    world.NewGame();
    SetZombiesToWork(world, Market());
    LiveADay(world);
    MainGame::me->TeleportToDungeonLevel(1);
    world.Step(50, 0.1f);
    world.Load();
}

void MemoryOfALongEvening(benchmark::State& state) {
    TestWorld world({}, {.real_world = true, .at_main_menu = true});
    const auto note = [&](const std::string& when) {
        const struct mallinfo2 heap = mallinfo2();
        state.counters["heap_MB_" + when] = static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
        state.counters["resident_MB_" + when] = static_cast<double>(engine::Resources::used_memory()) / 1e6;
    };
    for (auto _ : state) {
        PlayAGame(world);
        note("first");
        for (int game = 2; game <= 10; ++game) {
            world.LeaveToMenu();
            PlayAGame(world);
        }
        for (int day = 2; day <= 10; ++day) LiveADay(world);
        note("last");
    }
    state.counters["days_of_last_game"] = world.save().day - 1;
}
BENCHMARK(MemoryOfALongEvening)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
