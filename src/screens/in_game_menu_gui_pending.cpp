// What is declared and not built yet.
// clang-format off
#include "screens/in_game_menu_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The name in the string has to be kept equal to the method by hand, as the compiler does not
// compare them.
auto InGameMenuGUI::Open() -> void { PENDING("InGameMenuGUI::Open"); }
// A default value for play_sound can only come from the class declaration, as none is given here.
auto InGameMenuGUI::Hide(bool play_sound ) -> void { PENDING("InGameMenuGUI::Hide"); }
auto InGameMenuGUI::OnClosePressed() -> void { PENDING("InGameMenuGUI::OnClosePressed"); }
// The return after PENDING gives the bool a value, false, on the path where PENDING comes back.
auto InGameMenuGUI::OnPressedBack() -> bool { PENDING("InGameMenuGUI::OnPressedBack"); return {}; }
auto InGameMenuGUI::OnPressedOptions() -> void { PENDING("InGameMenuGUI::OnPressedOptions"); }
auto InGameMenuGUI::OpenControlsHelpWindow() -> void { PENDING("InGameMenuGUI::OpenControlsHelpWindow"); }
auto InGameMenuGUI::OnPressedSaveAndExit() -> void { PENDING("InGameMenuGUI::OnPressedSaveAndExit"); }
auto InGameMenuGUI::OnPressedRestart() -> void { PENDING("InGameMenuGUI::OnPressedRestart"); }
auto InGameMenuGUI::ReturnToMainMenu() -> void { PENDING("InGameMenuGUI::ReturnToMainMenu"); }
auto InGameMenuGUI::StepAside() -> void { PENDING("InGameMenuGUI::StepAside"); }
