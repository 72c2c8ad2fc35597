#pragma once

#include <glm/vec4.hpp>
#include "engine/scene/component.h"

namespace engine {

// Lets the player look around with the camera on its object: by arrow keys, by the gamepad's stick, and by
// dragging the picture with mouse or finger.
class FreeCamera : public Component {
public:
    float speed = 600;  // world units a second
    // What may be seen of the world, whatever the shape of the screen: left, bottom, right and top.
    glm::vec4 limits{-1e9f, -1e9f, 1e9f, 1e9f};

    void Update() override;

private:
    glm::vec2 motion_{0};  // goes on for a moment after the player lets go
    glm::vec2 grip_{0};    // the pointer's place in the frame before
    bool held_ = false;

    FIELDS(FreeCamera, speed, limits)
};

}  // namespace engine
