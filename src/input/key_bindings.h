#pragma once

#include <string>
#include <vector>

#include "engine/input/input.h"
#include "input/game_key.h"

// Which keys and buttons stand for which game keys. The player may choose other keys of the keyboard; that
// lasts until the program ends.
class KeyBindings {
public:
    struct Binding {
        GameKey key;
        std::vector<engine::Key> keyboard;  // prompts show the first
        GamePadButton gamepad = GamePadButton::None;
    };
    // A button of the mouse is a click and one more key.
    struct MouseBinding {
        engine::Key button;
        GameKey click;
        GameKey adds;
    };
    static constexpr MouseBinding mouse_bindings[] = {
        {engine::Key::Mouse0, GameKey::LeftClick, GameKey::MiniGameAction},
        {engine::Key::Mouse1, GameKey::RightClick, GameKey::Interaction}};

    static const std::vector<Binding>& default_bindings();
    static const std::vector<Binding>& bindings();
    // `None` for a game key that the device doesn't have.
    static engine::Key KeyboardKey(GameKey key);
    static GamePadButton GamepadButton(GameKey key);

    static void Reset();
    // From now on this key alone stands for the game key. Fishing follows the key for interacting.
    static void RedefineKey(GameKey key, engine::Key code);

    // What the settings keep of the bindings: nothing.
    static std::string ToJSON() { return {}; }
    static void FromJSON(const std::string&) {}
};
