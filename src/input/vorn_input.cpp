/*
 * Merges touch panel, gamepad and keyboard with mouse into one answer per frame: the game keys
 * pressed, those held and the direction. The early update refreshes the layer, and the static
 * queries read it until the next refresh. Clearing a key changes that shared result, so callers
 * later in the frame no longer find it. Most queries go through `Running`, which makes sure that
 * the component exists, because its early update is what refreshes the layer.
 */
#include "input/vorn_input.h"

#include <algorithm>
#include <map>

#include "engine/app/system.h"
#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "foundation/singleton_game_objects.h"
#include "input/input_sources.h"
#include "input/key_bindings.h"

TYPE(VornInput, engine::Component);
METHODS(VornInput, PressEmulateLeft, PressEmulateRight, PressEmulateUp, PressEmulateDown, ResumeTime);

namespace {

// Seconds from one repeat of a held key to the next; 0 for keys that don't repeat.
float RepeatInterval(GameKey key) {
    switch (key) {
        case GameKey::Left:
        case GameKey::Right:
        case GameKey::Up:
        case GameKey::Down:
            return VornInput::DIRECTIONS_DELAY;
        case GameKey::PrevTab:
        case GameKey::NextTab:
        case GameKey::PrevSubTab:
        case GameKey::NextSubTub:
            return VornInput::TABS_DELAY;
        case GameKey::SliderDec:
        case GameKey::SliderInc:
            return VornInput::SLIDER_DELAY;
        default:
            return 0;
    }
}

// The state behind the static functions. `pressed` and `held` are built anew in each refresh,
// while `wait_for_release` and `repeats` carry over from frame to frame.
struct Layer {
    TouchController touch;
    GamePadController gamepad;
    KeyboardController keyboard;

    InputMethod method = engine::System::is_phone() ? InputMethod::Touch : InputMethod::KeyboardAndMouse;
    Event<> on_input_changed;

    GameKeys pressed, held, wait_for_release;
    glm::vec2 direction{0};
    std::map<GameKey, float> repeats;  // seconds until a held key counts as pressed again

    void Refresh() {
        // All three are updated, whichever is in use, because a press on an idle device is what
        // switches the method.
        touch.Update();
        gamepad.Update();
        keyboard.Update();
        pressed = held = {};
        // Comes before the keys are taken, so the press that switches to another device already
        // counts in this frame.
        FollowInputMethod();
        if (method == InputMethod::Gamepad) {
            Take(gamepad);
        } else {
            Take(touch);
            Take(keyboard);
            // `Take` overwrites the direction, so after both calls it is the keyboard's. The touch
            // stick counts only while the keyboard gives none.
            if (direction == glm::vec2(0)) direction = touch.direction();
        }
        // A waiting key that is no longer held has been let go and leaves the set, so its next
        // press counts again. Those that remain are hidden from `held`, and as this happens before
        // `Repeat`, they don't repeat either.
        wait_for_release.KeepOnly(held);
        held.Remove(wait_for_release);
        Repeat();
    }

    void FollowInputMethod() {
        const InputMethod before = method;
        // With several devices active at once the gamepad wins, then touch, then the keyboard.
        // With none active the method stays.
        if (gamepad.IsActive()) {
            method = InputMethod::Gamepad;
        } else if (!engine::Input::touches().empty()) {
            method = InputMethod::Touch;
        } else if (keyboard.IsActive()) {
            method = InputMethod::KeyboardAndMouse;
        }
        // Listeners already see the new method, but `pressed` and `held` are still empty at this
        // point.
        if (method != before || engine::Input::layout_changed()) on_input_changed.Fire();
    }

    void Take(const BaseInputController& source) {
        pressed.Add(source.pressed_keys);
        // Has to happen before `Refresh` trims the waiting set: a key that is pressed but not held
        // drops out of it there, and its press would slip through.
        pressed.Remove(wait_for_release);
        held.Add(source.holded_keys);
        direction = source.direction();
    }

