/*
 * Shows a text with its options and runs the callback of the one chosen. The ways to open the
 * dialog end in OpenDialog, which wraps the callbacks with Answer and gives them to the row of
 * options. The row draws itself as keys or as buttons, and a click and a key press both end in
 * InvokeOption. Texts, callbacks, keys and enabled flags are matched by index alone, so their
 * order has to agree.
 */
#include "gui/dialog_gui.h"

#include "data/inventory.h"
#include "engine/gui/pointer.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/bubbles/tooltip.h"
#include "gui/button_tips.h"
#include "gui/item_cell.h"
#include "gui/localized_label.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"
#include "world/world_game_object.h"

using engine::Among;
using ExtentionTools::SetActive;

TYPE(DialogGUI, BaseGUI);
TYPE(DialogButtonsGUI, engine::Component);
TYPE(DialogButtonGUI, engine::Component);
METHODS(DialogButtonGUI, OnClick);

// ---- The dialog ----

void DialogGUI::Init() {
    _dialog_buttons = object().GetComponentInChildren<DialogButtonsGUI>(Among::All);
    if (_dialog_buttons) _dialog_buttons->Init();
    if (ingredients_go) _ingredients = AllBelow<BaseItemCellGUI>(*ingredients_go);
    BaseGUI::Init();
}

void DialogGUI::OpenOK(const std::string& text, Callback<> on_hide) {
    // The option has no callback of its own, so what should follow the answer goes into on_hide.
    Open(text, KwL::L("ok"), nullptr, {}, nullptr, std::move(on_hide));
}

void DialogGUI::OpenYesNo(const std::string& text, Callback<> delegate_1, Callback<> delegate_2,
                          Callback<> on_hide) {
    Open(text, KwL::L("yes"), std::move(delegate_1), KwL::L("no"), std::move(delegate_2), std::move(on_hide));
}

void DialogGUI::Open(const std::string& text, const std::string& option_1, Callback<> delegate_1,
                     const std::string& option_2, Callback<> delegate_2, Callback<> on_hide, GameKey key_1,
                     GameKey key_2) {
    OpenDialog(text, option_1, std::move(delegate_1), option_2, std::move(delegate_2), std::move(on_hide),
               key_1, key_2);
}

void DialogGUI::OpenDialog(const std::string& text, const std::string& option_1, Callback<> delegate_1,
                           const std::string& option_2, Callback<> delegate_2, Callback<> on_hide,
                           GameKey key_1, GameKey key_2, const std::string& text2, const ItemPtr& item) {
    // Has to run before _on_replaced is overwritten and before the window opens anew. Otherwise
    // the caller whose text is replaced would not hear of it.
    if (is_shown()) CallOnce(_on_replaced);
    // Copied and not moved, since the answers below need on_hide too.
    _on_replaced = on_hide;
    BaseGUI::Open();
    TooltipsManager::HideCurrentTooltip();
    if (label_1)
        label_1->SetText(LocalizedLabel::ColorizeTags(KwL::L(text), LocalizedLabel::TextColor::Tutorial));
    if (label_2) label_2->SetText(KwL::L(text2));
    SetActive(label_2, !text2.empty());
    SetActive(button_separator, !text2.empty());
    DrawItem(item);
    if (_dialog_buttons) {
        // Answer gives a callback even for an empty delegate, so a "no" without one still hides
        // the dialog. Only a missing text gives nullptr; then Set stores one delegate and Update
        // treats the option as the only one.
        _dialog_buttons->Set(option_1, Answer(on_hide, std::move(delegate_1), false), option_2,
                             option_2.empty() ? nullptr : Answer(on_hide, std::move(delegate_2), true), {},
                             nullptr, key_1, key_2);
    }
    if (table) table->Reposition();
    UpdateAllAnchors();
    for (auto* button : object().GetComponentsInChildren<DialogButtonGUI>(Among::All))
        button->RestoreHeight();
}

