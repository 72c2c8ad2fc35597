/*
 * Changes the size, alpha, place and colour of widgets over time, and builds slides, fades and
 * transitions from these changes. The Change functions hand their work to Start, which attaches a
 * tween and, at its end, removes the spent tweens before it runs the callback. Slides measure from
 * the place kept in StartWidgetPos, so that repeated opening and hiding does not shift a widget.
 * Apart from these, AnimatedGUIPanel moves between four states around a tween of its own, and
 * TweenToAMovingTarget steers its object in Update and removes itself on arrival.
 */
#include "gui/widget_tweens.h"

#include <glm/common.hpp>

#include "engine/animation/widget_tween.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "foundation/kw_timer.h"
#include "gui/widgets.h"

using engine::GuiRect;
using engine::SceneObject;
using engine::Widget;
using ExtentionTools::EqualsTo;

TYPE(WidgetAnimCurves, engine::Component);
TYPE(StartWidgetPos, engine::Component);
TYPE(AnimatedGUIPanel, engine::Component);
TYPE(TweenToAMovingTarget, engine::Component);

namespace WidgetTweenExtensions {
namespace {

// How far from its start place a sliding widget begins or ends; negated, it leads downwards.
constexpr glm::vec3 SLIDE(0, 400, 0);
constexpr float FADE_TIME = 0.2f;

// The pointer to a member lets one function serve all four curves. While there is no
// WidgetAnimCurves, a default curve is used.
engine::Curve SharedCurve(engine::Curve WidgetAnimCurves::*curve) {
    return WidgetAnimCurves::me ? (*WidgetAnimCurves::me).*curve : engine::Curve();
}

template <class Kind>
void Remove(const SceneObject& object) {
    if (Kind* tween = object.GetComponent<Kind>()) engine::DestroyNow(*tween);
}

// Starts a tween. At its end those of the spent kinds are gone, before anybody is told.
template <class Kind, class... Spent>
void Start(SceneObject& object, decltype(Kind::from) from, decltype(Kind::to) to,
           const engine::TweenTiming& timing, Callback<> on_complete) {
    engine::Animate<Kind>(object, from, to, timing)
        .finished.Add({&object, [on_complete]([[maybe_unused]] SceneObject& self) {
                           (Remove<Spent>(self), ...);
                           // Called last, since a callback may start a tween of a spent kind,
                           // which the removal would otherwise destroy.
                           on_complete();
                       }});
}

// Both from and to are offsets from the start place. With a start at (10, 20, 0), from SLIDE to
// zero runs from y 420 down to 20.
void Slide(Widget& widget, glm::vec3 from, glm::vec3 to, float duration, Callback<> on_complete,
           float delay) {
    // Switched on first, as tweens pause while their widget is inactive.
    widget.object().SetActive(true);
    // Measured from the noted place and not from the present one, or a slide broken off halfway
    // would shift the widget for good.
    const glm::vec3 start = PlaceAtStartPos(widget, true);
    ChangePos(widget, start + from, start + to, duration,
              {&widget,
               [on_complete](Widget& self) {
                   PlaceAtStartPos(self, false);
                   on_complete();
               }},
              delay);
}

}  // namespace

void ChangeSize(Widget& widget, glm::vec2 from, glm::vec2 to, float duration, Callback<> on_complete,
                float delay) {
    using engine::ToInt, engine::TweenHeight, engine::TweenWidth;
    const engine::TweenTiming timing{duration, delay, SharedCurve(&WidgetAnimCurves::size)};
    const int width = ToInt(to.x);
    // The width has no callback and removes nothing; it runs as long as the height, whose end
    // clears both tweens.
    Start<TweenWidth>(widget.object(), ToInt(from.x), width, timing, nullptr);
    Start<TweenHeight, TweenWidth, TweenHeight>(widget.object(), ToInt(from.y), ToInt(to.y), timing,
                                                {&widget, [width, on_complete](Widget& self) {
                                                     // The height may end first and remove the width
                                                     // tween before its last step, so the final width is
                                                     // set by hand.
                                                     self.SetWidth(width);
                                                     on_complete();
                                                 }});
}

void ChangeSize(Widget& widget, glm::vec2 to, float duration, Callback<> on_complete, float delay) {
    ChangeSize(widget, widget.size(), to, duration, std::move(on_complete), delay);
}

void ChangeAlpha(GuiRect& rect, float from, float to, float duration, Callback<> on_complete, float delay,
                 bool apply_from_before_delay) {
    // Without a duration, from and apply_from_before_delay play no part: the alpha stays as it is
    // until it jumps to its end, after the delay if there is one.
    if (EqualsTo(duration, 0)) {
        const Callback<> jump(&rect, [to, on_complete](GuiRect& self) {
            self.SetAlpha(to);
            on_complete();
        });
        if (EqualsTo(delay, 0)) return jump();
        KwTimer::AddTimer(delay, jump);
        return;
    }
    Start<engine::TweenAlpha, engine::TweenAlpha>(rect.object(), from, to,
                                                  {duration, delay, SharedCurve(&WidgetAnimCurves::alpha)},
                                                  std::move(on_complete));
    // Shows the first alpha during the delay too. A fade from 0 to 1 with a delay of 2 keeps the
    // widget invisible for those two seconds instead of leaving its old alpha in sight.
    if (apply_from_before_delay) rect.SetAlpha(from);
}

void TryFinishAlphaTween(SceneObject& object) {
    auto* tween = object.GetComponent<engine::TweenAlpha>();
    auto* rect = object.GetComponent<GuiRect>();
    // Both are needed: the tween knows the final alpha and the rect takes it.
    if (!tween || !rect) return;
    rect->SetAlpha(tween->to);
    engine::DestroyNow(*tween);
}

void Fade(GuiRect& rect, bool show, bool animated) {
    // The fade below then starts from where the last one was heading: a fade to 0 that is caught
    // at 0.6 jumps to 0 before the widget is shown again.
    TryFinishAlphaTween(rect.object());
    // Not animated means a duration of 0, for which ChangeAlpha jumps at once and touches no
    // tween. That is why a running one had to go first.
    ChangeAlpha(rect, rect.alpha(), show ? 1 : 0, animated ? FADE_TIME : 0);
}

void ChangePos(Widget& widget, glm::vec3 from, glm::vec3 to, float duration, Callback<> on_complete,
               float delay) {
    // A position tween that is already on the object lends its curve, which goes before the shared
    // one.
    const auto* own = widget.object().GetComponent<engine::TweenPosition>();
    // No spent kind is named, so the tween is not removed at its end, and its curve is there for
    // the next change.
    Start<engine::TweenPosition>(
        widget.object(), from, to,
        {duration, delay, own ? own->curve : SharedCurve(&WidgetAnimCurves::position)},
        std::move(on_complete));
}

void ChangeColor(Widget& widget, engine::Color color, float duration, Callback<> on_complete, float delay,
                 bool ignore_alpha) {
    // Keeps the present alpha and changes only red, green and blue.
    if (ignore_alpha) color.a = widget.alpha();
    if (EqualsTo(duration, 0)) {
        widget.SetColor(color);
        // A colour tween still running would go on writing over the colour just set.
        Remove<engine::TweenColor>(widget.object());
        return on_complete();
    }
    Start<engine::TweenColor, engine::TweenColor>(widget.object(), widget.color(), color,
                                                  {duration, delay, SharedCurve(&WidgetAnimCurves::color)},
                                                  std::move(on_complete));
}

void StopTweens(Widget& widget, bool call_on_completes, bool in_children_too) {
    // Held as a Ref and tested in each round, as a callback may have done away with the object.
    const Ref<SceneObject> object = &widget.object();
    // A callback may start another one, which is stopped as well.
    while (object) {
        Ref<engine::WidgetTween> tween =
            in_children_too ? object->GetComponentInChildren<engine::WidgetTween>(engine::Among::All)
                            : object->GetComponent<engine::WidgetTween>();
        if (!tween) return;
        // Copied, because the tween is gone by the time its listeners are told.
        Event<> finished = tween->finished;
        // Read before the tween is destroyed; one that is switched off is removed without calling
        // anybody.
        const bool running = tween->enabled();
        // Destroyed before the event fires, or the next round would find the same tween again.
        engine::DestroyNow(*tween);
        if (call_on_completes && running) finished.Fire();
    }
}

glm::vec3 PlaceAtStartPos(Widget& widget, bool create_start) {
    SceneObject& object = widget.object();
    // A place once noted wins: noted at (10, 20, 0) and since moved to (10, 420, 0), the object
    // returns to y 20.
    if (const auto* start = object.GetComponent<StartWidgetPos>()) {
        object.SetLocalPosition(start->pos);
        return start->pos;
    }
    if (!create_start) return glm::vec3(-1);
    // Nothing here changes the noted place later, so a widget must stand where it belongs when it
    // is first opened.
    return object.AddComponent<StartWidgetPos>().pos = object.local_position();
}

void Open(Widget& widget) {
    PlaceAtStartPos(widget, true);
    widget.object().SetActive(true);
}

void Hide(Widget& widget) {
    widget.object().SetActive(false);
    // A widget that has no noted place stays where it is.
    PlaceAtStartPos(widget, false);
}

void Open(Widget& widget, float duration, Callback<> on_complete, float delay) {
    Slide(widget, SLIDE, glm::vec3(0), duration, std::move(on_complete), delay);
}

void Hide(Widget& widget, float duration, Callback<> on_complete, bool up, float delay) {
    Slide(widget, glm::vec3(0), up ? SLIDE : -SLIDE, duration,
          {&widget,
           [on_complete](Widget& self) {
               // The callback finds the widget still active and already back at its start place,
               // where Slide has put it; only then is it switched off.
               on_complete();
               self.object().SetActive(false);
           }},
          delay);
}

void AnimateTransition(Widget& from, Widget& to, float anim_time, GuiRect* alpha_target,
                       Callback<> on_complete) {
    // A negative time stands for the length of one frame.
    if (anim_time < 0) anim_time = engine::Time::delta();
    // Both sizes are read before the tweens begin to write them.
    const glm::ivec2 from_size = from.size(), to_size = to.size();
    to.object().SetPosition(from.object().position());
    // Both widgets grow or shrink alike, from the old size to the new, so that they cover each
    // other on the way.
    ChangeSize(to, from_size, to_size, anim_time);
    ChangeSize(from, from_size, to_size, anim_time);
    // The old widget is gone at half time: with 0.4 seconds it has faded out after 0.2, while the
    // new one still comes in.
    ChangeAlpha(from, 1, 0, anim_time / 2);
    // Started last: with a time of 0 it ends within this call, and the tweens of the old widget
    // must exist by then to be stopped.
    ChangeAlpha(alpha_target ? *alpha_target : to, 0, 1, anim_time,
                {&from, [from_size, on_complete](Widget& self) {
                     // The size tweens run as long as this fade and could write once more after
                     // the size is restored. Their callbacks are skipped and the children are left
                     // alone.
                     StopTweens(self, false, false);
                     Hide(self);
                     // The hidden widget gets its own size and full alpha back, ready for its next
                     // use: one of 100 by 50 that grew to 200 by 80 is 100 by 50 again.
                     self.SetSize(from_size);
                     self.SetAlpha(1);
                     on_complete();
                 }});
}

void DrawAndResize(engine::SpriteWidget& widget, Shared<engine::Sprite> sprite) {
    // The picture comes first, as the size is taken from it.
    widget.SetSprite(std::move(sprite));
    ResizeByContent(widget);
}

void ResizeByContent(engine::SpriteWidget& widget) {
    if (!widget.sprite()) return;
    widget.SetDraw(engine::SpriteDraw::Tiled);
    widget.FitSprite();
}

std::vector<engine::GuiCollider*> GetCollidersUnderMouse(const engine::Camera& camera) {
    // The mouse is given in screen pixels and the colliders are searched in the world, so the
    // camera should be the one that shows them.
    return engine::GuiCollider::AllAt(camera.ScreenToWorld(engine::Input::mouse()));
}

void InitEventTriggers(const Ref<engine::Component>& component, Callback<> on_over, Callback<> on_out,
                       Callback<> on_press, bool clear_previous) {
    if (!component) return;
    // The object has one trigger for all callers, so a second call without clear_previous adds its
    // callbacks to those already there.
    auto& trigger = component->object().GetOrAddComponent<engine::EventTrigger>();
    const auto bind = [&](engine::GuiEvent& event, Callback<>& callback) {
        if (clear_previous) event.Clear();
        event.Add(std::move(callback));
    };
    bind(trigger.on_hover_over, on_over);
    bind(trigger.on_hover_out, on_out);
    bind(trigger.on_press, on_press);
}

}  // namespace WidgetTweenExtensions

