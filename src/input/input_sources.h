#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>

#include "engine/core/tracked.h"
#include "input/game_key.h"

namespace engine {
class Gamepad;
}

class TouchButtonGUI;
class TouchInputGUI;

// A set of game keys. `None` is never in it.
class GameKeys {
public:
    bool Has(GameKey key) const { return _bits & Bit(key); }
    bool empty() const { return _bits == 0; }
    void Add(GameKey key) { _bits |= Bit(key); }
    void Add(GameKeys keys) { _bits |= keys._bits; }
    void Remove(GameKey key) { _bits &= ~Bit(key); }
    void Remove(GameKeys keys) { _bits &= ~keys._bits; }
    void KeepOnly(GameKeys keys) { _bits &= keys._bits; }

private:
    static std::uint64_t Bit(GameKey key) { return key == GameKey::None ? 0 : 1ull << static_cast<int>(key); }

    std::uint64_t _bits = 0;
};

// A device as the input layer sees it: the game keys and the direction that it gives in this frame.
class BaseInputController {
public:
    virtual ~BaseInputController() = default;

    GameKeys holded_keys;
    GameKeys pressed_keys;

    virtual void Update();
    // Whether the player has just done something with it. What is only held may be a stick that is worn.
    bool IsActive() const { return !pressed_keys.empty(); }
    glm::vec2 direction() const { return dir; }

protected:
    glm::vec2 dir{0};
};

// Keyboard and mouse. The keys rest while the player types into a field.
class KeyboardController final : public BaseInputController {
public:
    static constexpr float DOUBLE_CLICK_DELAY = 0.5f;

    void Update() override;

private:
    void ReadKeys();
    void ReadMouse();
    void CountClick();

    double _last_click_time = -1;  // of a click that may become a double one
};

// The touch panel. Where there is none, nothing is pressed.
class TouchController final : public BaseInputController {
public:
    struct Binding {
        engine::Ref<TouchButtonGUI> TouchInputGUI::*button;
        GameKey key;
        bool can_be_held = false;
    };

    static std::span<const Binding> bindings();
    void Update() override;
};

// The left stick of a gamepad. When it is let go it swings past the middle, which is no step backwards.
class Stick {
public:
    static constexpr float MIN_MAGNITUDE = 0.1f;
    static constexpr float OPPOSITE_DIR_MIN_MAGNITUDE = 0.35f;
    static constexpr float NEW_DIR_DELAY = 0.05f;

    glm::vec2 direction{0};

    void Update(glm::vec2 axes);
    bool has_direction() const { return direction != glm::vec2(0); }

private:
    float _stick_delay = 0;
};

// One axis of the stick as two keys for menus. Easing it back and pushing again is a new press.
class NavigationStick {
public:
    static constexpr float MIN_DEAD_ZONE = 0.4f;
    static constexpr float DELTA = 0.2f;
    enum class Report { Nothing, Held, Pressed };

    explicit NavigationStick(bool vertical) : _vertical(vertical) {}

    Report Update(float value);
    GameKey GetKey(float value) const;

private:
    bool _vertical;
    bool _pushed = false;
    float _min_value = 0;  // below it, the stick was eased back
    bool _wait_for_press = false;
};

// The first gamepad; none is an idle one. Scenes can press its buttons for the player.
class GamePadController final : public BaseInputController {
public:
    bool cheat_combination_pressed = false;

    // The number by which the engine knows a button; -1 for the directions of the stick.
    static int ActionOf(GamePadButton button);

    void Update() override;
    void Vibrate(float strength, float duration);

    void EmulateKeyPress(GamePadButton button, float len = 0.2f, bool pause_after_release = true);
    bool IsEmulatedHold(GamePadButton button) const {
        return button != GamePadButton::None && button == _emulated_key;
    }
    bool IsEmulatedPress(GamePadButton button) const {
        return IsEmulatedHold(button) && _emulated_key_just_pressed;
    }
    void ResetEmulatePressState() { _emulated_key_just_pressed = false; }

private:
    enum class GuiNavigationAxis { None, Vertical, Horizontal };

    void Report(GameKey key, bool pressed);
    void ReadButtons(const engine::Gamepad& pad);
    void Navigate();
    // The stronger axis alone, and for a moment nothing when that becomes another one.
    glm::vec2 LockAxis(glm::vec2 push);
    void CountEmulationDown();

    Stick _stick;
    NavigationStick vertical_navigation{true};
    NavigationStick horizontal_navigation{false};
    GuiNavigationAxis _last_gui_navigation_axis = GuiNavigationAxis::None;
    float _gui_navigation_delay = 0;

    GamePadButton _emulated_key = GamePadButton::None;
    float _emulated_key_time_left = 0;
    bool _emulated_key_just_pressed = false;
    bool _pause_after_emulated_key = false;
};
