// What is declared and not built yet.
// clang-format off
#include "world/animation_states.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/timed_components.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(BaseStateMachineBehaviour);
TYPE(ItemStateMachineBehaviour);
TYPE(DyingAnimationState);
TYPE(StateAnimationListener);
// Neither the animator nor the state info is read in these callbacks, which is why the
// unused-parameter warning is switched off for the whole file.
auto BaseStateMachineBehaviour::OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo& info) -> void { PENDING("BaseStateMachineBehaviour::OnStateEnter"); }
auto BaseStateMachineBehaviour::OnStateUpdate(engine::Animator& animator, const engine::AnimatorStateInfo& info) -> void { PENDING("BaseStateMachineBehaviour::OnStateUpdate"); }
auto BaseStateMachineBehaviour::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) -> void { PENDING("BaseStateMachineBehaviour::OnStateExit"); }
auto BaseStateMachineBehaviour::OnLoop() -> void { PENDING("BaseStateMachineBehaviour::OnLoop"); }
// If PENDING returns, the empty braces make the answer false. The void bodies need nothing after
// the macro.
auto BaseStateMachineBehaviour::CheckAnimator(engine::Animator& animator) -> bool { PENDING("BaseStateMachineBehaviour::CheckAnimator"); return {}; }
// Hands PENDING its own class name, so that this OnLoop can be told from the one of
// BaseStateMachineBehaviour.
auto ItemStateMachineBehaviour::OnLoop() -> void { PENDING("ItemStateMachineBehaviour::OnLoop"); }
auto DyingAnimationState::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) -> void { PENDING("DyingAnimationState::OnStateExit"); }
auto StateAnimationListener::OnEnteredState() -> void { PENDING("StateAnimationListener::OnEnteredState"); }
auto StateAnimationListener::OnExitedState() -> void { PENDING("StateAnimationListener::OnExitedState"); }
// The time and the message are not handed to PENDING; it gets only the name of the method, and
// this body keeps neither value.
auto StateAnimationListener::AddWorkaroundTimer(float time, const std::string& error_message) -> void { PENDING("StateAnimationListener::AddWorkaroundTimer"); }
auto StateAnimationListener::OnTimeUp() -> void { PENDING("StateAnimationListener::OnTimeUp"); }
