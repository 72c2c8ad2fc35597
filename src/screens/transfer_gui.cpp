/*
 * Holds what windows for moving goods have in common. AmountOfPress turns the keys of this frame
 * into an amount, and Transfer turns that into a count for `move`, asking the player only when
 * there is a choice. The rest shows the move buttons and keeps a cell marked or focused.
 */
#include "screens/transfer_gui.h"

#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "screens/inventory_panel_gui.h"
#include "screens/item_count_gui.h"

TYPE(TransferGUI, BaseGUI);

TransferGUI::Amount TransferGUI::AmountOfPress() {
    // The key for all is tested first, so it wins when both go down in the same frame.
    if (VornInput::GetKeyDown(GameKey::MoveAllStack)) return Amount::All;
    return VornInput::GetKeyDown(GameKey::RightClick) ? Amount::One : Amount::Chosen;
}

void TransferGUI::Transfer(const std::string& item_id, int limit, Amount amount, Callback<int> move,
                           Function<float(int)> price) {
    // To those who move goods, 0 means all of them.
    const Callback<int> move_some = [move](int count) {
        if (count > 0) move(count);
    };
    if (amount == Amount::All) return move_some(limit);
    // With a limit of 1 there is nothing to ask. A limit of 0 stays 0 here, and `move_some` drops
    // it.
    if (amount == Amount::One || limit == 1) return move_some(std::min(limit, 1));

    GUIElements::me->item_count->Open(item_id, 1, limit, move_some, std::move(price));
}

void TransferGUI::ShowMoveButtons(bool from_player, bool to_player) {
    // The gamepad has keys for them.
    for (const auto& button : {_btn_to_chest_1, _btn_to_chest_multiple})
        ExtentionTools::SetActive(button, from_player && !for_gamepad());
    for (const auto& button : {_btn_to_inventory_1, _btn_to_inventory_multiple})
        ExtentionTools::SetActive(button, to_player && !for_gamepad());
}

Callback<> TransferGUI::KeepMark(const Ref<InventoryPanelGUI>& panel) {
    return {panel, [](InventoryPanelGUI& self) {
                const Ref<BaseItemCellGUI>& cell = self.selected_item_gui();
                if (cell && IsLastClickByFinger()) cell->SetVisualyOveredState(true);
            }};
}

void TransferGUI::PointAt(Ref<BaseItemCellGUI> cell) {
    // A cell that is switched off counts as none, so the focus falls back to the default.
    if (cell && !cell->object().active()) cell = nullptr;
    FocusOn(cell ? cell->gamepad_item() : nullptr);
    if (cell) cell->OnOver();
}
