#include "platform/platform_specific.h"

#include "engine/core/files.h"
#include "engine/core/json.h"
#include "engine/gui/widget.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "foundation/resolution_config.h"
#include "game/game_settings.h"
#include "gui/gui_elements.h"

using engine::Input;
using engine::Key;
using engine::Preferences;
using engine::Screen;

engine::PerGame<GameStatus> PlatformSpecific::_cur_status;

namespace {

constexpr const char* SETTINGS = "settings";

}  // namespace

void PlatformSpecific::Init() {
    PENDING("the names of the keys, and signing in where friends see achievements");
}

void PlatformSpecific::SaveGameSettings(const GameSettings& data) {
    const std::string text = engine::ToJson(data);
    if (text == Preferences::Get(SETTINGS)) return;  // spares the disk at every start
    const engine::FileResult result = Preferences::Set(SETTINGS, text);
    if (!result) LogError("Error writing game settings: ", result.problem());
}

GameSettings PlatformSpecific::LoadGameSettings() {
    LogInfo("LoadGameSettings");
    GameSettings settings;
    const std::string text = Preferences::Get(SETTINGS);
    if (!text.empty()) engine::FromJson(text, settings, "Error loading game settings");
    const bool reset = (Input::IsDown(Key::LeftShift) || Input::IsDown(Key::RightShift)) &&
                       (Input::IsDown(Key::LeftAlt) || Input::IsDown(Key::RightAlt)) &&
                       (Input::IsDown(Key::LeftControl) || Input::IsDown(Key::RightControl));
    if (reset) {
        LogInfo("Resetting video settings...");
        settings.screen_mode = 0;
        settings.res_x = 1920;
        settings.res_y = 1080;
        settings.cursor_mode = GameSettings::CursorMode::Software;
    }
    return settings;
}

void PlatformSpecific::ApplyScreenSafeZones() {
    const engine::Rect& safe = Screen::safe_area();
    const auto& resolution = ResolutionConfig::GetResolutionConfigOrNull(Screen::width(), Screen::height());
    engine::Widget& gui = *GUIElements::me->screen_size_widget;
    gui.SetWidth(gui.width() - static_cast<int>(2 * safe.min.x / static_cast<float>(resolution.pixel_size)));
    LogWarning("Safe area: ", safe.size().x, "x", safe.size().y, ", x = ", safe.min.x, ", y = ", safe.min.y);
}

void PlatformSpecific::SetGameStatus(GameStatus status) {
    if (_cur_status == status) return;
    _cur_status = status;
    LogInfo("SetGameStatus: ", status);
}

void PlatformSpecific::SetGameMetric(GameMetric metric, float value) {
    LogInfo("SetGameMetric ", metric, " = ", value);
}
