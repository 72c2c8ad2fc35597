/*
 * Holds what the devices report so that the game sees one steady picture per frame. The setters
 * write into the shared state as events come, and EndFrame then clears what counts once and
 * carries over what is still held. Keys and fingers that come and go within one frame have their
 * release put off, so that the game can't miss them.
 */
#include "engine/input/input.h"

#include <algorithm>
#include <utility>

namespace engine {

PerRun<Input::State> Input::state;

void Input::EndFrame() {
    std::ranges::fill(state->pressed, false);
    // Releases put off by SetKey take effect here, after the game has seen the key down for one
    // frame.
    for (const Key key : std::exchange(state->let_go, {})) state->down[Index(key)] = false;
    state->wheel = 0;
    state->text.clear();
    state->layout_changed = false;
    std::ranges::copy(state->gamepad.down_, state->gamepad.before_);

    std::vector<Touch> touches;
    for (Touch touch : state->touches) {
        if (touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled) continue;
        // A finger that came down and left in one frame shows Began, then Ended, and is dropped at
        // the following EndFrame.
        touch.phase = std::exchange(touch.next, Touch::Phase::Stationary);
        touches.push_back(touch);
    }
    state->touches = std::move(touches);
}

void Input::SetKey(Key key, bool down) {
    if (key == Key::None) return;
    const std::size_t i = Index(key);
    if (down) {
        // Only the change from up to down counts as a press; an earlier press in this frame is
        // kept.
        state->pressed[i] = state->pressed[i] || !state->down[i];
        state->down[i] = true;
        // Pressed again before the frame ended: without this, EndFrame would let go of a key that
        // is held.
        std::erase(state->let_go, key);
    } else if (state->pressed[i]) {
        state->let_go.push_back(key);
    } else {
        state->down[i] = false;
    }
}

void Input::SetCharacter(Key key, char32_t character) {
    if (key == Key::None) return;
    if (std::exchange(state->characters[Index(key)], character) != character) state->layout_changed = true;
}

void Input::SetTouch(std::int64_t number, Touch::Phase phase, glm::vec2 position) {
    const auto known = std::ranges::find(state->touches, number, &Touch::number);
    if (known == state->touches.end()) {
        // Other phases of an unknown finger are ignored, so late events can't bring back one that
        // was dropped.
        if (phase == Touch::Phase::Began) state->touches.push_back({number, phase, position});
        return;
    }
    known->position = position;
    // A finger that just came down leaves in the next frame at the earliest.
    (known->phase == Touch::Phase::Began ? known->next : known->phase) = phase;
}

void Input::ConnectGamepad(bool connected) {
    state->has_gamepad = connected;
    state->gamepad = {};
}

void Input::SetGamepad(int action, bool down) {
    if (Gamepad::Among(action)) state->gamepad.down_[action] = down;
}

void Input::SetGamepadAxis(int action, float value) {
    (action == Gamepad::Horizontal ? state->gamepad.axes_.x : state->gamepad.axes_.y) =
        std::clamp(value, -1.0f, 1.0f);
}

}  // namespace engine
