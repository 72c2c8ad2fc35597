/*
 * Lists the boundaries that are enabled at the moment, so that a point can be matched against them
 * without a search through the scene.
 */
#include "engine/camera/camera_boundary.h"

#include <glm/common.hpp>

#include "engine/core/per_run.h"
#include "engine/core/rect.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

PerRun<std::vector<CameraBoundary*>> boundaries;

}  // namespace

TYPE(CameraBoundary, Component);

void CameraBoundary::OnEnable() { boundaries->push_back(this); }

void CameraBoundary::OnDisable() { std::erase(*boundaries, this); }

CameraBoundary* CameraBoundary::Around(glm::vec2 point) {
    // Where rectangles overlap, the one enabled first wins.
    for (CameraBoundary* boundary : *boundaries) {
        const SceneObject& object = boundary->object();
        // A mirrored object has a negative scale but still a size.
        const glm::vec2 size = glm::abs(glm::vec2(object.scale()));
        if (Rect::Around(glm::vec2(object.position()), size).Contains(point)) return boundary;
    }
    return nullptr;
}

}  // namespace engine
