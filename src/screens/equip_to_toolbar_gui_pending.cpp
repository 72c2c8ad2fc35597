// What is declared and not built yet.
// clang-format off
#include "screens/equip_to_toolbar_gui.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The trailing return types let names of the class be used without a prefix.
auto EquipToToolbarGUI::Init() -> void { PENDING("EquipToToolbarGUI::Init"); }
auto EquipToToolbarGUI::Open(const ItemPtr& item, bool from_inventory) -> void { PENDING("EquipToToolbarGUI::Open"); }
// The default for play_hide_sound stands in the header only, since C++ forbids giving it a second
// time here.
auto EquipToToolbarGUI::Hide(bool play_hide_sound ) -> void { PENDING("EquipToToolbarGUI::Hide"); }
// A reference must refer to a living object, and empty braces would only give a temporary. So this
// one throws where the others return a value.
auto EquipToToolbarGUI::keyboard_cells() const -> const std::vector<Ref<BaseItemCellGUI>>& { PENDING("EquipToToolbarGUI::keyboard_cells"); throw std::logic_error("not built yet"); }
auto EquipToToolbarGUI::GetToolbarIndexByGUI(const BaseItemCellGUI& cell) const -> int { PENDING("EquipToToolbarGUI::GetToolbarIndexByGUI"); return {}; }
auto EquipToToolbarGUI::OnClickedBack() -> void { PENDING("EquipToToolbarGUI::OnClickedBack"); }
// False, should PENDING return.
auto EquipToToolbarGUI::OnPressedBack() -> bool { PENDING("EquipToToolbarGUI::OnPressedBack"); return {}; }
auto EquipToToolbarGUI::Update() -> void { PENDING("EquipToToolbarGUI::Update"); }
