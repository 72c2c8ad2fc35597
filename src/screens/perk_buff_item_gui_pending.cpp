// What is declared and not built yet.
// clang-format off
#include "screens/perk_buff_item_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Placeholder bodies for the entry of a buff or a perk: each passes its name to PENDING and leaves
// linked_buff and the widgets alone. The three overloads of Draw pass the same name.
auto PerkBuffItemGUI::Draw(const Shared<PlayerBuff>& buff) -> void { PENDING("PerkBuffItemGUI::Draw"); }
auto PerkBuffItemGUI::Draw(const PerkDefinition& perk) -> void { PENDING("PerkBuffItemGUI::Draw"); }
auto PerkBuffItemGUI::Redraw() -> void { PENDING("PerkBuffItemGUI::Redraw"); }
auto PerkBuffItemGUI::Draw(const std::string& header, const std::string& description, const std::string& icon) -> void { PENDING("PerkBuffItemGUI::Draw"); }
