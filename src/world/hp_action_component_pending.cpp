// What is declared and not built yet.
// clang-format off
#include "world/hp_action_component.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto HPActionComponent::DecHP(float value) -> void { PENDING("HPActionComponent::DecHP"); }
auto HPActionComponent::CanSpendPlayerEnergy(Ref<WorldGameObject> player_wgo, float delta_time, bool really_spend_energy) -> bool { PENDING("HPActionComponent::CanSpendPlayerEnergy"); return {}; }
auto HPActionComponent::HasHPInDefinition() const -> bool { PENDING("HPActionComponent::HasHPInDefinition"); return {}; }
auto HPActionComponent::GetMaxHP() const -> float { PENDING("HPActionComponent::GetMaxHP"); return {}; }
auto HPActionComponent::GetHPProgress() const -> float { PENDING("HPActionComponent::GetHPProgress"); return {}; }
auto HPActionComponent::StartComponent() -> void { PENDING("HPActionComponent::StartComponent"); }
auto HPActionComponent::InitComponent() -> void { PENDING("HPActionComponent::InitComponent"); }
auto HPActionComponent::UpdateComponent(float delta_time) -> void { PENDING("HPActionComponent::UpdateComponent"); }
auto HPActionComponent::DoAction(Ref<WorldGameObject> player_wgo, float delta_time) -> bool { PENDING("HPActionComponent::DoAction"); return {}; }
auto HPActionComponent::RefreshComponentBubbleData(bool show_interaction_buttons) -> void { PENDING("HPActionComponent::RefreshComponentBubbleData"); }
