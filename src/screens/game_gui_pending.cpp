// What is declared and not built yet.
// clang-format off
#include "screens/game_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Each body passes its own qualified name as text, which a rename of the method does not change.
auto GameGUI::Init() -> void { PENDING("GameGUI::Init"); }
auto GameGUI::Open() -> void { PENDING("GameGUI::Open"); }
// TabType is the alias inside GameGUI. It is found without a prefix because the parameters come
// after the class name.
auto GameGUI::OpenAtTab(TabType tab) -> void { PENDING("GameGUI::OpenAtTab"); }
auto GameGUI::OpenOrSelectTab(TabType tab) -> void { PENDING("GameGUI::OpenOrSelectTab"); }
// The default argument belongs to the declaration and may not be repeated here.
auto GameGUI::Hide(bool play_hide_sound ) -> void { PENDING("GameGUI::Hide"); }
auto GameGUI::SelectTab(TabType tab) -> void { PENDING("GameGUI::SelectTab"); }
auto GameGUI::NextTab(int step) -> void { PENDING("GameGUI::NextTab"); }
// For a bool the empty braces mean false, here and in the other key handlers below.
auto GameGUI::OnPressedBack() -> bool { PENDING("GameGUI::OnPressedBack"); return {}; }
auto GameGUI::OnPressedPrevTab() -> bool { PENDING("GameGUI::OnPressedPrevTab"); return {}; }
auto GameGUI::OnPressedNextTab() -> bool { PENDING("GameGUI::OnPressedNextTab"); return {}; }
auto GameGUI::Update() -> void { PENDING("GameGUI::Update"); }
auto GameGUI::IsPageOnTop() const -> bool { PENDING("GameGUI::IsPageOnTop"); return {}; }
auto GamePageGUI::OnPressedBack() -> bool { PENDING("GamePageGUI::OnPressedBack"); return {}; }
