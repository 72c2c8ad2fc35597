// What is declared and not built yet.
// clang-format off
#include "screens/main_menu_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Answers the calls of the main menu, from its setup to its buttons, by passing the member's name
// to PENDING. No body here reads its arguments, calls another one or changes a field.
auto MainMenuGUI::Init() -> void { PENDING("MainMenuGUI::Init"); }
// The header's Open without an argument calls this with true, so both forms of opening arrive
// here.
auto MainMenuGUI::Open(bool switch_music) -> void { PENDING("MainMenuGUI::Open"); }
auto MainMenuGUI::Hide(bool play_sound ) -> void { PENDING("MainMenuGUI::Hide"); }
// OnPressedContinue is defined in the header as a call of this, so the two buttons share one body.
auto MainMenuGUI::OnPressedPlay() -> void { PENDING("MainMenuGUI::OnPressedPlay"); }
auto MainMenuGUI::OnPressedProfile() -> void { PENDING("MainMenuGUI::OnPressedProfile"); }
auto MainMenuGUI::OnPressedOptions() -> void { PENDING("MainMenuGUI::OnPressedOptions"); }
auto MainMenuGUI::OnPressedLiveStreaming() -> void { PENDING("MainMenuGUI::OnPressedLiveStreaming"); }
auto MainMenuGUI::OnPressedCredits() -> void { PENDING("MainMenuGUI::OnPressedCredits"); }
auto MainMenuGUI::OnPressedExit() -> void { PENDING("MainMenuGUI::OnPressedExit"); }
auto MainMenuGUI::OnLeaveFeedbackButtonPressed() -> void { PENDING("MainMenuGUI::OnLeaveFeedbackButtonPressed"); }
auto MainMenuGUI::OnBackFromCredits() -> void { PENDING("MainMenuGUI::OnBackFromCredits"); }
auto MainMenuGUI::OnInputSourceChanged() -> void { PENDING("MainMenuGUI::OnInputSourceChanged"); }
