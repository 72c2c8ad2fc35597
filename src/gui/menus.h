#pragma once

#include <string>
#include <vector>

#include "engine/core/color.h"
#include "engine/gui/gui_event.h"
#include "gui/base_gui.h"

class MenuItemGUI;
class SimpleOptionsSwitcher;

// A window that is a list of entries, one below the other. The gamepad's focus goes round at both ends.
class BaseMenuGUI : public BaseGUI {
public:
    std::vector<Ref<engine::SceneObject>> hideable_controls;

    void Init() override;
    void Open() override;
    void Hide(bool play_sound = true) override;
    void OnInputSourceChanged() override;
    // Shows the gamepad's keys for "select" and "back". What can't be selected has a value to change.
    virtual void UpdatTip(bool select_active);
    // Hides the hideable controls, or brings back those that were shown before.
    void SetControllsActive(bool active);

protected:
    void Reposition();

    std::vector<Ref<MenuItemGUI>> items;
    Ref<engine::Table> ui_table;
    Ref<SimpleUITable> simple_ui_table;
    std::string back_btn_text = "back";
    std::vector<bool> controlls_states;

    FIELDS(BaseMenuGUI, hideable_controls, back_btn_text)
};

// An entry of a menu: something to press, or a slider or a choice that hears its keys while the entry is lit.
class MenuItemGUI : public engine::Component {
public:
    static constexpr float GAMEPAD_SELECTION_ANIM_TIME = 0;

    Ref<engine::Widget> gamepad_frame;  // shown while the pointer or the focus is on it
    std::string locale_token;
    engine::GuiEvent on_pressed;

    void Init(BaseMenuGUI& menu);
    const Ref<GamepadNavigationItem>& gamepad_item() const { return _gamepad_item; }
    // As it looks when its menu opens.
    void Show();

    void SetupSlider(int value, int min, int max, Callback<int> on_value_changed, int game_key_step,
                     int number_of_steps);
    // The callback writes the name of the new option into the label.
    void SetupOptions(int current_option_index, int max_option_index, const std::string& current_option_name,
                      Callback<int, engine::Label&> on_changed, bool call_onchanged_on_init = false);

    // The pointer; it counts for nothing while the gamepad is used.
    void OnMousePressed();
    void OnMouseOvered();
    void OnMouseOuted();

    void OnMenuItemSelect();
    void OnOver();
    void OnOut(bool animate);

private:
    void EnableKeys(bool enabled);

    Ref<BaseMenuGUI> _menu;
    Ref<GamepadNavigationItem> _gamepad_item;
    Ref<SmartSlider> _slider;
    Ref<SimpleOptionsSwitcher> _options_switcher;
    bool _overed = false;

    FIELDS(MenuItemGUI, gamepad_frame, locale_token, on_pressed)
};

// The pages of the game window.
enum class GameTabType : int { Inventory, Techs, NPCs, Map };
ENUM(GameTabType, Inventory, Techs, NPCs, Map);

// A tab of the game window. It opens and closes its page without the sounds of windows.
class GameTabItemGUI : public engine::Component {
public:
    Ref<engine::SceneObject> _go_active;  // shown while it is selected
    Ref<engine::Label> text;
    engine::Color text_color, selected_text_color;

    void Init();
    GameTabType tab_type() const { return _tab_type; }
    const Ref<BaseGameGUI>& gui() const { return _gui; }
    bool is_selected() const { return _is_selected; }
    // The page of its kind.
    Ref<BaseGameGUI> DefineBaseGUI() const;

    void Select();
    void Unselect();
    void OnPressed();

private:
    void SetSelected(bool selected);

    Ref<engine::Button> _button;  // left out, the first one below
    GameTabType _tab_type = GameTabType::Inventory;
    Ref<BaseGameGUI> _gui;
    engine::Color _default_color;
    bool _is_selected = false;

    FIELDS(GameTabItemGUI, _button, _go_active, text, text_color, selected_text_color, _tab_type, _gui)
};
