/*
 * Moves one property of a widget between two values in unscaled time. Update turns the time past
 * the delay into a share of the duration, GoTo bends it by the curve, and the Show of the subclass
 * writes the mix.
 */
#include "engine/animation/widget_tween.h"

#include <glm/common.hpp>

#include "engine/animation/easing.h"
#include "engine/core/numbers.h"
#include "engine/core/time.h"
#include "engine/gui/widget.h"

namespace engine {

TYPE(WidgetTween, Component);
TYPE(TweenWidth, WidgetTween);
TYPE(TweenHeight, WidgetTween);
TYPE(TweenAlpha, WidgetTween);
TYPE(TweenColor, WidgetTween);
TYPE(TweenPosition, WidgetTween);

void WidgetTween::Play() {
    time_ = 0;
    SetEnabled(true);
    Start();
}

void WidgetTween::Start() {
    // Once time has run, a later Start must not jump back to the first value.
    if (time_ == 0 && delay <= 0) GoTo(0);
}

void WidgetTween::Update() {
    time_ += Time::unscaled_delta();
    const float passed = time_ - delay;
    if (passed < 0) return;
    // With a delay of 0.5 and a duration of 2, a time of 1.5 gives 0.5; a duration of 0 gives 1
    // without dividing.
    GoTo(passed < duration ? passed / duration : 1);
    if (passed < duration) return;
    // Disabled before firing, so a listener that calls Play again leaves it running.
    SetEnabled(false);
    finished.Fire();
}

void WidgetTween::GoTo(float time) {
    Show(curve.keys.empty() ? Eased(DEFAULT_EASE, time) : curve.Evaluate(time));
}

void TweenWidth::Show(float share) {
    object().GetLink<Widget>()->SetWidth(RoundToInt(glm::mix<double>(from, to, share)));
}

void TweenHeight::Show(float share) {
    object().GetLink<Widget>()->SetHeight(RoundToInt(glm::mix<double>(from, to, share)));
}

void TweenAlpha::Show(float share) { object().GetLink<GuiRect>()->SetAlpha(glm::mix(from, to, share)); }

void TweenColor::Show(float share) { object().GetLink<Widget>()->SetColor(Mix(from, to, share)); }

void TweenPosition::Show(float share) { object().SetLocalPosition(glm::mix(from, to, share)); }

}  // namespace engine
