// What is declared and not built yet.
// clang-format off
#include "screens/inventory_widget.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"
#include "screens/inventory_widget.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the members of both inventory widgets and of the list entry a uniform body, which passes
// the member's own qualified name to PENDING. The arguments are left unread and no field is
// touched, so no state passes from one call to the next and no order of calls matters within these
// bodies. Where a result is due, a value-initialised one follows the macro, which keeps the
// function well formed if PENDING comes back.
auto InventoryWidget::Init() -> void { PENDING("InventoryWidget::Init"); }
auto InventoryWidget::Open(Shared<Inventory> shown, bool gamepad, int navigation_group , int navigation_sub_group , bool hide_empty_rows ) -> void { PENDING("InventoryWidget::Open"); }
auto InventoryWidget::Redraw() -> void { PENDING("InventoryWidget::Redraw"); }
auto InventoryWidget::Hide() -> void { PENDING("InventoryWidget::Hide"); }
// ClearItems in the header forwards here, so both names end in this one body.
auto InventoryWidget::Clear() -> void { PENDING("InventoryWidget::Clear"); }
// The three callbacks come by value, so these copies end with the call.
auto InventoryWidget::SetCallbacks(ItemDelegate on_over, ItemDelegate on_out, ItemDelegate on_press) -> void { PENDING("InventoryWidget::SetCallbacks"); }
auto InventoryWidget::UpdateItemsCallbacksAndStuff(int navigation_group , int navigation_sub_group ) -> void { PENDING("InventoryWidget::UpdateItemsCallbacksAndStuff"); }
auto InventoryWidget::set_interaction_enabled(bool enabled) -> void { PENDING("InventoryWidget::set_interaction_enabled"); }
auto InventoryWidget::FilterItems(const ItemFilterDelegate& filter) -> void { PENDING("InventoryWidget::FilterItems"); }
// The delegate comes by reference and isn't called here, so no price is asked for.
auto InventoryWidget::UpdatePrices(const ItemPriceDelegate& price_of, int count_modificator) -> void { PENDING("InventoryWidget::UpdatePrices"); }
auto InventoryWidget::SetInactiveStateToEmptyCells() -> void { PENDING("InventoryWidget::SetInactiveStateToEmptyCells"); }
auto InventoryWidget::DrawEquippedIcons() -> void { PENDING("InventoryWidget::DrawEquippedIcons"); }
auto InventoryWidget::InitForCraft(const std::vector<std::string>& item_ids) -> void { PENDING("InventoryWidget::InitForCraft"); }
// The braces make an empty Ref, which is also the "none" that the header promises for an item
// without a cell. A caller has to test it before using it.
auto InventoryWidget::GetItemCellGuiForItem(const ItemPtr& item) const -> Ref<BaseItemCellGUI> { PENDING("InventoryWidget::GetItemCellGuiForItem"); return {}; }
auto InventoryWidget::ItemAt(int index) const -> Ref<BaseItemCellGUI> { PENDING("InventoryWidget::ItemAt"); return {}; }
auto InventoryWidget::OnItemOver(BaseItemCellGUI& cell) -> void { PENDING("InventoryWidget::OnItemOver"); }
auto InventoryWidget::DrawLock() -> void { PENDING("InventoryWidget::DrawLock"); }
auto InventoryWidget::RecalculateWidgetSize() -> void { PENDING("InventoryWidget::RecalculateWidgetSize"); }
// For an int the braces mean 0. Code that divides a number of cells by this to get rows must rule
// out zero first, as an integer division by it is undefined.
auto InventoryWidget::per_line() const -> int { PENDING("InventoryWidget::per_line"); return {}; }
auto CustomInventoryWidget::Init() -> void { PENDING("CustomInventoryWidget::Init"); }
auto CustomInventoryWidget::Open(Shared<Inventory> shown, bool gamepad, int navigation_group, int navigation_sub_group, Callback<> on_over) -> void { PENDING("CustomInventoryWidget::Open"); }
auto CustomInventoryWidget::Redraw() -> void { PENDING("CustomInventoryWidget::Redraw"); }
// An empty Ref here means that there is no item to start the navigation from, whatever the
// direction.
auto CustomInventoryWidget::GetFirstNavigationItem(Direction dir) -> Ref<GamepadNavigationItem> { PENDING("CustomInventoryWidget::GetFirstNavigationItem"); return {}; }
auto CustomInventoryWidget::OnItemOver() -> void { PENDING("CustomInventoryWidget::OnItemOver"); }
auto CustomInventoryItem::Init(CustomInventoryWidget& widget) -> void { PENDING("CustomInventoryItem::Init"); }
auto CustomInventoryItem::Redraw(const Inventory& inventory) -> void { PENDING("CustomInventoryItem::Redraw"); }
auto CustomInventoryItem::OnOver() -> void { PENDING("CustomInventoryItem::OnOver"); }
auto CustomInventoryItem::gamepad_item() const -> Ref<GamepadNavigationItem> { PENDING("CustomInventoryItem::gamepad_item"); return {}; }
