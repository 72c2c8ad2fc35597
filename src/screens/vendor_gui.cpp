/*
 * Runs a trade between four places: the player's goods, the vendor's goods and an offer for each
 * side. Select notes the place and item, MoveSelected works out how many can go, and Move carries
 * them into the side's offer or back and redraws. FinishOffer settles the trade, while ResetOrder
 * returns both offers to their owners. `trading` exists from Open to Hide, and code that may run
 * after Hide, such as Move, has to test it first.
 */
#include "screens/vendor_gui.h"

#include <cmath>

#include <algorithm>

#include "crafting/give_back.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/inventory.h"
#include "data/trading.h"
#include "data/vendor.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/sound/sounds.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/dialog_gui.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"
#include "screens/inventory_panel_gui.h"
#include "world/world_game_object.h"

using ExtentionTools::SetActive;

TYPE(VendorGUI, TransferGUI);
METHODS(VendorGUI, FinishOffer, ResetOrderAndRedraw, OnCustomMove1Pressed, OnCustomMoveMultiplePressed);

namespace {

// The groups of the gamepad's focus.
enum Group { PLAYER = 1, VENDOR, OFFERS };

// The headings of the two offers, and of the money that goes with them.
constexpr const char *PLAYER_GIVES = ">>> Your offer >>>", *PLAYER_GETS = "<<< Vendor's offer <<<";

// The widget and the returned inventory share one view, so what is drawn and what GoodsAt counts
// are the same goods.
Shared<MultiInventory> OpenOffer(InventoryWidget& widget, const ItemPtr& offer, const char* name) {
    offer->SetInventorySize(VendorGUI::OFFER_SIZE);
    const auto view = Shared<Inventory>::Make(offer, name);
    widget.Open(view, OFFERS);
    return Shared<MultiInventory>::Make(view);
}

// The offer is emptied in the same step, so goods can be handed back without walking a list that
// changes, and a second call returns nothing.
std::vector<ItemPtr> TakeAll(const ItemPtr& offer) { return std::exchange(offer->inventory.entries(), {}); }

}  // namespace

void VendorGUI::Init() {
    const auto bind_panel = [&](const Ref<InventoryPanelGUI>& panel, Place place) {
        const Callback<> select(
            this, [panel, place](VendorGUI& self) { self.Select(place, panel->selected_item_gui()); });
        panel->Init();
        panel->SetCallbacks(select, KeepMark(panel),
                            {this,
                             [select](VendorGUI& self) {
                                 // Selecting comes first, since MoveSelected works on the selected
                                 // place and item. A finger's press ends there, and the move
                                 // buttons do the rest.
                                 select();
                                 if (!IsLastClickByFinger()) self.MoveSelected(AmountOfPress());
                             }},
                            select);
    };
    const auto bind_offer = [&](InventoryWidget& offer, Place place) {
        const Callback<BaseItemCellGUI&> select(
            this, [place](VendorGUI& self, BaseItemCellGUI& cell) { self.Select(place, &cell); });
        offer.Init();
        // The offers have no move buttons, so here a finger's press moves goods as well.
        offer.SetCallbacks(select, nullptr, {this, [select](VendorGUI& self, BaseItemCellGUI& cell) {
                                                 select(cell);
                                                 self.MoveSelected(AmountOfPress());
                                             }});
    };
    bind_panel(player_panel, Place::Player);
    bind_panel(vendor_panel, Place::Vendor);
    bind_offer(*player_offer_widget, Place::PlayerOffer);
    bind_offer(*vendor_offer_widget, Place::VendorOffer);
    BaseGUI::Init();
}

