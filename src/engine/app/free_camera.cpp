/*
 * Turns keys, stick and dragging into a step of the camera each frame, then clamps its place so
 * that the view stays within the limits. Dragging sets the motion directly, and the other branch
 * eases from it towards the wished speed, which lets the picture glide on after release.
 */
#include "engine/app/free_camera.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(FreeCamera, Component);

void FreeCamera::Update() {
    const auto* camera = object().GetComponent<Camera>();
    const float seconds = Time::unscaled_delta();
    if (!camera || seconds <= 0) return;

    glm::vec2 wish(Input::IsDown(Key::RightArrow) - Input::IsDown(Key::LeftArrow),
                   Input::IsDown(Key::UpArrow) - Input::IsDown(Key::DownArrow));
    if (const Gamepad* gamepad = Input::gamepad()) {
        const glm::vec2 stick(gamepad->Axis(Gamepad::Horizontal), gamepad->Axis(Gamepad::Vertical));
        if (glm::length(stick) > 0.15f) wish += stick;
    }
    // Keeps diagonals from being faster: (1, 1) becomes about (0.71, 0.71), while a stick pushed
    // halfway stays slow.
    if (const float length = glm::length(wish); length > 1) wish /= length;

    const glm::vec2 pointer = Input::mouse();
    const bool holds = Input::IsDown(Key::Mouse0);
    glm::vec2 step;
    // The first frame of a hold has no earlier grip to measure from, so it still glides.
    if (holds && held_) {
        // World units per pixel: a half height of 300 on 600 pixels gives 1.
        const float unit = 2 * camera->orthographic_size / std::max(camera->pixels().y, 1.0f);
        step = (grip_ - pointer) * unit;
        motion_ = step / seconds;
    } else {
        // The exponent makes the easing independent of the frame rate; 0.1 seconds close about 59
        // percent of the gap.
        motion_ += (wish * speed - motion_) * (1 - std::exp(-seconds * 9));
        step = motion_ * seconds;
    }
    held_ = holds;
    grip_ = pointer;
    const glm::vec2 place = glm::vec2(object().position()) + step;
    const glm::vec2 low(limits.x, limits.y), high(limits.z, limits.w), middle = (low + high) * 0.5f;
    // A picture that is larger than all there is to see stays in the middle.
    const glm::vec2 room = glm::max((high - low - camera->view().size()) * 0.5f, 0.0f);
    object().SetXY(glm::clamp(place, middle - room, middle + room));
}

}  // namespace engine
