// What is declared and not built yet.
// clang-format off
#include "world/interaction_component.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "data/drop_res_game_object.h"
#include "data/item.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(SkipInteraction);
auto InteractionComponent::set_nearest(Ref<WorldGameObject> value) -> void { PENDING("InteractionComponent::set_nearest"); }
auto InteractionComponent::nearest_definition() const -> Def<ObjectDefinition> { PENDING("InteractionComponent::nearest_definition"); return {}; }
auto InteractionComponent::nearest_has_action() const -> bool { PENDING("InteractionComponent::nearest_has_action"); return {}; }
auto InteractionComponent::nearest_has_interaction() const -> bool { PENDING("InteractionComponent::nearest_has_interaction"); return {}; }
auto InteractionComponent::Interact(bool interaction_start) -> bool { PENDING("InteractionComponent::Interact"); return {}; }
auto InteractionComponent::UpdateNearestHint() -> void { PENDING("InteractionComponent::UpdateNearestHint"); }
auto InteractionComponent::GetWorkToolTypeForObj(Ref<WorldGameObject> wobj) const -> ItemPtr { PENDING("InteractionComponent::GetWorkToolTypeForObj"); return {}; }
auto InteractionComponent::GetWorkToolTypeForNearest() const -> ItemPtr { PENDING("InteractionComponent::GetWorkToolTypeForNearest"); return {}; }
auto InteractionComponent::CanWorkWith(Ref<WorldGameObject> wobj) const -> bool { PENDING("InteractionComponent::CanWorkWith"); return {}; }
auto InteractionComponent::UpdateEnableState(ObjectDefinition::ObjType obj_type) -> void { PENDING("InteractionComponent::UpdateEnableState"); }
auto InteractionComponent::StartComponent() -> void { PENDING("InteractionComponent::StartComponent"); }
auto InteractionComponent::UpdateComponent(float delta_time) -> void { PENDING("InteractionComponent::UpdateComponent"); }
auto InteractionComponent::FindNearestInteractionObj() -> void { PENDING("InteractionComponent::FindNearestInteractionObj"); }
auto InteractionComponent::FindNearestDrop() -> void { PENDING("InteractionComponent::FindNearestDrop"); }
auto InteractionComponent::UpdateInteractionNearest() -> void { PENDING("InteractionComponent::UpdateInteractionNearest"); }
auto InteractionComponent::FindCurrentInteractionNearest() const -> Ref<WorldGameObject> { PENDING("InteractionComponent::FindCurrentInteractionNearest"); return {}; }
