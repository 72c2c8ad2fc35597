// What is declared and not built yet.
// clang-format off
#include "screens/rate_us_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Placeholder bodies for the rating window: each passes its own name to PENDING and ignores its
// arguments, so neither stars nor ask_again have an effect here. OnPressedBack then returns false.
auto RateUsGUI::Init() -> void { PENDING("RateUsGUI::Init"); }
auto RateUsGUI::Open() -> void { PENDING("RateUsGUI::Open"); }
auto RateUsGUI::Submit() -> void { PENDING("RateUsGUI::Submit"); }
auto RateUsGUI::OnPressedBack() -> bool { PENDING("RateUsGUI::OnPressedBack"); return {}; }
auto RateUsGUI::Choose(int stars) -> void { PENDING("RateUsGUI::Choose"); }
auto RateUsGUI::Finish(bool ask_again) -> void { PENDING("RateUsGUI::Finish"); }
