/*
 * Connects the game with the device: the game service, the window, the stored settings and the
 * labels of gamepad buttons. Init starts the sign-in, whose result comes later through a callback,
 * so OnAchievementComplete asks the service each time whether it has succeeded. Settings travel as
 * JSON text under one key of the preferences. The saved games are handled elsewhere in this class.
 */
#include "platform/platform_specific.h"

#include "engine/app/game_service.h"
#include "engine/app/system.h"
#include "engine/app/window.h"
#include "engine/core/files.h"
#include "engine/core/json.h"
#include "engine/gui/widget.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "foundation/resolution_config.h"
#include "game/game_settings.h"
#include "gui/gui_elements.h"
#include "input/game_key_tip.h"
#include "platform/achievement_definition.h"
#include "platform/mixer_light_integration.h"
#include "platform/platform_data.h"

TYPE(MixerLightIntegration, engine::Component);
TYPE(MixerPlaysController, engine::Component);

using engine::GameService;
using engine::Input;
using engine::Key;
using engine::Preferences;
using engine::Screen;

engine::PerRun<GameStatus> PlatformSpecific::_cur_status;

namespace {

constexpr const char* SETTINGS = "settings";
constexpr int WINDOWED = 2;

}  // namespace

void PlatformSpecific::Init() {
    // GetGamepadButtonSymbol puts this prefix before the button's letter.
    GameKeyTip::SetPlatformPrefix("");
    GameService& service = GameService::active();
    service.Initialize();
    service.ShowAchievements();
    service.Authenticate([](bool success) { LogWarning("Android Auth success:", success); });
}

void PlatformSpecific::OnAchievementComplete(const AchievementDefinition& achievement) {
    const std::string& id = achievement.id;
    LogInfo("OnAchievementComplete: <color=green>", id, "</color>");
    if (!GameService::active().authenticated()) return LogWarning("Achievement: User without auth");
    // The game's own id is translated first, because the service knows the achievement by another
    // one.
    const std::string service_id = PlatformData::me().ServiceIdOf(id);
    if (service_id.empty()) return LogWarning("Achievement: the game service has no id for ", id);
    // Progress goes out once, as the full 100; the steps towards it are counted in
    // AchievementsSystem. The callback holds its own copy of the id, since it may run after this
    // method has returned.
    GameService::active().ReportProgress(
        service_id, 100, [id](bool success) { LogWarning("Achievement ", id, " reported: ", success); });
}

bool PlatformSpecific::OpenAddress(const std::string& address, const std::string& rest) {
    if (!address.empty()) return engine::System::OpenAddress(address + rest);
    LogInfo("Nothing to open: no address is set up.");
    return false;
}

std::string PlatformSpecific::GetGamepadButtonSymbol(GamePadButton button, const std::string& suffix) {
    using enum GamePadButton;
    if (button == A || button == B || button == X || button == Y) {
        return engine::Join("(", GameKeyTip::GetPlatformPrefix(), button, ")", suffix);
    }
    // None is an ordinary case and gives an empty label without a warning.
    if (button != None) LogWarning("No symbol for a gamepad button = ", button);
    return "";
}

std::string PlatformSpecific::GetInteractionButtonHint(bool for_gamepad) {
    return for_gamepad ? GetGamepadButtonSymbol(GamePadButton::A, "") : "";
}

void PlatformSpecific::ApplyFullScreenMode(int screen_mode, int width, int height, int) {
    using Mode = engine::Window::Mode;
    // Any mode other than 2 fills the screen, unknown numbers included.
    engine::Window::SetMode(screen_mode == WINDOWED ? Mode::Window : Mode::FullScreen, {width, height});
}

void PlatformSpecific::SaveGameSettings(const GameSettings& data) {
    // Equal settings give equal text, so comparing the texts shows whether anything has changed.
    const std::string text = engine::ToJson(data);
    if (text == Preferences::Get(SETTINGS)) return;  // spares the disk at every start
    const engine::FileResult result = Preferences::Set(SETTINGS, text);
    if (!result) LogError("Error writing game settings: ", result.problem());
}

GameSettings PlatformSpecific::LoadGameSettings() {
    LogInfo("LoadGameSettings");
    // The defaults are in place before the text is read over them, so an empty preference leaves
    // them as they are.
    GameSettings settings;
    const std::string text = Preferences::Get(SETTINGS);
    if (!text.empty()) engine::FromJson(text, settings, "Error loading game settings");
    // One key of each pair is enough, left or right, but all three pairs must be held while the
    // settings load.
    const bool reset = (Input::IsDown(Key::LeftShift) || Input::IsDown(Key::RightShift)) &&
                       (Input::IsDown(Key::LeftAlt) || Input::IsDown(Key::RightAlt)) &&
                       (Input::IsDown(Key::LeftControl) || Input::IsDown(Key::RightControl));
    if (reset) {
        LogInfo("Resetting video settings...");
        // The reset changes what this call returns. The stored text stays as it is until
        // SaveGameSettings writes it. Mode 0 fills the screen.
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
    const int full_width = RoundToInt(static_cast<float>(Screen::width()) * resolution.ui_camera_size);
    // The left margin is taken off twice, once for each side, after conversion from screen pixels
    // to GUI units. A screen of 1920 with a ui_camera_size of 0.5 gives 960; a margin of 60 with a
    // pixel_size of 2 takes off 60 and leaves 900.
    gui.SetWidth(full_width - static_cast<int>(2 * safe.min.x / static_cast<float>(resolution.pixel_size)));
    LogWarning("Safe area: ", safe.size().x, "x", safe.size().y, ", x = ", safe.min.x, ", y = ", safe.min.y);
}

void PlatformSpecific::SetGameStatus(GameStatus status) {
    // A repeated status is dropped, so the log shows changes and not every call.
    if (_cur_status == status) return;
    _cur_status = status;
    LogInfo("SetGameStatus: ", status);
}

void PlatformSpecific::SetGameMetric(GameMetric metric, float value) {
    LogInfo("SetGameMetric ", metric, " = ", value);
}
