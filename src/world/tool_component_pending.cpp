// What is declared and not built yet.
// clang-format off
#include "world/tool_component.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the tool component bodies that pass their own names to PENDING. They leave target, flags
// and times as they were, and the methods do not call one another, so no step of work comes from
// here.
auto ToolComponent::UseTool(bool placed_on_dock_point) -> bool { PENDING("ToolComponent::UseTool"); return {}; }
auto ToolComponent::TryStop() -> void { PENDING("ToolComponent::TryStop"); }
auto ToolComponent::StopUsingTool(bool work_holded, bool stop_working_really) -> void { PENDING("ToolComponent::StopUsingTool"); }
auto ToolComponent::AnimationEventAction() -> void { PENDING("ToolComponent::AnimationEventAction"); }
auto ToolComponent::FailAnimationEventAction() -> void { PENDING("ToolComponent::FailAnimationEventAction"); }
auto ToolComponent::UpdateEnableState(ObjectDefinition::ObjType obj_type) -> void { PENDING("ToolComponent::UpdateEnableState"); }
auto ToolComponent::StartComponent() -> void { PENDING("ToolComponent::StartComponent"); }
auto ToolComponent::UseCurrentTool(bool placed_on_dock_point) -> void { PENDING("ToolComponent::UseCurrentTool"); }
// The empty braces make false, which reads as a refusal for whatever thing is passed.
auto ToolComponent::MayWorkOn(WorldGameObject& thing) -> bool { PENDING("ToolComponent::MayWorkOn"); return {}; }
// False tells the caller that there is no target; `_target_obj` is not set either way.
auto ToolComponent::TakeTarget(bool placed_on_dock_point) -> bool { PENDING("ToolComponent::TakeTarget"); return {}; }
auto ToolComponent::GiveUp(bool work_holded) -> void { PENDING("ToolComponent::GiveUp"); }
auto ToolComponent::OnItemLoop(ItemType item_type, bool flag) -> void { PENDING("ToolComponent::OnItemLoop"); }
