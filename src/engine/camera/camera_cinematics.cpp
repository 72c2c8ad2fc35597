/*
 * Steps through targets by age: Play resets the progress, Lead adds time and answers a place, and
 * Stop ends the run and reports it.
 */
#include "engine/camera/camera_cinematics.h"

#include <glm/common.hpp>

namespace engine {

TYPE(CameraCinematics, Component);

void CameraCinematics::AddTarget(SceneObject& target, float travel, float hold, Ease ease) {
    targets_.push_back({&target, travel, hold, ease});
}

void CameraCinematics::RemoveTarget(const SceneObject& target) {
    std::erase_if(targets_, [&](const Target& entry) { return entry.object == &target; });
}

void CameraCinematics::Play() {
    if (playing_) return;
    playing_ = true;
    current_ = 0;
    age_ = 0;
    start_.reset();
    // playing_ is already set here, or Stop would return without the callback.
    if (targets_.empty() || !active()) Stop();
}

void CameraCinematics::Stop() {
    if (!playing_) return;
    // Cleared first, so that the callback may call Play.
    playing_ = false;
    // A copy: it may be replaced meanwhile.
    const Callback<> done = finished;
    done();
}

glm::vec2 CameraCinematics::Lead(glm::vec2 position, float seconds) {
    age_ += seconds;
    for (; current_ < targets_.size(); ++current_) {
        if (!start_) start_ = position;
        const Target& target = targets_[current_];
        // With travel 1 and hold 2 a target lasts until age 3. One that is gone is skipped.
        if (target.object && age_ - target.travel <= target.hold) {
            const glm::vec2 place = target.object->position();
            // Also keeps a travel of 0 from reaching the division.
            if (age_ >= target.travel) return place;
            return glm::mix(*start_, place, Eased(target.ease, age_ / target.travel));
        }
        age_ = 0;
        start_.reset();
    }
    Stop();
    return position;
}

}  // namespace engine
