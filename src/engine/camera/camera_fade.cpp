/*
 * Runs one fade at a time: FadeTo stores the callback and starts the glide, Update moves it in
 * unscaled time, and End reports the arrival.
 */
#include "engine/camera/camera_fade.h"

#include <utility>

#include "engine/core/time.h"

namespace engine {

TYPE(CameraFade, CameraCover);

void CameraFade::FadeTo(float darkness, const Callback<>& done, std::optional<float> seconds) {
    if (running()) {
        done();
        return;
    }
    done_ = done;
    // Switched off, it takes no time, since no Update would finish it.
    darkness_.To(darkness, active() ? seconds.value_or(duration) : 0);
    if (!running()) End();
}

void CameraFade::Update() {
    if (!running()) return;
    darkness_.Update(Time::unscaled_delta());
    if (!running()) End();
}

void CameraFade::End() {
    // Emptied before the call, so that a fade begun inside it keeps its own callback.
    const Callback<> done = std::exchange(done_, nullptr);
    done();
}

// Nobody would go on with a fade that is switched off.
void CameraFade::OnDisable() {
    if (!running()) return;
    darkness_.To(darkness_.end(), 0);
    End();
}

void CameraFade::Draw(Batch& batch) {
    if (darkness() > 0) Cover(batch, 0, 1, darkness());
}

}  // namespace engine
