/*
 * Shows what the player carries and wears, and lets him use, equip or destroy it. Presses, menu
 * options, touch buttons and gamepad keys lead to the same few actions, which check the item again
 * before changing anything. Putting an item on the toolbar takes two steps: StartEquipment keeps
 * it in _equipping_item and opens the toolbar window, then OnToolbarClicked equips it to the
 * chosen slot. TakeOver clears that state when the page is on top. Init must run before Open,
 * since it finds the panel and the toolbar.
 */
#include "screens/inventory_gui.h"

#include <algorithm>

#include "crafting/buff_definition.h"
#include "crafting/player_buff.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/perk_definition.h"
#include "data/inventory.h"
#include "engine/render/camera.h"
#include "environment/sound/sounds.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/bubbles/tooltip.h"
#include "gui/button_tips.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/hud/toolbar_gui.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "screens/equip_to_toolbar_gui.h"
#include "screens/inventory_panel_gui.h"
#include "screens/perk_buff_item_gui.h"
#include "world/world_game_object.h"

using namespace ExtentionTools;

TYPE(InventoryGUI::ToolbeltSlot);
TYPE(InventoryGUI, GamePageGUI);

namespace {

// The player must exist, as the pointer is not checked.
WorldGameObject& Player() { return *MainGame::me->player; }

// The checks below begin with this one, so that they may read the item and its definition after
// it.
bool IsThing(const ItemPtr& item) { return item && item->IsNotEmpty() && item->definition(); }

// Needs an item that is not null, so callers put IsThing or CanBeUsedNow before it.
bool IsBroken(const ItemPtr& item) { return item->durability_state() == Item::DurabilityState::Broken; }

// The belt is the player's secondary inventory, a list apart from the bag.
bool IsOnToolbelt(const ItemPtr& item) { return Contains(Player().data()->secondary_inventory, item); }

bool ItemIsEquipped(const ItemPtr& item) { return item->is_equipped() || IsOnToolbelt(item); }

// What can be used again at once.
bool GoesOnToolbar(const ItemDefinition& definition) {
    // A usable item with a cooldown expression fails here. OnItemEquip then puts it on as gear, if
    // it has an equipment type.
    return definition.can_be_used && !definition.cooldown.has_expression();
}

bool CanBeEquipped(const ItemPtr& item) {
    return IsThing(item) && !IsBroken(item) &&
           (GoesOnToolbar(*item->definition()) ||
            item->definition()->equipment_type() != EquipmentType::None);
}

// An item on the belt does not count as usable from this page. Neither does one that is fully
// grayed: a value of 0 passes, 1 does not.
bool CanBeUsedNow(const ItemPtr& item) {
    return IsThing(item) && item->definition()->can_be_used && !IsOnToolbelt(item) &&
           item->GetGrayedCooldownPercent() < 1;
}

bool CanBeDestroyed(const ItemPtr& item) {
    return IsThing(item) && !item->definition()->player_cant_throw_out;
}

}  // namespace

void InventoryGUI::Init() {
    const Callback<> on_over(this, &InventoryGUI::UpdateButtonTips);
    _inventory_panel = object().GetComponentInChildren<InventoryPanelGUI>(engine::Among::All);
    _inventory_panel->Init();
    // The same callback goes in first and last, so both events refresh the button tips.
    _inventory_panel->SetCallbacks(on_over, {this, &InventoryGUI::OnItemOut},
                                   {this, &InventoryGUI::OnItemPressed}, on_over);

    _toolbar = object().GetComponentInChildren<ToolbarGUI>(engine::Among::All);
    _toolbar->Init();
    // The toolbar of this page and that of the toolbar window report to the same handler.
    // _equipment_state tells it whether a click picks up or puts down.
    _toolbar->keyboard->SetClickCallback({this, &InventoryGUI::OnToolbarClicked});

    toolbelt_widget->Init();
    toolbelt_widget->SetCallbacks({this, &InventoryGUI::OnToolbeltItemOver}, nullptr,
                                  {this, [](InventoryGUI& self, BaseItemCellGUI& cell) {
                                       // OnItemPressed reads the panel's selection, so the pressed
                                       // cell has to become the selection first.
                                       self.OnToolbeltItemOver(cell);
                                       self.OnItemPressed();
                                   }});
    // The templates stay hidden and only serve AddEntry to copy from.
    Deactivate(perk_buff_item_template);
    Deactivate(perk_buff_separator_template);
    BaseGUI::Init();
}

void InventoryGUI::Open() {
    BaseGUI::Open();
    _inventory_panel->Open(Player().GetMultiInventory());
    RedrawToolbelt();
    RedrawBuffsAndPerks();
    // Comes last, so that the gamepad is set up on a page whose list rows already exist.
    TakeOver();
}

