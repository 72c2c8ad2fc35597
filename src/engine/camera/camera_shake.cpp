#include "engine/camera/camera_shake.h"

#include <cmath>
#include <numbers>

namespace engine {

TYPE(ShakePreset, Asset);
TYPE(CameraShake, Component);

void CameraShake::Shake(const Shared<ShakePreset>& preset) {
    preset_ = preset;
    age_ = 0;
    if (!preset_ || !active()) End();
}

void CameraShake::OnDisable() {
    if (preset_) End();
}

void CameraShake::End() {
    preset_ = nullptr;
    // A copy: the call may clear it.
    const Callback<> done = completed;
    done();
}

glm::vec2 CameraShake::Advance(float seconds) {
    if (!preset_) return glm::vec2(0);
    age_ += seconds;
    if (age_ >= preset_->seconds) {
        End();
        return glm::vec2(0);
    }
    const float swing = age_ * preset_->frequency * 2 * std::numbers::pi_v<float>;
    // The two directions keep out of step, so it does not look like a line.
    return preset_->strength * (1 - age_ / preset_->seconds) *
           glm::vec2(std::sin(swing), std::cos(swing * 1.3f));
}

}  // namespace engine
