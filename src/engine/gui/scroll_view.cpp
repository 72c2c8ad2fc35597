/*
 * Scrolls by moving its own object, and the contents with it, under a clip that stays in place.
 * The wheel adds to coming_ and a drag leaves its speed in speed_; Update spends both frame by
 * frame and draws the contents back to their bounds. LateUpdate then sets the bars from where the
 * contents lie, while a bar that the user moves acts on the contents through FollowBars. A drag
 * goes through Hold, Drag and LetGo in this order, since Update doesn't glide while the view is
 * held.
 */
#include "engine/gui/scroll_view.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/animation/tween.h"
#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/gui/gui.h"
#include "engine/gui/progress_bar.h"

namespace engine {
namespace {

constexpr float WHEEL_TIME = 0.06f;   // in which the wheel moves most of its way
constexpr float SPRING_TIME = 0.08f;  // in which contents come most of the way back
constexpr float PULL = 0.4f;          // of a drag beyond the end

// Holds the views between OnEnable and OnDisable, so At and IsBar don't find a disabled one.
PerRun<std::vector<ScrollView*>> active_views;

// The share of a way that is covered by now when most of it takes this time.
float Covered(float time) { return 1 - std::exp(-Time::unscaled_delta() / time); }

}  // namespace

TYPE(ScrollView, Component);

Panel& ScrollView::panel() const {
    // A window may fill and reset its list before it is shown for the first time.
    auto& panel = object().GetOrAddComponent<Panel>();
    panel.KeepClipInPlace();
    return panel;
}

void ScrollView::Awake() { panel(); }

void ScrollView::OnEnable() {
    active_views->push_back(this);
    for (const Ref<Slider>& bar : {horizontal_bar, vertical_bar}) {
        if (bar) bar->on_change.Add({this, &ScrollView::FollowBars});
    }
}

void ScrollView::OnDisable() {
    std::erase(*active_views, this);
    for (const Ref<Slider>& bar : {horizontal_bar, vertical_bar}) {
        if (bar) bar->on_change.Remove(this);
    }
    Stop();
    // A view disabled in the middle of a drag would otherwise still count as held when it is
    // enabled again, and Update would return before any gliding.
    held_ = false;
}

Rect ScrollView::contents() const {
    // The bounds are kept until the version of the areas changes. An inactive object is measured
    // anew on each call.
    if (!object().active() || contents_version_ != Gui::areas_version()) {
        contents_ = GuiRect::BoundsBelow(object(), object());
        contents_version_ = Gui::areas_version();
    }
    return contents_;
}

glm::vec2 ScrollView::Excess() const {
    const Rect contents = this->contents();
    if (contents.empty()) return {0, 0};
    glm::vec2 excess = panel().OffsetInto(contents);
    for (int axis : {0, 1}) {
        if (!moves(axis)) excess[axis] = 0;
    }
    return excess;
}

glm::vec2 ScrollView::Scrollable(glm::vec2 way) const {
    // The soft edge takes room at both ends: contents of 300 in a clip of 200 with a softness of
    // 10 hide 300 - 200 + 20 = 120.
    const glm::vec2 hidden = contents().size() - panel().box().size() + 2.0f * panel().softness();
    return {hidden.x > 0 ? way.x : 0, hidden.y > 0 ? way.y : 0};
}

void ScrollView::Shift(glm::vec2 way) {
    for (int axis : {0, 1}) {
        if (!moves(axis)) way[axis] = 0;
    }
    object().SetLocalPosition(object().local_position() + glm::vec3(way, 0));
}

void ScrollView::ResetPosition() {
    Stop();
    const Rect contents = this->contents();
    if (contents.empty()) return;
    const Rect clip = panel().box();
    const glm::vec2 edge = panel().softness();
    // The y axis points up, so the top edges meet at max and the left edges at min. Shift drops
    // the part along an axis that doesn't scroll.
    Shift({clip.min.x + edge.x - contents.min.x, clip.max.y - edge.y - contents.max.y});
}

void ScrollView::ScrollToTop() {
    const float x = object().local_position().x;
    ResetPosition();
    object().SetLocalPosition({x, object().local_position().y, object().local_position().z});
}

void ScrollView::Scroll(float steps) {
    if (movement == ScrollMovement::Horizontal) {
        coming_.x += steps * wheel_step;
    } else {
        // Steps up move the contents down, which brings what lies above into sight. Steps that
        // arrive during a glide add up.
        coming_.y -= steps * wheel_step;
    }
    moving_ = true;
}

void ScrollView::MoveBy(glm::vec2 pixels) {
    Shift(Scrollable(pixels));
    RestrictWithinBounds();
}

void ScrollView::Stop() { speed_ = coming_ = {0, 0}; }

bool ScrollView::exceeds_range() const { return glm::length(Excess()) > 0.1f; }

void ScrollView::StopTweenAtEdge() {
    // The tween is asked about first: without one, this must not push back contents that are out
    // of bounds during a drag or a spring.
    if (Tween::Moves(object()) && RestrictWithinBounds()) Tween::StopAll(object());
}

bool ScrollView::RestrictWithinBounds() {
    const glm::vec2 excess = Excess();
    if (glm::length(excess) <= 0.1f) return false;
    Shift(excess);
    return true;
}

void ScrollView::UpdateBars() {
    const Rect contents = this->contents();
    const Rect clip = panel().box();
    const auto show = [&](int axis, Slider* bar) {
        if (!bar) return;
        const float room = clip.max[axis] - clip.min[axis] - 2 * panel().softness()[axis];
        const float length = contents.empty() ? 0 : contents.max[axis] - contents.min[axis];
        // How much has gone past the start of the clip. Without softness, contents of 500 in a
        // clip of 200 that have passed 75 give a thumb of 0.4 and a value of 75 / 300 = 0.25.
        const float passed = axis ? contents.max.y - clip.max.y : clip.min.x - contents.min.x;
        // A bar for what fits would only be in the way.
        bar->object().SetActive(length > room);
        if (length <= room) return;
        bar->SetThumbShare(room / length);
        bar->SetValue(passed / (length - room));
    };
    // SetValue fires on_change, which calls FollowBars. Without this flag, merely showing the
    // position would stop the glide and shift the contents.
    updating_bars_ = true;
    show(0, horizontal_bar.get());
    show(1, vertical_bar.get());
    updating_bars_ = false;
}

void ScrollView::FollowBars() {
    if (updating_bars_) return;
    const Rect contents = this->contents();
    const Rect clip = panel().box();
    glm::vec2 way(0);
    for (int axis : {0, 1}) {
        const Slider* bar = (axis ? vertical_bar : horizontal_bar).get();
        const float passed = axis ? contents.max.y - clip.max.y : clip.min.x - contents.min.x;
        const float most = contents.size()[axis] - clip.size()[axis] + 2 * panel().softness()[axis];
        // Further along a bar means contents further up, or further to the left, hence the two
        // signs. Without softness, if 75 of 300 hidden pixels have passed and the vertical bar
        // goes to 0.5, the contents move up by 150 - 75 = 75.
        if (bar && most > 0) way[axis] = (bar->value() * most - passed) * (axis ? 1.0f : -1.0f);
    }
    Stop();
    Shift(glm::round(way));
}

ScrollView* ScrollView::At(const SceneObject* object, glm::vec2 point) {
    if (ScrollView* around = object ? object->GetComponentInParent<ScrollView>() : nullptr) return around;
    // Between the rows of a list the pointer meets the window behind it.
    const Panel* met = object ? object->GetComponentInParent<Panel>() : nullptr;
    ScrollView* front = nullptr;
    for (ScrollView* view : *active_views) {
        // With an object under the pointer, a view counts only if its panel is deeper than the
        // panel that the object lies in. Without an object, each active view that shows the point
        // is a candidate; at equal depth the one enabled later wins.
        if (object && (!met || met->depth() >= view->panel().depth())) continue;
        if (view->panel().WorldClip().Contains(point) &&
            (!front || view->panel().depth() >= front->panel().depth())) {
            front = view;
        }
    }
    return front;
}

bool ScrollView::IsBar(const SceneObject& object) {
    const auto is_it = [&](const Ref<Slider>& bar) { return bar && &bar->object() == &object; };
    return std::ranges::any_of(*active_views, [&](const ScrollView* view) {
        return is_it(view->horizontal_bar) || is_it(view->vertical_bar);
    });
}

void ScrollView::Hold() {
    Stop();
    held_ = true;
}

void ScrollView::Drag(glm::vec2 way) {
    const SceneObject* parent = object().parent();
    // Shift works in the units of the parent: at a scale of 2, a way of 10 in the world is 5 here.
    // The lower limit avoids a division by zero.
    if (parent) way /= glm::max(glm::abs(glm::vec2(parent->scale())), 1e-6f);
    way = Scrollable(way);
    const glm::vec2 excess = Excess();
    for (int axis : {0, 1}) {
        // Excess points back to the bounds, so opposite signs mean a pull further out: 10 pixels
        // then move the contents by 4.
        if (excess[axis] * way[axis] < 0) way[axis] *= PULL;
    }
    Shift(way);
    const float delta = std::max(Time::unscaled_delta(), 0.001f);
    // Half of the speed so far and half of this frame's, so that a single uneven frame doesn't
    // decide the throw.
    speed_ = glm::mix(speed_, way / delta, 0.5f);
}

void ScrollView::LetGo() {
    held_ = false;
    moving_ = true;
}

void ScrollView::Update() {
    if (held_) {
        // A finger that rests before it leaves doesn't throw.
        speed_ *= 1 - Covered(0.1f);
        return;
    }
    if (!moving_) return;

    if (coming_ != glm::vec2(0)) {
        // The last pixel is moved in one go, because taking a share of the rest each time would
        // not get to zero.
        const glm::vec2 way = glm::length(coming_) < 1 ? coming_ : coming_ * Covered(WHEEL_TIME);
        coming_ -= way;
        Shift(Scrollable(way));
        if (RestrictWithinBounds()) coming_ = {0, 0};
    }
    Shift(speed_ * Time::unscaled_delta());
    // An amount of 35 lets the speed fall to about 37% in 0.35 seconds. The lower limit of 1 keeps
    // the time above zero.
    speed_ *= 1 - Covered(std::max(momentum_amount, 1.0f) / 100);
    if (glm::length(speed_) < 5) speed_ = {0, 0};

    const glm::vec2 excess = Excess();
    const bool outside = glm::length(excess) > 0.5f;
    if (outside) speed_ = {0, 0};
    // Beyond half a pixel the contents spring back by a share in each frame, with the speed
    // cleared so that it doesn't work against them. A smaller excess is removed at once.
    Shift(outside ? excess * Covered(SPRING_TIME) : excess);
    if (outside || speed_ != glm::vec2(0) || coming_ != glm::vec2(0)) return;
    // It comes to rest on whole pixels.
    moving_ = false;
    const glm::vec3 place = object().local_position();
    object().SetLocalPosition({glm::round(glm::vec2(place)), place.z});
}

void ScrollView::LateUpdate() {
    // Runs after Update, and measures again only when the areas have changed since the last look.
    if (std::exchange(bars_version_, Gui::areas_version()) != Gui::areas_version()) UpdateBars();
}

}  // namespace engine
