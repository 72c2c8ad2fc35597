// What is declared and not built yet.
// clang-format off
#include "gui/hud/hud.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto HUDSinIcon::look() const -> Look { PENDING("HUDSinIcon::look"); return {}; }
auto HUDSinIcon::Draw(SinType sin_type, const Look& look) -> void { PENDING("HUDSinIcon::Draw"); }
auto HUDSinIcon::Redraw() -> void { PENDING("HUDSinIcon::Redraw"); }
auto HUDTechPointsBar::Redraw() -> void { PENDING("HUDTechPointsBar::Redraw"); }
auto HUDTechPointsBar::GetTechPointsCounterPosition(const std::string& tech_type) const -> glm::vec2 { PENDING("HUDTechPointsBar::GetTechPointsCounterPosition"); return {}; }
auto HUDRelationBubble::GetRelationChangeString(int delta) -> std::string { PENDING("HUDRelationBubble::GetRelationChangeString"); return {}; }
auto HUDRelationBubble::OnChangedRelation(int delta) -> void { PENDING("HUDRelationBubble::OnChangedRelation"); }
auto HUD::Init() -> void { PENDING("HUD::Init"); }
auto HUD::Open() -> void { PENDING("HUD::Open"); }
auto HUD::Hide() -> void { PENDING("HUD::Hide"); }
auto HUD::OnAnyWindowOpened(BaseGUI& window) -> void { PENDING("HUD::OnAnyWindowOpened"); }
auto HUD::OnAnyWindowClosed(BaseGUI& window) -> void { PENDING("HUD::OnAnyWindowClosed"); }
auto HUD::Redraw() -> void { PENDING("HUD::Redraw"); }
auto HUD::RedrawSinsIcons() -> void { PENDING("HUD::RedrawSinsIcons"); }
auto HUD::RedrawTime(float time_k) -> void { PENDING("HUD::RedrawTime"); }
auto HUD::UpdateZoneInfo(const std::string& name, const std::string& description) -> void { PENDING("HUD::UpdateZoneInfo"); }
auto HUD::OnEndOfDay() -> void { PENDING("HUD::OnEndOfDay"); }
auto HUD::ToolbarSetEnabled(bool enabled) -> void { PENDING("HUD::ToolbarSetEnabled"); }
auto HUD::Update() -> void { PENDING("HUD::Update"); }
auto HUD::FadeGlow(float alpha) -> void { PENDING("HUD::FadeGlow"); }
