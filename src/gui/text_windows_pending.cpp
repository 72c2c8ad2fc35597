// What is declared and not built yet.
// clang-format off
#include "gui/text_windows.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The word override stays in the class, as it may not stand on a definition outside.
auto BaseTextWindowGUI::OnClosePressed() -> void { PENDING("BaseTextWindowGUI::OnClosePressed"); }
// For a bool the empty braces mean false.
auto BaseTextWindowGUI::OnPressedSelect() -> bool { PENDING("BaseTextWindowGUI::OnPressedSelect"); return {}; }
auto BaseTextWindowGUI::ShowText(const std::string& txt_id, Callback<> on_closed) -> void { PENDING("BaseTextWindowGUI::ShowText"); }
// The default for on_closed stands in the header alone; giving it again here would not compile.
auto TextWindowGUI::Open(const std::string& txt_id, Callback<> on_closed ) -> void { PENDING("TextWindowGUI::Open"); }
auto TextWindowGUI::OnClosePressed() -> void { PENDING("TextWindowGUI::OnClosePressed"); }
auto CinematicTextGUI::Open(const std::string& txt_id, Callback<> on_closed ) -> void { PENDING("CinematicTextGUI::Open"); }
// The word static also belongs only to the declaration in the class.
auto CustomDebugInfoPanel::Update() -> void { PENDING("CustomDebugInfoPanel::Update"); }
