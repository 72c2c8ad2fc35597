// What is declared and not built yet.
// clang-format off
#include "world/round_and_sort_component.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_object_part.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the snapping and sorting components bodies that pass their own names to PENDING. None of
// them reads its parameters or changes a field, and the two that owe a value return the empty one
// of its type.
TYPE(SnapToGridComponent);
TYPE(RoundAndSortComponent);
auto SnapToGridComponent::DoRound() -> void { PENDING("SnapToGridComponent::DoRound"); }
auto RoundAndSortComponent::DoUpdateStuff(bool force ) -> void { PENDING("RoundAndSortComponent::DoUpdateStuff"); }
auto RoundAndSortComponent::SetZ(std::optional<float> z ) -> void { PENDING("RoundAndSortComponent::SetZ"); }
auto RoundAndSortComponent::OnChangedSprite() -> void { PENDING("RoundAndSortComponent::OnChangedSprite"); }
auto RoundAndSortComponent::DisableComponentOnStaticObjects() -> void { PENDING("RoundAndSortComponent::DisableComponentOnStaticObjects"); }
// The empty braces make false, so the answer is the same for a null sprite.
auto RoundAndSortComponent::DoesSpriteBelongToGround(const engine::SpriteRenderer* sprite) -> bool { PENDING("RoundAndSortComponent::DoesSpriteBelongToGround"); return {}; }
// The answer is 0 for each position, so (1, 2) and (5, 9) tie in order.
auto RoundAndSortComponent::GetSpriteOrderN(float x, float y) -> int { PENDING("RoundAndSortComponent::GetSpriteOrderN"); return {}; }
auto RoundAndSortComponent::OnEnable() -> void { PENDING("RoundAndSortComponent::OnEnable"); }
auto RoundAndSortComponent::OnDisable() -> void { PENDING("RoundAndSortComponent::OnDisable"); }
