#pragma once

#include <string>

#include "gui/base_gui.h"

class InventoryPanelGUI;

// A window in which goods go from the player's side to another and back. A click asks how many, a right
// click moves one and Shift with a click all. A finger only selects, and has buttons for one and for several.
class TransferGUI : public BaseGUI {
public:
    Ref<InventoryPanelGUI> player_panel;

    void HideTradeButtons() { ShowMoveButtons(false, false); }
    bool OnPressedBack() override { return CloseByKey(); }

protected:
    enum class Amount { One, Chosen, All };

    // What the press of this frame asks for.
    static Amount AmountOfPress();
    // Calls `move` with at most `limit`, at once or after the player has said how many.
    void Transfer(const std::string& item_id, int limit, Amount amount, Callback<int> move,
                  Function<float(int)> price = nullptr);

    void ShowMoveButtons(bool from_player, bool to_player);
    // For a panel's `on_out`. What a finger has chosen stays marked when it is lifted, since the buttons move
    // it.
    static Callback<> KeepMark(const Ref<InventoryPanelGUI>& panel);
    // Points at this cell anew. The gamepad's focus goes there, or else to the first one.
    void PointAt(Ref<BaseItemCellGUI> cell);

private:
    Ref<engine::Button> _btn_to_chest_1, _btn_to_chest_multiple;
    Ref<engine::Button> _btn_to_inventory_1, _btn_to_inventory_multiple;

    FIELDS(TransferGUI, player_panel, _btn_to_chest_1, _btn_to_chest_multiple, _btn_to_inventory_1,
           _btn_to_inventory_multiple)
};
