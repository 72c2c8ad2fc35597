#include "input/input_sources.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/core/time.h"
#include "engine/gui/text/input_field.h"
#include "gui/gui_elements.h"
#include "input/key_bindings.h"
#include "input/touch_input_gui.h"

using engine::Gamepad;
using engine::Input;
using engine::Key;
using engine::Time;

void BaseInputController::Update() {
    holded_keys = pressed_keys = {};
    dir = glm::vec2(0);
}

// ---- Keyboard and mouse ----

void KeyboardController::Update() {
    BaseInputController::Update();
    if (!engine::InputField::edited()) ReadKeys();
    ReadMouse();
    dir = {holded_keys.Has(GameKey::Right) - holded_keys.Has(GameKey::Left),
           holded_keys.Has(GameKey::Up) - holded_keys.Has(GameKey::Down)};
}

void KeyboardController::ReadKeys() {
    for (const KeyBindings::Binding& binding : KeyBindings::bindings()) {
        if (std::ranges::any_of(binding.keyboard, Input::WentDown)) pressed_keys.Add(binding.key);
        if (std::ranges::any_of(binding.keyboard, Input::IsDown)) holded_keys.Add(binding.key);
    }
}

void KeyboardController::ReadMouse() {
    for (const auto& [button, click, adds] : KeyBindings::mouse_bindings) {
        GameKeys keys;
        keys.Add(click);
        // A finger holds the left button too, but has buttons of its own for what that adds.
        if (button != Key::Mouse0 || Input::touches().empty()) keys.Add(adds);
        if (Input::IsDown(button)) holded_keys.Add(keys);
        if (!Input::WentDown(button)) continue;
        pressed_keys.Add(keys);
        if (Input::IsDown(Key::LeftShift)) pressed_keys.Add(GameKey::MoveAllStack);
        if (button == Key::Mouse0) CountClick();
    }
}

void KeyboardController::CountClick() {
    const bool second = Time::now() - _last_click_time <= DOUBLE_CLICK_DELAY;
    if (second) pressed_keys.Add(GameKey::DoubleClick);
    _last_click_time = second ? -1 : Time::now();
}

// ---- Touch ----

std::span<const TouchController::Binding> TouchController::bindings() {
    using Panel = TouchInputGUI;
    static constexpr Binding BUTTONS[] = {
        {&Panel::button_action, GameKey::Interaction},
        {&Panel::button_character, GameKey::Inventory},
        {&Panel::button_work, GameKey::Work, true},
        {&Panel::button_build, GameKey::Interaction},
        {&Panel::button_cancel, GameKey::Back},
        {&Panel::button_rotate, GameKey::RotateLeft},
        {&Panel::button_attack, GameKey::Attack},
        {&Panel::button_menu, GameKey::IngameMenu},
        {&Panel::button_pick_direction, GameKey::Interaction, true},
        {&Panel::button_pull_bait, GameKey::MiniGameAction, true},
        {&Panel::button_mini_game, GameKey::MiniGameAction, true},
        {&Panel::button_cancel_fishing, GameKey::Back},
    };
    return BUTTONS;
}

void TouchController::Update() {
    BaseInputController::Update();
    const TouchInputGUI* panel = GUIElements::me ? GUIElements::me->touch_gui.get() : nullptr;
    if (!panel) return;
    for (const auto& [member, key, can_be_held] : bindings()) {
        TouchButtonGUI* button = (panel->*member).get();
        if (!button) continue;
        // A press whose key another button has just given waits for the next frame.
        if (button->isPressed && !pressed_keys.Has(key)) {
            pressed_keys.Add(key);
            button->isPressed = false;
        }
        if (can_be_held && button->isHolded) holded_keys.Add(key);
    }
    dir = panel->direction();
}

// ---- Gamepad ----

void Stick::Update(glm::vec2 axes) {
    const glm::vec2 before = direction;
    direction = glm::length(axes) < MIN_MAGNITUDE ? glm::vec2(0) : axes;
    _stick_delay -= Time::delta();
    if (!has_direction()) {
        _stick_delay = 0;
        return;
    }
    if (before.x * direction.x < 0 && before.y * direction.y < 0) _stick_delay = NEW_DIR_DELAY;
    if (_stick_delay > 0 && glm::length(direction) < OPPOSITE_DIR_MIN_MAGNITUDE) direction = glm::vec2(0);
}

NavigationStick::Report NavigationStick::Update(float value) {
    const float push = std::abs(value);
    if (push <= MIN_DEAD_ZONE) {
        _pushed = _wait_for_press = false;
        return Report::Nothing;
    }
    if (!std::exchange(_pushed, true)) {
        _min_value = push - DELTA;
        return Report::Pressed;
    }
    if (push < _min_value) {
        _wait_for_press = true;
        _min_value = push;
    }
    if (push < _min_value + DELTA / 2) return Report::Nothing;
    _min_value = std::max(_min_value, push - DELTA);
    return std::exchange(_wait_for_press, false) ? Report::Pressed : Report::Held;
}

GameKey NavigationStick::GetKey(float value) const {
    if (_vertical) return value > 0 ? GameKey::Up : GameKey::Down;
    return value > 0 ? GameKey::Right : GameKey::Left;
}

