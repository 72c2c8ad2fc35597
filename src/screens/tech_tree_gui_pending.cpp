// What is declared and not built yet.
// clang-format off
#include "screens/tech_tree_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Placeholder bodies for the page of techs. Each passes its own name to PENDING and leaves the
// cells, the lines and both branch numbers as they are. The arguments are not used.
auto TechTreeGUI::Init() -> void { PENDING("TechTreeGUI::Init"); }
auto TechTreeGUI::Open() -> void { PENDING("TechTreeGUI::Open"); }
auto TechTreeGUI::CloseFromGameGUI() -> void { PENDING("TechTreeGUI::CloseFromGameGUI"); }
auto TechTreeGUI::OpenTech(const std::string& tech_id) -> void { PENDING("TechTreeGUI::OpenTech"); }
auto TechTreeGUI::SelectTechBranch(int branch_id) -> void { PENDING("TechTreeGUI::SelectTechBranch"); }
// RedrawTechs in the header comes here as well, with _cur_branch.
auto TechTreeGUI::DrawBranch(int branch_id) -> void { PENDING("TechTreeGUI::DrawBranch"); }
// Returns an empty Ref, so a caller has to check it before use.
auto TechTreeGUI::GetTechByID(const std::string& id) const -> Ref<TechTreeGUIItem> { PENDING("TechTreeGUI::GetTechByID"); return {}; }
auto TechTreeGUI::OnClickTech(Def<TechDefinition> tech) -> void { PENDING("TechTreeGUI::OnClickTech"); }
auto TechTreeGUI::RestoreGamepadOnTech(const std::string& tech_id) -> void { PENDING("TechTreeGUI::RestoreGamepadOnTech"); }
auto TechTreeGUI::DrawBranchButtons() -> void { PENDING("TechTreeGUI::DrawBranchButtons"); }
auto TechTreeGUI::DrawLines() -> void { PENDING("TechTreeGUI::DrawLines"); }
auto TechTreeGUI::FocusOnBranchButton() -> void { PENDING("TechTreeGUI::FocusOnBranchButton"); }
// OnPressedPrevSubTab and OnPressedNextSubTab hand this false on as their own answer.
auto TechTreeGUI::StepBranch(int step) -> bool { PENDING("TechTreeGUI::StepBranch"); return {}; }
