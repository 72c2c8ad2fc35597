/*
 * Brings the program from its first picture to a loaded world. Preloader::Awake prepares the
 * screen and settings and starts loading the main scene. InitGameFromGUIScene starts LoadScenes,
 * which asks for the title, the intro and the world. The arrival of the world runs OnWorldArrived,
 * and that starts a routine which waits for the two others before it hides the loading pictures.
 * The steps meet in shared state: the list of loads, Preloader::me and initial_map_bin, which
 * tells whether the start succeeded.
 */
#include "game/game_loader.h"

#include "characters/player_component.h"
#include "engine/app/system.h"
#include "engine/app/window.h"
#include "engine/core/guard.h"
#include "engine/core/time.h"
#include "engine/gui/gui_root.h"
#include "engine/gui/sprite_widget.h"
#include "engine/net/network.h"
#include "engine/render/graphics.h"
#include "engine/render/screen.h"
#include "engine/scene/scene.h"
#include "environment/sound/smart_audio_engine.h"
#include "foundation/extention_tools.h"
#include "game/game_settings.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/serializable_game_map.h"
#include "game/vorn_consts.h"
#include "gui/loading_gui.h"
#include "map/gd_point.h"
#include "platform/stats.h"
#include "screens/menus/title_screen.h"
#include "world/world.h"

using engine::Among;
using engine::NextFrame;
using engine::Routine;
using engine::Scenes;
using engine::Time;

TYPE(Preloader, engine::Component);
TYPE(SceneDescription, engine::Component);
TYPE(GameDebugConfiguration, engine::Component);

namespace {

constexpr const char* MAIN_SCENE = "scene_main_mobile";

// Filled by LoadScenes and polled by WaitForOtherScenes; the world scene is not among them.
engine::PerRun<std::vector<std::shared_ptr<const engine::SceneLoad>>> additional_loaders;

void LogDevice() {
    using engine::Graphics;
    using engine::System;
    LogInfo("****************************************\n*** Starting Tombrel, ver. ", VornConsts::VERSION);
    LogInfo("Init: device name : ", Graphics::device_name(),
            ", type: ", System::is_phone() ? "Handheld" : "Desktop", ", model: ", System::device(),
            ", ver: ", Graphics::device_version(), ", screen: ", engine::Screen::width(), "x",
            engine::Screen::height());
    LogInfo("Preloader.Awake, time = ", Time::now());
    LogInfo("Current system language: ", System::language());
}

// The first description of this type that the search finds, or null; OnWorldArrived stops when one
// is missing.
Ref<SceneDescription> FindDescription(SceneDescription::SceneType type) {
    for (SceneDescription* description : Scenes::FindComponents<SceneDescription>(Among::All)) {
        if (description->scene_type == type) return description;
    }
    return nullptr;
}

Routine WaitForOtherScenes() {
    co_await NextFrame();
    GDPoint::StoreGDPointsState();
    co_await engine::Seconds(0.02);
    // Asks again after 0.05 s until both are done; an empty list would count as done.
    while (!std::ranges::all_of(*additional_loaders, &engine::SceneLoad::done))
        co_await engine::Seconds(0.05);
    GameLoader::camera_initialized = true;
    LoadingGUI::Hide();
    Preloader::Hide();
}

void OnWorldArrived() {
    World::InitWorldOnApplicationStart();
    const auto of_windows = FindDescription(SceneDescription::SceneType::MainScene);
    const auto of_world = FindDescription(SceneDescription::SceneType::WorldMap);
    // Both returns come before initial_map_bin is filled, and OnSceneLoaded shows the error object
    // while it is empty.
    if (!of_windows) return LogError("Scene description for the Main (GUI) scene not found!");
    if (!of_world) return LogError("Scene description for the World scene not found!");

    // The player of the scene lives to the end of the frame: long enough to say where he stands.
    const Ref<PlayerComponent> placed = Scenes::FindComponent<PlayerComponent>(Among::All);
    if (!placed) LogError("Player prefab not found on the scene");
    MainGame& game = *of_windows->main_camera;
    game.world->FindAndRemovePlayerPrefab();
    // The world may already have removed this player, and then it must not be destroyed again.
    if (placed && !placed->object().destroying()) engine::Destroy(&placed->object());

    game.InitGUIScene(of_world);
    for (auto* identity : game.world_root->GetComponentsInChildren<engine::NetworkIdentity>(Among::All)) {
        if (!identity->object().destroying()) identity->object().SetActive(true);
    }
    // Written once the scene is set up and its network objects are switched on; it also marks the
    // start as successful.
    GameLoader::initial_map_bin = game.save->map->ToBinary(true);
    // Runs on the game, since the routine ends by destroying the Preloader.
    game.StartRoutine(WaitForOtherScenes());
    LogInfo("OnSceneLoaded: Done");
}

void OnSceneLoaded(const std::string& scene) {
    LogInfo("OnSceneLoaded: ", scene);
    if (scene == "title_screen") LogInfo("OnTitleScreenSceneLoaded");
    if (scene == "intro") LogInfo("OnIntroSceneLoaded");
    // The listener hears of other scenes too, but the start must run for the world alone.
    if (scene != *GameLoader::world_scene) return LogInfo("Skipping wrong scene");
    engine::Guarded("the start of the program", OnWorldArrived);
    // Without a starting map there will be no menu, and the player is not left waiting for it.
    if (GameLoader::initial_map_bin->empty() && Preloader::me)
        ExtentionTools::Activate(Preloader::me->error_go);
}

Routine LoadScenes() {
    co_await engine::Seconds(0.01);
    additional_loaders = {Scenes::Load("title_screen"), Scenes::Load("intro")};
    LogInfo("StartLoadingScene ", *GameLoader::world_scene);
    // Added before the world is asked for, so that its arrival can't be missed.
    Scenes::loaded().Add(OnSceneLoaded);
    Scenes::SetLowPriority(true);
    LoadingGUI::LinkAsyncProcess(Scenes::Load(*GameLoader::world_scene));
}

}  // namespace

