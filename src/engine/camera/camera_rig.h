#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/glide.h"
#include "engine/scene/scene_object.h"

namespace engine {

class CameraBoundary;

// What a camera follows. With several targets it looks at the middle between them, nearer to those with more
// influence on that axis.
struct CameraTarget {
    Ref<SceneObject> target;
    float influence_x = 1;
    float influence_y = 1;
    glm::vec2 offset{0};
};

// Moves the camera on its object: after its targets, or where CameraCinematics leads it, within a
// CameraBoundary, and shaken by CameraShake. Its pace does not follow the scale of time.
class CameraRig : public Component {
public:
    // The time in which it covers most of the way to where it wants to be, in seconds.
    float smoothness = 0.15f;

    // Read and replaced as a whole.
    std::vector<CameraTarget> targets() const;
    void SetTargets(const std::vector<CameraTarget>& targets);

    // The influence of a target grows from nothing, or fades to nothing, in this many seconds.
    void AddTarget(SceneObject& target, float influence_x, float influence_y, float seconds = 0,
                   glm::vec2 offset = glm::vec2(0));
    void RemoveTarget(const SceneObject& target, float seconds = 0);

    // Looks there at once.
    void MoveTo(glm::vec2 position);
    // Where it looks, without any shaking.
    glm::vec2 position() const { return position_; }

    void OnEnable() override;
    void OnDisable() override;

    // For the frame: moves all rigs.
    static void MoveAll();

private:
    struct Followed {
        CameraTarget target;
        Glide share{1};  // of its influence
        bool leaving = false;
    };

    void Move(float seconds);
    // The middle of its targets; where it is when there are none.
    glm::vec2 Goal() const;
    // The nearest place to a goal that the boundary around the goal allows.
    glm::vec2 Bounded(glm::vec2 goal);
    glm::vec2 Within(const CameraBoundary* boundary, glm::vec2 goal) const;

    std::vector<Followed> followed_;
    glm::vec2 position_{0};
    Ref<CameraBoundary> boundary_;
    Ref<CameraBoundary> last_boundary_;
    float boundary_age_ = 0;

    FIELDS(CameraRig, smoothness)
};

}  // namespace engine
