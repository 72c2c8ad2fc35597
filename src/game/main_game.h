#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class Camera;
class CameraRig;
class GuiRoot;
class ScreenGrain;
}  // namespace engine

class BuildGrid;
class BuildModeLogics;
class DockPointMarker;
class DungeonPreset;
class GameSave;
class GUIElements;
class PlayerCharacter;
class PlayerComponent;
class SaveSlotData;
class SceneDescription;
class TextureDrawer;
class World;
class WorldGameObject;

// The running program: the save that is being played, the player, the cameras and the world. Its flags tell
// everybody whether the program still loads, whether a game is on and whether it is paused. It sits on the
// world's camera and is reached through `MainGame::me`.
class MainGame : public engine::Component {
public:
    // The share of the tech points that a death costs.
    static constexpr float RES_DEATH_LOOSE = 0.1f;

    enum class GameMode : int { Normal, Building };

    static Ref<MainGame> me;
    static engine::PerRun<bool> loaded_from_scene_main;
    static engine::PerRun<bool> game_starting;  // from the first frame to the end of the preparations
    static engine::PerRun<bool> game_started;   // a game is being played
    static engine::PerRun<bool> disable_all_game;
    static engine::PerRun<float> camera_z;

    MainGame();
    ~MainGame();

    // ---- The game that is played ----

    Ref<WorldGameObject> player;
    Ref<PlayerCharacter> player_char;
    glm::vec3 player_pos{0};  // as of this frame, while it is not paused
    Shared<GameSave> save;
    Shared<SaveSlotData> save_slot;
    Shared<BuildModeLogics> build_mode_logics;
    GameMode game_mode = GameMode::Normal;

    Ref<PlayerComponent> player_component();
    // Counted in days: the day of the save and the part of it that has passed.
    static float game_time();
    // The same since the program has started.
    static float session_time();
    // By an open window, or by SetPausedMode.
    static bool paused();
    static void SetPausedMode(bool is_paused);

    // ---- The scenes ----

    Ref<World> world;
    Ref<engine::SceneObject> world_root;  // the parent of all world objects
    Ref<GUIElements> gui_elements;
    Ref<engine::Camera> world_cam;
    Ref<engine::Camera> gui_cam;
    Ref<engine::CameraRig> pro_camera;
    Ref<engine::GuiRoot> ui_root;
    Ref<engine::ScreenGrain> grain_fx_component;
    Ref<BuildGrid> build_grid;
    Ref<engine::SceneObject> build_grid_cell;  // the template of one cell
    Ref<DockPointMarker> dock_point_marker;

    // The builder of dungeon levels.
    Ref<TextureDrawer> dungeon_root();

    // ---- Start of the program (main_game.cpp) ----

    void StartGameLoading();
    void PreloadResources();
    // The world's scene has arrived.
    void InitGUIScene(Ref<SceneDescription> world_scene);
    void GeneralInit();
    // Sets the cameras for a screen of this size; -1 stands for the present one.
    void OnScreenSizeChanged(int w, int h);
    void OnGameStartedPlaying();
    void InGameUpdate();

    void Awake() override;
    void Update() override;

    // ---- What needs the whole game at hand (main_game_services.cpp) ----

    void OnPlayerDied();
    // Takes the player to a level of the dungeon; none when there is no such level.
    Shared<DungeonPreset> TeleportToDungeonLevel(int level);
    // Calls back when the new level can be walked on.
    void DungeonFix(Callback<> callback);
    void OnExitDungeon();
    void EnterBuildMode(bool removing_mode = false);
    void ExitBuildMode();
    // The list of what can be built from this desk.
    void OpenBuildObjectGUI(Ref<WorldGameObject> build_desk);
    void OnEquippedToolBroken(const ItemPtr& equipped_tool);
    void SetMainPlayer(Ref<PlayerComponent> p);
    void SetCameraPlayerFollow(Ref<engine::SceneObject> t);
    void RestartDemoBuild();
    Ref<engine::SceneObject> InstantiatePrefab(const std::string& prefab_name);
    void OnGameLoaded(const Shared<GameSave>& save_data);
    std::vector<Ref<WorldGameObject>> GetListOfWorldObjects();
    void RescanPathMap();
    void EnableHalfResolutionMode();

private:
    static engine::PerRun<bool> _paused;
    static engine::PerRun<bool> _initial_preparations_done;
    static engine::PerRun<float> _start_time;

    Ref<TextureDrawer> _dungeon_root;
    float _session_start = 0;

    FIELDS(MainGame, player, gui_elements, world_cam, gui_cam, pro_camera, ui_root, build_grid,
           build_grid_cell, dock_point_marker)
};
