/*
 * Glides the height of the bars in unscaled time and draws both: at 0.1 they cover 0 to 0.1 and
 * 0.9 to 1.
 */
#include "engine/camera/camera_letterbox.h"

#include "engine/core/time.h"

namespace engine {

TYPE(CameraLetterbox, CameraCover);

void CameraLetterbox::Update() { amount_.Update(Time::unscaled_delta()); }

void CameraLetterbox::Draw(Batch& batch) {
    if (amount() <= 0) return;
    Cover(batch, 0, amount());
    Cover(batch, 1 - amount(), 1);
}

}  // namespace engine
