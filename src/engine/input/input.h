#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/per_run.h"

namespace engine {

// clang-format off
// The keys of a keyboard and the buttons of a mouse, which can be bound like keys: Mouse0 is the left one, Mouse1
// the right and Mouse2 the middle one.
enum class Key {
    None,
    Backspace, Tab, Return, Escape, Space, Quote, Comma, Minus, Period, Slash,
    Alpha0, Alpha1, Alpha2, Alpha3, Alpha4, Alpha5, Alpha6, Alpha7, Alpha8, Alpha9,
    Semicolon, Equals, LeftBracket, Backslash, RightBracket, BackQuote,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Delete, Insert, Home, End, PageUp, PageDown, UpArrow, DownArrow, RightArrow, LeftArrow,
    Keypad0, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9,
    KeypadPeriod, KeypadDivide, KeypadMultiply, KeypadMinus, KeypadPlus, KeypadEnter,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    CapsLock, NumLock, ScrollLock, Pause, Print, Menu,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, LeftCommand, RightCommand,
    Mouse0, Mouse1, Mouse2
};
ENUM(Key, None, Backspace, Tab, Return, Escape, Space, Quote, Comma, Minus, Period, Slash, Alpha0, Alpha1, Alpha2,
     Alpha3, Alpha4, Alpha5, Alpha6, Alpha7, Alpha8, Alpha9, Semicolon, Equals, LeftBracket, Backslash,
     RightBracket, BackQuote, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Delete,
     Insert, Home, End, PageUp, PageDown, UpArrow, DownArrow, RightArrow, LeftArrow, Keypad0, Keypad1, Keypad2,
     Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9, KeypadPeriod, KeypadDivide, KeypadMultiply,
     KeypadMinus, KeypadPlus, KeypadEnter, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, CapsLock, NumLock,
     ScrollLock, Pause, Print, Menu, LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
     LeftCommand, RightCommand, Mouse0, Mouse1, Mouse2);
// clang-format on
constexpr int KEYS = static_cast<int>(Key::Mouse2) + 1;

// A finger on the screen. Its number stays the same until it is lifted.
struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended, Cancelled };
    std::int64_t number = 0;
    Phase phase = Phase::Began;
    glm::vec2 position{0};
    Phase next = Phase::Stationary;  // in the next frame, unless something happens
};

// The first gamepad. Buttons and axes go by the numbers of their actions.
class Gamepad {
public:
    enum Action {
        Horizontal = 0,
        Vertical = 1,
        A = 2,
        B = 3,
        X = 4,
        Y = 5,
        LB = 6,
        RB = 7,
        Back = 8,
        Start = 9,
        Up = 10,
        Down = 11,
        Left = 12,
        Right = 13,
        RT = 19,
        LT = 20
    };
    static constexpr int ACTIONS = 21;

    bool IsDown(int action) const { return Among(action) && down_[action]; }
    bool WentDown(int action) const { return Among(action) && down_[action] && !before_[action]; }
    // -1 to 1 for Horizontal and Vertical; right and up are positive.
    float Axis(int action) const { return action == Horizontal ? axes_.x : action == Vertical ? axes_.y : 0; }

    // Runs both motors at this strength (0 to 1) for so many seconds, if the gamepad has any.
    void Vibrate(float strength, float seconds);

private:
    friend class Input;
    static bool Among(int action) { return action >= 0 && action < ACTIONS; }

    bool down_[ACTIONS] = {};
    bool before_[ACTIONS] = {};
    glm::vec2 axes_{0};
};

// What the player's hands do, as it stands for the whole frame. Points on the screen are in pixels, (0, 0) is
// the bottom left corner.
class Input {
public:
    static bool IsDown(Key key) { return state->down[Index(key)]; }
    static bool WentDown(Key key) { return state->pressed[Index(key)]; }

    static glm::vec2 mouse() { return state->mouse; }
    static void ShowPointer(bool shown);

    // Fingers on the screen, the first one first. The first also moves the mouse and holds its left button.
    static const std::vector<Touch>& touches() { return state->touches; }

    // The first gamepad, or nullptr while there is none.
    static Gamepad* gamepad() { return state->has_gamepad ? &state->gamepad : nullptr; }

    // How far the mouse wheel was turned in this frame, in its steps; up is positive.
    static float wheel() { return state->wheel; }

    // What was typed in this frame, for text fields; "\b" takes back a letter.
    static const std::string& text() { return state->text; }
    // What this key writes on the player's own keyboard: 'z' where others have a 'w'. 0 for keys that write
    // nothing, and while nobody has told it.
    static char32_t CharacterOn(Key key) { return state->characters[Index(key)]; }
    // Whether a key has begun to write something else in this frame.
    static bool layout_changed() { return state->layout_changed; }
    // Asks a phone to show the keyboard on its screen, or to hide it.
    static void ShowKeyboard(bool shown);

    // ---- For the window, and for tests that play ----

    // What was pressed in this frame only counts as held from now on.
    static void EndFrame();
    static void SetKey(Key key, bool down);
    static void SetMouse(glm::vec2 position) { state->mouse = position; }
    static void TurnWheel(float steps) { state->wheel += steps; }
    static void AddText(std::string_view text) { state->text += text; }
    static void SetCharacter(Key key, char32_t character);
    static void SetTouch(std::int64_t number, Touch::Phase phase, glm::vec2 position);
    static void ConnectGamepad(bool connected);
    static void SetGamepad(int action, bool down);
    static void SetGamepadAxis(int action, float value);

private:
    struct State {
        bool down[KEYS] = {};
        bool pressed[KEYS] = {};
        std::vector<Key> let_go;  // pressed and let go in one frame: still held until the next
        glm::vec2 mouse{0};
        float wheel = 0;
        std::string text;
        char32_t characters[KEYS] = {};
        bool layout_changed = false;
        std::vector<Touch> touches;
        bool has_gamepad = false;
        Gamepad gamepad;
    };
    static std::size_t Index(Key key) { return static_cast<std::size_t>(key); }

    static PerRun<State> state;
};

}  // namespace engine
