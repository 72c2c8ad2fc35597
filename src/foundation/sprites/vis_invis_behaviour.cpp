/*
 * Compares the object's distance from the main camera with the size of the screen and calls the
 * hooks only when the answer changes. The visible flag is kept apart from this and follows the
 * engine's sight calls.
 */
#include "foundation/sprites/vis_invis_behaviour.h"

#include <cmath>

#include "engine/core/time.h"
#include "engine/render/screen.h"
#include "engine/scene/scene_object.h"
#include "foundation/kw_commons.h"

TYPE(VisInvisBehaviour, engine::Component);

bool VisInvisBehaviour::IsOutsideCamera(float max_coord) const {
    const glm::vec3 way = object().position() - KwCommons::main_camera_pos();
    // Each axis is tested alone: with max_coord 1 and a screen 800 wide, 700 to the side is still
    // inside, 900 is not.
    return std::abs(way.x) > max_coord * static_cast<float>(engine::Screen::width()) ||
           std::abs(way.y) > max_coord * static_cast<float>(engine::Screen::height());
}

void VisInvisBehaviour::VisInvisUpdate() {
    if (!outside_camera_calculations) return;
    // Ids follow each other, so each frame gets a third of the objects.
    if ((engine::Time::frame() + object().id()) % UPDATE_GROUPS) return;
    const bool outside = IsOutsideCamera(1);
    if (outside == _outside_camera) return;
    // Stored before the hooks run, so that is_inside_camera already gives the new answer in them.
    _outside_camera = outside;
    if (outside) {
        OnMovedOutsideCamera();
    } else {
        OnMovedInsideCamera();
    }
}

void VisInvisBehaviour::OnBecameVisible() {
    if (!ignore_engine_became_visible) visible = true;
}

void VisInvisBehaviour::OnBecameInvisible() {
    if (!ignore_engine_became_visible) visible = false;
}
