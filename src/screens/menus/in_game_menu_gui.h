#pragma once

#include "gui/menus.h"

// Pauses the game and leads to the options, the controls and back to the title. Leaving saves nothing: that
// is done by sleeping.
class InGameMenuGUI : public BaseMenuGUI {
public:
    Ref<engine::Label> label_save_and_exit;

    void Init() override;
    void Open() override;
    void Hide(bool play_sound = true) override;
    void OnClosePressed() override;
    void OnAboveWindowClosed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    bool StopsWorld() const override { return true; }

    void OnPressedContinue() { OnClosePressed(); }
    void OnPressedOptions();
    void OpenControlsHelpWindow();
    // Asks first.
    void OnPressedSaveAndExit();
    void OnPressedRestart();
    // The same question for a player who closes the program; closing it again leaves.
    void OnProgramClosing(bool& may_quit);
    // Ends the running game.
    void ReturnToMainMenu();

private:
    // Goes out of sight for a window above it, and stays on the stack.
    void StepAside();
    void AskToLeave();

    bool _asked_on_closing = false;
    Ref<GamepadNavigationItem> _stored_focus;

    FIELDS(InGameMenuGUI, label_save_and_exit)
};
