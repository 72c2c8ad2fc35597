/*
 * Runs the pause menu and the ways out of a game. Windows opened from it make it step aside, and
 * OnAboveWindowClosed brings it back with the focus it had. Leaving by the button or by closing
 * the program leads to the same question; a yes shows the loading screen, which is handed
 * ReturnToMainMenu to stop the game and open the title.
 */
#include "screens/menus/in_game_menu_gui.h"

#include "engine/app/app.h"
#include "environment/sound/smart_audio_engine.h"
#include "foundation/text/kwl.h"
#include "game/game_session.h"
#include "game/main_game.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/hud/tutorial_gui.h"
#include "gui/loading_gui.h"
#include "gui/widgets.h"
#include "platform/platform_specific.h"
#include "screens/menus/main_menu_gui.h"
#include "screens/menus/options_menu_gui.h"

TYPE(InGameMenuGUI, BaseMenuGUI);
METHODS(InGameMenuGUI, OnPressedContinue, OnPressedOptions, OpenControlsHelpWindow, OnPressedSaveAndExit,
        OnPressedRestart);

void InGameMenuGUI::Init() {
    BaseMenuGUI::Init();
    engine::App::closing().Add({this, &InGameMenuGUI::OnProgramClosing});
    on_window_closed().Add({this, [](InGameMenuGUI& self, BaseGUI& window) {
                                // Every closing window is reported here, and only the shared
                                // dialog matters. Its end makes the next attempt to close the
                                // program ask again.
                                if (&window != GUIElements::me->dialog.get()) return;
                                self._asked_on_closing = false;
                                // Also when another text has taken the question's place, such as a death.
                                self.SetControllsActive(true);
                            }});
}

void InGameMenuGUI::Open() {
    BaseMenuGUI::Open();
    SmartAudioEngine::SetDullMusicMode(true);
    PlatformSpecific::SetGameStatus(GameStatus::InMenu);
    // Takes the stored focus out, so that it serves for one opening only.
    const Ref<GamepadNavigationItem> focus = std::exchange(_stored_focus, nullptr);
    if (for_gamepad() && focus) gamepad_controller()->SetFocusedItem(focus);
}

void InGameMenuGUI::Hide(bool play_sound) {
    // Has to be asked before the base hides the window. Hiding a menu that isn't shown must not
    // report a running game.
    if (is_shown()) PlatformSpecific::SetGameStatus(GameStatus::InGame);
    BaseMenuGUI::Hide(play_sound);
}

void InGameMenuGUI::OnClosePressed() {
    _stored_focus = nullptr;
    Hide();
    // Hide alone leaves the music dull; closing the menu is what brings it back.
    SmartAudioEngine::SetDullMusicMode(false);
}

void InGameMenuGUI::StepAside() {
    // The focus is read while the menu is still active. With other input the stored one stays as
    // it is.
    if (for_gamepad()) _stored_focus = gamepad_controller()->focused_item();
    object().SetActive(false);
}

// A menu that stepped aside is inactive and needs a full Open, which also restores the focus. One
// that stayed active under a dialog only takes the focus back.
void InGameMenuGUI::OnAboveWindowClosed() { object().active_self() ? GiveFocusBack() : Open(); }

void InGameMenuGUI::OnPressedOptions() {
    StepAside();
    GUIElements::me->options->Open();
}

void InGameMenuGUI::OpenControlsHelpWindow() {
    StepAside();
    GUIElements::me->tutorial->Open("controls");
}

void InGameMenuGUI::OnPressedSaveAndExit() {
    // The controls come back through the listener set in Init, when the dialog closes, whatever
    // the answer was.
    SetControllsActive(false);
    OnClosePressed();
    AskToLeave();
}

void InGameMenuGUI::OnProgramClosing(bool& may_quit) {
    // The order counts: without a running game the flag isn't set and the program may quit. In a
    // game the first attempt finds false, sets the flag and goes on to ask; a second one, while
    // the dialog is still open, finds true and leaves may_quit alone.
    if (!MainGame::game_started || std::exchange(_asked_on_closing, true)) return;
    may_quit = false;
    // Another question has to be answered first.
    if (!GUIElements::me->dialog->is_shown()) AskToLeave();
}

void InGameMenuGUI::AskToLeave() {
    const Callback<> leave(this, &InGameMenuGUI::ReturnToMainMenu);
    // The lambda keeps its own copy of the callback, because the answer comes after this method
    // has returned.
    GUIElements::me->dialog->OpenYesNo(KwL::L("exit_menu_confirm_txt") + "\n\n" + KwL::L("exit_menu_confirm"),
                                       [leave] { LoadingGUI::Show(leave); });
}

void InGameMenuGUI::OnPressedRestart() {
    Hide();
    MainGame::me->RestartDemoBuild();
}

void InGameMenuGUI::ReturnToMainMenu() {
    // The focus belongs to the game that ends, and must not turn up in the menu of the next one.
    _stored_focus = nullptr;
    LogInfo("ReturnToMainMenu");
    GameSession::StopPlayingGame();
    GUIElements::me->main_menu->Open(true);
    // This is also reached without a loading screen, from the rolling credits.
    if (LoadingGUI::is_shown()) LoadingGUI::Hide();
}
