/*
 * Shapes a character's field of view as a polygon and tests points against it. SetRawPositions
 * builds the unturned outline, and has to be called again when the settings change later;
 * IsTouching turns a copy of it with the character, gives that to the trigger and asks it about
 * the point.
 */
#include "characters/visibility_sector.h"

#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/ground_physics.h"
#include "engine/physics/polygon_collider.h"
#include "engine/scene/scene_object.h"

TYPE(VisibilitySector, engine::Component);

void VisibilitySector::SetRawPositions() {
    // The right half, from the middle outwards; the left one is its mirror image.
    const glm::vec2 base(start_width / 2, 0), reach(0, -size);
    std::vector<glm::vec2> half;
    // With a delta of 50 the arc has points at 0, 20 and 50; the line after the loop sets the last
    // one exactly on the edge.
    for (int turn = 0; turn <= delta - DELTA_STEP; turn += DELTA_STEP)
        half.push_back(base + GroundPhysics::Rotated(reach, static_cast<float>(turn)));
    half.push_back(base + GroundPhysics::Rotated(reach, static_cast<float>(delta)));
    half.push_back(base);

    // Reversed and mirrored, the left half leads from its base to the middle, where the right half
    // goes on, so the points follow the outline round in order.
    _raw_dots.assign(half.rbegin(), half.rend());
    for (glm::vec2& dot : _raw_dots) dot.x = -dot.x;
    _raw_dots.insert(_raw_dots.end(), half.begin(), half.end());
    // Makes the next test hand the new outline to the trigger even if the turn is the same.
    _angle.reset();
}

bool VisibilitySector::IsTouching(glm::vec3 other_pos, bool ignore_obstacles) {
    if (_raw_dots.empty()) SetRawPositions();
    auto& outline = object().GetOrAddComponent<engine::PolygonCollider>();
    const float turn = static_cast<float>(angle) + (_ch ? _ch->anim_dir_angle() : 0);
    if (_angle != turn) {
        _angle = turn;
        std::vector<glm::vec2> dots = _raw_dots;
        for (glm::vec2& dot : dots) dot = GroundPhysics::Rotated(dot, turn);
        outline.SetTrigger(true);
        outline.SetPoints(std::move(dots));
    }
    return outline.Contains(other_pos) &&
           (ignore_obstacles || !GroundPhysics::IsWallBetween(object().position(), other_pos));
}
