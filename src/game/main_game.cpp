#include "game/main_game.h"

#include "engine/camera/camera_rig.h"
#include "engine/gui/gui_root.h"
#include "game/game_save.h"
#include "gui/gui_elements.h"
#include "world/world_game_object.h"

TYPE(MainGame, engine::Component);

Ref<MainGame> MainGame::me;
engine::PerGame<bool> MainGame::loaded_from_scene_main;
engine::PerGame<bool> MainGame::game_starting;
engine::PerGame<bool> MainGame::game_started;
engine::PerGame<bool> MainGame::paused;
engine::PerGame<bool> MainGame::disable_all_game;
engine::PerGame<float> MainGame::camera_z;
engine::PerGame<bool> MainGame::_initial_preparations_done;
engine::PerGame<float> MainGame::_start_time;

MainGame::MainGame() : save(Shared<GameSave>::Make()) {}
MainGame::~MainGame() = default;

Ref<PlayerComponent> MainGame::player_component() {
    PENDING("the running game");
    return {};
}

float MainGame::game_time() {
    PENDING("the time of day");
    return static_cast<float>(me->save->day);
}

float MainGame::session_time() {
    PENDING("the running game");
    return {};
}

void MainGame::SetPausedMode(bool is_paused) {
    if (paused == is_paused) return;
    LogInfo("SetPausedMode: ", is_paused);
    paused = is_paused;
}

Ref<TextureDrawer> MainGame::dungeon_root() {
    PENDING("the running game");
    return {};
}

void MainGame::StartGameLoading() { PENDING("the running game"); }

void MainGame::PreloadResources() { PENDING("the running game"); }

void MainGame::InitGUIScene(Ref<SceneDescription>) { PENDING("the running game"); }

void MainGame::GeneralInit() { PENDING("the running game"); }

void MainGame::OnScreenSizeChanged(int, int) { PENDING("the running game"); }

void MainGame::OnGameStartedPlaying() { PENDING("the running game"); }

void MainGame::InGameUpdate() { PENDING("the running game"); }

void MainGame::Awake() { PENDING("the running game"); }

void MainGame::Update() { PENDING("the running game"); }