void VendorGUI::Open(Ref<WorldGameObject> vendor_obj) {
    // A trade that is still open is ended first, so that its offers go back before `trading` is
    // replaced.
    if (is_shown()) Hide(false);
    if (!vendor_obj->vendor())
        return LogError("Can not open VendorGUI: vendor of ", vendor_obj->obj_id, " is null!");
    BaseGUI::Open();
    trading = Shared<Trading>::Make(vendor_obj);
    // Hide keeps `_selected_item`, so opening the same vendor again can point at the same kind of
    // item. With another vendor it is forgotten.
    if (std::exchange(_vendor_obj, vendor_obj) != vendor_obj) _selected_item = nullptr;
    SmartAudioEngine::me()->OnStartNPCInteraction(vendor_obj->obj_def);

    HideTradeButtons();
    _player_offer = OpenOffer(*player_offer_widget, trading->player_offer, PLAYER_GIVES);
    _vendor_offer = OpenOffer(*vendor_offer_widget, trading->trader->cur_offer, PLAYER_GETS);
    player_panel->Open(trading->player_inventory, PLAYER);
    player_panel->SetGrayToNotMainWidgets();
    player_panel->panel_title->SetText(KwL::L("player_inventory"));
    SetPicture(player_panel->spr_head, "000_hed_down");
    vendor_panel->panel_title->SetText(KwL::L(vendor_obj->obj_id));
    SetPicture(vendor_panel->spr_head, vendor_obj->GetHeadSprite());
    // This comes after the offers and the player's panel are open, because its Redraw draws all
    // four.
    OpenVendorPanel();
    if (for_gamepad()) PointAt(CellOfSelectedKind());
}

void VendorGUI::OpenVendorPanel() {
    // The panel shows `drawing_inventory`, whereas GoodsAt moves goods in `inventory`. After a
    // finished or cancelled offer the panel is opened anew, while a single Move only redraws it.
    vendor_panel->Open(trading->trader->drawing_inventory, VENDOR, 0, true);
    Redraw();
}

void VendorGUI::OnClosePressed() {
    // `trading` is tested first because is_offer_empty reads through it. The question comes only
    // when goods lie in an offer.
    if (!trading || is_offer_empty()) return Hide();
    GUIElements::me->dialog->OpenYesNo("cancel_offer", {this, [](VendorGUI& self) { self.Hide(); }});
}

void VendorGUI::Hide(bool play_hide_sound) {
    // A second Hide finds `trading` null and skips the clean-up. ResetOrder must run before it is
    // cleared, as it needs both offers.
    if (trading) {
        ResetOrder();
        trading = nullptr;
        _selected_item_gui = nullptr;
        player_panel->Hide();
        vendor_panel->Hide();
        player_offer_widget->Hide();
        vendor_offer_widget->Hide();
        SmartAudioEngine::me()->OnEndNPCInteraction(_vendor_obj ? _vendor_obj->obj_def : nullptr);
    }
    BaseGUI::Hide(play_hide_sound);
}

// ---- Drawing ----

void VendorGUI::Redraw() {
    const Shared<Vendor> vendor = trading->trader;
    player_panel->Redraw();
    player_panel->FilterItems([vendor](const ItemPtr& item) {
        return item->IsNotEmpty() && vendor->CanBuyItem(item, true) ? ItemFilterResult::Active
                                                                    : ItemFilterResult::Inactive;
    });
    vendor_panel->Redraw();
    vendor_panel->FilterItems([vendor](const ItemPtr& item) {
        // Empty cells are hidden on the vendor's side, but only made inactive on the player's.
        if (item->IsEmpty()) return ItemFilterResult::Hide;
        return vendor->CanSellItem(item, true) ? ItemFilterResult::Active : ItemFilterResult::Inactive;
    });
    player_offer_widget->Redraw();
    vendor_offer_widget->Redraw();
    DrawPrices();
    // Goods in either offer are enough to cancel, while confirming also needs a trade that can be
    // accepted.
    btn_confirm->SetUsable(!is_offer_empty() && trading->CanAcceptOffer());
    btn_cancel->SetUsable(!is_offer_empty());
}

