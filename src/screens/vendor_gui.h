#pragma once

#include "data/item_ptr.h"
#include "screens/transfer_gui.h"

class InventoryWidget;
class MultiInventory;
class Trading;
class WorldGameObject;

// A trade: the player's goods on the left, the vendor's on the right, and between them what each side offers.
// Offered goods are out of their inventories until the offer is accepted, or go back when it is not. The
// clock stands meanwhile, the world does not.
class VendorGUI : public TransferGUI {
public:
    static constexpr int OFFER_SIZE = 6;

    Ref<InventoryPanelGUI> vendor_panel;
    Ref<InventoryWidget> player_offer_widget, vendor_offer_widget;
    Ref<engine::Label> result_money;
    Ref<engine::Button> btn_confirm, btn_cancel;

    Shared<Trading> trading;  // while it is open

    void Init() override;
    void Open(Ref<WorldGameObject> vendor_obj);
    void Hide(bool play_hide_sound = true) override;
    void Redraw();

    void FinishOffer();
    void ResetOrderAndRedraw();
    void OnCustomMove1Pressed() { MoveSelected(Amount::One); }
    void OnCustomMoveMultiplePressed() { MoveSelected(Amount::Chosen); }
    // Asks first when something is on offer.
    void OnClosePressed() override;
    bool StopsClock() const override { return true; }
    void OnAboveWindowClosed() override { RestoreFocus(); }

    bool OnPressedSelect() override;
    bool OnPressedOption1() override;
    bool OnPressedOption2() override;

private:
    enum class Place { Player, Vendor, PlayerOffer, VendorOffer };

    MultiInventory& GoodsAt(Place place) const;
    // Where goods go from there.
    Item& DestinationOf(Place from) const;
    bool is_offer_empty() const;

    void Select(Place place, Ref<BaseItemCellGUI> cell);
    bool has_selection() const;
    Ref<BaseItemCellGUI> CellOfSelectedKind() const;
    // How many of the selected kind can move.
    int MovableCount() const;
    void MoveSelected(Amount amount);
    void Move(Place from, const ItemPtr& item, int count);
    float PriceOf(Place from, const std::string& item_id, int count) const;
    // Puts back all that is offered.
    void ResetOrder();

    void OpenVendorPanel();
    void DrawPrices();
    void RedrawTips();
    void RestoreFocus();

    Ref<engine::SceneObject> _background_has_price, _background_no_price;
    Shared<MultiInventory> _player_offer, _vendor_offer;
    Ref<WorldGameObject> _vendor_obj;  // of this opening, or of the last
    Place _selected_place = Place::Player;
    Ref<BaseItemCellGUI> _selected_item_gui;
    ItemPtr _selected_item;

    FIELDS(VendorGUI, vendor_panel, player_offer_widget, vendor_offer_widget, result_money, btn_confirm,
           btn_cancel, _background_has_price, _background_no_price)
};
