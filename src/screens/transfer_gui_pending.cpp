// What is declared and not built yet.
// clang-format off
#include "screens/transfer_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives these TransferGUI methods bodies that only pass their own name to PENDING. The two with a
// result then return an empty value: false for OnPressedBack, and One, the enumerator with value
// zero, for AmountOfPress.
auto TransferGUI::OnPressedBack() -> bool { PENDING("TransferGUI::OnPressedBack"); return {}; }
auto TransferGUI::AmountOfPress() -> Amount { PENDING("TransferGUI::AmountOfPress"); return {}; }
auto TransferGUI::Transfer(const std::string& item_id, int limit, Amount amount, Callback<int> move, Function<float(int)> price ) -> void { PENDING("TransferGUI::Transfer"); }
auto TransferGUI::ShowMoveButtons(bool from_player, bool to_player) -> void { PENDING("TransferGUI::ShowMoveButtons"); }
auto TransferGUI::FocusOn(const Ref<BaseItemCellGUI>& cell) -> void { PENDING("TransferGUI::FocusOn"); }
