// What is declared and not built yet.
// clang-format off
#include "input/controls_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto ControlKeyLineGUI::OnRebind() -> void { PENDING("ControlKeyLineGUI::OnRebind"); }
auto ControlKeyLineGUI::StopRebinding() -> void { PENDING("ControlKeyLineGUI::StopRebinding"); }
auto ControlKeyLineGUI::Redraw() -> void { PENDING("ControlKeyLineGUI::Redraw"); }
auto ControlKeyLineGUI::RedrawDescription() -> void { PENDING("ControlKeyLineGUI::RedrawDescription"); }
auto ControlKeyLineGUI::SetKeyAlpha(float alpha) -> void { PENDING("ControlKeyLineGUI::SetKeyAlpha"); }
auto ControlKeyLineGUI::EarlyUpdate() -> void { PENDING("ControlKeyLineGUI::EarlyUpdate"); }
auto ControlsGUI::ResetKeyBindings() -> void { PENDING("ControlsGUI::ResetKeyBindings"); }
auto ControlsGUI::Redraw() -> void { PENDING("ControlsGUI::Redraw"); }
auto ControlsGUI::OnEnable() -> void { PENDING("ControlsGUI::OnEnable"); }
auto ControlsGUI::OnDisable() -> void { PENDING("ControlsGUI::OnDisable"); }
auto ControlsGUI::DrawOverview() -> void { PENDING("ControlsGUI::DrawOverview"); }
