#pragma once

#include <glm/vec2.hpp>
#include <map>
#include <vector>

#include "engine/core/color.h"
#include "foundation/direction.h"
#include "gui/widgets_fwd.h"

// Where the focus may go on one axis.
struct GamepadNavigationSettings {
    bool stay_in_group = false;
    bool stay_in_sub_group = false;
    bool try_stay_in_sub_group = true;  // prefers items of the same group
    FIELDS(GamepadNavigationSettings, stay_in_group, stay_in_sub_group, try_stay_in_sub_group)
};

// Moves the gamepad's focus among the items of a window: to the neighbour that an item names, or else to the
// nearest one in that direction. It knows the items that were there at the last ReinitItems.
class GamepadNavigationController : public engine::Component {
public:
    enum class OpenMethod : int { None, GetAll, GetAllAndFocus, GetAllAndSelect };

    std::vector<Ref<GamepadNavigationItem>> selectable_items;
    bool auto_select = false;            // the window's Select key presses the focused item
    bool restore_last_in_group = false;  // a move into another group goes to where the focus last was there
    GamepadNavigationSettings vertical_settings;
    GamepadNavigationSettings horizontal_settings;

    // That of the top window.
    static Ref<GamepadNavigationController> current();
    Ref<GamepadNavigationItem> focused_item() const;
    int focused_item_index() const;  // or -1
    bool is_enabled() const { return _is_enabled; }

    void Enable() { _is_enabled = true; }
    void Enable(OpenMethod method);
    // Takes the focus away and forgets the items, but not where the focus was.
    void Disable();
    void ReinitItems(bool focus_on_first_active);

    // Of this group, or of any.
    bool FocusOnFirstActive(int group = -1);
    // What is not in the list stands for the first item.
    void SetFocusedItem(int index, bool animate_auto_scroll = true);
    void SetFocusedItem(const Ref<GamepadNavigationItem>& item, bool animate_auto_scroll = true);
    void SelectFocusedItem();
    void Navigate(Direction direction);

    void RememberFocused(const Ref<GamepadNavigationItem>& item);
    bool HaveSavedFocusForGroup(int group);
    // To where it last was in this group, or to the group's first item.
    void RestoreFocus(int group = 0);
    // The same, and presses that item.
    void RestoreSelection(int group);

    static void RemoveNullsAndSetIndexes(std::vector<Ref<GamepadNavigationItem>>& list);

private:
    Ref<GamepadNavigationItem> FindNearest(const GamepadNavigationItem& from, Direction direction) const;

    std::map<int, Ref<GamepadNavigationItem>> _last_focused_items;
    bool _is_enabled = false;

    FIELDS(GamepadNavigationController, auto_select, restore_last_in_group, vertical_settings,
           horizontal_settings)
};

class PanelAutoScroll;

// Something that the gamepad's focus can rest on. A list that it lies in scrolls to show it.
class GamepadNavigationItem : public engine::Component {
public:
    int group = 0;
    int sub_group = 0;
    Ref<engine::SceneObject> focus_frame;  // shown while it has the focus
    // Neighbours that count before the nearest one.
    Ref<GamepadNavigationItem> left_item;
    Ref<GamepadNavigationItem> right_item;
    Ref<GamepadNavigationItem> up_item;
    Ref<GamepadNavigationItem> down_item;

    void Init(int index, GamepadNavigationController& controller, float gui_scale);
    void SetCallbacks(Callback<> on_focus, Callback<> on_unfocus, Callback<> on_select);

    // Switched off, the focus passes it by.
    bool is_active() const { return _active; }
    void set_active(bool value) { _active = value; }
    // Whether it is switched on, and in sight.
    bool usable() const { return _active && active() && !object_destroying(); }
    bool is_focused() const { return _is_focused; }
    int index() const { return _index; }
    void set_index(int value) { _index = value; }
    const Ref<GamepadNavigationController>& controller() const { return _controller; }
    glm::vec2 pos() const;

    void Focus(bool animate_auto_scroll = true);
    void UnFocus();
    // Without the callbacks.
    void SetFocus(bool focused);
    void Select();

    // None when there is none that is usable.
    Ref<GamepadNavigationItem> GetCustomDirectionItem(Direction direction);
    void SetCustomDirectionItem(const Ref<GamepadNavigationItem>& item, Direction direction);

    // Seen from a point: whether it lies wholly in this direction, whether it is in the same row or column,
    // and how far its near edge is.
    bool CorrectDirection(glm::vec2 from, Direction direction) const;
    bool CorrectGrid(glm::vec2 from, Direction direction) const;
    float CalcDistToCurrentPos(glm::vec2 from, Direction direction) const;

private:
    bool object_destroying() const;
    Ref<GamepadNavigationItem>* Neighbour(Direction direction);

    Callback<> _on_focus;
    Callback<> _on_unfocus;
    Callback<> _on_pressed;
    Ref<GamepadNavigationController> _controller;
    Ref<PanelAutoScroll> _auto_scroll;
    int _index = 0;
    bool _is_focused = false;
    bool _active = true;
    glm::vec2 _half_size{0};  // in the world

    FIELDS(GamepadNavigationItem, group, sub_group, focus_frame, _active, left_item, right_item, up_item,
           down_item)
};

// Lets the gamepad press a button, through the navigation item beside it.
class GamepadSelectableButton : public engine::Component {
public:
    Ref<engine::SceneObject> gamepad_frame;
    Ref<GamepadNavigationItem> navigation_item;
    Ref<engine::Button> ui_button;

    void Init();
    void SetCallbacks(Callback<> on_press, Callback<> on_over = nullptr);
    // A button that is not enabled can have the focus, but does nothing.
    void SetEnabled(bool enabled);

    void OnButtonSelect();
    void OnOver();
    void OnOut();

private:
    Callback<> _on_press;
    Callback<> _on_over;
    engine::Color _normal_color;
    bool _inited = false;

    FIELDS(GamepadSelectableButton, gamepad_frame)
};
