/*
 * Finds which parts of the interface lie under a point. Enabled colliders stand in one shared
 * list; AllAt tests each with Contains and sorts the hits by panel and then by widget order.
 * Changes to a collider's shape or to the list tell Pointer to look again.
 */
#include "engine/gui/gui_collider.h"

#include <algorithm>

#include "engine/core/per_run.h"
#include "engine/gui/gui.h"
#include "engine/gui/panel.h"
#include "engine/gui/pointer.h"
#include "engine/gui/widget.h"
#include "engine/physics/shape.h"

namespace engine {
namespace {

PerRun<std::vector<GuiCollider*>> active_ones;

// The place of what an object shows among all widgets of its panel: that of its own widget, or of the
// front-most one below it.
int OrderOf(const SceneObject& object) {
    if (const auto* widget = object.GetComponent<Widget>()) return widget->order();
    int order = -1;
    for (const SceneObject* child : object.live_children()) {
        // Widgets below another panel are ordered within that one, so their numbers can't be
        // compared with these.
        if (child->active() && !child->GetComponent<Panel>()) order = std::max(order, OrderOf(*child));
    }
    return order;
}

}  // namespace

TYPE(GuiCollider, Component);

void GuiCollider::OnEnable() {
    active_ones->push_back(this);
    Pointer::LookAgain();
}

void GuiCollider::OnDisable() {
    // Keeps the order of the others, by which AllAt settles ties.
    std::erase(*active_ones, this);
    Pointer::LookAgain();
}

void GuiCollider::SetBox(glm::vec2 center, glm::vec2 size) {
    center_ = center;
    size_ = size;
    // Old points have to go, since shape() prefers them to the box.
    SetPoints({});
}

void GuiCollider::SetPoints(std::vector<glm::vec2> points) {
    points_ = std::move(points);
    Pointer::LookAgain();
}

Rect GuiCollider::shape() const {
    Rect shape;
    for (const glm::vec2 point : points_) shape.Add(point);
    if (!shape.empty()) return shape;
    const auto* widget = object().GetComponent<Widget>();
    return size_ == glm::vec2(0) && widget ? widget->box() : Rect::Around(center_, size_);
}

Rect GuiCollider::bounds() const {
    const Rect box = shape();
    Rect bounds;
    // All four corners are needed: once the object is turned, two opposite ones no longer span the
    // whole rectangle.
    for (const glm::vec2 corner : {box.min, box.max, {box.min.x, box.max.y}, {box.max.x, box.min.y}}) {
        bounds.Add(glm::vec2(object().ToWorld({corner, 0})));
    }
    return bounds;
}

bool GuiCollider::Contains(glm::vec2 point, float least_size) const {
    const glm::vec2 inside = object().ToLocal({point, object().position().z});
    const Rect shape = this->shape();
    // With a least size of 40, a box of 100 by 20 counts as 100 by 40 around the same centre, 10
    // more above and below.
    if (!Rect::Around(shape.center(), glm::max(shape.size(), least_size)).Contains(inside)) return false;
    // Fewer than three points enclose nothing, so for them the rectangle alone decides.
    if (points_.size() > 2 && !Shape(points_).Contains(inside)) return false;
    const auto* panel = object().GetComponentInParent<Panel>();
    return !panel || panel->WorldClip().Contains(point);
}

std::vector<GuiCollider*> GuiCollider::AllAt(glm::vec2 point, float least_size) {
    struct Hit {
        std::ptrdiff_t panel;
        int order;
        GuiCollider* collider;
    };
    std::vector<Hit> hits;
    for (GuiCollider* collider : *active_ones) {
        if (!collider->Contains(point, least_size)) continue;
        const SceneObject& object = collider->object();
        const auto& panels = Gui::panels();
        // Without a panel among the active ones the search ends at panels.size(), which puts the
        // collider in front of all others.
        const auto panel = std::ranges::find(panels, object.GetComponentInParent<Panel>());
        hits.push_back({panel - panels.begin(), OrderOf(object), collider});
    }
    // What is equal lies in the order in which it became active, the latest in front.
    std::ranges::reverse(hits);
    // Both numbers sort downwards, front first. The sort must be stable to keep the reversed order
    // among equals.
    std::ranges::stable_sort(hits, [](const Hit& a, const Hit& b) {
        return a.panel != b.panel ? a.panel > b.panel : a.order > b.order;
    });
    std::vector<GuiCollider*> found;
    for (const Hit& hit : hits) found.push_back(hit.collider);
    return found;
}

}  // namespace engine
