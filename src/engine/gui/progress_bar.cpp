/*
 * Holds a value from 0 to 1 and shows it through the fill of a sprite and the place of a thumb. A
 * press or drag on a slider becomes a share of its track and ends in SetValue, like a value set by
 * code, so limits, steps, drawing and the event are handled in one place.
 */
#include "engine/gui/progress_bar.h"

#include <algorithm>
#include <cmath>

#include "engine/core/numbers.h"

namespace engine {

TYPE(ProgressBar, Component);
TYPE(Slider, ProgressBar);

void ProgressBar::SetValue(float value) {
    // Written so that NaN becomes 0 too.
    value = value > 0 ? std::min(value, 1.0f) : 0;
    // With 5 steps, 0.6 becomes round(2.4) / 4 = 0.5.
    if (steps_ > 1) value = RoundEven(value * (steps_ - 1)) / (steps_ - 1);
    if (value == value_) return;
    value_ = value;
    Redraw();
    on_change.Fire(object());
}

void ProgressBar::SetSteps(std::int32_t steps) {
    steps_ = steps;
    SetValue(value_);
}

void ProgressBar::Redraw() {
    if (foreground) {
        foreground->SetDraw(SpriteDraw::Filled);
        foreground->SetFillDirection(direction);
        foreground->SetFill(value_);
    }
    const auto* track = object().GetComponent<Widget>();
    if (!thumb || !track) return;
    const int axis = vertical();
    const Rect way = track->box();
    const float half = thumb->box().size()[axis] * 0.5f;
    const float share = backwards() ? 1 - value_ : value_;
    glm::vec3 place = thumb->object().local_position();
    // The centre of the thumb stays half a thumb away from both ends: on a track from 0 to 200, a
    // thumb of 20 at 0.25 is centred on 55.
    place[axis] =
        std::round(glm::mix(way.min[axis] + half, way.max[axis] - half, share) - thumb->box().center()[axis]);
    thumb->object().SetLocalPosition(place);
}

void Slider::SetThumbShare(float share) {
    const auto* track = object().GetComponent<Widget>();
    if (!thumb || !track) return;
    glm::ivec2 size = thumb->size();
    const int axis = vertical();
    const int across = std::min(track->size().x, track->size().y);
    size[axis] = std::max(across, RoundToInt(track->size()[axis] * share));
    thumb->SetSize(size);
    Redraw();
}

void Slider::OnPress(bool down) {
    if (down) OnDrag();
}

void Slider::OnDrag() {
    const auto* track = object().GetComponent<Widget>();
    if (!track) return;
    const int axis = vertical();
    const Rect way = track->box();
    const float half = thumb ? thumb->box().size()[axis] * 0.5f : 0;
    const glm::vec2 point = object().ToLocal({Pointer::current().world, object().position().z});
    const float length = way.max[axis] - way.min[axis] - 2 * half;
    // The inverse of the way in Redraw. A thumb that fills the track leaves no length to divide
    // by.
    const float share = length > 0 ? (point[axis] - way.min[axis] - half) / length : 0;
    SetValue(backwards() ? 1 - share : share);
}

}  // namespace engine
