/*
 * Starts the program and runs its frames. Awake lets one MainGame with windows into
 * StartGameLoading, which holds the windows back, begins to load resources and hands over to
 * GameLoader. InitGUIScene takes the player from the world scene's own MainGame, destroys that
 * one's root and goes on to GeneralInit, which prepares services, windows, balance and cameras in
 * a fixed order. From then on Update does the work of a frame, and the game's logics join in once
 * game_started is set.
 */
#include "game/main_game.h"

#include "characters/base_character_component.h"
#include "characters/player_component.h"
#include "characters/player_holds.h"
#include "crafting/buffs_logics.h"
#include "crafting/crafts_inventory.h"
#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/game_logics.h"
#include "dungeon/dungeon_room.h"
#include "dungeon/texture_drawer.h"
#include "engine/app/frame_rate.h"
#include "engine/app/system.h"
#include "engine/audio/audio.h"
#include "engine/audio/playlist.h"
#include "engine/camera/camera_rig.h"
#include "engine/core/guard.h"
#include "engine/core/time.h"
#include "engine/gui/gui_root.h"
#include "engine/paths/paths.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/screen.h"
#include "engine/scene/scene.h"
#include "environment/camera_tools.h"
#include "environment/dynamic_lights.h"
#include "environment/environment_engine.h"
#include "environment/fog.h"
#include "environment/shadows.h"
#include "environment/sound/sounds.h"
#include "foundation/kw_timer.h"
#include "foundation/smart_resource_helper.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "game/custom_update_manager.h"
#include "game/game_awakener_engine.h"
#include "game/game_loader.h"
#include "game/game_settings.h"
#include "game/saves/game_save.h"
#include "game/saves/save_slot_data.h"
#include "game/vorn_consts.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "gui/loading_gui.h"
#include "gui/text_windows.h"
#include "input/vorn_input.h"
#include "map/build_grid.h"
#include "map/build_mode_logics.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "map/engine_callbacks.h"
#include "network/custom_network_manager.h"
#include "platform/platform_specific.h"
#include "platform/stats.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/look/round_and_sort_component.h"
#include "world/world.h"
#include "world/world_game_object.h"

using engine::Among;
using engine::Scenes;
using engine::Time;

TYPE(MainGame, engine::Component);
METHODS(MainGame, InstantiatePrefab, RescanPathMap, EnableHalfResolutionMode, RestartDemoBuild);

Ref<MainGame> MainGame::me;
engine::PerRun<bool> MainGame::loaded_from_scene_main;
engine::PerRun<bool> MainGame::game_starting;
engine::PerRun<bool> MainGame::game_started;
engine::PerRun<bool> MainGame::_paused;
engine::PerRun<bool> MainGame::disable_all_game;
engine::PerRun<float> MainGame::camera_z;
engine::PerRun<bool> MainGame::_initial_preparations_done;
engine::PerRun<float> MainGame::_start_time;

namespace {

// No window runs before it is prepared, which has to wait for the world.
engine::PerRun<std::vector<Ref<engine::SceneObject>>> waiting_windows;

// Looks at direct children only. Those already inactive are not noted, so GeneralInit doesn't
// switch on a window that was meant to stay hidden; cameras and the loading screen keep running.
void HoldWindowsBack(const GUIElements& gui) {
    for (engine::SceneObject* part : gui.object().children()) {
        if (!part->active_self() || part->GetComponent<engine::Camera>() || part->GetComponent<LoadingGUI>())
            continue;
        part->SetActive(false);
        waiting_windows->emplace_back(part);
    }
}

void InitServices(Ref<engine::SceneObject> world_root) {
    Stats::Init();
    VornEngine::Init(world_root, Shared<EngineCallbacks>::Make());
    ChunkManager::Init();
    GameAwakenerEngine::Init();
    DynamicLights::Init();
    VornInput::Init();
    Sounds::Init();
    GameSettings::me().ApplyVolume();
    if (!Preloader::awake_was_done) GameSettings::me().ApplyScreenMode();
    ShadowsPool::Init();
}

void InitNetwork() {
    const auto* debug = Scenes::FindComponent<GameDebugConfiguration>(Among::All);
    // The debug configuration can switch the network on but not off: with multiplayer unset,
    // is_running keeps its value.
    if (debug && debug->multiplayer) CustomNetworkManager::is_running = true;
    const Ref<CustomNetworkManager> manager = CustomNetworkManager::me;
    if (!manager) return;
    // The prefab is taken over even when the network is off and the manager's object gets
    // deactivated below.
    if (manager->player_prefab)
        PlayerComponent::prefab = manager->player_prefab->GetComponent<PlayerComponent>();
    manager->object().SetActive(CustomNetworkManager::is_running);
}

}  // namespace

