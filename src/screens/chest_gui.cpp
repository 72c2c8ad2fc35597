/*
 * Runs a window in which stacks go between two inventory panels. Hovering a cell records its panel
 * in _last_selected_panel, and that field decides the direction of a move, the key tips and where
 * the gamepad pointer returns to. A press, the move buttons and the option key all meet in
 * MoveSelected, which works out the limit and gives Transfer a callback that leads to MoveItem.
 * Init has to come before Open, since it wires the panels to these handlers.
 */
#include "screens/chest_gui.h"

#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "engine/input/input.h"
#include "environment/sound/sounds.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/dialog_gui.h"
#include "gui/fitted_frame.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "screens/inventory_panel_gui.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

TYPE(ChestGUI, TransferGUI);
METHODS(ChestGUI, CustomMove1Pressed, OnCustomMultiplePressed);

namespace {

// The null test comes first, so the field may be passed before anything was hovered or after
// OnCustomItemOver has cleared it.
bool HasMovableSelection(const Ref<InventoryPanelGUI>& panel) {
    return panel && !panel->selected_widget_is_not_main() && !panel->selected_item_is_empty();
}

}  // namespace

void ChestGUI::Init() {
    for (const auto& side : {player_panel, chest_panel}) {
        side->Init();
        side->SetCallbacks({this, &ChestGUI::OnItemOver}, KeepMark(side), {this, &ChestGUI::OnItemSelect},
                           {this, &ChestGUI::OnCustomItemOver});
    }
    BaseGUI::Init();
}

void ChestGUI::Open(Ref<WorldGameObject> chest_obj) {
    // Tested before BaseGUI::Open, so a null chest never leaves a half-filled window on the
    // screen.
    if (!chest_obj) return LogError("Cannot open chest gui for null obj");
    BaseGUI::Open();
    HideTradeButtons();
    player_panel->Open(MainGame::me->player->GetMultiInventory({chest_obj}), 1);
    player_panel->SetGrayToNotMainWidgets();
    chest_panel->Open(chest_obj->GetMultiInventoryOfWGOWithoutWorldZone(), 2);
    FittedFrame::Fit(object());
    if (for_gamepad()) {
        PointAt(_last_selected_panel
                    ? _last_selected_panel->GetItemCellGuiForItem(_last_selected_panel->selected_item())
                    : nullptr);
    }
}

void ChestGUI::Hide(bool play_hide_sound) {
    // The base Hide runs even for a window that isn't shown; the panels are closed only if they
    // were opened with it.
    if (is_shown()) {
        player_panel->Hide();
        chest_panel->Hide();
    }
    BaseGUI::Hide(play_hide_sound);
}

// What goes to the chest comes from the player, so panel(to_chest) is the source of a move and
// panel(!to_chest) its target.
InventoryPanelGUI& ChestGUI::panel(bool players) const { return players ? *player_panel : *chest_panel; }

int ChestGUI::GetMaxMoveCount(const ItemPtr& item, bool to_chest) const {
    // The smaller of stock and room: 12 in the source and room for 5 in the target give 5.
    // OnlyFirst keeps the zone's other storages out of the stock.
    return std::min(panel(to_chest).multi_inventory()->GetTotalCount(item->id, MultiInventory::OnlyFirst),
                    panel(!to_chest).multi_inventory()->CanAddCount(item->id));
}

void ChestGUI::MoveItem(ItemPtr item, int count, bool to_chest) {
    Sounds::PlaySound("item_put");
    InventoryPanelGUI& from = panel(to_chest);
    // A refusal has moved nothing, so there is nothing to equip, check or redraw.
    if (!from.multi_inventory()->MoveItemTo(*panel(!to_chest).multi_inventory(), item, count, true)) return;
    if (!to_chest) {
        // What has arrived is a copy.
        WorldGameObject& player = *MainGame::me->player;
        if (const ItemPtr arrived = player.data()->GetLastItem(item->id))
            player.TryEquipPickupedDrop(arrived, false);
        // It has been found before, but a task may wait for it to be in the bag.
        MainGame::me->save->quests->CheckKeyQuests("inventory_change");
    }
    player_panel->Redraw();
    chest_panel->Redraw();
    HideTradeButtons();
    // Comes after the redraws, when the source cell may hold fewer things or none.
    from.UpdateSelection();
}

