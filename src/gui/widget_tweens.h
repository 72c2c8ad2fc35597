#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/animation/tween.h"
#include "engine/core/color.h"
#include "engine/core/curve.h"
#include "gui/widgets_fwd.h"

namespace engine {
class Camera;
}

// How the changes of all widgets run. One that is left out slows down towards its end.
class WidgetAnimCurves : public engine::Component {
public:
    static inline Ref<WidgetAnimCurves> me;

    engine::Curve color;
    engine::Curve alpha;
    engine::Curve size;
    engine::Curve position;

    void Awake() override { me = this; }

    FIELDS(WidgetAnimCurves, color, alpha, size, position)
};

// Where a widget that slides in and out belongs.
class StartWidgetPos : public engine::Component {
public:
    glm::vec3 pos{0};

    FIELDS(StartWidgetPos, pos)
};

// Changes widgets over some seconds of the player's time; they pause while the widget is inactive. A second
// change of the same kind takes the first one over, which then never calls back.
namespace WidgetTweenExtensions {

constexpr float COLOR_DURATION = 0.1f;

// Sizes are cut to whole pixels.
void ChangeSize(engine::Widget& widget, glm::vec2 from, glm::vec2 to, float duration,
                Callback<> on_complete = nullptr, float delay = 0);
void ChangeSize(engine::Widget& widget, glm::vec2 to, float duration, Callback<> on_complete = nullptr,
                float delay = 0);
// Of a widget or a panel. Without a duration and a delay, all of it happens within the call.
void ChangeAlpha(engine::GuiRect& rect, float from, float to, float duration = COLOR_DURATION,
                 Callback<> on_complete = nullptr, float delay = 0, bool apply_from_before_delay = true);
// Jumps to the end of a fade, without its callback.
void TryFinishAlphaTween(engine::SceneObject& object);
// Ends a running fade, then shows or hides the thing, at once or within a fifth of a second.
void Fade(engine::GuiRect& rect, bool show, bool animated);
void ChangePos(engine::Widget& widget, glm::vec3 from, glm::vec3 to, float duration,
               Callback<> on_complete = nullptr, float delay = 0);
void ChangeColor(engine::Widget& widget, engine::Color color, float duration = COLOR_DURATION,
                 Callback<> on_complete = nullptr, float delay = 0, bool ignore_alpha = false);
void StopTweens(engine::Widget& widget, bool call_on_completes = false, bool in_children_too = true);

// Puts it back where it first stood and answers that place; (-1, -1, -1) when none is known or to be noted.
glm::vec3 PlaceAtStartPos(engine::Widget& widget, bool create_start);
void Open(engine::Widget& widget);
void Hide(engine::Widget& widget);
// The same, sliding in from above and out downwards, or up.
void Open(engine::Widget& widget, float duration, Callback<> on_complete = nullptr, float delay = 0);
void Hide(engine::Widget& widget, float duration, Callback<> on_complete = nullptr, bool up = false,
          float delay = 0);
// One widget turns into another. What fades in is the second, or the target if there is one.
void AnimateTransition(engine::Widget& from, engine::Widget& to, float anim_time,
                       engine::GuiRect* alpha_target = nullptr, Callback<> on_complete = nullptr);

void DrawAndResize(engine::SpriteWidget& widget, Shared<engine::Sprite> sprite);
// Makes it as large as its picture.
void ResizeByContent(engine::SpriteWidget& widget);
// Front to back.
std::vector<engine::GuiCollider*> GetCollidersUnderMouse(const engine::Camera& camera);
// Lets the object of a component call back when the pointer comes, leaves and presses.
void InitEventTriggers(const Ref<engine::Component>& component, Callback<> on_over, Callback<> on_out,
                       Callback<> on_press, bool clear_previous = false);

}  // namespace WidgetTweenExtensions

// A panel that slides into sight, stays for a while and slides out again.
class AnimatedGUIPanel : public engine::Component {
public:
    enum class AnimationType : int { AnimateY, AnimateX };

    float animation_time = 1;
    float stay_shown_time = 3;

    // Hides it. The places are local ones, on the axis that it slides along.
    void Init(int coord_hidden, int coord_shown, AnimationType anim_type = AnimationType::AnimateY);
    // Shown again, it stays longer.
    void SetVisible(bool vis);
    void Show() { SetVisible(true); }
    // Whenever it begins to slide.
    virtual void Redraw() {}

    float coord() const;
    void set_coord(float value);

    void Update() override;

private:
    enum class State : int { Hidden, Shown, Showing, Hiding };

    void OnSlideEnded();
    int axis() const { return animation_type == AnimationType::AnimateX ? 0 : 1; }

    AnimationType animation_type = AnimationType::AnimateY;
    State _cur_state = State::Hidden;
    int _coord_hidden = 0;
    int _coord_shown = 0;
    float _timer = 0;
    engine::Tween _tweener;

    FIELDS(AnimatedGUIPanel, animation_time, stay_shown_time)
};

// Carries its object to a target that may move, or be replaced, on the way.
class TweenToAMovingTarget : public engine::Component {
public:
    using GetTransformDelegate = Function<Ref<engine::SceneObject>()>;

    // Asks for the target once in each period. When there is none any more, it goes to where that last was.
    static void StartTweenToAMovingTarget(engine::SceneObject& object, GetTransformDelegate get_target,
                                          float target_check_period, float duration, Callback<> on_complete);

    void Update() override;

private:
    void CheckTarget();

    GetTransformDelegate _get_target_dlg;
    float _target_check_period = 0;
    float _duration = 0;
    Callback<> _on_complete;
    float _t = 0;
    float _check_t = 0;
    Ref<engine::SceneObject> _target;
    glm::vec3 _real_target_pos{0};
    glm::vec3 _cur_target_pos{0};
    glm::vec3 _origin_pos{0};

    FIELDS(TweenToAMovingTarget)
};
