// What is declared and not built yet.
// clang-format off
#include "crafting/buffs_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto BuffIcon::Draw(const Shared<PlayerBuff>& buff) -> void { PENDING("BuffIcon::Draw"); }
auto BuffIcon::Redraw() -> void { PENDING("BuffIcon::Redraw"); }
auto BuffsGUI::Init() -> void { PENDING("BuffsGUI::Init"); }
auto BuffsGUI::Redraw() -> void { PENDING("BuffsGUI::Redraw"); }
auto BuffsGUI::Update() -> void { PENDING("BuffsGUI::Update"); }
auto BuffsBarGUI::Redraw() -> void { PENDING("BuffsBarGUI::Redraw"); }
auto BuffsBarGUI::Update() -> void { PENDING("BuffsBarGUI::Update"); }
