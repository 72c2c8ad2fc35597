/*
 * Runs the options page, where volumes and language act at once but the screen settings are first
 * tried out. Open copies the stored screen settings into _video, and the switchers change that
 * copy alone. On closing, the copy is compared with GameSettings; if they differ, the new mode is
 * applied and a dialog counts down. KeepVideo then writes the copy into GameSettings and saves it,
 * while RevertVideo, by button or by timeout, applies the stored settings again.
 */
#include "screens/menus/options_menu_gui.h"

#include <algorithm>

#include "engine/core/time.h"
#include "engine/render/screen.h"
#include "environment/sound/smart_audio_engine.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/game_settings.h"
#include "game/main_game.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/localized_label.h"
#include "gui/widgets.h"
#include "screens/menus/in_game_menu_gui.h"
#include "screens/menus/main_menu_gui.h"

using engine::Label;
using engine::Screen;

TYPE(OptionsMenuGUI, BaseMenuGUI);
METHODS(OptionsMenuGUI, OnBackBtnClicked, OnPressedLog);

namespace {

// The ids of their names, in the order of the stored numbers.
constexpr const char* SCREEN_MODES[] = {"Borderless", "Fullscreen", "Windowed"};
constexpr const char* VSYNC_MODES[] = {"vsync_off", "vsync_on"};
constexpr const char* CURSOR_MODES[] = {"Default", "Hardware", "Software"};

std::string NameOfLanguage(const std::string& code) {
    // "?" is the answer for an unknown code. The player then sees the bare code, so the switcher
    // never shows an empty name for it.
    const std::string name = KwL::GetLocaleNameByCode(code);
    if (name != "?") return name;
    LogError("Can't find a language name for: ", code);
    return code;
}

void BackToMainMenu() {
    if (!MainGame::game_started) GUIElements::me->main_menu->Open(false);
}

}  // namespace

std::vector<std::string> OptionsMenuGUI::Languages() {
    std::vector<std::string> codes;
    for (const auto& [code, name] : KwL::LANGUAGES) {
        // A language counts when its resource is there, "lng_en" for "en". The order of this list
        // gives the indices of the language switcher.
        if (engine::Resources::Exists(engine::Join("lng_", code))) codes.emplace_back(code);
    }
    return codes;
}

void OptionsMenuGUI::Open() {
    ExtentionTools::Deactivate(mixer_light_switcher);
    // Must come before SetUpVideo, whose switchers start from _video. As RevertVideo may come back
    // through here, this also drops a choice that was turned down.
    _video = StoredVideo();
    BaseMenuGUI::Open();
    SetUpVolumes();
    SetUpLanguages();
    SetUpVideo();
}

void OptionsMenuGUI::SetUpVolumes() {
    // The pointer to the member lets four sliders share this code; `change` writes through it and
    // applies the volume at each move.
    const auto set_up = [](MenuItemGUI& slider, int GameSettings::*volume) {
        constexpr int STEP = 10;
        const auto change = [volume](int value) {
            GameSettings::me().*volume = value;
            GameSettings::me().ApplyVolume();
        };
        // 100 / 10 + 1 = 11 positions, 0, 10 and so on to 100, with both ends counted.
        slider.SetupSlider(GameSettings::me().*volume, 0, 100, change, STEP, 100 / STEP + 1);
    };
    set_up(*slider_master, &GameSettings::volume_master);
    set_up(*slider_music, &GameSettings::volume_music);
    set_up(*slider_sfx, &GameSettings::volume_sfx);
    set_up(*slider_speech, &GameSettings::volume_speech);
}

void OptionsMenuGUI::SetUpLanguages() {
    const std::vector<std::string> codes = Languages();
    // Without this the remainder below would divide by zero.
    if (codes.empty()) return;
    const int count = static_cast<int>(codes.size());
    // A stored language that isn't in the list gives the index `count`, and the remainder turns
    // that into 0: with 5 languages, 5 % 5 = 0, the first one.
    const int current =
        static_cast<int>(std::ranges::find(codes, GameSettings::me().language) - codes.begin()) % count;
    LogInfo("cur_lng_index = ", current);
    // The codes are captured by copy, since the callback outlives this method and its local list.
    const Callback<int, Label&> change(this, [codes](OptionsMenuGUI& self, int index, Label& label) {
        label.SetText(NameOfLanguage(codes.at(index)));
        GameSettings::me().language = codes.at(index);
        GameSettings::me().ApplyLanguageChange();
        GameSettings::Save();
        // The names on the video switchers were fetched in the old language. Setting them up again
        // starts from _video, so a choice not yet confirmed survives.
        self.SetUpVideo();
        self.UpdatTip(false);
    });
    language_switcher->SetupOptions(current, count - 1, NameOfLanguage(codes[current]), change);
}

void OptionsMenuGUI::SetUpVideo() {
    SetUpSwitcher(screen_mode_switcher, SCREEN_MODES, &Video::screen_mode);
    SetUpSwitcher(vsync_mode_switcher, VSYNC_MODES, &Video::vsync_mode);
    SetUpSwitcher(cursor_mode_switcher, CURSOR_MODES, &Video::cursor_mode);
}