MainGame::MainGame()
    : save(Shared<GameSave>::Make()),
      save_slot(Shared<SaveSlotData>::Make()),
      build_mode_logics(Shared<BuildModeLogics>::Make()) {}
MainGame::~MainGame() = default;

Ref<PlayerComponent> MainGame::player_component() {
    return player ? player->object().GetComponentInChildren<PlayerComponent>(Among::All) : nullptr;
}

// On day 3 with a clock_k of 0.25 this gives 3.25; without an EnvironmentEngine just the whole
// days, 3. It reads the save through me, so me must be set.
float MainGame::game_time() {
    return static_cast<float>(me->save->day) + (EnvironmentEngine::me ? EnvironmentEngine::me->clock_k() : 0);
}

float MainGame::session_time() { return game_time() - me->_session_start; }

// SetPausedMode(false) alone doesn't resume the game while a window that stops the world is open.
bool MainGame::paused() { return _paused || BaseGUI::AnyOpen(&BaseGUI::StopsWorld); }

void MainGame::SetPausedMode(bool is_paused) {
    if (_paused == is_paused) return;
    LogInfo("SetPausedMode: ", is_paused);
    _paused = is_paused;
}

Ref<TextureDrawer> MainGame::dungeon_root() {
    // The search is repeated on each call until a TextureDrawer is found, and the result is kept
    // after that.
    if (!_dungeon_root) _dungeon_root = Scenes::FindComponent<TextureDrawer>(Among::All);
    return _dungeon_root;
}

// The order of the test matters: without gui_elements the flag isn't touched, so a world's
// MainGame that wakes first doesn't keep the one with the windows from starting.
void MainGame::Awake() {
    // Only one that has the windows runs the program; that of the world's scene just names the player.
    if (!gui_elements || std::exchange(*_initial_preparations_done, true))
        return LogInfo("Second MainGame scene awake");
    game_starting = true;
    StartGameLoading();
}

void MainGame::StartGameLoading() {
    disable_all_game = false;
    _start_time = static_cast<float>(Time::real_now());
    LogInfo("StartGameLoading, time = ", Time::now());
    me = this;
    GUIElements::me = gui_elements;
    // Has to come before the windows get their first frame; GeneralInit switches the same ones on
    // again.
    HoldWindowsBack(*gui_elements);
    PlatformSpecific::Init();
    PreloadResources();
    EasySpritesCollection::Load("sprite_collection");
    engine::Paths::can_scan_on_startup = false;
    GameSettings::me().ApplyLanguageChange();
    camera_z = object().position().z;
    grain_fx_component = object().GetComponent<engine::ScreenGrain>();
    GameSettings::Init();
    // An object that belongs to no scene is logged under the active scene's name.
    LogInfo("Starting scene: ", (object().scene() ? *object().scene() : Scenes::active()).name());
    loaded_from_scene_main = true;
    GameLoader::InitGameFromGUIScene();
    DungeonRoomsContainer::FillRoomsDict();
}

void MainGame::PreloadResources() {
    LogInfo("SmartResourceHelper.PreloadResources");
    const Ref<SmartResourceHelper> loader = SmartResourceHelper::me();
    // The limit is set before the list is queued, so that it holds from the first file on. Without
    // a "res_wops" list nothing is queued here.
    loader->max_simultaneous_loading_files = PlatformSpecific::SIMULTANEOUS_ASYNC_RESOURCE_LOADING_THREADS;
    if (const auto list = SmartResourceHelper::GetResourceAs<ResourceFileList>("res_wops"))
        loader->LoadListAsync(list->files);
}

// Both checks come before any change, so a bad scene description leaves me and player as they
// were.
void MainGame::InitGUIScene(Ref<SceneDescription> world_scene) {
    if (!world_scene) return LogError("world_scene is null");
    const Ref<MainGame> of_world = world_scene->main_camera;
    if (!of_world) return LogError("world_scene.main_camera is null");
    LogInfo("InitGUIScene, this: ", object().name(), ", world: ", of_world->object().name());
    me = this;
    // Read before the root is destroyed, because of_world goes with it.
    player = of_world->player;
    engine::Destroy(&of_world->object().root());
    World::InitWorldOnApplicationStart();
    GeneralInit();
}

