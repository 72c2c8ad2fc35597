#pragma once

#include "gui/menus.h"

class NewsGUI;

// The first thing the player sees, and where every game ends: play, options, credits. While it is shown no
// game runs, and the title screen lies behind it.
class MainMenuGUI : public BaseMenuGUI {
public:
    Ref<MenuItemGUI> mm_profiles, mm_exit, mm_feedback;
    Ref<engine::Label> version_txt;

    void Init() override;
    void Open() override { Open(true); }
    void Open(bool switch_music);
    void Hide(bool play_sound = true) override;
    void OnHiddenByAnotherGUI() override;

    void OnPressedPlay();
    void OnPressedContinue() { OnPressedPlay(); }
    void OnPressedProfile();
    void OnPressedOptions();
    void OnPressedLiveStreaming();
    void OnPressedCredits();
    void OnPressedExit();
    void OnLeaveFeedbackButtonPressed();
    void OnBackFromCredits();

    // It shows no keys.
    void UpdatTip(bool) override {}

private:
    void RememberFocus();

    Ref<NewsGUI> _news_gui;
    Ref<GamepadNavigationItem> _last_focused_item;

    FIELDS(MainMenuGUI, mm_profiles, mm_exit, mm_feedback, version_txt)
};
