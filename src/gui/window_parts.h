#pragma once

#include <vector>

#include "gui/widgets_fwd.h"

// A part of a window that is there only for the gamepad, or only for the pointer.
class PlatformDependentElement : public engine::Component {
public:
    bool ignore = false;
    bool controller_gamepad = true;
    bool controller_mouse = true;
    bool platform_pc = true;

    void Init(bool for_gamepad);

    FIELDS(PlatformDependentElement, ignore, controller_gamepad, controller_mouse, platform_pc)
};

// For fingers, what is beside it lies elsewhere and is larger, so that each target is as large as a
// fingertip.
class RoomForFingers : public engine::Component {
public:
    glm::vec2 shift{0};  // of its object
    glm::vec2 grow{0};   // of its widget
    glm::vec2 gap{0};    // more of it between the cells of its Table or Grid

    // Gives all below an object what the device asks for.
    static void MakeBelow(const engine::SceneObject& object);

private:
    void Make(float sign);

    bool _made = false;

    FIELDS(RoomForFingers, shift, grow, gap)
};

// Keeps its object switched on, or off, whatever others do to it.
class AlwaysActiveOrInactive : public engine::Component {
public:
    bool should_be_active = true;

    void UpdateState();
    void OnEnable() override { UpdateState(); }
    void Update() override { UpdateState(); }

    FIELDS(AlwaysActiveOrInactive, should_be_active)
};

// Switches the windows below it off when the scene wakes up, so that none shows before it is opened.
class GUIElementsVisibilityFixer : public engine::Component {
public:
    std::vector<Ref<engine::SceneObject>> dont_disable;
    std::vector<Ref<engine::SceneObject>> force_disable;

    void Awake() override;

    FIELDS(GUIElementsVisibilityFixer, dont_disable, force_disable)
};

// Keeps the widget beside it as large as all that lies below it, so that a frame can be tied to that.
class FitToChildren : public engine::Component {
public:
    void LateUpdate() override;

    FIELDS(FitToChildren)
};

// Marks a row that only parts others.
class SeparatorGUI : public engine::Component {
    FIELDS(SeparatorGUI)
};

// Marks the sign that shows while the game is being saved.
class DiskIndicatorGUI : public engine::Component {
    FIELDS(DiskIndicatorGUI)
};

// Lets the picture beside it be one of several.
class UIChangingSprite : public engine::Component {
public:
    std::vector<Shared<engine::Sprite>> sprites;

    void ChangeSprite(int n);

    FIELDS(UIChangingSprite, sprites)
};
