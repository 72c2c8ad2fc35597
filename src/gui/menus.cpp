/*
 * Runs a menu whose entries can be chosen by mouse or gamepad. The menu collects its entries in
 * Init and gives each a pointer back to itself; Open resets them, links the ends of the list and
 * lays it out. Both kinds of input end in the same OnOver, OnOut and OnMenuItemSelect of an entry.
 * An entry under the pointer or focus shows its frame, turns on the keys of its slider or switcher
 * and has the menu print the fitting tips.
 */
#include "gui/menus.h"

#include "environment/sound/sounds.h"
#include "gui/gamepad_navigation.h"
#include "gui/localized_label.h"
#include "gui/smart_slider.h"
#include "gui/tables.h"
#include "gui/widget_tweens.h"
#include "gui/widgets.h"
#include "input/game_key_tip.h"

using engine::Among;

TYPE(BaseMenuGUI, BaseGUI);
TYPE(MenuItemGUI, engine::Component);
METHODS(MenuItemGUI, OnMousePressed, OnMouseOvered, OnMouseOuted);

// ---- The menu ----

void BaseMenuGUI::Init() {
    items = AllBelow<MenuItemGUI>(object());
    for (const auto& item : items) item->Init(*this);
    ui_table = object().GetComponentInChildren<engine::Table>(Among::All);
    simple_ui_table = object().GetComponentInChildren<SimpleUITable>(Among::All);
    BaseGUI::Init();
}

void BaseMenuGUI::Open() {
    BaseGUI::Open(true);
    Ref<GamepadNavigationItem> first, last;
    for (const Ref<MenuItemGUI>& item : items) {
        item->Show();
        if (!item->gamepad_item()) continue;
        // An entry that stood at an end the last time may lie between others now.
        item->gamepad_item()->up_item = item->gamepad_item()->down_item = nullptr;
        // Entries that are switched off lose their links above but cannot be an end of the list.
        // Of A, B and C with C off, the ends are A and B.
        if (!item->object().active_self()) continue;
        last = item->gamepad_item();
        if (!first) first = last;
    }
    // Up from the first goes to the last, and down from the last to the first. A single entry is
    // linked to itself; with no entry there is nothing to link.
    if (first) {
        first->SetCustomDirectionItem(last, Direction::Up);
        last->SetCustomDirectionItem(first, Direction::Down);
    }
    Reposition();
    UpdatePixelPerfect();
    FocusOn();
}

void BaseMenuGUI::Hide(bool play_sound) {
    // Without animation, so that no entry keeps its frame or its active keys when the window
    // closes.
    for (const Ref<MenuItemGUI>& item : items) item->OnOut(false);
    Reposition();
    BaseGUI::Hide(play_sound);
}

void BaseMenuGUI::OnInputSourceChanged() {
    // The entry marked by the old device is cleared before the base class deals with the new one.
    for (const Ref<MenuItemGUI>& item : items) item->OnOut(false);
    BaseGUI::OnInputSourceChanged();
}

void BaseMenuGUI::UpdatTip(bool select_active) {
    PrintTips({select_active ? GameKeyTip::Select() : GameKeyTip(GameKey::Slider, "change"),
               GameKeyTip::Back(back_btn_text)});
}

void BaseMenuGUI::Reposition() {
    // A menu may have either table, both or none.
    if (simple_ui_table) simple_ui_table->Reposition();
    if (ui_table) ui_table->Reposition();
}

void BaseMenuGUI::SetControllsActive(bool active) {
    // Goes first, so that the loop does not meet controls that no longer exist.
    engine::RemoveGone(hideable_controls);
    // False remembers which controls were on and hides them all; true puts back what was
    // remembered. States of on and off come back as on and off. Calls have to alternate: a second
    // false would remember them all as hidden.
    if (!active) controlls_states.clear();
    for (std::size_t i = 0; i < hideable_controls.size(); ++i) {
        if (!active) controlls_states.push_back(hideable_controls[i]->active_self());
        // With true, a control without a remembered state is left as it is.
        if (i < controlls_states.size()) hideable_controls[i]->SetActive(active && controlls_states[i]);
    }
}

// ---- An entry ----