// ---- A sliding panel ----

void AnimatedGUIPanel::Init(int coord_hidden, int coord_shown, AnimationType anim_type) {
    object().SetActive(false);
    animation_type = anim_type;
    _coord_hidden = coord_hidden;
    _coord_shown = coord_shown;
    // Goes by axis(), so animation_type has to be set before.
    set_coord(coord_hidden);
}

float AnimatedGUIPanel::coord() const { return object().local_position()[axis()]; }

void AnimatedGUIPanel::set_coord(float value) {
    // The whole place is read first, so that only the sliding axis changes.
    glm::vec3 place = object().local_position();
    place[axis()] = value;
    object().SetLocalPosition(place);
}

void AnimatedGUIPanel::SetVisible(bool vis) {
    // Done before the early return, so that a panel already in sight starts its stay over.
    if (vis) _timer = 0;
    // On its way in counts as shown and on its way out as hidden. Asking for the same again does
    // not restart the slide, while the opposite turns the panel round.
    if (vis == (_cur_state == State::Shown || _cur_state == State::Showing)) return;
    object().SetActive(true);
    Redraw();
    // Two slides at once would both write the coordinate.
    _tweener.Stop();
    _cur_state = vis ? State::Showing : State::Hiding;
    // It starts from the present coordinate, so a panel turned round halfway does not jump, yet
    // takes the full animation_time for the shorter way.
    _tweener =
        engine::Tween::Value<float>({this, &AnimatedGUIPanel::coord}, {this, &AnimatedGUIPanel::set_coord},
                                    vis ? _coord_shown : _coord_hidden, animation_time)
            .OnDone({this, &AnimatedGUIPanel::OnSlideEnded});
}

