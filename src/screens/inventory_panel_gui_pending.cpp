// What is declared and not built yet.
// clang-format off
#include "screens/inventory_panel_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Each body in this group hands its own qualified name to PENDING and uses none of its parameters,
// which is why the warning about unused ones is turned off above.
auto InventoryPanelGUI::Init() -> void { PENDING("InventoryPanelGUI::Init"); }
auto InventoryPanelGUI::SetCallbacks(Callback<> on_over, Callback<> on_out, Callback<> on_press, Callback<> on_custom_widget_over ) -> void { PENDING("InventoryPanelGUI::SetCallbacks"); }
// The default arguments stand in the class declaration only, since C++ doesn't allow them to be
// given again in the definition.
auto InventoryPanelGUI::Open(Shared<MultiInventory> inventories, int navigation_group , int navigation_sub_group , bool clear_name ) -> void { PENDING("InventoryPanelGUI::Open"); }
auto InventoryPanelGUI::Redraw() -> void { PENDING("InventoryPanelGUI::Redraw"); }
auto InventoryPanelGUI::RedrawMoney() -> void { PENDING("InventoryPanelGUI::RedrawMoney"); }
auto InventoryPanelGUI::Hide() -> void { PENDING("InventoryPanelGUI::Hide"); }
auto InventoryPanelGUI::Clear() -> void { PENDING("InventoryPanelGUI::Clear"); }
auto InventoryPanelGUI::SetGrayToNotMainWidgets() -> void { PENDING("InventoryPanelGUI::SetGrayToNotMainWidgets"); }
auto InventoryPanelGUI::FilterItems(const InventoryWidget::ItemFilterDelegate& filter) -> void { PENDING("InventoryPanelGUI::FilterItems"); }
auto InventoryPanelGUI::UpdatePrices(const InventoryWidget::ItemPriceDelegate& price_of, int count_modificator) -> void { PENDING("InventoryPanelGUI::UpdatePrices"); }
auto InventoryPanelGUI::SetInactiveStateToEmptyCells() -> void { PENDING("InventoryPanelGUI::SetInactiveStateToEmptyCells"); }
auto InventoryPanelGUI::DrawEquippedIcons() -> void { PENDING("InventoryPanelGUI::DrawEquippedIcons"); }
// The empty Ref reads as no cell found, a result that InitGamepad and Select both accept.
auto InventoryPanelGUI::GetItemCellGuiForItem(const ItemPtr& item) const -> Ref<BaseItemCellGUI> { PENDING("InventoryPanelGUI::GetItemCellGuiForItem"); return {}; }
// The empty braces give false, which a caller reads as an item being selected.
auto InventoryPanelGUI::selected_item_is_empty() const -> bool { PENDING("InventoryPanelGUI::selected_item_is_empty"); return {}; }
auto InventoryPanelGUI::InitGamepad(const Ref<GamepadNavigationController>& controller) -> void { PENDING("InventoryPanelGUI::InitGamepad"); }
auto InventoryPanelGUI::UpdateSelection() -> void { PENDING("InventoryPanelGUI::UpdateSelection"); }
auto InventoryPanelGUI::OnItemOver(InventoryWidget& widget, BaseItemCellGUI& cell) -> void { PENDING("InventoryPanelGUI::OnItemOver"); }
auto InventoryPanelGUI::OnItemPress(InventoryWidget& widget, BaseItemCellGUI& cell) -> void { PENDING("InventoryPanelGUI::OnItemPress"); }
auto InventoryPanelGUI::OnCustomItemOver(CustomInventoryWidget& widget) -> void { PENDING("InventoryPanelGUI::OnCustomItemOver"); }
auto InventoryPanelGUI::LateUpdate() -> void { PENDING("InventoryPanelGUI::LateUpdate"); }
auto InventoryPanelGUI::AddSeparator() -> void { PENDING("InventoryPanelGUI::AddSeparator"); }
auto InventoryPanelGUI::AddGrid(const Shared<Inventory>& inventory, int group, int sub_group) -> void { PENDING("InventoryPanelGUI::AddGrid"); }
auto InventoryPanelGUI::AddCustom(const Ref<CustomInventoryWidget>& preset, const Shared<Inventory>& inventory, int group, int sub_group) -> void { PENDING("InventoryPanelGUI::AddCustom"); }
auto InventoryPanelGUI::LayOut() -> void { PENDING("InventoryPanelGUI::LayOut"); }
auto InventoryPanelGUI::Select(Ref<BaseItemCellGUI> cell) -> void { PENDING("InventoryPanelGUI::Select"); }
auto InventoryPanelGUI::Point(InventoryWidget& widget, BaseItemCellGUI& cell) -> void { PENDING("InventoryPanelGUI::Point"); }
