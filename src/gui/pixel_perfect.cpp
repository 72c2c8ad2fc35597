/*
 * Rounds the places of objects to a grid and fits a collider to the widget beside it. Both
 * rounding components go from LateUpdate through DoRound to SnapToGrid, unless they are marked as
 * only for the editor; a direct call of DoRound doesn't look at that mark. The collider part
 * remembers the size it fitted last and does its work again only when that size changes, the
 * collider hasn't four points, or the caller forces it.
 */
#include "gui/pixel_perfect.h"

#include <glm/geometric.hpp>

#include "gui/widgets.h"

TYPE(PixelPerfect, engine::Component);
TYPE(PixelPerfectGUI, engine::Component);
TYPE(PixelPerfectIntro, engine::Component);
TYPE(PolygonColliderAutoSize, engine::Component);

bool SnapToGrid(engine::SceneObject& object, float step) {
    const glm::vec3 place = object.local_position();
    const glm::vec3 snapped(ExtentionTools::Round(glm::vec2(place), step), place.z);
    // Less than a thousandth off counts as being on the grid, so rounding errors of floats don't
    // cause a new write each frame. The depth is carried over and never rounded.
    if (glm::distance(place, snapped) < 0.001f) return false;
    object.SetLocalPosition(snapped);
    return true;
}

void PixelPerfectGUI::DoRound() {
    // The scale is reset only together with a move: an object that already lies on the grid keeps
    // the scale it has. With a pixel_size of 2, an x of 5.2 becomes 6.
    if (SnapToGrid(object(), pixel_size)) object().SetLocalScale(glm::vec3(1));
}

void PixelPerfectGUI::LateUpdate() {
    if (!work_only_in_editor) DoRound();
}

// The 48.0f keeps this a division of floats; with whole numbers 3 / 48 would be 0. A pixel_size of
// 3 gives a step of about 0.0208.
void PixelPerfectIntro::DoRound() { SnapToGrid(object(), pixel_size / 48.0f / 3); }

void PixelPerfectIntro::LateUpdate() {
    if (!work_only_in_editor) DoRound();
}

void PolygonColliderAutoSize::RecalcColliderSize(bool force) {
    using engine::WidgetPivot;
    auto& collider = object().GetOrAddComponent<engine::GuiCollider>();
    const auto* widget = object().GetComponent<engine::Widget>();
    // Only the size is compared. After a change of the pivot, padding, offset, shift or expand the
    // caller has to pass force, or the old points stay.
    if (!widget || (!force && widget->size() == _size && collider.points().size() == 4)) return;
    _size = widget->size();

    const WidgetPivot pivot = widget->pivot();
    // For these three pivots the middle comes from the widget's box; for the others the object's
    // own position is taken as the middle.
    const bool follows_pivot =
        pivot == WidgetPivot::TopLeft || pivot == WidgetPivot::Top || pivot == WidgetPivot::Left;
    const glm::vec2 center =
        (follows_pivot ? widget->box().center() : glm::vec2(0)) + shift + glm::vec2(0, padding);
    // The offset comes off each half, so it counts twice in the height. A size of 100 by 40 with
    // offset 4 and expand (2, 0) gives halves of 52 and 16, a collider of 104 by 32.
    const glm::vec2 half = glm::vec2(_size) * 0.5f - glm::vec2(0, offset) + expand;
    std::vector<glm::vec2> points{center + half, center + glm::vec2(-half.x, half.y), center - half,
                                  center + glm::vec2(half.x, -half.y)};
    if (points != collider.points()) collider.SetPoints(std::move(points));
}
