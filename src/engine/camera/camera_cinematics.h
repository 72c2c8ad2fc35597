#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/animation/easing.h"
#include "engine/core/callback.h"
#include "engine/scene/scene_object.h"

namespace engine {

// Leads the camera of its object to one target after the other, away from what it follows.
class CameraCinematics : public Component {
public:
    // How much of the picture the letterbox takes at the top and at the bottom during such scenes, 0 to 0.5,
    // and how long it takes to come. Whoever plays them shows it.
    float letterbox_amount = 0.1f;
    float letterbox_seconds = 0.5f;

    // Called once whenever it has ended: by itself, by Stop, or because there was nothing to show
    // or nobody to show it.
    Callback<> finished;

    // The camera gets there in `travel` seconds and stays with it for `hold` seconds, even when it moves.
    void AddTarget(SceneObject& target, float travel, float hold, Ease ease = Ease::OutCubic);
    void RemoveTarget(const SceneObject& target);

    void Play();
    bool playing() const { return playing_; }
    void Stop();

    void OnDisable() override { Stop(); }

    // For the rig: goes on by these seconds and answers where to look now.
    glm::vec2 Lead(glm::vec2 position, float seconds);

private:
    struct Target {
        Ref<SceneObject> object;
        float travel;
        float hold;
        Ease ease;
    };

    std::vector<Target> targets_;
    bool playing_ = false;
    std::size_t current_ = 0;
    float age_ = 0;                   // of the current target
    std::optional<glm::vec2> start_;  // where the camera was when it set out for it

    FIELDS(CameraCinematics, letterbox_amount, letterbox_seconds)
};

}  // namespace engine
