#pragma once

#include "engine/camera/camera_cover.h"
#include "engine/core/glide.h"

namespace engine {

// Black bars at the top and at the bottom of the picture.
class CameraLetterbox : public CameraCover {
public:
    // The part of the picture that each bar covers: exactly 0 when there are none.
    float amount() const { return amount_.value(); }
    void TweenTo(float amount, float seconds) { amount_.To(amount, active() ? seconds : 0); }

    void Update() override;

protected:
    void Draw(Batch& batch) override;

private:
    Glide amount_;

    FIELDS(CameraLetterbox)
};

}  // namespace engine
