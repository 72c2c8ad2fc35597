// What is declared and not built yet.
// clang-format off
#include "screens/crafting/porter_station_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto PorterStationGUI::Open(const Ref<WorldGameObject>& porter_station_wgo) -> void { PENDING("PorterStationGUI::Open"); }
auto PorterStationGUI::Hide(bool play_hide_sound ) -> void { PENDING("PorterStationGUI::Hide"); }
auto PorterStationGUI::OnItemClicked(BaseItemCellGUI& itm) -> void { PENDING("PorterStationGUI::OnItemClicked"); }
auto PorterStationGUI::RedrawItemSelectionState(BaseItemCellGUI& itm) -> void { PENDING("PorterStationGUI::RedrawItemSelectionState"); }
auto PorterStationGUI::TakeWorker() -> void { PENDING("PorterStationGUI::TakeWorker"); }
auto PorterStationGUI::OnClosePressed() -> void { PENDING("PorterStationGUI::OnClosePressed"); }
auto PorterStationGUI::OnPressedBack() -> bool { PENDING("PorterStationGUI::OnPressedBack"); return {}; }
