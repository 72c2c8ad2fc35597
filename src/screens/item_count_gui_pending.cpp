// What is declared and not built yet.
// clang-format off
#include "screens/item_count_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Answers each call of the count dialog by passing the member's name to PENDING, without reading
// the arguments or touching the window.
auto ItemCountGUI::Init() -> void { PENDING("ItemCountGUI::Init"); }
auto ItemCountGUI::Open(const std::string& item_id, int min, int max, Callback<int> on_confirm, PriceCalculateDelegate price_calculate_delegate ) -> void { PENDING("ItemCountGUI::Open"); }
auto ItemCountGUI::OnConfirm() -> void { PENDING("ItemCountGUI::OnConfirm"); }
auto ItemCountGUI::RedrawPrice() -> void { PENDING("ItemCountGUI::RedrawPrice"); }
// After the macro the braces yield false, the value-initialised bool.
auto ItemCountGUI::OnPressedBack() -> bool { PENDING("ItemCountGUI::OnPressedBack"); return {}; }