void DialogGUI::DrawItem(const ItemPtr& item) {
    // Without ingredients_go, an item with contents is drawn as a single item in item_container.
    const bool several = item && !item->inventory.empty() && ingredients_go;
    SetActive(ingredients_go, several);
    SetActive(item_container, item && !several);
    // Comes after both SetActive calls, so that a text without an item also puts away the item of
    // the text before it.
    if (!item) return;
    const Shared<MultiInventory> owned = MainGame::me->player->GetMultiInventory();
    if (several) {
        BaseItemCellGUI::DrawIngredients(_ingredients, item->inventory.entries(), owned.get());
        RepositionTableOn(*ingredients_go);
    } else if (item_container) {
        item_container->GetComponentInChildren<BaseItemCellGUI>(Among::All)
            ->DrawIngredient(item, owned.get(), false, false);
    }
}

Callback<> DialogGUI::Answer(Callback<> on_hide, Callback<> delegate, bool only_while_shown) {
    // Hiding comes first: a callback may open the dialog again, and a later Hide would close that
    // new text. on_hide runs before the delegate. With only_while_shown, an answer that comes when
    // the dialog is no longer shown does nothing.
    return {this, [=](DialogGUI& self) {
                if (only_while_shown && !self.is_shown()) return;
                self.Hide(true);
                on_hide();
                delegate();
            }};
}

// ---- The row of options ----

void DialogButtonsGUI::Init() {
    // Init is reached from DialogGUI::Init and again from each SetEnabled. A second pass would
    // list the buttons twice and add another input handler.
    if (std::exchange(_initialized, true)) return;
    for (auto* button : object().GetComponentsInChildren<DialogButtonGUI>(Among::All)) {
        button->Init(*this);
        _buttons.emplace_back(button);
    }
    _button_tips = object().GetComponentInChildren<ButtonTipsStr>(Among::All);
    _table = object().GetComponentInChildren<engine::Table>(Among::All);
    VornInput::on_input_changed().Add({this, [](DialogButtonsGUI& self) {
                                           if (self.active()) self.Redraw();
                                       }});
}

void DialogButtonsGUI::Set(const std::string& text_1, Callback<> delegate_1, const std::string& text_2,
                           Callback<> delegate_2, const std::string& text_3, Callback<> delegate_3,
                           GameKey key_1, GameKey key_2) {
    // Empty entries are left out, so later ones move up. With the texts "a", "", "c" and no second
    // delegate, "c" and its delegate both get index 1, and so does enable_2. A text and its
    // delegate have to be given or left out together, or the indexes drift apart.
    _texts = {text_1};
    if (!text_2.empty()) _texts.push_back(text_2);
    if (!text_3.empty()) _texts.push_back(text_3);
    _delegates = {std::move(delegate_1)};
    if (delegate_2) _delegates.push_back(std::move(delegate_2));
    if (delegate_3) _delegates.push_back(std::move(delegate_3));
    // There are only two keys, so a third option can be reached by its button but not by a key.
    _game_keys = {key_1, key_2};
    SetEnabled(true, true, true);
}

void DialogButtonsGUI::SetEnabled(bool enable_1, bool enable_2, bool enable_3) {
    // Lets Set be used before the dialog has initialized the row.
    Init();
    _enables = {enable_1, enable_2, enable_3};
    Redraw();
}

void DialogButtonsGUI::Redraw() {
    SetActive(_button_tips, BaseGUI::for_gamepad());
    SetActive(_table, !BaseGUI::for_gamepad());
    BaseGUI::for_gamepad() ? DrawKeys() : DrawButtons();
}

void DialogButtonsGUI::DrawKeys() {
    std::vector<GameKeyTip> tips;
    // Three texts give two tips, as there are two keys; one text gives one.
    for (std::size_t i = 0; i < std::min(_texts.size(), _game_keys.size()); ++i) {
        tips.emplace_back(_game_keys[i], _texts[i], _enables[i]);
    }
    if (_button_tips) _button_tips->Print(tips);
}