void AnimatedGUIPanel::OnSlideEnded() {
    _cur_state = _cur_state == State::Showing ? State::Shown : State::Hidden;
    // The stay counts from the arrival, not from the start of the slide.
    _timer = 0;
    if (_cur_state == State::Hidden) object().SetActive(false);
}

void AnimatedGUIPanel::Update() {
    if (_cur_state != State::Shown) return;
    _timer += engine::Time::delta();
    // With the default times the panel slides for 1 second, stays for 3 and slides out for 1,
    // about 5 seconds in all.
    if (_timer > stay_shown_time) SetVisible(false);
}

// ---- A flight to a moving target ----

void TweenToAMovingTarget::StartTweenToAMovingTarget(SceneObject& object, GetTransformDelegate get_target,
                                                     float target_check_period, float duration,
                                                     Callback<> on_complete) {
    auto& tween = object.AddComponent<TweenToAMovingTarget>();
    tween._get_target_dlg = std::move(get_target);
    tween._target_check_period = target_check_period;
    tween._duration = duration;
    tween._on_complete = std::move(on_complete);
    // Asked at once, so that the smoothed target starts at the real one and not at zero.
    tween.CheckTarget();
    tween._cur_target_pos = tween._real_target_pos;
    tween._origin_pos = object.position();
}

