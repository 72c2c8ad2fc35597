// What is declared and not built yet.
// clang-format off
#include "gui/item_cell.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The qualified name goes to PENDING as text, which is what tells this body from its neighbours.
// The return after it gives the function a value if control gets past PENDING: {} makes a default
// Ref, and no member of the elements is read for it.
auto BaseItemCellElements::collider() const -> Ref<engine::GuiCollider> { PENDING("BaseItemCellElements::collider"); return {}; }
// The Ref is built from {} and not looked up on the cell's object, so it has to be tested before
// it is dereferenced.
auto BaseItemCellGUI::gamepad_item() const -> Ref<GamepadNavigationItem> { PENDING("BaseItemCellGUI::gamepad_item"); return {}; }
auto BaseItemCellGUI::widget() const -> Ref<engine::Widget> { PENDING("BaseItemCellGUI::widget"); return {}; }
// {} is an empty string here, made without reading the cell's state.
auto BaseItemCellGUI::item_id() const -> std::string { PENDING("BaseItemCellGUI::item_id"); return {}; }
// A bool made from {} is false. So past PENDING this says that the id is not empty, even though
// item_id() gives an empty string: neither answer can be worked out from the other.
auto BaseItemCellGUI::id_empty() const -> bool { PENDING("BaseItemCellGUI::id_empty"); return {}; }
// Both DrawItem overloads pass the same text to PENDING, so the text alone does not tell which was
// called; the parameters do. This one takes the item itself, the next an id and a number.
auto BaseItemCellGUI::DrawItem(ItemPtr i, bool init_tooltip , const std::string& multiquality_id , bool try_optimize_redraw ) -> void { PENDING("BaseItemCellGUI::DrawItem"); }
auto BaseItemCellGUI::DrawItem(const std::string& id, int value, bool init_tooltip , bool try_optimize_redraw ) -> void { PENDING("BaseItemCellGUI::DrawItem"); }
auto BaseItemCellGUI::DrawEmpty() -> void { PENDING("BaseItemCellGUI::DrawEmpty"); }
auto BaseItemCellGUI::RedrawItem() -> void { PENDING("BaseItemCellGUI::RedrawItem"); }
auto BaseItemCellGUI::DrawUnknown() -> void { PENDING("BaseItemCellGUI::DrawUnknown"); }
auto BaseItemCellGUI::DrawIcon(const std::string& icon, bool draw_back , bool hide_quality_icon ) -> void { PENDING("BaseItemCellGUI::DrawIcon"); }
// The span does not own its items: used_items is valid just as long as the caller's array, so it
// must not be kept after the call. multi_inventory is a plain pointer and can be null, while item
// is a reference to a pointer.
auto BaseItemCellGUI::DrawIngredient(const ItemPtr& item, const MultiInventory* multi_inventory, bool deactivate_colliders , bool init_tooltip , const std::string& multiquality_id , ItemPtr additional_inventory , std::span<const ItemPtr> used_items , bool item_is_a_group_of_multiquality ) -> void { PENDING("BaseItemCellGUI::DrawIngredient"); }
// An entry of multiquality_ids can be absent, which is not the same as present and empty, so test
// the optional before reading it. All three spans borrow the caller's storage for the length of
// the call.
auto BaseItemCellGUI::DrawIngredients(std::span<const Ref<BaseItemCellGUI>> ingredients, std::span<const ItemPtr> items, const MultiInventory* multi_inventory, std::span<const std::optional<std::string>> multiquality_ids , int amount ) -> void { PENDING("BaseItemCellGUI::DrawIngredients"); }
auto BaseItemCellGUI::DrawQualityIcon(bool force_disable ) -> void { PENDING("BaseItemCellGUI::DrawQualityIcon"); }
auto BaseItemCellGUI::RedrawCooldown() -> void { PENDING("BaseItemCellGUI::RedrawCooldown"); }
auto BaseItemCellGUI::DrawCapIcon(bool vis) -> void { PENDING("BaseItemCellGUI::DrawCapIcon"); }
auto BaseItemCellGUI::DrawEquippedIcons() -> void { PENDING("BaseItemCellGUI::DrawEquippedIcons"); }
auto BaseItemCellGUI::SetItemPrice(float value) -> void { PENDING("BaseItemCellGUI::SetItemPrice"); }
auto BaseItemCellGUI::ClearPrice() -> void { PENDING("BaseItemCellGUI::ClearPrice"); }
auto BaseItemCellGUI::HideBack() -> void { PENDING("BaseItemCellGUI::HideBack"); }
auto BaseItemCellGUI::ResizeIconByContent() -> void { PENDING("BaseItemCellGUI::ResizeIconByContent"); }
auto BaseItemCellGUI::set_interaction_enabled(bool enabled) -> void { PENDING("BaseItemCellGUI::set_interaction_enabled"); }
auto BaseItemCellGUI::SetInactiveState(bool inactive ) -> void { PENDING("BaseItemCellGUI::SetInactiveState"); }
// The two SetCallbacks overloads differ in the type of their callbacks and share one PENDING text.
// Neither stores what it is given, so the mouse and focus handlers below do not depend on a call
// to it.
auto BaseItemCellGUI::SetCallbacks(Callback<> on_over, Callback<> on_out, Callback<> on_action) -> void { PENDING("BaseItemCellGUI::SetCallbacks"); }
auto BaseItemCellGUI::SetCallbacks(OnItemAction on_over, OnItemAction on_out, OnItemAction on_action) -> void { PENDING("BaseItemCellGUI::SetCallbacks"); }
auto BaseItemCellGUI::InitInputBehaviour(int navigation_group , int navigation_sub_group ) -> void { PENDING("BaseItemCellGUI::InitInputBehaviour"); }
auto BaseItemCellGUI::InitTooltips() -> void { PENDING("BaseItemCellGUI::InitTooltips"); }
// The three mouse handlers do not pass on to OnOver, OnOut and OnPressed, which take by_gamepad;
// each of the six has a text of its own.
auto BaseItemCellGUI::OnMouseOvered() -> void { PENDING("BaseItemCellGUI::OnMouseOvered"); }
auto BaseItemCellGUI::OnMouseOut() -> void { PENDING("BaseItemCellGUI::OnMouseOut"); }
auto BaseItemCellGUI::OnMousePress() -> void { PENDING("BaseItemCellGUI::OnMousePress"); }
auto BaseItemCellGUI::OnOver(bool by_gamepad) -> void { PENDING("BaseItemCellGUI::OnOver"); }
auto BaseItemCellGUI::OnOut(bool by_gamepad) -> void { PENDING("BaseItemCellGUI::OnOut"); }
auto BaseItemCellGUI::OnPressed(bool by_gamepad) -> void { PENDING("BaseItemCellGUI::OnPressed"); }
auto BaseItemCellGUI::SetVisualyOveredState(bool overed, bool by_gamepad ) -> void { PENDING("BaseItemCellGUI::SetVisualyOveredState"); }
auto BaseItemCellGUI::UseSize(bool big) -> void { PENDING("BaseItemCellGUI::UseSize"); }
auto BaseItemCellGUI::DrawPicture() -> void { PENDING("BaseItemCellGUI::DrawPicture"); }
auto BaseItemCellGUI::DrawTexts() -> void { PENDING("BaseItemCellGUI::DrawTexts"); }
auto BaseItemCellGUI::FillTooltip(bool init_tooltip) -> void { PENDING("BaseItemCellGUI::FillTooltip"); }
auto BaseItemCellGUI::DrawWear() -> void { PENDING("BaseItemCellGUI::DrawWear"); }
// The text is taken by value, so a caller can move a string in and its own copy is not touched
// otherwise. SetItemPrice does not come through here.
auto BaseItemCellGUI::SetPriceText(std::string text) -> void { PENDING("BaseItemCellGUI::SetPriceText"); }
// False past PENDING, whatever item was drawn last.
auto BaseItemCellGUI::is_broken() const -> bool { PENDING("BaseItemCellGUI::is_broken"); return {}; }
auto BaseItemCellGUI::IsFrameShown(bool by_gamepad) const -> bool { PENDING("BaseItemCellGUI::IsFrameShown"); return {}; }
// Nothing is kept from the arguments, so the answers of inventory_data() and just_opened() below
// are the same before and after this call.
auto BaseInventoryWidget::Open(Shared<Inventory> inventory, bool for_gamepad, InventoryType type ) -> void { PENDING("BaseInventoryWidget::Open"); }
// The result does not depend on dir: each direction gives a default Ref.
auto BaseInventoryWidget::GetFirstNavigationItem(Direction dir) -> Ref<GamepadNavigationItem> { PENDING("BaseInventoryWidget::GetFirstNavigationItem"); return {}; }
auto BaseInventoryWidget::inventory_data() const -> ItemPtr { PENDING("BaseInventoryWidget::inventory_data"); return {}; }
// False past PENDING, also directly after Open().
auto BaseInventoryWidget::just_opened() const -> bool { PENDING("BaseInventoryWidget::just_opened"); return {}; }