    void Repeat() {
        // Letting go forgets the countdown, so the next hold starts with the full first delay.
        std::erase_if(repeats, [&](const auto& repeat) { return !held.Has(repeat.first); });
        if (held.empty()) return;
        for (const engine::EnumValue& known : DescribeEnum(GameKey{}).values) {
            const auto key = static_cast<GameKey>(known.value);
            if (!held.Has(key) || RepeatInterval(key) == 0) continue;
            // Only a newly held key starts at `HOLD_PRESS_DELAY`; otherwise this finds the running
            // countdown. `Down` is thus pressed again after about 0.3 s and then about every 0.11
            // s.
            float& left = repeats.try_emplace(key, VornInput::HOLD_PRESS_DELAY).first->second;
            left -= engine::Time::delta();
            if (left > 0) continue;
            pressed.Add(key);
            // Set and not added to, so time beyond zero is dropped and a long frame gives one
            // repeat at most: 0.2 s on a slider is one step, not two.
            left = RepeatInterval(key);
        }
    }
};

engine::PerRun<Layer> layer;

// Whoever asks for a key gets the layer running.
Layer& Running() {
    VornInput::me();
    return *layer;
}

}  // namespace

Ref<VornInput> VornInput::me() { return SingletonGameObjects::FindOrCreate<VornInput>(); }

void VornInput::Init() { LogInfo(me()->object().name(), " started"); }

// Reads the layer without creating the component; before the first refresh this is the starting
// method of the platform.
InputMethod VornInput::input_method() { return layer->method; }

Event<>& VornInput::on_input_changed() { return layer->on_input_changed; }

bool VornInput::GetKeyDown(GameKey key) {
    // The waiting set is checked here too, so that `WaitForRelease` works at once on keys gathered
    // earlier in the frame.
    return Running().pressed.Has(key) && !layer->wait_for_release.Has(key);
}

bool VornInput::GetKey(GameKey key) { return Running().held.Has(key) && !layer->wait_for_release.Has(key); }

glm::vec2 VornInput::GetDirection() { return Running().direction; }

bool VornInput::AnyKeyDown() { return !Running().pressed.empty(); }

bool VornInput::AnyClick() { return GetKeyDown(GameKey::LeftClick) || GetKeyDown(GameKey::RightClick); }

bool VornInput::cheat_combination_pressed() { return Running().gamepad.cheat_combination_pressed; }

// Takes away the press only; `GetKey` still reports the key while it is held.
void VornInput::ClearKeyDown(GameKey key) { layer->pressed.Remove(key); }

void VornInput::ClearKey(GameKey key) { layer->held.Remove(key); }

void VornInput::ClearAllKeysDown() { layer->pressed = {}; }

void VornInput::WaitForRelease(GameKey key) { layer->wait_for_release.Add(key); }

void VornInput::WaitForReleaseNavigationKeys() {
    for (const GameKey key : {GameKey::Left, GameKey::Right, GameKey::Up, GameKey::Down}) WaitForRelease(key);
}

void VornInput::WaitForReleaseMouseKeys() {
    // A mouse button gives two game keys. Waiting for `RightClick` alone would let the same button
    // still count as `Interaction`.
    for (const KeyBindings::MouseBinding& button : KeyBindings::mouse_bindings) {
        WaitForRelease(button.click);
        WaitForRelease(button.adds);
    }
}

void VornInput::Vibrate(float strength, float duration) { layer->gamepad.Vibrate(strength, duration); }

void VornInput::EmulateGamepadPress(GamePadButton button) { Running().gamepad.EmulateKeyPress(button); }

void VornInput::ResumeTime() { engine::Time::SetScale(1); }

void VornInput::EarlyUpdate() {
    layer->Refresh();
    // Set after the refresh, which would overwrite it.
    if (simulate_direction != glm::vec2(0)) layer->direction = simulate_direction;
}
