/*
 * Loads the player's settings once, on first use, and passes them on to sound, screen and
 * language. The copy in `loaded` is what me() hands out and Save writes, with the key bindings
 * fetched from KeyBindings just before. Applying the volume also saves, while applying a screen
 * mode or language does not.
 */
#include "game/game_settings.h"

#include <optional>

#include "data/definitions/game_balance.h"
#include "engine/render/image_effect.h"
#include "engine/render/screen.h"
#include "environment/sound/smart_audio_engine.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "gui/label_helpers.h"
#include "input/key_bindings.h"
#include "platform/platform_specific.h"

TYPE(GameSettings);

engine::PerRun<ResolutionConfig> GameSettings::current_resolution([] { return ResolutionConfig(0, 0); });

namespace {

engine::PerRun<std::optional<GameSettings>> loaded;
engine::PerRun<std::string> current_language;

}  // namespace

GameSettings& GameSettings::me() {
    // The bindings are handed over only on this first load; later changes live in KeyBindings
    // until Save collects them.
    if (!*loaded) {
        loaded = PlatformSpecific::LoadGameSettings();
        KeyBindings::FromJSON((*loaded)->keys_binding_json);
    }
    return **loaded;
}

void GameSettings::Init() {
    me().ApplyVolume();
    if (MainGame::me && MainGame::me->grain_fx_component) MainGame::me->grain_fx_component->SetEnabled(false);
}

void GameSettings::Save() {
    me().keys_binding_json = KeyBindings::ToJSON();
    PlatformSpecific::SaveGameSettings(me());
}

void GameSettings::ApplyVolume() {
    constexpr float SPEECH_IS_LOUDER = 9;
    const auto set = [](const char* channel, int percent, float add) {
        // Per cent become a fraction, so 50 is passed as 0.5. Speech alone gets an extra 9 through
        // the last argument.
        SmartAudioEngine::SetChannelVolume(channel, static_cast<float>(percent) / 100, add);
    };
    set("master", volume_master, 0);
    set("music", volume_music, 0);
    set("sfx", volume_sfx, 0);
    set("speech", volume_speech, SPEECH_IS_LOUDER);
    Save();
}

void GameSettings::ApplyScreenMode() {
    LogInfo("ApplyScreenMode()");
    res_x = engine::Screen::width();
    res_y = engine::Screen::height();
    ApplyCustomScreenParameters(screen_mode, res_x, res_y, vsync_mode);
}

void GameSettings::ApplyCustomScreenParameters(int mode, int width, int height, int vsync) {
    PlatformSpecific::ApplyFullScreenMode(mode, width, height, vsync);
    // Looked up by the size the screen reports after the change, which may differ from the one
    // asked for.
    current_resolution =
        ResolutionConfig::GetResolutionConfigOrNull(engine::Screen::width(), engine::Screen::height());
    LogInfo("Applied resolution: ", current_resolution->ToString());
}

void GameSettings::ApplyLanguageChange() {
    if (language.empty()) language = KwL::GetCurrentLocaleCode();
    // Spares reloading the texts and redrawing the windows when the language is already in force.
    if (language == *current_language) return;
    current_language = language;
    KwL::LoadLanguageResource(language);
    GUIElements::UpdateLanguageChangeForAllBaseGUI();
    GameBalance::ResetLanguageCache();
    LabelSizeCalculator::ApplyLanguageChange();
}
