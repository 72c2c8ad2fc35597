// What is declared and not built yet.
// clang-format off
#include "screens/crafting/craft_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto CraftTabGUI::Draw(const std::string& id, Callback<const std::string&> on_clicked_delegate) -> void { PENDING("CraftTabGUI::Draw"); }
auto CraftTabGUI::SetSelectedState(bool is_selected) -> void { PENDING("CraftTabGUI::SetSelectedState"); }
auto CraftTabGUI::OnTabClicked() -> void { PENDING("CraftTabGUI::OnTabClicked"); }
auto CraftGUI::Init() -> void { PENDING("CraftGUI::Init"); }
auto CraftGUI::OpenCraftList(const Ref<WorldGameObject>& station) -> void { PENDING("CraftGUI::OpenCraftList"); }
auto CraftGUI::OpenAsBuild(const Ref<WorldGameObject>& build_desk, const Shared<CraftsInventory>& buildings) -> void { PENDING("CraftGUI::OpenAsBuild"); }
auto CraftGUI::OpenAsAlchemy(const Ref<WorldGameObject>& station) -> void { PENDING("CraftGUI::OpenAsAlchemy"); }
auto CraftGUI::OpenAsGrave(const Ref<WorldGameObject>& grave_wgo, ItemPtr grave_part, ItemType grave_part_type) -> void { PENDING("CraftGUI::OpenAsGrave"); }
auto CraftGUI::Hide(bool play_hide_sound ) -> void { PENDING("CraftGUI::Hide"); }
// A row calls this after an order went through, and just while the window is still shown, since
// ordering can close it.
auto CraftGUI::Redraw() -> void { PENDING("CraftGUI::Redraw"); }
// CraftItemGUI::OnCraftPressed() passes itself as on_confirmed, so a confirmed press runs through
// its checks again from the start.
auto CraftGUI::NeedToCancelCraftsDialog(const Ref<CraftComponent>& craft, Callback<> on_confirmed) -> void { PENDING("CraftGUI::NeedToCancelCraftsDialog"); }
// Static, so that the row can hand it to the dialog as a plain function with no window bound to
// it.
auto CraftGUI::RestoreFocusAfterDialogWindow() -> void { PENDING("CraftGUI::RestoreFocusAfterDialogWindow"); }
auto CraftGUI::TabsOf(const std::vector<Def<CraftDefinition>>& recipes, const std::string& custom_tab_id ) -> std::vector<std::string> { PENDING("CraftGUI::TabsOf"); return {}; }
auto CraftGUI::SwitchTab(const std::string& tab_id) -> void { PENDING("CraftGUI::SwitchTab"); }
// The row calls TakeOver() first, which folds up another open row, so two detail areas don't meet
// here.
auto CraftGUI::ExpandItem(CraftItemGUI& row) -> void { PENDING("CraftGUI::ExpandItem"); }
// TakeOver() passes no row and means the one that is open; a row that closes its own details
// passes itself.
auto CraftGUI::CollapseItem(Ref<CraftItemGUI> row ) -> void { PENDING("CraftGUI::CollapseItem"); }
auto CraftGUI::RedrawQueueAreaFocus() -> void { PENDING("CraftGUI::RedrawQueueAreaFocus"); }
auto CraftGUI::ExitFromQueueArea() -> void { PENDING("CraftGUI::ExitFromQueueArea"); }
// CraftItemGUI::Order() reads false as "nothing has begun": it then queues no remainder and the
// window isn't redrawn.
auto CraftGUI::OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item, const MultiqualityIds& multiquality_ids, int amount, const OverrideNeeds& override_needs) -> bool { PENDING("CraftGUI::OnCraft"); return {}; }
auto CraftGUI::OnAboveWindowClosed() -> void { PENDING("CraftGUI::OnAboveWindowClosed"); }
auto CraftGUI::OnPressedBack() -> bool { PENDING("CraftGUI::OnPressedBack"); return {}; }
auto CraftGUI::OnPressedOption1() -> bool { PENDING("CraftGUI::OnPressedOption1"); return {}; }
auto CraftGUI::OnPressedOption2() -> bool { PENDING("CraftGUI::OnPressedOption2"); return {}; }
auto CraftGUI::LateUpdate() -> void { PENDING("CraftGUI::LateUpdate"); }
auto CraftGUI::OpenFor(const Ref<WorldGameObject>& station, const Shared<CraftsInventory>& source, const std::string& custom_tab_id ) -> void { PENDING("CraftGUI::OpenFor"); }
auto CraftGUI::ProceedOpen(const Ref<WorldGameObject>& station, const std::string& custom_tab_id) -> void { PENDING("CraftGUI::ProceedOpen"); }
auto CraftGUI::AddRow(const Def<CraftDefinition>& craft) -> void { PENDING("CraftGUI::AddRow"); }
auto CraftGUI::RedrawCraftTabs() -> void { PENDING("CraftGUI::RedrawCraftTabs"); }
auto CraftGUI::ShowMixingTab(bool shown) -> void { PENDING("CraftGUI::ShowMixingTab"); }
auto CraftGUI::LinkEndsOfTabs() -> void { PENDING("CraftGUI::LinkEndsOfTabs"); }
auto CraftGUI::LayOutRows() -> void { PENDING("CraftGUI::LayOutRows"); }
auto CraftGUI::ResetScroll() -> void { PENDING("CraftGUI::ResetScroll"); }
auto CraftGUI::ShowRecipeHint(const CraftDefinition& craft) -> void { PENDING("CraftGUI::ShowRecipeHint"); }
auto CraftGUI::RedrawQueueHints() -> void { PENDING("CraftGUI::RedrawQueueHints"); }
// The null pointer stands for "no row has the focus", so a caller has to test the result before
// using it.
auto CraftGUI::focused_row() const -> CraftItemGUI* { PENDING("CraftGUI::focused_row"); return {}; }
// This answer goes out unchanged as that of OnPressedPrevTab() and OnPressedNextTab(); unlike the
// arrow keys, they don't fall back on BaseGUI.
auto CraftGUI::StepTab(int step) -> bool { PENDING("CraftGUI::StepTab"); return {}; }
// False passes the left or right key on to BaseGUI; true would use it up here.
auto CraftGUI::StepAmount(int step) -> bool { PENDING("CraftGUI::StepAmount"); return {}; }
// The same holds for up and down, but the signs differ from screen order: up passes +1 and down
// passes -1.
auto CraftGUI::StepIngredient(int step) -> bool { PENDING("CraftGUI::StepIngredient"); return {}; }
