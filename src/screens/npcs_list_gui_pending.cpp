// What is declared and not built yet.
// clang-format off
#include "screens/npcs_list_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Placeholder bodies for the page of met people: each passes its own qualified name to PENDING and
// uses neither its arguments nor the widgets. The two bool handlers then return {}, which for a
// bool is false.
auto NPCListQuestText::Draw(const KnownNPC::TaskState& task) -> void { PENDING("NPCListQuestText::Draw"); }
auto NPCItemGUI::Draw(const KnownNPC& npc) -> void { PENDING("NPCItemGUI::Draw"); }
auto NPCsListGUI::Init() -> void { PENDING("NPCsListGUI::Init"); }
auto NPCsListGUI::Open() -> void { PENDING("NPCsListGUI::Open"); }
auto NPCsListGUI::OnPressedUp() -> bool { PENDING("NPCsListGUI::OnPressedUp"); return {}; }
auto NPCsListGUI::OnPressedDown() -> bool { PENDING("NPCsListGUI::OnPressedDown"); return {}; }
