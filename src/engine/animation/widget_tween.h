#pragma once

#include <glm/vec3.hpp>

#include "engine/core/callback.h"
#include "engine/core/color.h"
#include "engine/core/curve.h"
#include "engine/scene/scene_object.h"

namespace engine {

// When a widget tween runs, and how.
struct TweenTiming {
    float duration = 1;
    float delay = 0;
    Curve curve;  // from 0 to 1; without keys it slows down towards its end
};

// Changes one thing about a widget over a time of the player, whatever the scale of the game's time. It
// pauses while its object is inactive. An object has one of each kind: who starts it again takes it over, and
// those who waited for its end are forgotten.
//
//     Animate<TweenAlpha>(panel.object(), 0, 1, {.duration = 0.2f}).finished.Add(…);
class WidgetTween : public Component, public TweenTiming {
public:
    Event<> finished;

    // From its start.
    void Play();

    void Start() override;
    void Update() override;

protected:
    virtual void Show(float share) = 0;

private:
    void GoTo(float time);

    float time_ = 0;

    FIELDS(WidgetTween, duration, delay, curve)
};

template <class Value>
class WidgetTweenOf : public WidgetTween {
public:
    Value from{};
    Value to{};
};

class TweenWidth final : public WidgetTweenOf<std::int32_t> {
    void Show(float share) override;
    FIELDS(TweenWidth, from, to)
};

class TweenHeight final : public WidgetTweenOf<std::int32_t> {
    void Show(float share) override;
    FIELDS(TweenHeight, from, to)
};

// Of a widget or a panel.
class TweenAlpha final : public WidgetTweenOf<float> {
    void Show(float share) override;
    FIELDS(TweenAlpha, from, to)
};

class TweenColor final : public WidgetTweenOf<Color> {
    void Show(float share) override;
    FIELDS(TweenColor, from, to)
};

// In the coordinates of the object above.
class TweenPosition final : public WidgetTweenOf<glm::vec3> {
    void Show(float share) override;
    FIELDS(TweenPosition, from, to)
};

// Starts the tween of this kind on an object. Without a delay the first value shows at once.
template <class Kind>
Kind& Animate(SceneObject& object, decltype(Kind::from) from, decltype(Kind::to) to,
              const TweenTiming& timing) {
    Kind& tween = object.GetOrAddComponent<Kind>();
    tween.from = from;
    tween.to = to;
    static_cast<TweenTiming&>(tween) = timing;
    tween.finished.Clear();
    tween.Play();
    return tween;
}

}  // namespace engine
