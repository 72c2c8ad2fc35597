// What is declared and not built yet.
// clang-format off
#include "gui/window_parts.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto PlatformDependentElement::Init(bool for_gamepad) -> void { PENDING("PlatformDependentElement::Init"); }
auto AlwaysActiveOrInactive::UpdateState() -> void { PENDING("AlwaysActiveOrInactive::UpdateState"); }
auto GUIElementsVisibilityFixer::Awake() -> void { PENDING("GUIElementsVisibilityFixer::Awake"); }
auto UIChangingSprite::ChangeSprite(int n) -> void { PENDING("UIChangingSprite::ChangeSprite"); }
