// What is declared and not built yet.
// clang-format off
#include "gui/hud/relation_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto HUDTasksGUI::Init() -> void { PENDING("HUDTasksGUI::Init"); }
auto HUDTasksGUI::Draw(const std::string& npc_id) -> void { PENDING("HUDTasksGUI::Draw"); }
auto HUDTasksGUI::GetMarkerPointOfTask(const std::string& npc_id, const std::string& task_id) const -> Ref<engine::SceneObject> { PENDING("HUDTasksGUI::GetMarkerPointOfTask"); return {}; }
auto HUDTasksGUI::SetTaskHiddenState(bool hidden, const std::string& task_id) -> void { PENDING("HUDTasksGUI::SetTaskHiddenState"); }
auto RelationGUI::Init() -> void { PENDING("RelationGUI::Init"); }
auto RelationGUI::Open(const Ref<WorldGameObject>& npc, bool animated ) -> void { PENDING("RelationGUI::Open"); }
auto RelationGUI::Hide() -> void { PENDING("RelationGUI::Hide"); }
auto RelationGUI::GetCurrentInteractiveNPC() const -> Def<ObjectDefinition> { PENDING("RelationGUI::GetCurrentInteractiveNPC"); return {}; }
auto RelationGUI::RedrawRelation() -> void { PENDING("RelationGUI::RedrawRelation"); }
auto RelationGUI::OnShownRelationBubble(const Ref<WorldGameObject>& npc) -> void { PENDING("RelationGUI::OnShownRelationBubble"); }
auto RelationGUI::ChangeHUDAlpha(bool show, bool animated) -> void { PENDING("RelationGUI::ChangeHUDAlpha"); }
auto RelationGUI::Update() -> void { PENDING("RelationGUI::Update"); }
auto RelationGUI::DrawWho(WorldGameObject& npc) -> void { PENDING("RelationGUI::DrawWho"); }
