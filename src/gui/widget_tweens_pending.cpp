// What is declared and not built yet.
// clang-format off
#include "gui/widget_tweens.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Both overloads of ChangeSize give PENDING the same text, which does not tell them apart.
auto WidgetTweenExtensions::ChangeSize(engine::Widget& widget, glm::vec2 from, glm::vec2 to, float duration, Callback<> on_complete , float delay ) -> void { PENDING("ChangeSize"); }
// Without a from, a call has a number as its third argument, and that selects this overload.
auto WidgetTweenExtensions::ChangeSize(engine::Widget& widget, glm::vec2 to, float duration, Callback<> on_complete , float delay ) -> void { PENDING("ChangeSize"); }
// The gaps before the commas mark parameters with defaults, which only the header may state.
auto WidgetTweenExtensions::ChangeAlpha(engine::GuiRect& rect, float from, float to, float duration , Callback<> on_complete , float delay , bool apply_from_before_delay ) -> void { PENDING("ChangeAlpha"); }
auto WidgetTweenExtensions::TryFinishAlphaTween(engine::SceneObject& object) -> void { PENDING("TryFinishAlphaTween"); }
auto WidgetTweenExtensions::Fade(engine::GuiRect& rect, bool show, bool animated) -> void { PENDING("Fade"); }
auto WidgetTweenExtensions::ChangePos(engine::Widget& widget, glm::vec3 from, glm::vec3 to, float duration, Callback<> on_complete , float delay ) -> void { PENDING("ChangePos"); }
// A caller who names just the widget and the colour gets COLOR_DURATION and no delay from the
// header.
auto WidgetTweenExtensions::ChangeColor(engine::Widget& widget, engine::Color color, float duration , Callback<> on_complete , float delay , bool ignore_alpha ) -> void { PENDING("ChangeColor"); }
// With the widget alone, the header's defaults leave callbacks out and include the children.
auto WidgetTweenExtensions::StopTweens(engine::Widget& widget, bool call_on_completes , bool in_children_too ) -> void { PENDING("StopTweens"); }
// The empty braces give (0, 0, 0), not the (-1, -1, -1) that stands for no known place.
auto WidgetTweenExtensions::PlaceAtStartPos(engine::Widget& widget, bool create_start) -> glm::vec3 { PENDING("PlaceAtStartPos"); return {}; }
// A weak definition gives way at link time to an ordinary one of the same overload, without a
// clash.
[[gnu::weak]] auto WidgetTweenExtensions::Open(engine::Widget& widget) -> void { PENDING("Open"); }
auto WidgetTweenExtensions::Hide(engine::Widget& widget) -> void { PENDING("Hide"); }
// Marked as well, since each overload has a symbol of its own and the attribute above does not
// reach this one.
[[gnu::weak]] auto WidgetTweenExtensions::Open(engine::Widget& widget, float duration, Callback<> on_complete , float delay ) -> void { PENDING("Open"); }
// A duration in the call selects this overload; the widget alone selects the one that hides at
// once.
auto WidgetTweenExtensions::Hide(engine::Widget& widget, float duration, Callback<> on_complete , bool up , float delay ) -> void { PENDING("Hide"); }
auto WidgetTweenExtensions::AnimateTransition(engine::Widget& from, engine::Widget& to, float anim_time, engine::GuiRect* alpha_target , Callback<> on_complete ) -> void { PENDING("AnimateTransition"); }
auto WidgetTweenExtensions::DrawAndResize(engine::SpriteWidget& widget, Shared<engine::Sprite> sprite) -> void { PENDING("DrawAndResize"); }
auto WidgetTweenExtensions::ResizeByContent(engine::SpriteWidget& widget) -> void { PENDING("ResizeByContent"); }
// An empty list, the same answer as for a mouse with nothing beneath it.
auto WidgetTweenExtensions::GetCollidersUnderMouse(const engine::Camera& camera) -> std::vector<engine::GuiCollider*> { PENDING("GetCollidersUnderMouse"); return {}; }
auto WidgetTweenExtensions::InitEventTriggers(const Ref<engine::Component>& component, Callback<> on_over, Callback<> on_out, Callback<> on_press, bool clear_previous ) -> void { PENDING("InitEventTriggers"); }
// AnimationType needs no class name in front, as the parameters of a member are looked up within
// its class.
auto AnimatedGUIPanel::Init(int coord_hidden, int coord_shown, AnimationType anim_type ) -> void { PENDING("AnimatedGUIPanel::Init"); }
auto AnimatedGUIPanel::SetVisible(bool vis) -> void { PENDING("AnimatedGUIPanel::SetVisible"); }
// The const has to be repeated here, as it is part of the signature. The empty braces mean 0.
auto AnimatedGUIPanel::coord() const -> float { PENDING("AnimatedGUIPanel::coord"); return {}; }
auto AnimatedGUIPanel::set_coord(float value) -> void { PENDING("AnimatedGUIPanel::set_coord"); }
// Overrides the component's Update, though only the class says so.
auto AnimatedGUIPanel::Update() -> void { PENDING("AnimatedGUIPanel::Update"); }
auto AnimatedGUIPanel::OnSlideEnded() -> void { PENDING("AnimatedGUIPanel::OnSlideEnded"); }
// Static in the class, so it is called without an instance; the word may not be repeated here.
auto TweenToAMovingTarget::StartTweenToAMovingTarget(engine::SceneObject& object, GetTransformDelegate get_target, float target_check_period, float duration, Callback<> on_complete) -> void { PENDING("TweenToAMovingTarget::StartTweenToAMovingTarget"); }
auto TweenToAMovingTarget::Update() -> void { PENDING("TweenToAMovingTarget::Update"); }
auto TweenToAMovingTarget::CheckTarget() -> void { PENDING("TweenToAMovingTarget::CheckTarget"); }
