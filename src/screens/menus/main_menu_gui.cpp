/*
 * Opens the title menu, puts the game out of the way and leads to the other menus. Open clears the
 * running state, sets up the buttons for the platform, and then shows the news and the title
 * screen. The focused item is remembered whenever the menu goes out of sight with a gamepad in
 * use, and is restored by the next Open.
 */
#include "screens/menus/main_menu_gui.h"

#include "engine/app/app.h"
#include "engine/audio/audio.h"
#include "game/game_settings.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "platform/platform_data.h"
#include "platform/platform_specific.h"
#include "screens/menus/credits_gui.h"
#include "screens/menus/live_streaming_gui.h"
#include "screens/menus/news_gui.h"
#include "screens/menus/options_menu_gui.h"
#include "screens/menus/save_slots_menu_gui.h"
#include "screens/menus/title_screen.h"

using ExtentionTools::SetActive;

TYPE(MainMenuGUI, BaseMenuGUI);
METHODS(MainMenuGUI, OnPressedPlay, OnPressedContinue, OnPressedProfile, OnPressedOptions,
        OnPressedLiveStreaming, OnPressedCredits, OnPressedExit, OnLeaveFeedbackButtonPressed);

void MainMenuGUI::Init() {
    _news_gui = object().GetComponentInChildren<NewsGUI>(engine::Among::All);
    // The news are optional, so each use of them tests the Ref first.
    if (_news_gui) _news_gui->Init();
    BaseMenuGUI::Init();
}

void MainMenuGUI::Open(bool switch_music) {
    LogInfo("Open main menu, switch_music = ", switch_music);
    GameSettings::me().ApplyVolume();
    // This also lets the program close without the in-game menu's question, which is asked only
    // while a game has started.
    MainGame::game_started = false;
    // The menu can open before there is a game object, and then there is no world to switch off.
    if (MainGame::me) SetActive(MainGame::me->world_root, false);

    version_txt->SetText(engine::FormatText("ver. {0:0.000#}", {VornConsts::VERSION}));
    SetActive(mm_profiles, PlatformSpecific::HAS_PROFILES_BUTTON_IN_MAIN_MENU);
    SetActive(mm_exit, PlatformSpecific::HAS_EXIT_BUTTON_IN_MAIN_MENU);
    // Without an address the button would have nothing to open.
    SetActive(mm_feedback, !PlatformData::me().forum_address.empty());
    BaseMenuGUI::Open();
    // Comes after the base has opened the menu, so that the remembered item has the last word over
    // any focus set there.
    if (for_gamepad() && _last_focused_item) gamepad_controller()->SetFocusedItem(_last_focused_item);

    // Coming back from a submenu passes false, so the music that is already playing isn't started
    // over.
    if (switch_music) {
        engine::Audio::StopPlaylists();
        engine::Audio::GetPlaylist("menu").Play("menu");
    }
    if (_news_gui) _news_gui->Open();
    TitleScreen::Show();
    PlatformSpecific::SetGameStatus(GameStatus::InMenu);
    GUIElements::me->CloseAllInGameWindows();
}

void MainMenuGUI::Hide(bool play_sound) {
    if (_news_gui) _news_gui->Hide();
    // A silent Hide doesn't touch the remembered item. The call stands before the base's Hide
    // because RememberFocus needs the menu to be shown still.
    if (play_sound) RememberFocus();
    BaseMenuGUI::Hide(play_sound);
}

void MainMenuGUI::OnHiddenByAnotherGUI() {
    // A window that covers the menu doesn't go through Hide here, so the focus is stored on this
    // way too, again before the base acts.
    RememberFocus();
    BaseMenuGUI::OnHiddenByAnotherGUI();
}

void MainMenuGUI::RememberFocus() {
    if (is_shown() && for_gamepad()) _last_focused_item = gamepad_controller()->focused_item();
}

// Unlike the options and the credits, the save slots open without a call of Hide first.
void MainMenuGUI::OnPressedPlay() { GUIElements::me->saves->Open(); }

void MainMenuGUI::OnPressedProfile() { PlatformSpecific::OnProfileSelect(); }

void MainMenuGUI::OnPressedOptions() {
    Hide();
    GUIElements::me->options->Open();
}

void MainMenuGUI::OnPressedLiveStreaming() {
    Hide();
    GUIElements::me->live_streaming->Open();
}

void MainMenuGUI::OnPressedCredits() {
    Hide();
    GUIElements::me->credits->Open();
}

void MainMenuGUI::OnPressedExit() { engine::App::Quit(); }

void MainMenuGUI::OnLeaveFeedbackButtonPressed() {
    PlatformSpecific::OpenAddress(PlatformData::me().forum_address);
}

void MainMenuGUI::OnBackFromCredits() {
    // The end credits open it themselves, when they have ended the game.
    GUIElements::me->credits->Hide();
    // After the rolling credits, their Hide has already opened the menu with its music, and
    // opening it twice is avoided. After the plain list it is still hidden and opens with the
    // music left as it is.
    if (!is_shown()) Open(false);
}