void DialogButtonsGUI::DrawButtons() {
    // A single option may do without a button, since Update can still take its answer.
    if (_buttons.empty() && _texts.size() != 1) return LogError("No buttons found");
    int widest = 0;
    for (std::size_t i = 0; i < _buttons.size(); ++i) {
        _buttons[i]->SetText(i < _texts.size() ? _texts[i] : "", true);
        // Has to follow SetText, which enables a button whenever it has a text.
        _buttons[i]->SetEnabled(i < _texts.size() && _enables[i]);
        // Hidden buttons count as 0. With widths of 40, 64 and 0, the buttons are all set to 64
        // below; a lone option keeps its own width.
        widest = std::max(widest, _buttons[i]->GetWidth());
    }
    for (const Ref<DialogButtonGUI>& button : _buttons) {
        if (_texts.size() != 1) button->SetWidth(widest);
    }
    if (_table) _table->Reposition();
}

void DialogButtonsGUI::OnBtnClicked(const DialogButtonGUI& btn) {
    const auto place = std::find(_buttons.begin(), _buttons.end(), &btn);
    if (place != _buttons.end()) InvokeOption(static_cast<int>(place - _buttons.begin()));
}

void DialogButtonsGUI::InvokeOption(int index) {
    // A negative index is ignored without a word, one past the end is logged.
    if (index < 0) return;
    if (index >= std::ssize(_delegates)) {
        return LogError("button delegate index is too large = ", index, ", delegates = ", _delegates.size());
    }
    // A copy, since it may set other options.
    const Callback<> option = _delegates[index];
    option();
}

void DialogButtonsGUI::Update() {
    if (engine::Pointer::IsBlocked(object())) return;
    // A lone option is answered through TakeOnlyAnswer and not through _game_keys. Before the
    // first Set both lists are empty and nothing happens here.
    if (_delegates.size() == 1) {
        if (_enables[0] && BaseGUI::TakeOnlyAnswer()) InvokeOption(0);
        return;
    }
    for (int i = 0; i < std::ssize(_game_keys); ++i) {
        if (!_enables[i] || !VornInput::GetKeyDown(_game_keys[i])) continue;
        // The press is used up before the option runs, so that a window opened by it does not take
        // the same press as its own.
        VornInput::ClearKeyDown(_game_keys[i]);
        // Leaves the loop at once, since the option may have called Set and replaced the keys and
        // delegates.
        return InvokeOption(i);
    }
}

// ---- A button ----

void DialogButtonGUI::Init(DialogButtonsGUI& gui) {
    _gui = &gui;
    _label = object().GetComponentInChildren<engine::Label>(Among::All);
    _button = object().GetComponentInChildren<engine::Button>(Among::All);
    // Kept because SetWidth changes the overflow and RestoreHeight needs the first anchors;
    // SetText and RestoreHeight go back to these values.
    _overflow = _label->overflow();
    _overflow_width = _label->overflow_width();
    _anchor_top = _label->top_anchor().absolute;
    _anchor_bottom = _label->bottom_anchor().absolute;
}

void DialogButtonGUI::SetText(const std::string& text, bool translate) {
    // Undoes the SetWidth of the text before, so that GetWidth measures the new text and not the
    // common width of the old row.
    _label->SetOverflow(_overflow);
    _label->SetOverflowWidth(_overflow_width);
    SetActive(!text.empty());
    SetEnabled(!text.empty());
    _label->SetText(translate && !text.empty() ? KwL::L(text) : text);
    engine::GuiRect::UpdateAnchorsBelow(object());
}

void DialogButtonGUI::SetActive(bool active) { object().SetActive(active); }
void DialogButtonGUI::SetEnabled(bool active) { _button->SetUsable(active); }
int DialogButtonGUI::GetWidth() const { return object().active_self() ? _label->width() : 0; }

void DialogButtonGUI::SetWidth(int width) {
    _label->SetOverflow(engine::LabelOverflow::Height);
    _label->SetWidth(width);
    engine::GuiRect::UpdateAnchorsBelow(object());
}

void DialogButtonGUI::RestoreHeight() {
    // OpenDialog asks each button it finds, and one that had no Init has no label yet. Both
    // anchors must be attached, or neither is moved.
    if (!_label || !_label->top_anchor().attached() || !_label->bottom_anchor().attached()) return;
    _label->SetTopAnchor(_label->top_anchor().MovedTo(_anchor_top));
    _label->SetBottomAnchor(_label->bottom_anchor().MovedTo(_anchor_bottom));
}

void DialogButtonGUI::OnClick() { _gui->OnBtnClicked(*this); }
