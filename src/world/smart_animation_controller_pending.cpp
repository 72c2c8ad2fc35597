// What is declared and not built yet.
// clang-format off
#include "world/smart_animation_controller.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Registers the controller with its three nested types and gives its methods bodies that pass
// their own names to PENDING. No trigger travels from one method to another here: neither
// triggering method asks whether an animation may run, nor calls Fire.
TYPE(SmartAnimationController::Animation);
TYPE(SmartAnimationController::TriggerDefine);
TYPE(SmartAnimationController::TriggerGroup);
TYPE(SmartAnimationController);
auto SmartAnimationController::TriggerAimation(const std::string& smart_trigger_id) -> void { PENDING("SmartAnimationController::TriggerAimation"); }
auto SmartAnimationController::TriggerOtherAnimation(int index, const std::string& triggers) -> void { PENDING("SmartAnimationController::TriggerOtherAnimation"); }
// The empty braces make false, so a caller that asks first is told no for each animation.
auto SmartAnimationController::IsAnimationCanBeTriggered(const Animation& a) const -> bool { PENDING("SmartAnimationController::IsAnimationCanBeTriggered"); return {}; }
auto SmartAnimationController::Start() -> void { PENDING("SmartAnimationController::Start"); }
auto SmartAnimationController::Update() -> void { PENDING("SmartAnimationController::Update"); }
auto SmartAnimationController::Fire(const std::string& trigger) const -> void { PENDING("SmartAnimationController::Fire"); }
