/*
 * Lets the player pick a count on a slider and hands it to the caller's callback. Init finds the
 * parts among the children and has to run before Open, which uses them unchecked. Open stores the
 * callbacks and fills the window; each change of the slider then redraws the total, and OnConfirm
 * reads the slider once more for the result.
 */
#include "screens/item_count_gui.h"

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/trading.h"
#include "foundation/text/kwl.h"
#include "gui/dialog_gui.h"
#include "gui/item_cell.h"
#include "gui/smart_slider.h"
#include "gui/widgets.h"

TYPE(ItemCountGUI, BaseGUI);
METHODS(ItemCountGUI, OnConfirm);

void ItemCountGUI::Init() {
    _dialog_buttons = object().GetComponentInChildren<DialogButtonsGUI>(engine::Among::All);
    _item_gui = object().GetComponentInChildren<BaseItemCellGUI>(engine::Among::All);
    _slider = object().GetComponentInChildren<SmartSlider>(engine::Among::All);
    _dialog_buttons->Init();
    _slider->Init();
    BaseGUI::Init();
}

void ItemCountGUI::Open(const std::string& item_id, int min, int max, Callback<int> on_confirm,
                        PriceCalculateDelegate price_calculate_delegate) {
    const auto definition = GameBalance::me()->GetData<ItemDefinition>(item_id);
    // Leaves before anything is stored or shown, so an unknown id doesn't disturb the callbacks of
    // an earlier call.
    if (!definition) return LogError("Cannot open ItemCountGUI because of null definition");
    _price_calculate_delegate = std::move(price_calculate_delegate);
    _on_confirm = std::move(on_confirm);
    // Asks the member, since the parameter has been moved from by now.
    const bool priced = static_cast<bool>(_price_calculate_delegate);

    BaseGUI::Open();
    _item_gui->DrawItem(item_id, 1);
    _item_gui->set_interaction_enabled(false);
    header_label->SetText(definition->GetItemName());
    window->SetHeight(priced ? height_with_price : height_without_price);
    // The lower bound is capped by the upper one: a min of 5 with a max of 3 gives the range 3 to
    // 3.
    _slider->Open(priced ? 1 : max, std::min(min, max), max,
                  {this, [](ItemCountGUI& self, int) { self.RedrawPrice(); }}, true, true);
    // Draws the first total without relying on the slider to report its starting value.
    RedrawPrice();
    OfferOptions();
}

void ItemCountGUI::OfferOptions() {
    _dialog_buttons->Set("ok", {this, &ItemCountGUI::OnConfirm}, for_gamepad() ? "back" : "",
                         {this, &ItemCountGUI::OnClosePressed});
    UpdateAllAnchors();
}

void ItemCountGUI::OnInputSourceChanged() {
    OfferOptions();
    BaseGUI::OnInputSourceChanged();
}

void ItemCountGUI::RedrawPrice() {
    // Clears the text, or the total of an earlier priced question would stay in sight.
    if (!_price_calculate_delegate) return price->SetText("");
    const float total = _price_calculate_delegate(_slider->value());
    price->SetText(KwL::L("price_dialog_total") + "\n" + Trading::FormatMoney(total, false, true));
}

void ItemCountGUI::OnConfirm() {
    // A press that arrives once the window is hidden must not hand over the count a second time.
    if (!is_shown()) return;
    _on_confirm(_slider->value());
    Hide();
}
