#pragma once

#include <glm/vec2.hpp>

#include "gui/widgets_fwd.h"

// Moves an object to the nearest point of a grid, in x and y. Answers whether it had to.
bool SnapToGrid(engine::SceneObject& object, float step);

// Marks pictures of the world that lie on whole pixels.
class PixelPerfect : public engine::Component {
public:
    bool only_in_editor = true;

    FIELDS(PixelPerfect, only_in_editor)
};

// Keeps a part of a window on the pixels of the art and at its own size, unless that is only for editing.
class PixelPerfectGUI : public engine::Component {
public:
    bool work_only_in_editor = true;
    int pixel_size = 2;

    void DoRound();
    void LateUpdate() override;

    FIELDS(PixelPerfectGUI, work_only_in_editor, pixel_size)
};

// The same for the things of the intro, which keep their scale.
class PixelPerfectIntro : public engine::Component {
public:
    bool work_only_in_editor = true;
    int pixel_size = 3;

    void DoRound();
    void LateUpdate() override;

    FIELDS(PixelPerfectIntro, work_only_in_editor, pixel_size)
};

// Keeps the collider beside it as large as the widget.
class PolygonColliderAutoSize : public engine::Component {
public:
    float padding = 0;    // moves it up
    float offset = 0;     // comes off the top and the bottom
    glm::vec2 shift{0};   // moves it
    glm::vec2 expand{0};  // is added on each side

    void RecalcColliderSize(bool force);
    void Update() override { RecalcColliderSize(false); }

private:
    glm::ivec2 _size{0};  // of the widget, when it was fitted last

    FIELDS(PolygonColliderAutoSize, padding, offset, shift, expand)
};
