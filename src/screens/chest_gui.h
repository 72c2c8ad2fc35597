#pragma once

#include "data/item_ptr.h"
#include "screens/transfer_gui.h"

class WorldGameObject;

// Moves things between the player's bag and a chest, and pauses the game meanwhile. The other storages of
// the zone are only shown.
class ChestGUI : public TransferGUI {
public:
    Ref<InventoryPanelGUI> chest_panel;

    void Init() override;
    void Open(Ref<WorldGameObject> chest_obj);
    void Hide(bool play_hide_sound = true) override;

    // How many of its kind there are to move, and fit.
    int GetMaxMoveCount(const ItemPtr& item, bool to_chest) const;
    // A count of 0 is the whole stack. Nothing moves unless all of them fit.
    void MoveItem(ItemPtr item, int count, bool to_chest);

    void OnItemOver();
    void OnCustomItemOver();
    void OnItemSelect();
    void CustomMove1Pressed() { MoveSelected(Amount::One); }
    void OnCustomMultiplePressed() { MoveSelected(Amount::Chosen); }

    void OnAboveWindowClosed() override;
    bool OnPressedOption1() override;
    void Update() override;
    bool StopsWorld() const override { return true; }

private:
    InventoryPanelGUI& panel(bool players) const;
    void MoveSelected(Amount amount);
    void RedrawTips();

    Ref<InventoryPanelGUI> _last_selected_panel;  // kept from one opening to the next

    FIELDS(ChestGUI, chest_panel)
};
