#pragma once

#include <array>
#include <glm/vec2.hpp>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "input/game_key.h"

enum class InputMethod { KeyboardAndMouse, Gamepad, Touch };

// What the player wants in this frame: `VornInput::GetKeyDown(GameKey::Work)`. It listens to the gamepad, or
// else to keyboard, mouse and touch controls together, whichever was used last. Keys that move through lists
// repeat while they are held. It is refreshed before the pointer and all updates.
class VornInput : public engine::Component {
public:
    // Seconds until a held key repeats for the first time, and from then on.
    static constexpr float HOLD_PRESS_DELAY = 0.3f;
    static constexpr float DIRECTIONS_DELAY = 0.11f;
    static constexpr float TABS_DELAY = 0.35f;
    static constexpr float SLIDER_DELAY = 0.07f;

    static constexpr std::array<GameKey, 4> toolbar_keys{GameKey::Toolbar1, GameKey::Toolbar2,
                                                         GameKey::Toolbar3, GameKey::Toolbar4};

    // Unless it is zero, it replaces the direction of every device.
    glm::vec2 simulate_direction{0};

    // Comes to be when somebody first asks.
    static Ref<VornInput> me();
    static void Init();

    // ---- The input method ----

    // That of the last press. Whoever draws something for a device asks here each time, and keeps no copy.
    static InputMethod input_method();
    static bool gamepad_active() { return input_method() == InputMethod::Gamepad; }
    static bool touch_active() { return input_method() == InputMethod::Touch; }
    // Also fires when the keys of the keyboard have got other names.
    static Event<>& on_input_changed();

    // ---- Keys ----

    static bool GetKeyDown(GameKey key);
    static bool GetKey(GameKey key);
    // x is right and y up, each from -1 to 1.
    static glm::vec2 GetDirection();
    static bool AnyKeyDown();
    static bool AnyClick();
    // Whether the last of the gamepad's four shoulder buttons has just gone down.
    static bool cheat_combination_pressed();

    // Those who ask later in this frame don't see it.
    static void ClearKeyDown(GameKey key);
    static void ClearKey(GameKey key);
    static void ClearAllKeysDown();

    // The key counts for nothing until the player has let go of it.
    static void WaitForRelease(GameKey key);
    static void WaitForReleaseNavigationKeys();
    static void WaitForReleaseMouseKeys();

    // ---- The gamepad ----

    static void Vibrate(float strength, float duration);
    // Lets time run for as long as a short press of this button takes, and then stops it.
    static void EmulateGamepadPress(GamePadButton button);
    void PressEmulateLeft() { EmulateGamepadPress(GamePadButton::Left); }
    void PressEmulateRight() { EmulateGamepadPress(GamePadButton::Right); }
    void PressEmulateUp() { EmulateGamepadPress(GamePadButton::Up); }
    void PressEmulateDown() { EmulateGamepadPress(GamePadButton::Down); }
    void ResumeTime();

    void EarlyUpdate() override;

    FIELDS(VornInput, simulate_direction)
};
