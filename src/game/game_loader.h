#pragma once

#include <string>

#include "engine/core/per_run.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

namespace engine {
class GuiRoot;
class SpriteWidget;
}  // namespace engine

class MainGame;
class SmartAudioEngine;
class TitleScreenCamera;

// All that the first scene holds: a bar to look at. It reads the settings, loads the scene of the windows and
// goes when the main menu is ready.
class Preloader : public engine::Component {
public:
    static constexpr const char* SCENE = "preloader";

    static inline Ref<Preloader> me;
    static inline engine::PerRun<bool> is_shown;
    static inline engine::PerRun<bool> awake_was_done;

    Ref<engine::SpriteWidget> progress_bar;
    Ref<engine::SceneObject> error_go;
    Ref<TitleScreenCamera> camera;

    static void SetProgressBar(float progress);
    static void Hide();

    void Awake() override;

private:
    engine::Routine LoadMainScene();
    void OnSceneLoaded(const std::string& scene);

    FIELDS(Preloader, progress_bar, error_go, camera)
};

// Says which of the two main scenes it lies in.
class SceneDescription : public engine::Component {
public:
    enum class SceneType : int { WorldMap, MainScene };

    SceneType scene_type = SceneType::WorldMap;
    Ref<MainGame> main_camera;
    Ref<engine::GuiRoot> ui_root;
    Ref<SmartAudioEngine> smart_audio_engine;

    FIELDS(SceneDescription, scene_type, main_camera, ui_root, smart_audio_engine)
};
ENUM(SceneDescription::SceneType, WorldMap, MainScene);

// Switches for developers.
class GameDebugConfiguration : public engine::Component {
public:
    bool multiplayer = false;

    FIELDS(GameDebugConfiguration, multiplayer)
};

// Brings title, intro and world to the scene of the windows, has the game prepared, and keeps the untouched
// world for every new game.
class GameLoader {
public:
    // The scene that holds the world. Set it before the scene of the windows arrives.
    static inline engine::PerRun<std::string> world_scene{[] { return std::string("scene_graveyard"); }};
    static inline engine::PerRun<std::string> initial_map_bin;
    // Set when all scenes are in.
    static inline engine::PerRun<bool> camera_initialized;

    static void InitGameFromGUIScene();
};