void MenuItemGUI::Init(BaseMenuGUI& menu) {
    // OnOver reports to the menu through this pointer, and does without the tips while it is null.
    _menu = &menu;
    _gamepad_item = object().GetComponent<GamepadNavigationItem>();
    if (_gamepad_item) {
        _gamepad_item->SetCallbacks({this, &MenuItemGUI::OnOver},
                                    {this, [](MenuItemGUI& self) { self.OnOut(true); }},
                                    {this, &MenuItemGUI::OnMenuItemSelect});
    }
    _slider = object().GetComponentInChildren<SmartSlider>(Among::All);
    // Set up here, before SetupSlider can open it.
    if (_slider) _slider->Init();
    _options_switcher = object().GetComponentInChildren<SimpleOptionsSwitcher>(Among::All);
    auto* label = object().GetComponentInChildren<LocalizedLabel>(Among::All);
    // SetToken also translates at once. An empty locale_token leaves the label with its own token.
    if (label && !locale_token.empty()) label->SetToken(locale_token);
}

// Clears the mark of the last visit; it does not switch the object on.
void MenuItemGUI::Show() { OnOut(false); }

void MenuItemGUI::SetupSlider(int value, int min, int max, Callback<int> on_value_changed, int game_key_step,
                              int number_of_steps) {
    // The slider is looked for in Init, so that has to come first. Without one the callback is
    // dropped.
    if (!_slider) return LogError(object().name(), ": Cannot setup slider because slider doesn't exist");
    _slider->Open(value, min, max, std::move(on_value_changed), false, _overed, game_key_step);
    _slider->set_number_of_steps(number_of_steps);
}

void MenuItemGUI::SetupOptions(int current_option_index, int max_option_index,
                               const std::string& current_option_name,
                               Callback<int, engine::Label&> on_changed, bool call_onchanged_on_init) {
    if (!_options_switcher)
        return LogError(object().name(), ": Cannot setup slider because slider doesn't exist");
    _options_switcher->Init(current_option_index, max_option_index, current_option_name,
                            std::move(on_changed), call_onchanged_on_init);
}

void MenuItemGUI::OnMousePressed() {
    // While the gamepad is in use the mouse handlers do nothing; the callbacks of the navigation
    // item do their work instead.
    if (!BaseGUI::for_gamepad()) OnMenuItemSelect();
}

void MenuItemGUI::OnMouseOvered() {
    if (!BaseGUI::for_gamepad()) OnOver();
}

void MenuItemGUI::OnMouseOuted() {
    if (!BaseGUI::for_gamepad()) OnOut(true);
}

void MenuItemGUI::OnMenuItemSelect() {
    on_pressed.Fire(object());
    Sounds::OnGUIClick();
}

void MenuItemGUI::OnOver() {
    if (gamepad_frame) {
        gamepad_frame->object().SetActive(true);
        WidgetTweenExtensions::ChangeAlpha(*gamepad_frame, 0, 1, GAMEPAD_SELECTION_ANIM_TIME);
    }
    _overed = true;
    // An entry with a slider or switcher is changed and not selected, so the tip names the slider
    // key.
    if (_menu) _menu->UpdatTip(!_slider && !_options_switcher);
    EnableKeys(true);
    // Silent if something has already sounded in this frame, so that two sounds do not fall
    // together.
    if (!Sounds::WasAnySoundPlayedThisFrame()) Sounds::OnGUIHover(Sounds::ElementType::Button);
}

void MenuItemGUI::OnOut(bool animate) {
    _overed = false;
    // Comes before the test for a frame, because an entry without one can still have keys to turn
    // off.
    EnableKeys(false);
    if (!gamepad_frame) return;
    // Starts from the present alpha, so leaving at 0.6 fades from 0.6 to 0. When it ends _overed
    // is read anew: if the entry has been entered again by then, the frame stays on.
    WidgetTweenExtensions::ChangeAlpha(
        *gamepad_frame, gamepad_frame->alpha(), 0, animate ? GAMEPAD_SELECTION_ANIM_TIME : 0,
        {this, [](MenuItemGUI& self) { ExtentionTools::SetActive(self.gamepad_frame, self._overed); }});
}

void MenuItemGUI::EnableKeys(bool enabled) {
    // The flag follows the mark of the entry, so keys do not move the sliders of entries that are
    // not marked.
    if (_slider) _slider->game_keys_enabled = enabled;
    if (_options_switcher) _options_switcher->game_keys_enabled = enabled;
}