void InventoryGUI::Hide(bool play_hide_sound) {
    if (is_shown()) {
        _inventory_panel->Hide();
        TooltipBubbleGUI::ChangeAvaibility(false);
    }
    BaseGUI::Hide(play_hide_sound);
}

void InventoryGUI::OnAboveWindowClosed() {
    // The window above may have changed the items or the toolbar, so everything is drawn anew
    // before the page takes over.
    Redraw();
    InitPlatformDependentStuff();
    TakeOver();
}

// Also forgets an item whose way to the toolbar was broken off, so the next click on a slot picks
// up instead of putting down.
void InventoryGUI::TakeOver() {
    _equipment_state = EquipmentState::None;
    _equipping_item = nullptr;
    if (for_gamepad()) _inventory_panel->InitGamepad(gamepad_controller());
    TooltipBubbleGUI::ChangeAvaibility(true);
    // On a gamepad the slots are chosen in the toolbar window, so the page's own toolbar is
    // neither shown nor redrawn.
    SetActive(_toolbar, !for_gamepad());
    if (!for_gamepad()) _toolbar->Redraw();
}

// ---- Drawing ----

void InventoryGUI::Redraw() {
    _inventory_panel->Redraw();
    RedrawToolbelt();
    if (!for_gamepad()) _toolbar->Redraw();
    UpdateButtonTips();
}

void InventoryGUI::RedrawAndPointAgain() {
    // Using an item may have closed the page, and then there is nothing to point at.
    if (!is_shown()) return;
    TooltipsManager::HideCurrentTooltip();
    Redraw();
    // The cell under the pointer may hold another item now, or none, so the selection is taken
    // again after drawing.
    _inventory_panel->UpdateSelection();
}

void InventoryGUI::RedrawToolbelt() {
    for (const ToolbeltSlot& slot : toolbelt_items)
        slot.item->DrawItem(Player().GetItemFromToolbelt(slot.type));
    toolbelt_widget->UpdateItemsCallbacksAndStuff(0, 1);
}

void InventoryGUI::RedrawBuffsAndPerks() {
    // The exchange leaves _list_rows empty before the old rows are destroyed, so the new ones
    // gather in a fresh list.
    for (const auto& row : std::exchange(_list_rows, {})) DestroyRow(*row);
    const GameSave& save = *MainGame::me->save;

    // True until the current part of the list has an entry. It decides both on the separator and
    // on the text for an empty part.
    bool none = true;
    for (const Shared<PlayerBuff>& buff : save.buffs) {
        const Def<BuffDefinition> definition = buff->definition();
        if (definition && !definition->is_hidden)
            AddEntry(*go_no_buffs, std::exchange(none, false)).Draw(buff);
    }
    // With two visible buffs, the first AddEntry gets true and the second false, so one separator
    // stands between them. Here the exchange hands out false, which hides go_no_buffs, and sets
    // true again for the perks.
    go_no_buffs->SetActive(std::exchange(none, true));

    for (const std::string& id : save.unlocked_perks) {
        const auto perk = GameBalance::me()->GetData<PerkDefinition>(id);
        if (perk && perk->show) AddEntry(*go_no_perks, std::exchange(none, false)).Draw(*perk);
    }
    go_no_perks->SetActive(none);
    table_perks_buffs->Reposition();
    // The rows are new objects, so the gamepad has to learn them. This is left out under another
    // window, which has the focus then.
    if (for_gamepad() && is_shown_and_top()) _inventory_panel->InitGamepad(gamepad_controller());
}

PerkBuffItemGUI& InventoryGUI::AddEntry(const engine::SceneObject& before, bool first) {
    const auto add = [&](const Ref<engine::SceneObject>& row_template) -> engine::SceneObject& {
        engine::SceneObject& row = *_list_rows.emplace_back(Copy(row_template));
        // The row takes the place of the closing object and pushes it down. If that stands at 3,
        // the first entry gets 3, then a separator 4 and the second entry 5, so the order of the
        // calls is kept.
        row.SetSiblingIndex(before.sibling_index());
        return row;
    };
    if (!first) add(perk_buff_separator_template);
    const engine::SceneObject& entry = add(&perk_buff_item_template->object());
    // The focus comes here only to read, and to scroll.
    entry.GetComponent<GamepadNavigationItem>()->SetCallbacks({this,
                                                               [](InventoryGUI& self) {
                                                                   // Without a selected item the tips for use, equip
                                                                   // and destroy are printed as not available.
                                                                   self._inventory_panel->ClearSelection();
                                                                   self.UpdateButtonTips();
                                                               }},
                                                              nullptr, nullptr);
    return *entry.GetComponent<PerkBuffItemGUI>();
}

