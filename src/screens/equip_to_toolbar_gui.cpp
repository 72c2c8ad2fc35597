/*
 * Shows a toolbar above the inventory page and turns a click or a toolbar key into a slot number.
 * It keeps no item: Open ignores both arguments, and the slot goes to the inventory's
 * OnToolbarClicked, which equips the item it holds and then hides this window. Init must run
 * before Open, because it finds the toolbar that is redrawn there.
 */
#include "screens/equip_to_toolbar_gui.h"

#include "engine/input/input.h"
#include "environment/sound/sounds.h"
#include "gui/gui_elements.h"
#include "gui/hud/toolbar_gui.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "screens/inventory_gui.h"

TYPE(EquipToToolbarGUI, BaseGUI);
METHODS(EquipToToolbarGUI, OnClickedBack);

void EquipToToolbarGUI::Init() {
    _toolbar = object().GetComponentInChildren<ToolbarGUI>(engine::Among::All);
    _toolbar->Init();
    _toolbar->keyboard->SetClickCallback(
        [](int slot) { GUIElements::me->inventory->OnToolbarClicked(slot); });
    BaseGUI::Init();
}

void EquipToToolbarGUI::Open(const ItemPtr&, bool) {
    BaseGUI::Open();
    PrintTips({GameKeyTip::Back()});
    _toolbar->Redraw();
    ExtentionTools::Activate(dark_back);
    ExtentionTools::Deactivate(cursor_item);
}

void EquipToToolbarGUI::Hide(bool play_hide_sound) {
    // A Hide on a closed window skips this block. The put-down sound does not depend on
    // play_hide_sound, which only reaches the base class.
    if (is_shown()) {
        for (const auto& cell : keyboard_cells()) cell->SetVisualyOveredState(false);
        engine::Input::ShowPointer(true);
        Sounds::PlaySound("gui_item_put");
    }
    BaseGUI::Hide(play_hide_sound);
}

const std::vector<Ref<BaseItemCellGUI>>& EquipToToolbarGUI::keyboard_cells() const {
    return _toolbar->keyboard->cells;
}

// The inventory decides: an item picked up from the toolbar is taken off it, then this window is
// hidden.
void EquipToToolbarGUI::OnClickedBack() { GUIElements::me->inventory->OnEquipmentBackClicked(); }

void EquipToToolbarGUI::OnInputSourceChanged() {
    _toolbar->Redraw();
    BaseGUI::OnInputSourceChanged();
}

// Unlike OnClickedBack this only hides, so an item picked up from a slot stays in that slot.
bool EquipToToolbarGUI::OnPressedBack() {
    Hide();
    return true;
}

void EquipToToolbarGUI::Update() {
    // Before the window's own keys: on a gamepad these are the directions too.
    for (int slot = 0; slot < std::ssize(VornInput::toolbar_keys) && is_shown_and_top(); ++slot) {
        // A hit lets the inventory equip the item and hide this window. The loop condition then
        // fails, so two keys pressed in one frame fill only one slot.
        if (VornInput::GetKeyDown(VornInput::toolbar_keys[slot]))
            GUIElements::me->inventory->OnToolbarClicked(slot);
    }
    BaseGUI::Update();
}
