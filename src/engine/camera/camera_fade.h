#pragma once

#include <optional>

#include "engine/camera/camera_cover.h"
#include "engine/core/callback.h"
#include "engine/core/glide.h"

namespace engine {

// Lets the picture go to black and come back. Each call of Out or In calls back exactly once: when it is
// done, or at once when there is no time to take, when it is switched off, or when another fade is still
// running, which then goes on alone.
class CameraFade : public CameraCover {
public:
    // What a fade takes when nobody says how long.
    float duration = 0.5f;

    void Out(Callback<> done, std::optional<float> seconds = std::nullopt) { FadeTo(1, done, seconds); }
    void In(Callback<> done, std::optional<float> seconds = std::nullopt) { FadeTo(0, done, seconds); }
    bool running() const { return darkness_.moving(); }
    // From 0 to 1, which is black.
    float darkness() const { return darkness_.value(); }

    void Update() override;
    void OnDisable() override;

protected:
    void Draw(Batch& batch) override;

private:
    void FadeTo(float darkness, const Callback<>& done, std::optional<float> seconds);
    void End();

    Glide darkness_;
    Callback<> done_;

    FIELDS(CameraFade, duration)
};

}  // namespace engine