void InventoryGUI::UpdateButtonTips() {
    if (!for_gamepad()) return;
    // An item in a storage counts as none here, so its tips are off.
    const ItemPtr item = own_selected_item();
    button_tips()->Print(
        {GameKeyTip::Select("use", CanBeUsedNow(item) && !IsBroken(item)),
         GameKeyTip::Option1(item && ItemIsEquipped(item) ? "unequip" : "equip", CanBeEquipped(item)),
         GameKeyTip::Option2("destroy", CanBeDestroyed(item)), GameKeyTip::Close()},
        "\n");
}

// ---- The selected item ----

const ItemPtr& InventoryGUI::selected_item() const { return _inventory_panel->selected_item(); }

// Gives null for an item in a storage, which the checks on use and destruction then refuse.
ItemPtr InventoryGUI::own_selected_item() const { return IsOwn(selected_item()) ? selected_item() : nullptr; }

bool InventoryGUI::IsOwn(const ItemPtr& item) const {
    // Passing this check means that the item has a definition, which callers rely on. The first
    // widget of the panel is taken as the player's bag, so it has to exist.
    if (!IsThing(item) || _inventory_panel->widgets().empty()) return false;
    return IsOnToolbelt(item) ||
           Contains(_inventory_panel->widgets().front()->inventory_item->inventory, item);
}

glm::vec3 InventoryGUI::head_pos() const {
    // The page and the world have different cameras, so the point goes through the screen: from
    // the page to pixels, and from there into the world at height 0.
    const glm::vec2 on_screen = MainGame::me->gui_cam->WorldToScreen(head_pos_tf->position());
    return {MainGame::me->world_cam->ScreenToWorld(on_screen), 0};
}

bool InventoryGUI::IsToolbeltItemFocused(ItemPtr& item) const {
    for (const ToolbeltSlot& slot : toolbelt_items) {
        // When no cell has the focus, the caller's item is left as it was.
        if (!slot.item->gamepad_item()->is_focused()) continue;
        item = slot.item->item();
        return true;
    }
    return false;
}

BubbleWidgetTouchActions::ActionsStateStruct InventoryGUI::GetSelectedItemActionStates(
    const ItemPtr& item) const {
    // The default struct answers for an item that is not the player's, and keeps the next line
    // from reading a missing definition.
    if (!IsOwn(item)) return {};
    return {IsOnToolbelt(item), CanBeDestroyed(item), CanBeEquipped(item), item->definition()->can_be_used};
}

void InventoryGUI::OnItemOut() {
    // While the context menu is open, its cell stays highlighted even though the pointer has left
    // it.
    if (_context_menu_target_item) _context_menu_target_item->SetVisualyOveredState(true);
}

void InventoryGUI::OnToolbeltItemOver(BaseItemCellGUI& cell) {
    _inventory_panel->UpdateSelectionToToolbelt(cell);
    UpdateButtonTips();
}

void InventoryGUI::OnItemPressed() {
    // A tap of a finger does nothing here; touch has its own actions, such as OnUseTouch and
    // OnEquipTouch.
    if (!IsLastClickByFinger()) OnItemPressedItem(selected_item());
}

// Takes the item by value, because selected_item gives a reference into the panel, and its
// selection can change while this runs.
void InventoryGUI::OnItemPressedItem(ItemPtr item) {
    if (!IsOwn(item)) return;
    if (!for_gamepad() && VornInput::GetKeyDown(GameKey::RightClick)) return ShowContextMenu(item);
    OnItemEquip(item);
}

void InventoryGUI::ShowContextMenu(const ItemPtr& item) {
    const auto menu = Shared<BubbleWidgetDataOptions>::Make();
    // Use and equip are listed even when they cannot be done, with the condition passed along.
    // Destroy is left out then.
    if (!IsOnToolbelt(item)) menu->AddOption("use", {this, &InventoryGUI::UseItem}, CanBeUsedNow(item));
    menu->AddOption(CanBeEquipped(item) && ItemIsEquipped(item) ? "unequip" : "equip",
                    {this, [item](InventoryGUI& self) { self.OnItemEquip(item); }}, CanBeEquipped(item));
    if (CanBeDestroyed(item)) menu->AddOption("destroy", {this, &InventoryGUI::OnDestroyItem});

    ContextMenuBubbleGUI::Show(
        menu, {this, [](InventoryGUI& self) {
                   // The target is emptied first, so OnItemOut no longer puts the highlight back.
                   if (const auto cell = std::exchange(self._context_menu_target_item, nullptr))
                       cell->SetVisualyOveredState(false);
               }});
    // Set only after Show. If Show closes an earlier menu, that menu's callback clears the old
    // cell and not this one.
    _context_menu_target_item = _inventory_panel->selected_item_gui();
}

