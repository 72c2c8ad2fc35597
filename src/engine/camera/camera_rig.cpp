/*
 * Works out where the camera of each enabled rig looks. Move updates the shares of the targets,
 * then takes a goal either from the playing cinematics or from the weighted middle in Goal, and
 * Bounded keeps it within the boundary around it. Only the way to Goal is smoothed here, as
 * cinematics ease their own travel. position_ holds the result without the shake, so that the next
 * step does not start from a shaken place.
 */
#include "engine/camera/camera_rig.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/camera/camera_boundary.h"
#include "engine/camera/camera_cinematics.h"
#include "engine/camera/camera_shake.h"
#include "engine/core/guard.h"
#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"

namespace engine {
namespace {

PerRun<std::vector<CameraRig*>> rigs;

}  // namespace

TYPE(CameraRig, Component);

void CameraRig::OnEnable() {
    position_ = object().position();
    rigs->push_back(this);
}

void CameraRig::OnDisable() { std::erase(*rigs, this); }

void CameraRig::MoveAll() {
    // What ends here calls back, and that may do anything.
    const std::vector<Ref<CameraRig>> moving(rigs->begin(), rigs->end());
    for (const Ref<CameraRig>& rig : moving) {
        Guarded("camera", [&] { rig->Move(Time::unscaled_delta()); });
    }
}

std::vector<CameraTarget> CameraRig::targets() const {
    std::vector<CameraTarget> targets;
    for (const Followed& followed : followed_) {
        if (!followed.leaving) targets.push_back(followed.target);
    }
    return targets;
}

void CameraRig::SetTargets(const std::vector<CameraTarget>& targets) {
    followed_.clear();
    for (const CameraTarget& target : targets) followed_.push_back({target, Glide(1)});
}

void CameraRig::AddTarget(SceneObject& target, float influence_x, float influence_y, float seconds,
                          glm::vec2 offset) {
    followed_.push_back({{&target, influence_x, influence_y, offset}, Glide(0)});
    followed_.back().share.To(1, seconds);
}

void CameraRig::RemoveTarget(const SceneObject& target, float seconds) {
    for (Followed& followed : followed_) {
        if (followed.target.target != &target || followed.leaving) continue;
        followed.leaving = true;
        followed.share.To(0, seconds);
    }
    // With 0 seconds the share has already arrived, so the target goes at once; otherwise Move
    // drops it later.
    std::erase_if(followed_, [](const Followed& f) { return f.leaving && !f.share.moving(); });
}

void CameraRig::MoveTo(glm::vec2 position) {
    // This call only makes the boundary there the current one, which may set the age to 0. The age
    // is then overridden, and the second call finds no change and skips the blend.
    Bounded(position);
    boundary_age_ = FLT_MAX;  // whatever boundary lies there holds at once
    position_ = Bounded(position);
    object().SetXY(position_);
}

void CameraRig::Move(float seconds) {
    for (Followed& followed : followed_) followed.share.Update(seconds);
    // Targets that are gone must leave before Goal, which reads their positions unchecked.
    std::erase_if(followed_,
                  [](const Followed& f) { return !f.target.target || (f.leaving && !f.share.moving()); });
    boundary_age_ += seconds;

    auto* cinematics = object().GetComponent<CameraCinematics>();
    if (cinematics && cinematics->playing()) {
        position_ = Bounded(cinematics->Lead(position_, seconds));
    } else {
        // Exponential, so the pace does not depend on the frame rate: with 0.15, one step of 0.15
        // seconds or two of 0.075 both cover about 63 percent.
        const float part = smoothness > 0 ? 1 - std::exp(-seconds / smoothness) : 1;
        position_ = glm::mix(position_, Bounded(Goal()), part);
    }
    auto* shake = object().GetComponent<CameraShake>();
    object().SetXY(position_ + (shake ? shake->Advance(seconds) : glm::vec2(0)));
}

glm::vec2 CameraRig::Goal() const {
    glm::vec2 sum(0), total(0);
    for (const Followed& followed : followed_) {
        const CameraTarget& target = followed.target;
        const glm::vec2 weight = followed.share.value() * glm::vec2(target.influence_x, target.influence_y);
        sum += weight * (glm::vec2(target.target->position()) + target.offset);
        total += weight;
    }
    // Influence 1 at x 0 and 3 at x 10 give 30 / 4 = 7.5. An axis without influence stays where it
    // is.
    return {total.x > 0 ? sum.x / total.x : position_.x, total.y > 0 ? sum.y / total.y : position_.y};
}

glm::vec2 CameraRig::Bounded(glm::vec2 goal) {
    CameraBoundary* around = CameraBoundary::Around(goal);
    if (boundary_ != around) {
        // Kept because the blend starts from its limits; null means no limits.
        last_boundary_ = boundary_;
        boundary_ = around;
        boundary_age_ = 0;
    }
    // The boundary that begins or ends here says how long the change takes.
    const CameraBoundary* changing = around ? around : last_boundary_.get();
    // Also catches a change of 0 seconds before the division.
    if (!changing || boundary_age_ >= changing->seconds) return Within(around, goal);
    const float part = Eased(changing->ease, boundary_age_ / changing->seconds);
    return glm::mix(Within(last_boundary_.get(), goal), Within(around, goal), part);
}

glm::vec2 CameraRig::Within(const CameraBoundary* boundary, glm::vec2 goal) const {
    if (!boundary) return goal;
    const Camera* camera = object().GetComponent<Camera>();
    const glm::vec2 half = camera ? camera->view().size() * 0.5f : glm::vec2(0);
    const glm::vec2 low = glm::vec2(boundary->left, boundary->bottom) + half;
    const glm::vec2 high = glm::vec2(boundary->right, boundary->top) - half;
    // What is smaller than the picture stands in its middle.
    const glm::vec2 middle = (low + high) * 0.5f;
    // With sides 0 and 100 and half a width of 20, x stays in 20 to 80. With sides 0 and 30, low
    // is 20 and high is 10, so both limits become 15.
    return glm::clamp(goal, glm::min(low, middle), glm::max(high, middle));
}

}  // namespace engine
