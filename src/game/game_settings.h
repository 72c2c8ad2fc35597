#pragma once

#include <string>

#include "engine/core/fields.h"
#include "engine/core/per_run.h"
#include "foundation/resolution_config.h"

// What the player has set: volumes, screen, language and keys. `GameSettings::me()` is read from the device
// when somebody first asks for it.
class GameSettings {
public:
    enum class CursorMode : int { Default, Hardware, Software };

    int volume_master = 100;  // in per cent
    int volume_music = 100;
    int volume_sfx = 100;
    int volume_speech = 100;
    int screen_mode = 0;
    CursorMode cursor_mode = CursorMode::Software;
    std::string language;  // empty: that of the device
    int res_x = 0;
    int res_y = 0;
    int vsync_mode = 0;
    std::string keys_binding_json;

    // The resolution in force.
    static engine::PerRun<ResolutionConfig> current_resolution;

    static GameSettings& me();
    static void Init();
    static void Save();

    // Passes the volumes to the sound, and saves.
    void ApplyVolume();
    // Takes the present size of the screen.
    void ApplyScreenMode();
    // Tries these out; what is stored stays.
    void ApplyCustomScreenParameters(int mode, int width, int height, int vsync);
    void ApplyLanguageChange();

    FIELDS(GameSettings, volume_master, volume_music, volume_sfx, volume_speech, screen_mode, cursor_mode,
           language, res_x, res_y, vsync_mode, keys_binding_json)
};
ENUM(GameSettings::CursorMode, Default, Hardware, Software);