void TweenToAMovingTarget::CheckTarget() {
    _check_t = 0;
    // An empty answer keeps the earlier target. Once that is gone too, the last known position
    // remains.
    if (const Ref<SceneObject> target = _get_target_dlg()) _target = target;
    if (_target) _real_target_pos = _target->position();
}

void TweenToAMovingTarget::Update() {
    const float delta = engine::Time::delta();
    _t += delta;
    _check_t += delta;
    // The time must exceed the period, so a period of 0 asks again in each frame that takes any
    // time.
    if (_check_t > _target_check_period) CheckTarget();
    // The smoothed target closes a share of the gap equal to delta: with a gap of 50 and a frame
    // of 0.1 seconds it moves by 5. A target that jumps thus bends the flight instead of breaking
    // it.
    _cur_target_pos += (_real_target_pos - _cur_target_pos) * delta;
    if (_t < _duration) {
        // Always mixed from the origin, not from the last place: at 1 of 2 seconds the easing
        // gives 0.5, halfway to the smoothed target.
        return object().SetPosition(
            glm::mix(_origin_pos, _cur_target_pos, engine::Eased(engine::Ease::InOutCubic, _t / _duration)));
    }
    // The smoothed target may still lag behind, so the end is set to the real position.
    object().SetPosition(_real_target_pos);
    engine::Destroy(this);
    // Calls a copy, so that the callback does not depend on a member of the component being
    // destroyed.
    CallCopy(_on_complete);
}
