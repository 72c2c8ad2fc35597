// What is declared and not built yet.
// clang-format off
#include "screens/crafting/craft_item_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These bodies only report their own name through PENDING. A non-inline member may have one
// definition in the whole program, so a stub and a working body for the same member cannot be
// linked together.
auto CraftItemPerkGUI::DrawPerk(const std::string& perk_id) -> void { PENDING("CraftItemPerkGUI::DrawPerk"); }
auto CraftItemPerkGUI::DrawBuff(const std::string& buff_id) -> void { PENDING("CraftItemPerkGUI::DrawBuff"); }
auto CraftItemPerkGUI::Draw(const std::string& sprite, float alpha, const std::string& name, const std::string& description) -> void { PENDING("CraftItemPerkGUI::Draw"); }
auto CraftIngredientButtonsPair::Init(bool available, Callback<int> on_ingredient_changed) -> void { PENDING("CraftIngredientButtonsPair::Init"); }
auto CraftIngredientButtonsPair::SetEnabled(bool previous, bool next) -> void { PENDING("CraftIngredientButtonsPair::SetEnabled"); }
// Both arrow handlers are inline in the header and end up here, with +1 for the previous arrow and
// -1 for the next.
auto CraftIngredientButtonsPair::Step(int step) -> void { PENDING("CraftIngredientButtonsPair::Step"); }
auto CraftItemGUI::Init(CraftGUI& craft_gui) -> void { PENDING("CraftItemGUI::Init"); }
// The parameter lists must match the header exactly, or the definition no longer belongs to a
// declared member and fails to compile.
auto CraftItemGUI::Draw(const Def<CraftDefinition>& craft) -> void { PENDING("CraftItemGUI::Draw"); }
auto CraftItemGUI::Redraw() -> void { PENDING("CraftItemGUI::Redraw"); }
// The braces build an empty value of the declared return type, here a Def that refers to no craft.
// The return keeps the function well formed should PENDING hand control back.
auto CraftItemGUI::current_craft() const -> Def<CraftDefinition> { PENDING("CraftItemGUI::current_craft"); return {}; }
auto CraftItemGUI::gamepad_navigation_item() const -> Ref<GamepadNavigationItem> { PENDING("CraftItemGUI::gamepad_navigation_item"); return {}; }
// The default for the amount stands in the header alone, since C++ forbids giving it a second time
// in the definition.
auto CraftItemGUI::CanCraft(std::optional<int> amount ) const -> bool { PENDING("CraftItemGUI::CanCraft"); return {}; }
auto CraftItemGUI::OnOver() -> void { PENDING("CraftItemGUI::OnOver"); }
auto CraftItemGUI::OnOut() -> void { PENDING("CraftItemGUI::OnOut"); }
auto CraftItemGUI::OnItemAction() -> void { PENDING("CraftItemGUI::OnItemAction"); }
auto CraftItemGUI::OnCraftPressed() -> void { PENDING("CraftItemGUI::OnCraftPressed"); }
auto CraftItemGUI::OnOpenDetailsButtonPressed() -> void { PENDING("CraftItemGUI::OnOpenDetailsButtonPressed"); }
auto CraftItemGUI::OnMouseOvered() -> void { PENDING("CraftItemGUI::OnMouseOvered"); }
auto CraftItemGUI::OnMouseOveredAdditionalButtons() -> void { PENDING("CraftItemGUI::OnMouseOveredAdditionalButtons"); }
auto CraftItemGUI::SetOveredState(bool ovr) -> void { PENDING("CraftItemGUI::SetOveredState"); }
auto CraftItemGUI::SetMouseOveredGraphics(bool overed) -> void { PENDING("CraftItemGUI::SetMouseOveredGraphics"); }
auto CraftItemGUI::Update() -> void { PENDING("CraftItemGUI::Update"); }
// IsSwitchableIngredient in the header asks this for both directions, so a false here makes every
// ingredient count as fixed.
auto CraftItemGUI::IngredientHasOption(int i, int step) const -> bool { PENDING("CraftItemGUI::IngredientHasOption"); return {}; }
auto CraftItemGUI::OnChangeIngredient(int i, int step) -> void { PENDING("CraftItemGUI::OnChangeIngredient"); }
// False is the answer for "nothing has changed", so a caller is not told of a step that didn't
// happen.
auto CraftItemGUI::ProcessIngredientStep(int step) -> bool { PENDING("CraftItemGUI::ProcessIngredientStep"); return {}; }
auto CraftItemGUI::OnIngredientPressed(int i) -> void { PENDING("CraftItemGUI::OnIngredientPressed"); }
// For an enumeration the empty braces mean the value zero, whichever enumerator has it.
auto CraftItemGUI::IngredientFiler(int i, const ItemPtr& item) const -> ItemFilterResult { PENDING("CraftItemGUI::IngredientFiler"); return {}; }
auto CraftItemGUI::OnIngredientChanged(int i, const ItemPtr& item) -> void { PENDING("CraftItemGUI::OnIngredientChanged"); }
auto CraftItemGUI::OnChildElementOver(GamepadNavigationItem& item) -> void { PENDING("CraftItemGUI::OnChildElementOver"); }
auto CraftItemGUI::OnChildElementSelect(GamepadNavigationItem& item) -> void { PENDING("CraftItemGUI::OnChildElementSelect"); }
auto CraftItemGUI::OnAboveWindowClosed() -> void { PENDING("CraftItemGUI::OnAboveWindowClosed"); }
auto CraftItemGUI::SetInnerNavigation(bool active) -> void { PENDING("CraftItemGUI::SetInnerNavigation"); }
// Gives a null pointer, so a result from here must be tested before it is used.
auto CraftItemGUI::deciding_window() const -> CraftInterface* { PENDING("CraftItemGUI::deciding_window"); return {}; }
auto CraftItemGUI::station() const -> Ref<WorldGameObject> { PENDING("CraftItemGUI::station"); return {}; }
// False describes a recipe whose result has no qualities.
auto CraftItemGUI::is_multiquality() const -> bool { PENDING("CraftItemGUI::is_multiquality"); return {}; }
auto CraftItemGUI::orders_go_to_queue() const -> bool { PENDING("CraftItemGUI::orders_go_to_queue"); return {}; }
auto CraftItemGUI::BindInput() -> void { PENDING("CraftItemGUI::BindInput"); }
auto CraftItemGUI::RedrawOutput() -> void { PENDING("CraftItemGUI::RedrawOutput"); }
auto CraftItemGUI::RedrawTexts() -> void { PENDING("CraftItemGUI::RedrawTexts"); }
auto CraftItemGUI::RedrawHeight() -> void { PENDING("CraftItemGUI::RedrawHeight"); }
auto CraftItemGUI::RedrawAmountButtons() -> void { PENDING("CraftItemGUI::RedrawAmountButtons"); }
// The inline OnAmountPlus and OnAmountMinus both lead here, with +1 and -1, so they do no more
// than this body does.
auto CraftItemGUI::ChangeAmount(int step) -> void { PENDING("CraftItemGUI::ChangeAmount"); }
auto CraftItemGUI::TakeOver() -> void { PENDING("CraftItemGUI::TakeOver"); }
auto CraftItemGUI::MustCancelFirst() const -> bool { PENDING("CraftItemGUI::MustCancelFirst"); return {}; }
// Answers false, the same value as an order that was not placed.
auto CraftItemGUI::Order() -> bool { PENDING("CraftItemGUI::Order"); return {}; }
auto CraftItemGUI::RedrawDetails() -> void { PENDING("CraftItemGUI::RedrawDetails"); }
auto CraftItemGUI::RedrawIngredientsButtons() -> void { PENDING("CraftItemGUI::RedrawIngredientsButtons"); }
auto CraftItemGUI::RedrawPerksAndValues() -> void { PENDING("CraftItemGUI::RedrawPerksAndValues"); }
auto CraftItemGUI::RedrawChances(const MultiqualityCraftResult& result) -> void { PENDING("CraftItemGUI::RedrawChances"); }
auto CraftItemGUI::UpdateMultiQualityHint() -> void { PENDING("CraftItemGUI::UpdateMultiQualityHint"); }
auto CraftItemGUI::UpdateInnerSelection() -> void { PENDING("CraftItemGUI::UpdateInnerSelection"); }
// A null item is also the regular answer for a place that has no need, so callers already have to
// expect it.
auto CraftItemGUI::NeedOf(int variant, int i) const -> ItemPtr { PENDING("CraftItemGUI::NeedOf"); return {}; }
// The braces give 0 here, which is the index of the first variant; "no variant takes it" is -1 and
// has to be returned explicitly.
auto CraftItemGUI::VariantFor(int i, const std::string& item_id) const -> int { PENDING("CraftItemGUI::VariantFor"); return {}; }
// An empty string is the agreed answer for "no further quality in this direction".
auto CraftItemGUI::NextQuality(int i, int step) const -> std::string { PENDING("CraftItemGUI::NextQuality"); return {}; }
// Changes neither the variant index nor the quality ids, so the row keeps the state it had before
// the call.
auto CraftItemGUI::UseVariant(int index) -> void { PENDING("CraftItemGUI::UseVariant"); }
