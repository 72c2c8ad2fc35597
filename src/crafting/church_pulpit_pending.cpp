// What is declared and not built yet.
// clang-format off
#include "crafting/church_pulpit.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Defines the same members as church_pulpit.cpp; linking both would define them twice.
auto ChurchPulpit::DoBuffSuccessAnimation() -> void { PENDING("ChurchPulpit::DoBuffSuccessAnimation"); }
auto ChurchPulpit::OnMiddleAnimation() -> void { PENDING("ChurchPulpit::OnMiddleAnimation"); }
auto ChurchPulpit::OnPrayAnimationDone() -> void { PENDING("ChurchPulpit::OnPrayAnimationDone"); }
auto OnPulpitPrayAnimationState::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) -> void { PENDING("OnPulpitPrayAnimationState::OnStateExit"); }