int GamePadController::ActionOf(GamePadButton button) {
    using Pad = GamePadButton;
    static constexpr std::pair<Pad, Gamepad::Action> ACTIONS[] = {
        {Pad::A, Gamepad::A},        {Pad::B, Gamepad::B},         {Pad::X, Gamepad::X},
        {Pad::Y, Gamepad::Y},        {Pad::LB, Gamepad::LB},       {Pad::RB, Gamepad::RB},
        {Pad::Back, Gamepad::Back},  {Pad::Start, Gamepad::Start}, {Pad::DUp, Gamepad::Up},
        {Pad::DDown, Gamepad::Down}, {Pad::DLeft, Gamepad::Left},  {Pad::DRight, Gamepad::Right},
        {Pad::RT, Gamepad::RT},      {Pad::LT, Gamepad::LT}};
    for (const auto& [known, action] : ACTIONS) {
        if (known == button) return action;
    }
    return -1;
}

void GamePadController::Update() {
    static const Gamepad idle;
    const Gamepad& pad = Input::gamepad() ? *Input::gamepad() : idle;

    BaseInputController::Update();
    _stick.Update({pad.Axis(Gamepad::Horizontal), pad.Axis(Gamepad::Vertical)});
    dir = _stick.direction;
    ReadButtons(pad);
    ResetEmulatePressState();
    Navigate();

    constexpr int SHOULDERS[] = {Gamepad::LB, Gamepad::LT, Gamepad::RB, Gamepad::RT};
    cheat_combination_pressed =
        std::ranges::all_of(SHOULDERS, [&](int action) { return pad.IsDown(action); }) &&
        std::ranges::any_of(SHOULDERS, [&](int action) { return pad.WentDown(action); });
    CountEmulationDown();
}

void GamePadController::Vibrate(float strength, float duration) {
    if (Gamepad* pad = Input::gamepad()) pad->Vibrate(strength, duration);
}

void GamePadController::EmulateKeyPress(GamePadButton button, float len, bool pause_after_release) {
    if (pause_after_release) Time::SetScale(1);
    _emulated_key = button;
    _emulated_key_time_left = len;
    _emulated_key_just_pressed = true;
    _pause_after_emulated_key = pause_after_release;
}

void GamePadController::Report(GameKey key, bool pressed) {
    holded_keys.Add(key);
    if (pressed) pressed_keys.Add(key);
    if (key == GameKey::Left) Report(GameKey::SliderDec, pressed);
    if (key == GameKey::Right) Report(GameKey::SliderInc, pressed);
}

void GamePadController::ReadButtons(const Gamepad& pad) {
    for (const KeyBindings::Binding& binding : KeyBindings::bindings()) {
        const int action = ActionOf(binding.gamepad);
        if (!pad.IsDown(action) && !IsEmulatedHold(binding.gamepad)) continue;
        Report(binding.key, pad.WentDown(action) || IsEmulatedPress(binding.gamepad));
        if (action >= Gamepad::Up && action <= Gamepad::Right) dir = glm::vec2(0);
    }
}

void GamePadController::Navigate() {
    const glm::vec2 emulated{IsEmulatedHold(GamePadButton::Right) - IsEmulatedHold(GamePadButton::Left),
                             IsEmulatedHold(GamePadButton::Up) - IsEmulatedHold(GamePadButton::Down)};
    if (emulated != glm::vec2(0)) dir = emulated;
    const glm::vec2 push = _emulated_key == GamePadButton::None ? LockAxis(dir) : dir;

    const auto feed = [&](NavigationStick& stick, float value) {
        const NavigationStick::Report report = stick.Update(value);
        if (report == NavigationStick::Report::Nothing) return;
        Report(stick.GetKey(value), report == NavigationStick::Report::Pressed);
    };
    feed(vertical_navigation, push.y);
    feed(horizontal_navigation, push.x);
}

glm::vec2 GamePadController::LockAxis(glm::vec2 push) {
    constexpr float CHANGE_OF_AXIS = 0.11f;
    const GuiNavigationAxis before = std::exchange(_last_gui_navigation_axis, GuiNavigationAxis::None);
    if (push == glm::vec2(0)) return push;

    const bool horizontal = std::abs(push.x) > std::abs(push.y);
    (horizontal ? push.y : push.x) = 0;
    _last_gui_navigation_axis = horizontal ? GuiNavigationAxis::Horizontal : GuiNavigationAxis::Vertical;
    if (before != GuiNavigationAxis::None && before != _last_gui_navigation_axis) {
        _gui_navigation_delay = CHANGE_OF_AXIS;
    }
    const bool waits = _gui_navigation_delay > 0;
    _gui_navigation_delay -= Time::delta();
    return waits ? glm::vec2(0) : push;
}

void GamePadController::CountEmulationDown() {
    if (_emulated_key == GamePadButton::None || _emulated_key_time_left <= 0) return;
    _emulated_key_time_left -= Time::delta();
    if (_emulated_key_time_left > 0) return;
    _emulated_key = GamePadButton::None;
    if (_pause_after_emulated_key) Time::SetScale(0);
}
