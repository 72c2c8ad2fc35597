/*
 * Shows what an object has at hand in one panel and reports the chosen stack through a callback.
 * Open stores the callback, forgets the earlier choice and fills the panel; a press on a
 * selectable cell stores the stack and asks the window to close. The answer is given in Hide, so
 * closing without a choice answers too, with null.
 */
#include "screens/craft_resources_select_gui.h"

#include "data/inventory.h"
#include "gui/bubbles/tooltip.h"
#include "gui/fitted_frame.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "screens/inventory_panel_gui.h"
#include "world/world_game_object.h"

TYPE(CraftResourcesSelectGUI, BaseGUI);
METHODS(CraftResourcesSelectGUI, OnCloseBtnPressed);

void CraftResourcesSelectGUI::Init() {
    const Callback<> on_over(this, &CraftResourcesSelectGUI::OnItemOver);
    _inventory_panel = object().GetComponentInChildren<InventoryPanelGUI>(engine::Among::All);
    _inventory_panel->Init();
    _inventory_panel->SetCallbacks(on_over, nullptr, {this, &CraftResourcesSelectGUI::OnItemSelect}, on_over);
    BaseGUI::Init();
}

void CraftResourcesSelectGUI::Open(Ref<WorldGameObject> obj, const ItemFilterDelegate& filter_delegate,
                                   ResourceSelectResultDelegate result_delegate) {
    // Going on would replace the callback of a caller who still waits for his answer.
    if (is_shown()) return LogError("CraftResourcesSelectGUI is already opened");
    BaseGUI::Open();
    TooltipsManager::HideCurrentTooltip();
    _result_delegate = std::move(result_delegate);
    _selected_result = nullptr;

    const auto at_hand = Shared<MultiInventory>::Make(obj->GetMultiInventory()->all());
    MultiInventory::Inventories& all = at_hand->all();
    // begin() + 1 needs at least one inventory, hence the test for empty. The toolbelt becomes the
    // second: the first inventory, the toolbelt, then the others.
    if (obj->is_player() && !all.empty())
        all.insert(all.begin() + 1, Inventory::OfToolbelt(*obj->data(), "Instruments"));
    _inventory_panel->Open(at_hand);
    _inventory_panel->FilterItems(filter_delegate);
    _inventory_panel->SetInactiveStateToEmptyCells();
    FittedFrame::Fit(object());
    if (for_gamepad()) _inventory_panel->InitGamepad(gamepad_controller());
}

void CraftResourcesSelectGUI::Hide(bool play_hide_sound) {
    if (_inventory_panel) _inventory_panel->Hide();
    // Emptying the field here means a choice is handed out once; a further Hide reports null. The
    // callback runs last, so the caller acts after the window has gone through its closing.
    const ItemPtr choice = std::exchange(_selected_result, nullptr);
    BaseGUI::Hide(play_hide_sound);
    _result_delegate(choice);
}

void CraftResourcesSelectGUI::OnAboveWindowClosed() {
    InitPlatformDependentStuff();
    if (for_gamepad()) _inventory_panel->InitGamepad(gamepad_controller());
}

Ref<BaseItemCellGUI> CraftResourcesSelectGUI::current_item_gui() const {
    return _inventory_panel->selected_item_gui();
}

ItemPtr CraftResourcesSelectGUI::current_item() const { return _inventory_panel->selected_item(); }

bool CraftResourcesSelectGUI::current_item_is_selectable() const {
    // The cell is tested for null first because the next test calls through it.
    return current_item_gui() && !current_item_gui()->is_inactive_state() &&
           !_inventory_panel->selected_item_is_empty();
}

void CraftResourcesSelectGUI::OnItemOver() {
    PrintTips({GameKeyTip::Select(current_item_is_selectable()), GameKeyTip::Back()});
    // With a mouse an empty cell loses its hovered look; with a gamepad it keeps it.
    if (!for_gamepad() && current_item_gui() && _inventory_panel->selected_item_is_empty()) {
        current_item_gui()->SetVisualyOveredState(false);
    }
}

void CraftResourcesSelectGUI::OnItemSelect() {
    if (!current_item_is_selectable() || VornInput::GetKeyDown(GameKey::RightClick)) return;
    // Must be stored before closing, since Hide reads it for the answer.
    _selected_result = current_item();
    OnClosePressed();
}