void VendorGUI::DrawPrices() {
    const Shared<Trading> trade = trading;
    const InventoryWidget::ItemPriceDelegate sold = [trade](const ItemPtr& item, int more) {
        return trade->GetSingleItemCostInPlayerInventory(item, more);
    };
    const InventoryWidget::ItemPriceDelegate bought = [trade](const ItemPtr& item, int more) {
        return trade->GetSingleItemCostInTraderInventory(item, more);
    };
    // These offsets price the next single item to leave each place, and agree with PriceOf for a
    // count of 1: 1 for the player's goods and the vendor's offer, 0 for the other two.
    player_panel->UpdatePrices(sold, 1);
    player_offer_widget->UpdatePrices(sold, 0);
    vendor_panel->UpdatePrices(bought, 0);
    vendor_offer_widget->UpdatePrices(bought, 1);

    const float balance = trade->GetTotalBalance();
    Trading::DrawMoneyOnLabel(player_panel->money_label, trade->player_money(), true);
    Trading::DrawMoneyOnLabel(vendor_panel->money_label, trade->trader->cur_money(), true);
    std::string result;
    // A full bag hides the balance. Otherwise a balance of -12 shows the player's heading with 12,
    // and a balance of 0 leaves the text empty, which picks the background without a price.
    if (!trade->HasRoomInBag()) {
        result = KwL::L("full_bag_bubble");
    } else if (balance != 0) {
        result = KwL::L(balance > 0 ? PLAYER_GETS : PLAYER_GIVES) + " " +
                 Trading::FormatMoney(std::abs(balance), false, true);
    }
    result_money->SetText(result);
    SetActive(_background_has_price, !result.empty());
    SetActive(_background_no_price, result.empty());
}

void VendorGUI::RedrawTips() {
    std::vector<GameKeyTip> tips{GameKeyTip::Option2("finish offer", !is_offer_empty()), GameKeyTip::Close()};
    if (_selected_item_gui) {
        const bool movable = MovableCount() > 0;
        // These go in front of the tips for finishing and closing. When nothing can move they are
        // still listed, but as unavailable.
        tips.insert(tips.begin(), {GameKeyTip::Select("put", movable),
                                   GameKeyTip::Option1(KwL::L("put") + " 1", movable, true, false)});
    }
    PrintTips(tips);
}

// ---- Selecting ----

void VendorGUI::Select(Place place, Ref<BaseItemCellGUI> cell) {
    if (place != Place::Player) player_panel->ClearSelection();
    if (place != Place::Vendor) vendor_panel->ClearSelection();
    _selected_place = place;
    // The new cell is stored before the old one gets OnOut, so the selection is already the new
    // one by then. Selecting the same cell again sends no OnOut.
    const Ref<BaseItemCellGUI> last_cell = std::exchange(_selected_item_gui, cell);
    if (last_cell && last_cell != cell) last_cell->OnOut();
    // The item must be set before the buttons and tips, since has_selection and MovableCount read
    // it.
    _selected_item = cell ? cell->item() : nullptr;
    ShowMoveButtons(has_selection() && place == Place::Player, has_selection() && place == Place::Vendor);
    RedrawTips();
}

bool VendorGUI::has_selection() const {
    // A cell that the filters made inactive does not count, so goods that cannot be traded are
    // never movable.
    return _selected_item_gui && !_selected_item_gui->is_inactive_state() && _selected_item &&
           _selected_item->IsNotEmpty();
}

Ref<BaseItemCellGUI> VendorGUI::CellOfSelectedKind() const {
    // Only the two panels are searched. The comparison relies on the offers coming after Player
    // and Vendor in Place.
    if (!_selected_item || _selected_item->IsEmpty() || _selected_place > Place::Vendor) return nullptr;
    // What was selected may have gone, so the kind decides.
    InventoryPanelGUI& panel = _selected_place == Place::Player ? *player_panel : *vendor_panel;
    return panel.GetItemCellGuiForItem(panel.multi_inventory()->GetItem(_selected_item->id));
}

void VendorGUI::RestoreFocus() {
    if (!trading) return;
    HideTradeButtons();
    const Ref<BaseItemCellGUI> cell = _selected_item_gui;
    // After a move the cell may be switched off or hold something else. The focus then goes to a
    // cell of the same kind, or to the default if there is none.
    const bool stays =
        cell && cell->object().active() && InventoryPanelGUI::StaysChosen(cell, _selected_item);
    PointAt(stays ? cell : CellOfSelectedKind());
}

// ---- Moving goods ----

MultiInventory& VendorGUI::GoodsAt(Place place) const {
    if (place == Place::Player) return *trading->player_inventory;
    if (place == Place::Vendor) return *trading->trader->inventory;
    return place == Place::PlayerOffer ? *_player_offer : *_vendor_offer;
}

