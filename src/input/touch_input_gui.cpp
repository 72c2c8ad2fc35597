/*
 * Turns presses and drags on the screen into button flags and a stick direction, and shows the
 * controls that fit the moment. Pointer events change the state of buttons and knob as they come;
 * the knob then hands its direction to its two listeners late in each frame. The panel checks in
 * every update whether fingers are in use and the player has control, while the groups for
 * building and fishing change only on request.
 */
#include "input/touch_input_gui.h"

#include <glm/geometric.hpp>

#include "characters/player_character.h"
#include "engine/animation/tween.h"
#include "engine/app/frame_rate.h"
#include "engine/core/time.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "input/vorn_input.h"

using engine::Pointer;
using engine::Tween;
using ExtentionTools::SetActive;

TYPE(TouchButtonGUI, engine::Component);
TYPE(StickUI, engine::Component);
TYPE(TouchInputGUI, engine::Component);
METHODS(TouchInputGUI, OnButtonCheatPressed);
TYPE(MouseCursorAutoHide, engine::Component);

void TouchButtonGUI::OnPress(bool down) { isPressed = isHolded = down; }

// ---- The joystick ----

void StickUI::Listen(Callback<float> x, Callback<float> y) {
    _axisX = std::move(x);
    _axisY = std::move(y);
}

void StickUI::Refresh() {
    _pressed = false;
    direction = glm::vec2(0);
    // Stopped before the knob is placed, or a spring-back that is still running would carry it
    // away from the middle again.
    Tween::StopAll(object());
    object().SetLocalPosition(glm::vec3(0));
}

// Measured in the space of the parent, since the knob's own space moves along with the knob.
glm::vec2 StickUI::Finger() const { return object().parent()->ToLocal({Pointer::current().world, 0}); }

void StickUI::OnPress(bool down) {
    const std::int32_t id = Pointer::current().id;
    if (!down) {
        // Another finger that lifts doesn't let go of the knob.
        if (!_pressed || id != _touchId) return;
        _pressed = false;
        // Steering ends at once, though the knob still swings for `_duration` seconds.
        direction = glm::vec2(0);
        Tween::MoveLocal(object(), glm::vec3(0), _duration).With(engine::Ease::OutElastic);
        return;
    }
    // A scale such as 0.005 counts as slow motion and the knob can't be taken; at exactly 0 it
    // can.
    const bool slow_motion = engine::Time::scale() > 0 && engine::Time::scale() < 0.01f;
    if (_pressed || slow_motion || id == Pointer::RIGHT || id == Pointer::MIDDLE) return;
    Refresh();
    _pressed = true;
    _touchId = id;
    // `Refresh` has put the knob at zero, so the way from finger to knob is the negated finger
    // position. Taken at (30, 0), the grip is (-30, 0); dragged to (100, 0), the knob stands at 70
    // and the direction is 70 / 140 = 0.5, with no jump at the start.
    _grip = -Finger();
}

void StickUI::OnDrag() {
    if (!_pressed || Pointer::current().id != _touchId) return;
    direction = (Finger() + _grip) / _radius;
    // Beyond the rim only the angle counts: 280 to the right gives length 2, cut to 1, and the
    // knob stays at 140.
    if (glm::length(direction) > 1) direction = glm::normalize(direction);
    object().SetLocalPosition({direction * _radius, 0});
}

void StickUI::LateUpdate() {
    _axisX(direction.x);
    _axisY(direction.y);
}

// ---- The panel ----

void TouchInputGUI::ChangeBuildControlsVisible(bool visible, bool buildMode) {
    SetActive(_build_group, visible);
    SetActive(button_build, buildMode);
    SetActive(button_rotate, buildMode);
}

void TouchInputGUI::ChangeFishingControlsVisible(bool distance_visible, bool cancel_visible,
                                                 bool pull_visible, bool mini_game_visible) {
    // The group shows as soon as one of its buttons does, so a call without arguments hides them
    // all.
    SetActive(_fishing_group, distance_visible || cancel_visible || pull_visible || mini_game_visible);
    SetActive(button_pick_direction, distance_visible);
    SetActive(button_cancel_fishing, cancel_visible);
    SetActive(button_pull_bait, pull_visible);
    SetActive(button_mini_game, mini_game_visible);
}

void TouchInputGUI::OnButtonCheatPressed() { engine::FrameRate::Toggle(); }

void TouchInputGUI::Update() {
    SetActive(_for_fingers, VornInput::touch_active());
    // `game_started` is asked first, so the player character isn't touched before a game runs.
    const bool plays = MainGame::game_started && !MainGame::me->player_char->PlayerControlIsDisabled();
    SetActive(_controls_group, plays);
    SetActive(_joystick_group, plays);
}
