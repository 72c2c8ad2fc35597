#pragma once

#include <string>

#include "gui/base_gui.h"

// Asks how many of a thing shall move. With a price it starts at one and shows the total, else at the most.
// Closing it without "ok" tells nobody.
class ItemCountGUI : public BaseGUI {
public:
    using PriceCalculateDelegate = Function<float(int)>;

    Ref<engine::Label> header_label;
    Ref<engine::Label> price;
    Ref<engine::Widget> window;
    int height_with_price = 144;
    int height_without_price = 116;

    void Init() override;
    void Open(const std::string& item_id, int min, int max, Callback<int> on_confirm,
              PriceCalculateDelegate price_calculate_delegate = nullptr);
    void OnConfirm();
    void RedrawPrice();
    bool OnPressedBack() override { return CloseByKey(); }
    void OnInputSourceChanged() override;

private:
    void OfferOptions();

    Ref<DialogButtonsGUI> _dialog_buttons;
    Ref<BaseItemCellGUI> _item_gui;
    Ref<SmartSlider> _slider;
    Callback<int> _on_confirm;
    PriceCalculateDelegate _price_calculate_delegate;

    FIELDS(ItemCountGUI, header_label, price, window, height_with_price, height_without_price)
};
