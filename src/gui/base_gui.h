#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/per_run.h"
#include "gui/widgets_fwd.h"

class GameKeyTip;
class ScrollWithKeyboard;

// Forgets a callback and then calls it, so that it runs once and may put another one in its place.
inline void CallOnce(Callback<>& callback) { std::exchange(callback, nullptr)(); }

// The base of every window. A window lives as long as the program and is only shown and hidden: its own
// `Open(…)` fills it and calls `BaseGUI::Open()`. Open windows lie on one stack, and only the top one hears
// keys and clicks. A key handler answers whether it has used the key up.
class BaseGUI : public engine::Component {
public:
    // ---- All windows ----

    // Fires for every window that opens, and for every window of the stack that hides.
    static Event<BaseGUI&>& on_window_opened();
    static Event<BaseGUI&>& on_window_closed();
    // The stack; the last one is on top.
    static const std::vector<Ref<BaseGUI>>& opened_windows();
    static Ref<BaseGUI> active_gui();
    static bool all_guis_closed();
    // Closes every open window, without its sound.
    static void HideAll();
    // Whether one of the open windows says yes: `AnyOpen(&BaseGUI::StopsWorld)`.
    static bool AnyOpen(bool (BaseGUI::*question)() const);

    // Whether the gamepad is the input method.
    static bool for_gamepad();
    // Sets the open windows up for the device that the player has just taken.
    static void FollowInputMethod();
    // True only while a press or click of the right mouse button is being delivered.
    static bool IsLastClickRightButton();
    // The same for a finger, which in some windows only selects.
    static bool IsLastClickByFinger();
    // For a window with one answer: whether the player has just given it, by Select, by Back or by the key
    // that hurries the lines of a talk. It uses the press up. Whoever has hurried through a talk sees first
    // what has come after it.
    static bool TakeOnlyAnswer();

    // ---- This window ----

    bool add_to_opened_stack = true;

    // Once, by the registry: finds its parts and hides it. There may be no game and no player yet.
    virtual void Init();
    virtual void Open();
    void Open(bool play_open_sound);
    virtual void Hide(bool play_hide_sound = true);
    // What its close button does.
    virtual void OnClosePressed();
    // Calls back after the next Hide, or after each.
    void SetOnHide(Callback<> on_hide, bool call_only_one_time = true);

    // Whether the world stands still while it is open, or only the clock of the day.
    virtual bool StopsWorld() const { return false; }
    virtual bool StopsClock() const { return false; }

    bool is_shown() const { return _is_shown; }
    bool is_shown_and_top() const;
    // In the frame of the call and in the next one.
    bool is_just_opened() const;
    bool is_just_hided() const;

    const Ref<GamepadNavigationController>& gamepad_controller() const { return _gamepad_controller; }
    const Ref<ButtonTipsStr>& button_tips() const { return _button_tips; }
    Ref<engine::GuiRect> ui_rect() const;

    // It is on top again, or no longer.
    virtual void OnAboveWindowClosed() { GiveFocusBack(); }
    virtual void OnHiddenByAnotherGUI();
    // The player has changed the device while it is open. What it draws for one of them is drawn anew here.
    virtual void OnInputSourceChanged();

    // Switches the focus, and the parts for mouse or gamepad, on or off.
    void InitPlatformDependentStuff();
    virtual void UpdateLocalizedLabels();
    void UpdatePixelPerfect();
    // Anchors, tables and anchors again: now, and once more late in this frame.
    void RecalcAllAnchors();
    void DoRecalcAllAnchors();
    void UpdateAllAnchors();

    void SoundOnMouseOverCloseButton();
    void SoundOnMouseOverButton();

    // ---- The gamepad. Without one, nothing happens. ----

    // Collects what can have the focus, and gives that to this item or else to the first. Only when on top.
    void FocusOn(const Ref<GamepadNavigationItem>& item = nullptr);
    // Takes the gamepad again and puts its focus where it last was.
    void GiveFocusBack();
    // Lets it press a button, through the navigation item beside that.
    void BindButton(const Ref<engine::Button>& button);
    // Says which key does what. The line is seen while the window is on top, and emptied when it hides.
    void PrintTips(const std::vector<GameKeyTip>& tips);
    // What Select does to the thing in focus, unless there is no word for it, and how to close.
    void PrintSelectTips(const std::string& select_text = "select", bool active = true);

    // ---- Keys. Select and the directions work the gamepad's focus; the others are left to the window. ----

    virtual bool OnPressedSelect();
    virtual bool OnPressedBack() { return false; }
    virtual bool OnPressedOption1() { return false; }
    virtual bool OnPressedOption2() { return false; }
    virtual bool OnPressedSliderDec() { return false; }
    virtual bool OnPressedSliderInc() { return false; }
    virtual bool OnPressedPrevTab() { return false; }
    virtual bool OnPressedNextTab() { return false; }
    virtual bool OnPressedPrevSubTab() { return false; }
    virtual bool OnPressedNextSubTab() { return false; }
    virtual bool OnPressedLeft();
    virtual bool OnPressedRight();
    virtual bool OnPressedUp();
    virtual bool OnPressedDown();
    virtual bool CanCloseWithRightClick() { return false; }
    virtual void OnRightClick() { OnClosePressed(); }

    void Update() override;
    void LateUpdate() override;

protected:
    // For the handler of a key that does what the close button does.
    bool CloseByKey();

private:
    void PutOnTop(bool play_open_sound);
    void ScrollByKeys();

    bool _is_shown = false;
    bool _keys_bound = false;
    std::int64_t _open_frame = -2;
    std::int64_t _hide_frame = -2;
    Ref<GamepadNavigationController> _gamepad_controller;
    Ref<ButtonTipsStr> _button_tips;
    Callback<> _on_hide;
    bool _call_on_hide_only_one_time = false;
    bool _need_recalc_anchors = false;
    std::vector<Ref<ScrollWithKeyboard>> _keyboard_scrolls;

    FIELDS(BaseGUI, add_to_opened_stack)
};

// A window that can be a page of the game window with its tabs.
class BaseGameGUI : public BaseGUI {
public:
    virtual void OpenFromGameGUI() { Open(); }
    virtual void CloseFromGameGUI() { OnClosePressed(); }

    FIELDS(BaseGameGUI)
};
