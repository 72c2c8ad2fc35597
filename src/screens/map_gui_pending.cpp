// What is declared and not built yet.
// clang-format off
#include "screens/map_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto MapZoneGUI::Draw(bool discovered) -> void { PENDING("MapZoneGUI::Draw"); }
auto MapGUI::Open() -> void { PENDING("MapGUI::Open"); }
auto MapGUI::Update() -> void { PENDING("MapGUI::Update"); }
