// What is declared and not built yet.
// clang-format off
#include "world/timed_components.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the pacing classes bodies that pass their own names to PENDING. They add no callbacks,
// count no time and fire no events.
auto PacingComponent::SetCallbacks(Callback<float> update, Callback<> loop) -> void { PENDING("PacingComponent::SetCallbacks"); }
auto PacingComponent::RemoveCallbacks(const Callback<float>& update, const Callback<>& loop) -> void { PENDING("PacingComponent::RemoveCallbacks"); }
auto TimerComponent::Play(float time) -> void { PENDING("TimerComponent::Play"); }
auto TimerComponent::SetCallbacks(Callback<float> update, Callback<> loop) -> void { PENDING("TimerComponent::SetCallbacks"); }
// `delta_time` is not added to anything here, so calling this each frame brings no run nearer to
// its end.
auto TimerComponent::UpdateComponent(float delta_time) -> void { PENDING("TimerComponent::UpdateComponent"); }
auto AnimatedBehaviour::UpdateEnableState(ObjectDefinition::ObjType obj_type) -> void { PENDING("AnimatedBehaviour::UpdateEnableState"); }