Item& VendorGUI::DestinationOf(Place from) const {
    if (from == Place::Player) return *trading->player_offer;
    if (from == Place::Vendor) return *trading->trader->cur_offer;
    // Goods from an offer return to the first inventory of their own side, which therefore must
    // have at least one.
    return *GoodsAt(from == Place::PlayerOffer ? Place::Player : Place::Vendor).all().at(0)->data();
}

bool VendorGUI::is_offer_empty() const {
    return trading->player_offer->inventory.empty() && trading->trader->cur_offer->inventory.empty();
}

int VendorGUI::MovableCount() const {
    if (!has_selection()) return 0;
    const std::string& id = _selected_item->id;
    // The whole kind counts, not only the selected stack. With 12 at the source and room for 5,
    // the result is 5.
    return std::min(GoodsAt(_selected_place).GetTotalCount(id),
                    DestinationOf(_selected_place).CanAddCount(id, true));
}

void VendorGUI::MoveSelected(Amount amount) {
    const int limit = MovableCount();
    if (limit == 0) return;
    // The place and item are copied because the count may be chosen later, when the selection
    // could be another.
    const Place from = _selected_place;
    const ItemPtr item = _selected_item;
    Transfer(
        item->id, limit, amount,
        {this, [from, item](VendorGUI& self, int count) { self.Move(from, item, count); }},
        {this, [from, item](VendorGUI& self, int count) { return self.PriceOf(from, item->id, count); }});
}

void VendorGUI::Move(Place from, const ItemPtr& item, int count) {
    // The count window may answer after this one was hidden, hence the test of `trading`. A move
    // that fails leaves the drawing as it is.
    if (!trading || !GoodsAt(from).MoveItemTo(DestinationOf(from), item, count)) return;
    trading->trader->ArrangePages();
    Sounds::PlaySound("item_put");
    Redraw();
    // While another window lies on top, the focus is not taken from it.
    if (is_shown_and_top()) RestoreFocus();
}

float VendorGUI::PriceOf(Place from, const std::string& item_id, int count) const {
    // The steps of the price run up from 1 or end at 0, depending on the place. For a count of 3,
    // the player's goods and the vendor's offer sum steps 1 to 3, and the other two sum -2 to 0.
    if (from == Place::Player) return trading->SumCostsInPlayerInventory(item_id, 1, count);
    if (from == Place::PlayerOffer) return trading->SumCostsInPlayerInventory(item_id, 1 - count, 0);
    if (from == Place::Vendor) return trading->SumCostsInTraderInventory(item_id, 1 - count, 0);
    return trading->SumCostsInTraderInventory(item_id, 1, count);
}

void VendorGUI::FinishOffer() {
    if (is_offer_empty()) return;
    // The gamepad's key calls this without looking at the confirm button, so the conditions are
    // tested here again.
    if (!trading->CanAcceptOffer()) {
        LogInfo("Can not accept offer!");
        return GUIElements::me->dialog->OpenOK("cant_accept_offer");
    }
    trading->DoAcceptOffer(false);
    Sounds::PlaySound("coins_sound");
    // The trade has changed the goods of both sides, so the vendor's panel is opened anew before a
    // cell is looked up for the focus.
    OpenVendorPanel();
    RestoreFocus();
}

// Changes only the goods and draws nothing, because Hide uses it too. The vendor's drawing
// inventory is filled last, so that it takes in what came back from the offer.
void VendorGUI::ResetOrder() {
    Vendor& vendor = *trading->trader;
    if (trading->player) GiveBack::ToPlayer(TakeAll(trading->player_offer), *trading->player);
    for (const ItemPtr& item : TakeAll(vendor.cur_offer)) vendor.inventory->AddItem(item);
    vendor.FillDrawingMultiInventory();
}

void VendorGUI::ResetOrderAndRedraw() {
    Sounds::OnGUIClick();
    ResetOrder();
    OpenVendorPanel();
    RestoreFocus();
}

bool VendorGUI::OnPressedSelect() {
    // Without a gamepad the press is reported as not handled, since clicks on cells already move
    // goods.
    if (!for_gamepad()) return false;
    MoveSelected(Amount::Chosen);
    return true;
}

bool VendorGUI::OnPressedOption1() {
    // This skips the count window, and the press counts as handled even when nothing could move.
    MoveSelected(Amount::One);
    return true;
}

bool VendorGUI::OnPressedOption2() {
    FinishOffer();
    return true;
}