void ChestGUI::MoveSelected(Amount amount) {
    if (!HasMovableSelection(_last_selected_panel)) return;
    const ItemPtr item = _last_selected_panel->selected_item();
    const bool to_chest = _last_selected_panel == player_panel;
    const int limit = GetMaxMoveCount(item, to_chest);
    // Only taking has a message for a limit of 0; in the other direction the 0 goes on to
    // Transfer.
    if (!to_chest && limit == 0) return GUIElements::me->dialog->OpenOK("full_bag_bubble");
    // Item and direction are captured by value, so hovering something else before the count is
    // known doesn't change what moves.
    Transfer(item->id, limit, amount,
             {this, [item, to_chest](ChestGUI& self, int count) { self.MoveItem(item, count, to_chest); }});
}

void ChestGUI::OnItemSelect() {
    // Run first so that the panel of the pressed cell is recorded even if no hover came before the
    // press.
    OnItemOver();
    // A press by finger stops after selecting; the buttons that OnItemOver has shown are left to
    // do the move.
    if (IsLastClickByFinger() || !HasMovableSelection(_last_selected_panel)) return;
    const Def<ItemDefinition>& definition = _last_selected_panel->selected_item()->definition();
    // Things that don't stack, or have no definition, go one at a time whatever AmountOfPress
    // would say.
    MoveSelected(definition && definition->stack_count != 1 ? AmountOfPress() : Amount::One);
}

void ChestGUI::OnItemOver() {
    // The callback carries no argument, so the panel is read from a static pointer, which must be
    // set before this runs.
    _last_selected_panel = *InventoryPanelGUI::last;
    const bool players = _last_selected_panel == player_panel;
    // Leaves one selection in the whole window, so buttons and tips speak of the same item.
    panel(!players).ClearSelection();
    const bool movable = HasMovableSelection(_last_selected_panel);
    ShowMoveButtons(movable && players, movable && !players);
    RedrawTips();
}

void ChestGUI::OnCustomItemOver() {
    // With no panel recorded, MoveSelected does nothing and RedrawTips prints an empty list.
    _last_selected_panel = nullptr;
    RedrawTips();
}

void ChestGUI::RedrawTips() {
    if (!_last_selected_panel || _last_selected_panel->selected_widget_is_not_main()) return PrintTips({});
    const bool to_chest = _last_selected_panel == player_panel;
    const bool selected = !_last_selected_panel->selected_item_is_empty();
    const char* word = to_chest ? "put" : "take";
    std::vector<GameKeyTip> tips{GameKeyTip::Select(word, selected), GameKeyTip::Close()};
    // At a limit of 1 this tip would offer the same as Select. Otherwise it goes between Select
    // and Close.
    if (selected && GetMaxMoveCount(_last_selected_panel->selected_item(), to_chest) > 1) {
        tips.insert(tips.begin() + 1, GameKeyTip::Option1(KwL::L(word) + " 1", true, true, false));
    }
    PrintTips(tips);
}

void ChestGUI::OnAboveWindowClosed() {
    PointAt(_last_selected_panel ? _last_selected_panel->selected_item_gui() : nullptr);
}

bool ChestGUI::OnPressedOption1() {
    // The result is true even when there was nothing to move.
    MoveSelected(Amount::One);
    return true;
}

void ChestGUI::Update() {
    BaseGUI::Update();
    // Tab is ignored while another window, such as the full bag message, lies on top.
    if (is_shown_and_top() && engine::Input::WentDown(engine::Key::Tab)) OnClosePressed();
}
