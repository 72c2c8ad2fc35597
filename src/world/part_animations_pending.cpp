// What is declared and not built yet.
// clang-format off
#include "world/part_animations.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the part animations bodies that pass their own names to PENDING and move nothing.
TYPE(InteractionAnimation);
TYPE(TreeChopAnimation);
TYPE(InteractionAnimationPreset);
TYPE(FallingPart);
TYPE(DisappearAnimation);
TYPE(TreeDisappearAnimation);
auto TreeChopAnimation::DoAction() -> void { PENDING("TreeChopAnimation::DoAction"); }
// The body itself never calls `on_complete`, so code that goes on only from that callback gets no
// word from here.
auto FallingPart::StartAnimation(Callback<> on_complete) -> void { PENDING("FallingPart::StartAnimation"); }
auto TreeDisappearAnimation::StartAnimation(Callback<> on_complete) -> void { PENDING("TreeDisappearAnimation::StartAnimation"); }
auto TreeDisappearAnimation::Update() -> void { PENDING("TreeDisappearAnimation::Update"); }