void MainGame::GeneralInit() {
    LogInfo("GeneralInit, time = ", Time::now());
    InitServices(world_root);
    // The list is emptied before the windows are activated, so the loop runs over its own copy
    // whatever their start code does. They come after InitServices, which they may rely on.
    for (const auto& part : std::exchange(*waiting_windows, {})) part->SetActive(true);
    gui_elements->Init();
    GameBalance::LoadGameBalance();
    save->obj_crafts->AddCraft("p:grave_place");
    save->obj_crafts->AddCraft("p:working_table");
    gui_elements->Init();
    gui_elements->InitAtGameStart();
    TechDefinition::LinkTechs();
    // The zero point of session_time: with 1.0 here and a game_time of 3.25 later, the session has
    // lasted 2.25 days.
    _session_start = game_time();

    CameraTools::ReCache();
    // The three references are filled before OnScreenSizeChanged, which uses ui_root and gui_cam
    // without a check. Those already set are kept.
    if (!ui_root) ui_root = Scenes::FindComponent<engine::GuiRoot>();
    if (!pro_camera) pro_camera = CameraTools::camera_rig();
    if (!gui_cam) gui_cam = ui_root->camera;
    // Called once by hand for the present size, since the event added below reports only later
    // changes.
    OnScreenSizeChanged(-1, -1);
    engine::Screen::resized().Add({this, &MainGame::OnScreenSizeChanged});
    FogObject::InitFog(engine::Resources::LoadComponent<FogObject>("fog object prefab"));
    game_starting = false;
    if (player) {
        // Marked always_active before the player's object is switched on, and before the chunks
        // are rescanned further down.
        player->object().GetOrAddComponent<ChunkedGameObject>().always_active = true;
        player->object().SetActive(true);
        CameraTools::MoveToPos(player->object().position());
    }

    CustomUpdateManager::Init();
    InitNetwork();
    ChunkManager::RescanAllObjects();
    RoundAndSortComponent::DisableComponentOnStaticObjects();
    LogInfo("GeneralInit - Done, time = ", Time::now());
    // A timer of zero puts this off until GeneralInit has returned, so atlases and menu music
    // don't lengthen the preparations.
    KwTimer::AddTimer(0, [] {
        EasySpritesCollection::LoadAllAtlasesAsync();
        engine::Audio::StopPlaylists();
        engine::Audio::GetPlaylist("menu").Play("menu");
    });
}

void MainGame::OnScreenSizeChanged(int w, int h) {
    // Each side is replaced by itself, so one of the two may be given and the other left at -1.
    if (w == -1) w = engine::Screen::width();
    if (h == -1) h = engine::Screen::height();
    LogInfo("OnScreenSizeChanged ", w, "x", h);
    // A reference to the shared setting: the assignment below changes the resolution for everybody
    // who reads GameSettings.
    ResolutionConfig& config = GameSettings::current_resolution;
    if (config.x == 0) LogError("Unsupported resolution ", w, "x", h, "!");
    config = ResolutionConfig::GetResolutionConfigOrNull(w, h);
    const glm::vec2 view = config.world_per_pixel * glm::vec2(w, h);
    LogInfo("Setting camera size: ", view.x, "x", view.y, " for pixel size: ", config.pixel_size,
            ", gui camera size: ", config.ui_camera_size);
    // An orthographic size is half the visible height. With 1080 pixels and 0.01 world units per
    // pixel the view is 10.8 high and the size 5.4.
    world_cam->orthographic_size = view.y / 2;
    // A canvas in use was made for the former size and has to be made anew. This must follow the
    // new config, as EnableHalfResolutionMode divides by its pixel_size.
    if (world_cam->target || engine::Graphics::draws_in_software()) EnableHalfResolutionMode();
    // A whole-number division: 1080 gives 360, and 1000 gives 333.
    ui_root->manual_height = h / 3;
    gui_cam->orthographic_size = config.ui_camera_size;
    if (GUIElements::me) GUIElements::me->RecalcScreenResolution(w, h);
    ChunkManager::RecalculateResolution(w, h);
}

void MainGame::OnGameStartedPlaying() {
    engine::System::KeepSpareMemory();
    LogInfo("<color=green>OnGameStartedPlaying</color>, time elapsed = ",
            RoundToInt(Time::real_now() - *_start_time));
}

void MainGame::InGameUpdate() {
    engine::Guarded("the world's logics", [&] { save->game_logics->Update(); });
    engine::Guarded("buffs", BuffsLogics::RecalculateBuffs);
    PlayerHolds::Update();
    // Depends on game_mode, which EnterBuildMode and ExitBuildMode switch; in Normal mode the
    // build logics get no update.
    if (game_mode == GameMode::Building) build_mode_logics->Update();
}

void MainGame::Update() {
    // The world scene's MainGame has no windows and does nothing here. Before game_started the
    // frame rate switch and the debug panel still work.
    if (me != this || !gui_elements) return;
    if (game_started) InGameUpdate();
    if (VornInput::cheat_combination_pressed()) engine::FrameRate::Toggle();
    CustomDebugInfoPanel::Update();
}