void InventoryGUI::OnItemEquip(ItemPtr item) {
    if (!IsOwn(item) || !CanBeEquipped(item)) return;
    // An item for the toolbar still needs a slot, so it is only picked up here and equipped later.
    if (GoesOnToolbar(*item->definition())) return StartEquipment(item, true);

    // Read before the change, since both the sound and the direction depend on the old state.
    const bool equipped = ItemIsEquipped(item);
    Sounds::OnToolEquip(!equipped);
    equipped ? Player().UnEquipItem(item) : Player().EquipItem(item);
    RedrawAndPointAgain();
}

void InventoryGUI::UseItem() {
    const ItemPtr item = own_selected_item();
    if (!CanBeUsedNow(item)) return;
    if (item->definition()->close_inv_on_use) {
        // Closes the whole window before the item takes effect, and needs no redraw after it. The
        // local copy keeps the item when the page lets go of it.
        GUIElements::me->game_gui->Hide();
        Player().UseItemFromInventory(item);
        return;
    }
    // With the page still open, the effect is given the place of the head on the page.
    Player().UseItemFromInventory(item, head_pos());
    RedrawAndPointAgain();
}

void InventoryGUI::OnDestroyItem() {
    const ItemPtr item = own_selected_item();
    if (!CanBeDestroyed(item)) return;
    // No tooltip shall cover the question. TakeOver allows them again when the page is back on
    // top.
    TooltipBubbleGUI::ChangeAvaibility(false);
    std::string name = item->definition()->GetItemName();
    // A stack of 5 is asked about with " (5)" after its name, a single item without a number.
    if (item->value > 1) name += engine::Join(" (", item->value, ")");
    // The item is captured, so the answer concerns the one that was asked about, whatever is
    // selected by then.
    GUIElements::me->dialog->OpenYesNo(KwL::L("destroy_question", name),
                                       {this, [item](InventoryGUI& self) { self.DestroyItem(item); }});
}

void InventoryGUI::DestroyItem(const ItemPtr& item) {
    // Checked again, since the answer comes later than the question and the item may have gone
    // meanwhile.
    if (!IsOwn(item) || !CanBeDestroyed(item)) return;
    if (IsOnToolbelt(item)) {
        // The belt is not part of the bag's inventory, so its entry is erased directly.
        std::erase(Player().data()->secondary_inventory.entries(), item);
    } else {
        _inventory_panel->widgets().front()->inventory_item->RemoveThisItem(item);
    }
    RedrawAndPointAgain();
}

bool InventoryGUI::OnPressedSelect() {
    // Without a gamepad the key is reported as not handled.
    if (!for_gamepad()) return false;
    UseItem();
    return true;
}

bool InventoryGUI::OnPressedOption1() {
    // The selection may lie in a storage; OnItemEquip refuses it then.
    OnItemEquip(selected_item());
    return true;
}

bool InventoryGUI::OnPressedOption2() {
    OnDestroyItem();
    return true;
}

// ---- Putting a thing on the toolbar ----

void InventoryGUI::StartEquipment(ItemPtr item, bool from_inventory) {
    _equipping_item = std::move(item);
    // Set before the toolbar window opens, because the clicks made there are read by this state.
    _equipment_state =
        from_inventory ? EquipmentState::StartedFromInventory : EquipmentState::StartedFromToolbar;
    TooltipsManager::HideCurrentTooltip();
    Sounds::PlaySound("gui_item_pickup");
    GUIElements::me->equip_to_toolbar->Open(_equipping_item, from_inventory);
}

void InventoryGUI::OnToolbarClicked(int index) {
    if (_equipment_state != EquipmentState::None) {
        // Equips before hiding. Once the page is on top again TakeOver drops the held item, so the
        // other order would equip nothing.
        EquipCurrentItem(index);
        return GUIElements::me->equip_to_toolbar->Hide();
    }
    // The save gives only an id, so a new item is made to stand for it while it is moved. A click
    // on an empty slot does nothing.
    const std::string id = MainGame::me->save->GetEquippedItem(index);
    if (!id.empty()) StartEquipment(Item::Make(id), false);
}

void InventoryGUI::EquipCurrentItem(int toolbar_index) {
    if (!_equipping_item) return;
    // The exchange lets go of the item first, so it cannot be equipped a second time.
    Player().EquipItem(std::exchange(_equipping_item, nullptr), toolbar_index);
    _equipment_state = EquipmentState::None;
    Redraw();
}

void InventoryGUI::OnEquipmentBackClicked() {
    // Picking up did not empty the slot, so this takes the item off the toolbar. It has to come
    // before Hide, after which _equipping_item may be cleared. An item from the bag just stays
    // there.
    if (_equipment_state == EquipmentState::StartedFromToolbar)
        MainGame::me->save->UnEquip(_equipping_item->id);
    GUIElements::me->equip_to_toolbar->Hide();
}
