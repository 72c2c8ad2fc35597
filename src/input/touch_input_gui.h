#pragma once

#include "engine/gui/pointer.h"
#include "foundation/text/engine_words.h"

// A button of the touch panel.
class TouchButtonGUI : public engine::Component, public engine::PointerTarget {
public:
    bool isPressed = false;  // until the input layer has taken the press
    bool isHolded = false;

    void OnPress(bool down) override;
    void OnDisable() override { OnPress(false); }

    FIELDS(TouchButtonGUI)
};

// The knob of the joystick on the screen. It follows the finger that took it as far as its rim, and springs
// back when that lifts.
class StickUI : public engine::Component, public engine::PointerTarget {
public:
    glm::vec2 direction{0};  // no longer than 1

    // Tells these of both parts of the direction in every frame.
    void Listen(Callback<float> x, Callback<float> y);
    // Lets go of the finger and jumps to the middle.
    void Refresh();
    float radius() const { return _radius; }

    void OnPress(bool down) override;
    void OnDrag() override;
    bool TakesDrags() const override { return true; }
    void LateUpdate() override;
    void OnDisable() override { Refresh(); }

private:
    // Where the finger is, as seen from the middle of the joystick.
    glm::vec2 Finger() const;

    float _radius = 140;
    float _duration = 0.45f;  // of springing back
    Callback<float> _axisX;
    Callback<float> _axisY;
    glm::vec2 _grip{0};  // from the finger to the knob
    std::int32_t _touchId = 0;
    bool _pressed = false;

    FIELDS(StickUI, _radius, _duration)
};

// The joystick and the buttons of those who play with their fingers, seen and felt only while the last input
// came from one. Those of everyday life are there whenever the player can use them.
class TouchInputGUI : public engine::Component {
public:
    Ref<TouchButtonGUI> button_action, button_work, button_character, button_attack, button_menu;
    Ref<TouchButtonGUI> button_cancel, button_build, button_rotate;
    Ref<TouchButtonGUI> button_pick_direction, button_pull_bait, button_mini_game, button_cancel_fishing;

    glm::vec2 direction() const { return _stick ? _stick->direction : glm::vec2(0); }
    const Ref<StickUI>& stick() const { return _stick; }

    // Without `buildMode` things are being removed, and there is only the button that cancels.
    void ChangeBuildControlsVisible(bool visible, bool buildMode = true);
    void ChangeFishingControlsVisible(bool distance_visible = false, bool cancel_visible = false,
                                      bool pull_visible = false, bool mini_game_visible = false);
    // Shows or hides the frame rate.
    void OnButtonCheatPressed();

    void Update() override;

private:
    Ref<engine::SceneObject> _for_fingers;  // holds the four groups
    Ref<engine::SceneObject> _controls_group, _joystick_group, _build_group, _fishing_group;
    Ref<StickUI> _stick;

    FIELDS(TouchInputGUI, button_action, button_work, button_character, button_attack, button_menu,
           button_cancel, button_build, button_rotate, button_pick_direction, button_pull_bait,
           button_mini_game, button_cancel_fishing, _for_fingers, _controls_group, _joystick_group,
           _build_group, _fishing_group, _stick)
};

// Marks objects over which a pointer would be hidden; this platform leaves it alone.
class MouseCursorAutoHide : public engine::Component {
    FIELDS(MouseCursorAutoHide)
};
