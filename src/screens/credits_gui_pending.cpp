// What is declared and not built yet.
// clang-format off
#include "screens/credits_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the methods of the credits window bodies that pass their name to PENDING and change
// nothing themselves. OnPressedBack then returns false, and the arguments of Hide and Place go
// unused.
auto CreditsGUI::Open() -> void { PENDING("CreditsGUI::Open"); }
auto CreditsGUI::OpenScrolling() -> void { PENDING("CreditsGUI::OpenScrolling"); }
auto CreditsGUI::Hide(bool play_hide_sound ) -> void { PENDING("CreditsGUI::Hide"); }
auto CreditsGUI::OnClosePressed() -> void { PENDING("CreditsGUI::OnClosePressed"); }
auto CreditsGUI::OnPressedBack() -> bool { PENDING("CreditsGUI::OnPressedBack"); return {}; }
auto CreditsGUI::Update() -> void { PENDING("CreditsGUI::Update"); }
auto CreditsGUI::Place(float y) -> void { PENDING("CreditsGUI::Place"); }