void Preloader::SetProgressBar(float progress) {
    // Does nothing before Awake has set both, and after Hide.
    if (is_shown && me) me->progress_bar->SetFill(progress);
}

void Preloader::Hide() {
    if (!me) return;
    is_shown = false;
    engine::Destroy(&me->object());
}

void Preloader::Awake() {
    engine::Window::KeepAwake();
    LogDevice();
    ExtentionTools::Deactivate(error_go);
    ResolutionConfig::InitResolutions();
    GameSettings::me().ApplyScreenMode();
    Stats::Init();
    Stats::DesignEvent("Initialize", VornConsts::VERSION);
    // Both this and is_shown must be set before SetProgressBar, which otherwise returns without
    // touching the bar.
    me = this;
    is_shown = true;
    awake_was_done = true;
    SetProgressBar(0);
    StartRoutine(LoadMainScene());
}

Routine Preloader::LoadMainScene() {
    // The first frames don't know the size of the screen yet.
    const Ref<engine::GuiRoot> picture = object().GetComponentInChildren<engine::GuiRoot>(Among::All);
    ExtentionTools::Deactivate(picture);
    co_await NextFrame();
    Scenes::loaded().Add({this, &Preloader::OnSceneLoaded});
    Scenes::Load(MAIN_SCENE);
    co_await NextFrame();
    ExtentionTools::Activate(picture);
}

void Preloader::OnSceneLoaded(const std::string& scene) {
    LogInfo("Preloader.OnSceneLoaded: ", scene, ", time = ", Time::now());
    // The main scene is all it waits for; later ones go unheard.
    if (scene == MAIN_SCENE) Scenes::loaded().Remove(this);
}

void GameLoader::InitGameFromGUIScene() {
    LogInfo("Init game from GUI scene. Loading world scene: ", *world_scene);
    LoadingGUI::ShowWithProgressBar();
    // MainGame::me must exist by now, as the routine is started on it.
    MainGame::me->StartRoutine(LoadScenes());
}