void OptionsMenuGUI::SetUpSwitcher(const Ref<MenuItemGUI>& switcher, std::span<const char* const> names,
                                   int Video::*setting) {
    // A page may lack this switcher; its setting then stays as Open read it.
    if (!switcher) return;
    const int last = static_cast<int>(names.size()) - 1;
    // A stored number outside the names shows the nearest one, 5 of three names as 2. The number
    // in _video itself changes only when the player moves the switcher.
    const int current = std::clamp(_video.*setting, 0, last);
    switcher->SetupOptions(current, last, KwL::L(names[current]),
                           {this, [names, setting](OptionsMenuGUI& self, int index, Label& label) {
                                label.SetText(KwL::L(names[index]));
                                self._video.*setting = index;
                            }});
}

OptionsMenuGUI::Video OptionsMenuGUI::StoredVideo() {
    const GameSettings& settings = GameSettings::me();
    // The cursor mode becomes an int here so that one kind of member pointer serves all three
    // switchers; KeepVideo casts it back.
    return {settings.screen_mode, settings.vsync_mode, static_cast<int>(settings.cursor_mode)};
}

void OptionsMenuGUI::OnClosePressed() {
    Hide();
    // An unchanged choice, or one set back by hand, needs no trial.
    if (_video == StoredVideo()) return BackToMainMenu();
    ShowVideoOptionsConfirmationWindow(&BackToMainMenu);
}

void OptionsMenuGUI::OnPressedLog() { LogInfo("Option menu log"); }

// ---- Trying another screen mode ----

void OptionsMenuGUI::ShowVideoOptionsConfirmationWindow(Callback<> on_closed) {
    // The chosen numbers go straight to the screen. GameSettings gets them in KeepVideo, so until
    // then RevertVideo still finds the old ones there.
    GameSettings::me().ApplyCustomScreenParameters(_video.screen_mode, Screen::width(), Screen::height(),
                                                   _video.vsync_mode);
    if (GUIElements::me->ingame_menu->is_shown()) GUIElements::me->ingame_menu->Hide(false);

    // `on_closed` belongs to this answer alone; RevertVideo finds its own way back to the menus.
    const Callback<> keep(this, [on_closed](OptionsMenuGUI& self) {
        self.KeepVideo();
        on_closed();
    });
    // Without this the countdown could run out after the player has answered, and take back a
    // change he has kept.
    const Callback<> stop_counting(this, [](OptionsMenuGUI& self) {
        LogInfo("Video settings confirmation: on_dialog_closed");
        self._revert_timer.Stop();
    });
    GUIElements::me->dialog->Open(CountdownText(REVERT_SETTINGS_TIME), "apply", keep, "revert",
                                  {this, &OptionsMenuGUI::RevertVideo}, stop_counting);

    // Set before the timer is added, because its condition and its text are both worked out from
    // this moment. Unscaled time goes on even if the game's own time is slowed or stopped.
    _revert_time_start = engine::Time::unscaled_now();
    _revert_timer = KwTimer::AddConditionalChecker(
        {this, [](OptionsMenuGUI& self) { return self.time_left() <= 0; }},
        {this, [](OptionsMenuGUI& self) { self.UpdateTimerInVideoSettingsDialog(self.time_left()); }},
        {this, [](OptionsMenuGUI& self) {
             // The dialog goes first, as RevertVideo opens menus in its place.
             GUIElements::me->dialog->Hide();
             self.RevertVideo();
         }});
}

float OptionsMenuGUI::time_left() const {
    return REVERT_SETTINGS_TIME - static_cast<float>(engine::Time::unscaled_now() - _revert_time_start);
}

std::string OptionsMenuGUI::CountdownText(float seconds) {
    // Rounded up, so 6.8 seconds show as 7 and the text doesn't reach 0 while time is left. The
    // angle brackets mark the number for ColorizeTags.
    const std::string text =
        KwL::L("video_changed", engine::Join("<", static_cast<int>(std::ceil(seconds)), ">"));
    return LocalizedLabel::ColorizeTags(text, LocalizedLabel::TextColor::Tutorial);
}

void OptionsMenuGUI::UpdateTimerInVideoSettingsDialog(float seconds) {
    GUIElements::me->dialog->label_1->SetText(CountdownText(seconds));
}

void OptionsMenuGUI::KeepVideo() {
    GameSettings& settings = GameSettings::me();
    settings.screen_mode = _video.screen_mode;
    settings.vsync_mode = _video.vsync_mode;
    settings.cursor_mode = static_cast<GameSettings::CursorMode>(_video.cursor_mode);
    // The size is taken from the screen as it is now, in the mode that has just been tried.
    settings.res_x = Screen::width();
    settings.res_y = Screen::height();
    GameSettings::Save();
    SmartAudioEngine::SetDullMusicMode(false);
}

void OptionsMenuGUI::RevertVideo() {
    GameSettings::me().ApplyScreenMode();
    // Outside a game the page opens again with the stored values. During a game the way back leads
    // through the in-game menu, which was hidden for the trial.
    if (!MainGame::game_started) return Open();
    GUIElements::me->ingame_menu->Open();
    GUIElements::me->ingame_menu->OnPressedOptions();
}
