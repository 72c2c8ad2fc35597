#pragma once

#include <span>
#include <string>
#include <vector>

#include "foundation/kw_timer.h"
#include "gui/menus.h"

// Volumes, language and screen. The first two count and are saved at once. A change of the screen is tried
// when the page closes, and taken back unless the player says within ten seconds that he can still see.
class OptionsMenuGUI : public BaseMenuGUI {
public:
    static constexpr float REVERT_SETTINGS_TIME = 10;

    // Those that the game has texts in.
    static std::vector<std::string> Languages();

    Ref<MenuItemGUI> slider_master, slider_music, slider_sfx, slider_speech;
    Ref<MenuItemGUI> language_switcher;
    // These may be left out.
    Ref<MenuItemGUI> screen_mode_switcher, vsync_mode_switcher, cursor_mode_switcher, mixer_light_switcher;

    void Open() override;
    void OnClosePressed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    void OnBackBtnClicked() { OnClosePressed(); }
    void OnPressedLog();

    // `on_closed` is called when the player keeps the change.
    void ShowVideoOptionsConfirmationWindow(Callback<> on_closed);
    void UpdateTimerInVideoSettingsDialog(float seconds);

private:
    struct Video {
        int screen_mode = 0;
        int vsync_mode = 0;
        int cursor_mode = 0;
        bool operator==(const Video&) const = default;
    };

    static Video StoredVideo();
    void SetUpVolumes();
    void SetUpLanguages();
    void SetUpVideo();
    void SetUpSwitcher(const Ref<MenuItemGUI>& switcher, std::span<const char* const> names,
                       int Video::*setting);
    float time_left() const;
    static std::string CountdownText(float seconds);
    void KeepVideo();
    void RevertVideo();

    Video _video;  // as it is chosen on the page
    double _revert_time_start = 0;
    KwTimer _revert_timer;

    FIELDS(OptionsMenuGUI, slider_master, slider_music, slider_sfx, slider_speech, language_switcher,
           screen_mode_switcher, vsync_mode_switcher, cursor_mode_switcher, mixer_light_switcher)
};
