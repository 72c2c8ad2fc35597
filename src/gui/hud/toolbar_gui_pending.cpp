// What is declared and not built yet.
// clang-format off
#include "gui/hud/toolbar_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto ToolbarSetGUI::Init(bool interaction_enabled) -> void { PENDING("ToolbarSetGUI::Init"); }
auto ToolbarSetGUI::Redraw() -> void { PENDING("ToolbarSetGUI::Redraw"); }
auto ToolbarSetGUI::SetClickCallback(Callback<int> callback) -> void { PENDING("ToolbarSetGUI::SetClickCallback"); }
auto ToolbarGUI::Init() -> void { PENDING("ToolbarGUI::Init"); }
auto ToolbarGUI::Redraw() -> void { PENDING("ToolbarGUI::Redraw"); }
