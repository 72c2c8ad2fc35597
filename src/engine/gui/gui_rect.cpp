/*
 * Works out where rectangles lie, how opaque they are, and where their anchors put them. Changes
 * go through Note to Gui, which later calls UpdateAnchors on the anchored ones and rebuilds what
 * looks different. Areas are compared by bringing each box into the coordinates of a common object
 * with Placement.
 */
#include "engine/gui/gui_rect.h"

#include <cmath>
#include <cstdlib>
#include <utility>

#include "engine/core/numbers.h"
#include "engine/core/read_number.h"
#include "engine/gui/gui.h"
#include "engine/gui/panel.h"
#include "engine/gui/placement.h"

namespace engine {

TYPE(AnchorSide);
TYPE(GuiRect, Component);

void AnchorSide::FromText(const std::string& text) {
    // The search starts at the second character, so a leading minus belongs to the share. "0.5+10"
    // is cut at index 3 into 0.5 and 10; without a sign the whole text is the share.
    const std::size_t sign = text.find_first_of("+-", 1);
    to_parent = true;
    relative = ReadNumber<float>(std::string_view(text).substr(0, sign)).value_or(0);
    absolute = sign == text.npos ? 0 : std::atoi(text.c_str() + sign);
}

void GuiRect::OnEnable() { Gui::Add(*this); }
void GuiRect::OnDisable() { Gui::Remove(*this); }
// A move alone isn't a different look; Gui compares the placement in the panel to decide whether
// to draw anew.
void GuiRect::OnMoved() { Note(false, true); }
void GuiRect::OnReordered() { Note(true, true); }

void GuiRect::Note(bool looks_different, bool takes_other_area) {
    // Place 0 means not active. Nothing is lost by returning, since Gui::Add notes everything when
    // it is enabled.
    if (!record_->place) return;
    record_->looks_different |= looks_different;
    Gui::Note(*this, takes_other_area);
}

Rect GuiRect::BoxIn(const SceneObject& space) const { return Placement::Of(object(), space)(box()); }

namespace {

void AddBounds(Rect& bounds, const SceneObject& object, const Placement& placement, Among among, bool top) {
    // What lies above the topmost object doesn't matter: a window is filled before it is shown.
    if (among == Among::Active && !top && !object.active_self()) return;
    object.position();  // who has asked for a place is told of the next move
    for (const Component* component : object.components()) {
        const auto* rect = component->As<GuiRect>();
        if (!rect || (among == Among::Active && !rect->enabled())) continue;
        const auto* panel = rect->As<Panel>();
        // The topmost panel is measured by its contents, not by its own box, and so is a panel
        // below that doesn't clip.
        if (panel && (top || !panel->clips())) continue;
        bounds.Add(placement(rect->box()));
        // Nothing below a clipping panel shows outside its box, so its children needn't be
        // visited.
        if (panel) return;
    }
    for (const SceneObject* child : object.live_children()) {
        AddBounds(bounds, *child, placement * Placement::Of(*child), among, false);
    }
}

}  // namespace

Rect GuiRect::BoundsBelow(const SceneObject& object, const SceneObject& space, Among among) {
    Rect bounds;
    AddBounds(bounds, object, Placement::Of(object, space), among, true);
    return bounds;
}

float GuiRect::final_alpha() const {
    float alpha = this->alpha();
    // Opacities multiply: 0.5 below a panel of 0.5 gives 0.25.
    for (const SceneObject* above = object().parent(); above; above = above->parent()) {
        for (const Component* component : above->components()) {
            if (const auto* rect = component->As<GuiRect>()) alpha *= rect->alpha();
        }
    }
    return alpha;
}

Panel* GuiRect::panel() const { return object().GetComponentInParent<Panel>(Among::All); }

bool GuiRect::anchored() const {
    return left_anchor_.attached() || right_anchor_.attached() || bottom_anchor_.attached() ||
           top_anchor_.attached();
}

// Nothing is noted here: the rectangle stays where it is and only stops following.
void GuiRect::DetachAnchors() { left_anchor_ = right_anchor_ = bottom_anchor_ = top_anchor_ = {}; }

bool GuiRect::UpdateAnchors() {
    const SceneObject* parent = object().parent();
    if (!parent || !anchored()) return false;

    const auto area_of = [&](const AnchorSide& side) {
        const SceneObject* target = side.target.get();
        // Asked for attached sides only, so there is a target whenever to_parent is false.
        const GuiRect* rect = side.to_parent ? parent->GetComponentInParent<GuiRect>(Among::All)
                                             : target->GetComponent<GuiRect>();
        if (rect) return rect->BoxIn(*parent);
        // A target without a rectangle counts as a single point, on which the share has no effect.
        const glm::vec2 point = target ? Placement::Of(*target, *parent).origin : glm::vec2(0);
        return Rect{point, point};
    };
    // Everything is reckoned in the parent's coordinates, which SetBox expects too.
    const Rect old = Placement::Of(object())(box());
    Rect box = old;
    const auto tie = [&](int axis, const AnchorSide& low, const AnchorSide& high) {
        const auto place = [&](const AnchorSide& side) {
            const Rect area = area_of(side);
            // In an area from 0 to 200, a share of 0.5 and a distance of 10 give 110.
            const float point = area.min[axis] + (area.max[axis] - area.min[axis]) * side.relative;
            return RoundEven(point + side.absolute);
        };
        const float size = old.max[axis] - old.min[axis];
        if (low.attached()) box.min[axis] = place(low);
        if (high.attached()) box.max[axis] = place(high);
        // A single tied side takes the other along: 50 wide with the left at 110, the right goes
        // to 160. With both tied, the rectangle stretches instead.
        if (low.attached() && !high.attached()) box.max[axis] = box.min[axis] + size;
        if (high.attached() && !low.attached()) box.min[axis] = box.max[axis] - size;
        // Sides that would cross, such as 110 and 90, leave a size of zero at the lower side,
        // never a negative one.
        box.max[axis] = std::max(box.max[axis], box.min[axis]);
    };
    tie(0, left_anchor_, right_anchor_);
    tie(1, bottom_anchor_, top_anchor_);
    // Answering false when nothing moved is what lets the rounds in Gui::UpdateAnchors end early.
    if (box.min == old.min && box.max == old.max) return false;
    SetBox(box);
    return true;
}

void GuiRect::UpdateAnchorsBelow(const SceneObject& object) {
    for (Component* component : object.components()) {
        if (auto* rect = component->As<GuiRect>()) rect->UpdateAnchors();
    }
    // Children come after the object's own rectangles, so that they are tied to areas already
    // brought up to date.
    for (const SceneObject* child : object.live_children()) UpdateAnchorsBelow(*child);
}

}  // namespace engine
