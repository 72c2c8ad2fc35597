/*
 * Works out placements between objects by multiplying local ones along the tree, and applies or
 * reverses them.
 */
#include "engine/gui/placement.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/matrix.hpp>

#include "engine/scene/scene_object.h"

namespace engine {

Placement Placement::Of(const SceneObject& object) {
    const glm::vec2 scale = object.local_scale();
    Placement placement{glm::mat2(scale.x, 0, 0, scale.y), object.local_position()};
    if (const glm::quat& turn = object.local_rotation(); turn != glm::quat(1, 0, 0, 0)) {
        // The right factor acts first: a point is scaled, then turned.
        placement.axes = glm::mat2(glm::mat3_cast(turn)) * placement.axes;
    }
    return placement;
}

Placement Placement::Of(const SceneObject& object, const SceneObject& space) {
    Placement up;
    const SceneObject* common = &object;
    // Climbs to the nearest object that space lies below as well. What is above both never enters
    // the numbers, so it cannot cost precision.
    for (; common && !space.IsBelow(*common); common = common->parent()) up = Of(*common) * up;
    Placement down;
    for (const SceneObject* step = &space; step != common; step = step->parent()) down = Of(*step) * down;
    return down.Inverse() * up;
}

Rect Placement::operator()(const Rect& rect) const {
    if (rect.empty()) return rect;
    if (plain()) return {rect.min + origin, rect.max + origin};
    Rect around;
    // Once turned, any of the four corners may be the outermost, so two would not do.
    for (const glm::vec2 corner : {rect.min, rect.max, {rect.min.x, rect.max.y}, {rect.max.x, rect.min.y}}) {
        around.Add((*this)(corner));
    }
    return around;
}

Placement Placement::Inverse() const {
    if (plain()) return {axes, -origin};
    // What is flattened has no inside; all of it lies in one point.
    const glm::mat2 back = glm::determinant(axes) == 0 ? glm::mat2(0) : glm::inverse(axes);
    // Solves q = axes * p + origin for p. Scale 2 and origin 6 give 0.5 and -3, so 10 leads back
    // to 2.
    return {back, -(back * origin)};
}

}  // namespace engine
