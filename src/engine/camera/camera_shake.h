#pragma once

#include <glm/vec2.hpp>

#include "engine/core/callback.h"
#include "engine/resources/asset.h"
#include "engine/scene/component.h"

namespace engine {

// How a camera shakes.
class ShakePreset : public Asset {
public:
    glm::vec2 strength{12, 8};  // the farthest it goes, in pixels
    float seconds = 0.5f;
    float frequency = 12;  // swings a second

    FIELDS(ShakePreset, strength, seconds, frequency)
};

// Shakes the camera of its object, less and less.
class CameraShake : public Component {
public:
    // Called once when a shake has ended, and at once when there is no preset or it is switched off. A new
    // shake takes the place of the one before.
    Callback<> completed;

    void Shake(const Shared<ShakePreset>& preset);

    void OnDisable() override;

    // For the rig: goes on by these seconds and answers how far the picture is off.
    glm::vec2 Advance(float seconds);

private:
    void End();

    Shared<ShakePreset> preset_;  // while it shakes
    float age_ = 0;

    FIELDS(CameraShake)
};

}  // namespace engine
