#pragma once

#include <glm/vec2.hpp>

#include "engine/animation/easing.h"
#include "engine/scene/component.h"

namespace engine {

// Sides that the picture of a camera does not go beyond, as long as what the camera looks for is inside of
// this object's rectangle: its scale is the size, its position the middle.
class CameraBoundary : public Component {
public:
    // In the world.
    float left = 0;
    float right = 0;
    float bottom = 0;
    float top = 0;
    // How the picture gets there, and how long that takes.
    Ease ease = Ease::OutQuad;
    float seconds = 1;

    // The one whose rectangle holds the point, or nullptr.
    static CameraBoundary* Around(glm::vec2 point);

    void OnEnable() override;
    void OnDisable() override;

    FIELDS(CameraBoundary, left, right, bottom, top, ease, seconds)
};

}  // namespace engine
