/*
 * Collects the widgets of a panel into a picture that is kept, and draws that picture within the
 * clips of the panel and those above it. Build gathers, sorts and paints again when the look was
 * forgotten or the opacity changed; Draw just reads the result, so Build has to come first. The
 * clip is kept in the panel's own coordinates, with a shift on top once it is to stay in place
 * while the object moves.
 */
#include "engine/gui/panel.h"

#include <algorithm>
#include <cfloat>
#include <cmath>

#include "engine/gui/gui_root.h"
#include "engine/gui/widget.h"
#include "engine/render/camera.h"

namespace engine {

TYPE(Panel, GuiRect);

Rect Panel::box() const {
    // The first that applies counts: its own clip, then the area of the nearest panel above, then
    // the screen of the root. With none of them the box has no size.
    if (clips_) return Rect::Around(clip_center_ + clip_shift(), clip_size_);
    const SceneObject* parent = object().parent();
    if (const Panel* above = parent ? parent->GetComponentInParent<Panel>(Among::All) : nullptr) {
        return above->BoxIn(object());
    }
    const auto* root = object().GetComponentInParent<GuiRoot>(Among::All);
    return root ? Placement::Of(root->object(), object())(root->screen()) : Rect{{0, 0}, {0, 0}};
}

glm::vec2 Panel::clip_shift() const {
    // In the panel's own coordinates a clip that stays has to go against the object: moved from x
    // = 0 to x = 30, the object gives a shift of -30.
    return clip_stays_ ? clip_home_ - glm::vec2(object().local_position()) : glm::vec2(0);
}

void Panel::KeepClipInPlace() {
    // A second call must not take a later position for the home, or the clip would jump.
    if (clip_stays_) return;
    clip_stays_ = true;
    clip_home_ = object().local_position();
}

void Panel::SetClip(const Rect& area) {
    SetArea(clips_, true);
    // box() adds the shift again, so it is taken off here.
    SetArea(clip_center_, area.center() - clip_shift());
    SetArea(clip_size_, area.size());
}

// The box comes in the coordinates of the parent, the clip is kept in the panel's own.
void Panel::SetBox(const Rect& box) { SetClip(Placement::Of(object()).Inverse()(box)); }

glm::vec2 Panel::OffsetInto(const Rect& box) const {
    const Rect clip = this->box();
    glm::vec2 offset(0);
    for (int axis : {0, 1}) {
        float low = clip.min[axis] + softness_[axis];
        float high = clip.max[axis] - softness_[axis];
        // A box that is too large gets limits moved outwards by the excess. In a clip from 0 to
        // 100 with a softness of 10, the limits are 10 and 90; a box of 100 has an excess of 20,
        // so they become -10 and 110. From 20 to 120 it has to move by -10 and then still covers
        // 10 to 90.
        const float excess = (box.max[axis] - box.min[axis]) - (high - low);
        if (excess > 0) {
            low -= excess;
            high += excess;
        }
        if (box.min[axis] < low) offset[axis] = low - box.min[axis];
        if (box.max[axis] > high) offset[axis] = high - box.max[axis];
    }
    return offset;
}

namespace {

struct Shown {
    Widget* widget;
    Placement place;
    float alpha;
};

void Gather(std::vector<Shown>& shown, const SceneObject& object, const Placement& place, float alpha) {
    for (const Component* component : object.components()) {
        auto* widget = component->active() ? component->As<Widget>() : nullptr;
        if (!widget) continue;
        // The product runs on to later widgets of the same object and to everything below: 0.5
        // within 0.5 shows at 0.25.
        alpha *= widget->alpha();
        shown.push_back({widget, place, alpha});
    }
    for (const SceneObject* child : object.live_children()) {
        // A panel further down gathers its own widgets; going on here would draw them twice.
        if (!child->active() || child->GetComponent<Panel>()) continue;
        Gather(shown, *child, place * Placement::Of(*child), alpha);
    }
}

// Moves a box to whole pixels, so that its pictures stay sharp. Halves go one way everywhere: neighbours keep
// their distances.
Placement OnPixels(Placement place, glm::vec2 corner) {
    // Painters count from the bottom left of the widget's box, so the origin moves there before it
    // is rounded. With floor, 2.5 becomes 3 and -2.5 becomes -2, which keeps their distance of 5.
    place.origin = place(corner);
    if (place.plain()) place.origin = glm::floor(place.origin + 0.5f);
    return place;
}

}  // namespace

void Panel::Build() {
    Look& look = *look_;
    const float alpha = final_alpha();
    if (look.known && look.alpha == alpha) return;
    // Shared by all panels and kept between calls to save allocations. A Paint that led to another
    // Build would clear it during the loop below.
    static std::vector<Shown> shown;
    shown.clear();
    Gather(shown, object(), Placement(), alpha);
    // Stable, so widgets of equal depth stay in the order of the tree, parents behind their
    // children.
    std::ranges::stable_sort(shown, {}, [](const Shown& one) { return one.widget->depth(); });

    look.known = true;
    look.alpha = alpha;
    look.widgets.clear();
    look.painter.Clear();
    for (const Shown& one : shown) {
        one.widget->placement_ = one.place;
        // The index of the widget in look.widgets, which runs back to front.
        one.widget->order_ = static_cast<int>(look.widgets.size());
        look.widgets.push_back(one.widget);
        look.painter.Begin(OnPixels(one.place, one.widget->box().min), one.alpha);
        one.widget->Paint(look.painter);
    }
}

Rect Panel::WorldClip() const {
    Rect clip{glm::vec2(-FLT_MAX), glm::vec2(FLT_MAX)};
    for (const SceneObject* above = &object(); above; above = above->parent()) {
        const auto* panel = above->GetComponent<Panel>();
        if (!panel || !panel->clips_) continue;
        const Rect box = panel->box();
        Rect area;
        // Two opposite corners go through Add, so a mirrored object still gives an upright area
        // with min below max.
        area.Add(glm::vec2(above->ToWorld({box.min, 0})));
        area.Add(glm::vec2(above->ToWorld({box.max, 0})));
        clip = {glm::max(clip.min, area.min), glm::min(clip.max, area.max)};
    }
    return clip;
}

void Panel::Draw(Batch& batch, const Camera& camera) const {
    const Drawing& drawing = look_->painter.drawing();
    const Rect clip = WorldClip();
    if (drawing.empty() || clip.empty()) return;

    // The picture begins on a whole pixel of the screen, and each of its pixels covers whole ones there.
    const Rect view = camera.view();
    // The size of one screen pixel in the world.
    const glm::vec2 pixel = view.size() / camera.pixels();
    Placement place{glm::mat2(object().axes()), object().position()};
    // Only what lies upright is fitted to the pixels; a turned panel is drawn as it is.
    if (place.axes[0].y == 0 && place.axes[1].x == 0) {
        place.origin = view.min + glm::floor((place.origin - view.min) / pixel + 0.5f) * pixel;
        for (int axis : {0, 1}) {
            const float covered = place.axes[axis][axis] / pixel[axis];
            const float whole = std::round(covered);
            // Takes away small errors of the scale: 1.996 pixels become 2, while 1.5 is meant and
            // stays.
            if (std::abs(covered - whole) < 0.01f * whole) place.axes[axis][axis] = whole * pixel[axis];
        }
    }

    // WorldClip leaves FLT_MAX in place if no panel on the way up clips.
    const bool clipped = clip.max.x < FLT_MAX;
    if (clipped) batch.Clip(clip, clips_ ? glm::abs(place.axes * softness_) : glm::vec2(0));
    const auto& [x, y] = std::pair(place.axes[0], place.axes[1]);
    // The matrix goes column by column, with the origin in the last. The depth of the object is
    // left out, since the order of drawing decides what is in front.
    batch.Draw(drawing, {x.x, x.y, 0, 0, y.x, y.y, 0, 0, 0, 0, 1, 0, place.origin.x, place.origin.y, 0, 1});
    if (clipped) batch.ClearClip();
}

}  // namespace engine
