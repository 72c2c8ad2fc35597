// What is declared and not built yet.
// clang-format off
#include "world/custom_drawers.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(GardenCustomDrawer);
TYPE(StoneStockpileCustomDrawer);
// Gives an empty string, so names made from different parts can't be told apart by it.
auto WOPPrefabName::GetName() const -> std::string { PENDING("WOPPrefabName::GetName"); return {}; }
auto GardenCustomDrawer::Redraw(WorldGameObject& wgo) -> void { PENDING("GardenCustomDrawer::Redraw"); }
// The empty braces are 0 for an int: a progress of 0.1 and one of 0.9 both give stage 0.
auto GardenCustomDrawer::GetCurrentGrowStage(float progress) const -> int { PENDING("GardenCustomDrawer::GetCurrentGrowStage"); return {}; }
// Answers false but leaves err as the caller passed it, so the text can't be taken as the reason.
auto GardenCustomDrawer::IsCorrectDrawer(std::string& err) const -> bool { PENDING("GardenCustomDrawer::IsCorrectDrawer"); return {}; }
auto StoneStockpileCustomDrawer::Redraw(WorldGameObject& wobj) -> void { PENDING("StoneStockpileCustomDrawer::Redraw"); }
// As with the garden drawer, false comes without a message in err_mes.
auto StoneStockpileCustomDrawer::IsCorrectDrawer(std::string& err_mes) const -> bool { PENDING("StoneStockpileCustomDrawer::IsCorrectDrawer"); return {}; }
auto StoneStockpileCustomDrawer::Update() -> void { PENDING("StoneStockpileCustomDrawer::Update"); }
auto CustomDrawers::OnObjectRedraw(bool force_redraw) -> void { PENDING("CustomDrawers::OnObjectRedraw"); }
auto CustomDrawers::FastRedraw() -> void { PENDING("CustomDrawers::FastRedraw"); }
auto CustomDrawers::DrawBodies() -> void { PENDING("CustomDrawers::DrawBodies"); }
auto CustomDrawers::DrawGrave(bool force_redraw) -> void { PENDING("CustomDrawers::DrawGrave"); }
// The vector is empty, so a loop over the names runs no times.
auto CustomDrawers::GravePartNames() -> std::vector<WOPPrefabName> { PENDING("CustomDrawers::GravePartNames"); return {}; }
// False for each name, and the name itself is not looked at.
auto CustomDrawers::AddPart(const std::string& name) -> bool { PENDING("CustomDrawers::AddPart"); return {}; }
