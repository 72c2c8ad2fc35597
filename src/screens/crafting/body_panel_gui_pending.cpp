// What is declared and not built yet.
// clang-format off
#include "screens/crafting/body_panel_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// None of these bodies does more than name itself to PENDING, with an empty result where one is
// due. The skulls, labels and pictures stay as they were.
auto BodyPanelSkullBarGUI::Redraw() -> void { PENDING("BodyPanelSkullBarGUI::Redraw"); }
auto BodyPanelSkullBarGUI::RedrawFilledSkulls() -> void { PENDING("BodyPanelSkullBarGUI::RedrawFilledSkulls"); }
auto BodyPanelGUI::Draw(const ItemPtr& body) -> void { PENDING("BodyPanelGUI::Draw"); }
auto BodyPanelGUI::DrawWorker(const Ref<WorldGameObject>& worker, const std::string& no_worker_string) -> void { PENDING("BodyPanelGUI::DrawWorker"); }
auto BodyPanelGUI::BindRemoveButton(BaseGUI& window, Callback<> on_select) -> void { PENDING("BodyPanelGUI::BindRemoveButton"); }
// A null item means that there is nothing here for the gamepad to focus on, so callers have to
// test it.
auto BodyPanelGUI::remove_item() const -> Ref<GamepadNavigationItem> { PENDING("BodyPanelGUI::remove_item"); return {}; }
auto BodyTableWindow::ShowTable(BaseGUI& window, const Ref<WorldGameObject>& table, BodyPanelGUI& panel) -> void { PENDING("BodyTableWindow::ShowTable"); }
// False is the answer for a body that has left its table, and HandOver treats it as a reason to do
// nothing.
auto BodyTableWindow::IsOnTable(const ItemPtr& body) const -> bool { PENDING("BodyTableWindow::IsOnTable"); return {}; }
auto BodyTableWindow::HandOver(BaseGUI& window, ItemPtr body) -> void { PENDING("BodyTableWindow::HandOver"); }
auto BodyPartGUI::Init() -> void { PENDING("BodyPartGUI::Init"); }
// Leaves the three sprite fields as they are, so whatever uses them afterwards depends on values
// set elsewhere.
auto BodyPartGUI::Reinit() -> void { PENDING("BodyPartGUI::Reinit"); }
auto BodyPartGUI::Open(AutopsyGUI& autopsy_gui, bool for_gamepad, bool exists) -> void { PENDING("BodyPartGUI::Open"); }
auto BodyPartGUI::OnOver() -> void { PENDING("BodyPartGUI::OnOver"); }
auto BodyPartGUI::OnOut() -> void { PENDING("BodyPartGUI::OnOut"); }
auto BodyPartGUI::ChangeSelectionState(bool active) -> void { PENDING("BodyPartGUI::ChangeSelectionState"); }
