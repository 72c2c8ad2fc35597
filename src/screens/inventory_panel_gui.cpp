/*
 * Shows several inventories below each other in one scroll view and keeps track of the cell that
 * was pointed at. Open queues the inventories, and ShowNext takes them off one by one, first a
 * handful at once and then one in each LateUpdate, building a custom widget where a preset matches
 * and a grid otherwise. Actions meant for all widgets go through ForAll, which keeps them for
 * inventories still in the queue. Cell events pass through Point and Select, which update the
 * selection before the window's callbacks run. Init has to run before Open, because it finds the
 * scroll view, the table and the templates.
 */
#include "screens/inventory_panel_gui.h"

#include "data/inventory.h"
#include "data/trading.h"
#include "engine/animation/tween.h"
#include "engine/gui/pointer.h"
#include "foundation/lists.h"
#include "gui/bubbles/context_menu_bubble.h"
#include "gui/dialog_gui.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "input/vorn_input.h"

using engine::Among;
using namespace ExtentionTools;

TYPE(InventoryPanelGUI, engine::Component);

engine::PerRun<Ref<InventoryPanelGUI>> InventoryPanelGUI::last;

void InventoryPanelGUI::Init() {
    _inventory_widget_template = object().GetComponentInChildren<InventoryWidget>(Among::All);
    _inventory_widget_template->Init();
    _scroll_view = object().GetComponentInChildren<engine::ScrollView>(Among::All);
    _widgets_table = _scroll_view->object().GetComponentInChildren<engine::Table>(Among::All);
    // Presets are known by the name of their scene object, which ShowNext compares with the
    // inventory's preset(). Of two with the same name, the later one replaces the earlier in the
    // map.
    for (CustomInventoryWidget* preset :
         object().GetComponentsInChildren<CustomInventoryWidget>(Among::All)) {
        preset->Init();
        preset->object().SetActive(false);
        _custom_widgets_presets[preset->object().name()] = preset;
    }
    object().SetActive(false);
}

void InventoryPanelGUI::SetCallbacks(Callback<> on_over, Callback<> on_out, Callback<> on_press,
                                     Callback<> on_custom_widget_over) {
    _on_over = std::move(on_over);
    _on_out = std::move(on_out);
    _on_press = std::move(on_press);
    _on_custom_widget_over = std::move(on_custom_widget_over);
}

// Sub-groups count up from the given one: three inventories starting at 0 get 0, 1 and 2. Clear
// drops the selected cell but not the selected item, so InitGamepad can look for that item among
// the new cells.
void InventoryPanelGUI::Open(Shared<MultiInventory> inventories, int navigation_group,
                             int navigation_sub_group, bool clear_name) {
    Clear();
    object().SetActive(true);
    _multi_inventory = std::move(inventories);
    // Counted before the erase, so the log tells how many entries there were with the null ones
    // included.
    const std::size_t total = _multi_inventory->all().size();
    // This removes the nulls from the MultiInventory itself, so whoever shares it sees the shorter
    // list as well. ShowNext relies on it, since it uses each inventory without a check.
    if (std::erase(_multi_inventory->all(), nullptr))
        LogError("ERROR: Inventory is null, total count = ", total);
    for (const Shared<Inventory>& inventory : _multi_inventory->all()) {
        // The exchange turns the flag off after the first inventory, so the others keep their
        // names.
        if (std::exchange(clear_name, false)) inventory->ClearName();
        _waiting.push_back({inventory, navigation_group, navigation_sub_group++});
    }
    // With fifty inventories six are shown here and 44 stay queued, one for each of the next 44
    // calls of LateUpdate. With fewer than six the spare calls return at once.
    for (int i = 0; i < SHOWN_AT_ONCE; ++i) ShowNext();
    // Runs through ForAll, so grids that are still queued get their icons when their turn comes.
    if (draw_equipped_icons) DrawEquippedIcons();
    RedrawMoney();
    LayOut();
    engine::GuiRect::UpdateAnchorsBelow(object());
    _scroll_view->ScrollToTop();
    _selected_widget = nullptr;
}

void InventoryPanelGUI::ShowNext() {
    if (_waiting.empty()) return;
    // A copy, not a reference, because pop_front destroys the entry.
    const auto [inventory, group, sub_group] = _waiting.front();
    _waiting.pop_front();
    // Has to be asked before the new widget is added: a separator stands between two widgets,
    // never above the first.
    if (!_widgets.empty() || !_custom_widgets.empty()) AddSeparator();
    const auto preset = _custom_widgets_presets.find(inventory->preset());
    if (preset != _custom_widgets_presets.end()) {
        AddCustom(preset->second, inventory, group, sub_group);
        for (const auto& act : _done_to_all) act(*_custom_widgets.back());
    } else {
        if (!inventory->preset().empty()) LogWarning("No custom preset: ", inventory->preset());
        AddGrid(inventory, group, sub_group);
        // The new widget gets the kept actions in the order in which they were called, so it goes
        // through the same steps as those shown earlier. AddGrid has already settled whether it is
        // the main one, which SetGrayToNotMainWidgets asks.
        for (const auto& act : _done_to_all) act(*_widgets.back());
    }
    // With an empty queue nobody is left to replay them for. Otherwise they would also pile up
    // from one call to the next.
    if (_waiting.empty()) _done_to_all.clear();
}

// Acts at once on what is shown and keeps a copy of the action only while something is queued. The
// copy outlives this call, so an action must hold its captures by value or refer to things that
// live long enough.
void InventoryPanelGUI::ForAll(const Function<void(BaseInventoryWidget&)>& act) {
    for (const auto& widget : _widgets) act(*widget);
    for (const auto& widget : _custom_widgets) act(*widget);
    if (!_waiting.empty()) _done_to_all.push_back(act);
}

void InventoryPanelGUI::ForAllGrids(const Function<void(InventoryWidget&)>& act) {
    // Captures act by value because ForAll may keep the lambda for later frames. Custom widgets
    // fail the cast and are passed over.
    ForAll([act](BaseInventoryWidget& widget) {
        if (auto* grid = dynamic_cast<InventoryWidget*>(&widget)) act(*grid);
    });
}

void InventoryPanelGUI::AddSeparator() {
    constexpr int HEIGHT = 6;
    engine::SceneObject& separator = engine::SceneObject::Create("separator", &_widgets_table->object());
    separator.AddComponent<engine::Widget>().SetSize({2, HEIGHT});
    // Separators are made by hand and not by TemplateCopies, so Clear needs this list to destroy
    // them.
    _separators.push_back(&separator);
}

void InventoryPanelGUI::AddGrid(const Shared<Inventory>& inventory, int group, int sub_group) {
    const Ref<InventoryWidget> widget = &_widgets.Add(_inventory_widget_template);
    widget->Open(inventory, group, sub_group, dont_show_empty_rows);
    // The callbacks carry the widget along, since a cell reports only itself and Point also needs
    // to know which grid it belongs to.
    widget->SetCallbacks(
        {this, [widget](InventoryPanelGUI& self, BaseItemCellGUI& cell) { self.OnItemOver(*widget, cell); }},
        {this, &InventoryPanelGUI::OnItemOut},
        {this,
         [widget](InventoryPanelGUI& self, BaseItemCellGUI& cell) { self.OnItemPress(*widget, cell); }});
    // The size counts grids only, so the first grid becomes the main one even if custom widgets
    // stand above it.
    if (_widgets.size() == 1) widget->SetMain();
}

void InventoryPanelGUI::AddCustom(const Ref<CustomInventoryWidget>& preset,
                                  const Shared<Inventory>& inventory, int group, int sub_group) {
    const Ref<CustomInventoryWidget> widget = &_custom_widgets.Add(preset, &_widgets_table->object());
    widget->Open(inventory, group, sub_group,
                 {this, [widget](InventoryPanelGUI& self) { self.OnCustomItemOver(*widget); }});
}

// Touches only what is already shown; a queued inventory is drawn by its widget's Open. Filters
// and prices are not applied again here.
void InventoryPanelGUI::Redraw() {
    for (const auto& widget : _widgets) widget->Redraw();
    for (const auto& widget : _custom_widgets) widget->Redraw();
    if (draw_equipped_icons) DrawEquippedIcons();
    RedrawMoney();
    LayOut();
}

void InventoryPanelGUI::RedrawMoney() {
    // The label is optional, and before the first Open there is no inventory to take the money
    // from.
    if (money_label && _multi_inventory)
        money_label->SetText(Trading::FormatMoney(_multi_inventory->money(), true, true));
}

void InventoryPanelGUI::LayOut() {
    _widgets_table->Reposition();
    _widgets_table->RepositionLater();
}

void InventoryPanelGUI::Hide() {
    Clear();
    _scroll_view->Stop();
    engine::Tween::StopAll(_scroll_view->object());
    object().SetActive(false);
}

// Leaves _selected_item and _multi_inventory as they are. The controller is dropped too, so
// InitGamepad has to be called again after each Open for LateUpdate to keep it up to date.
void InventoryPanelGUI::Clear() {
    _waiting.clear();
    _done_to_all.clear();
    _controller = nullptr;
    _widgets.Clear();
    _custom_widgets.Clear();
    for (const auto& separator : std::exchange(_separators, {})) DestroyRow(*separator);
    _selected_widget = nullptr;
    _selected_item_gui = nullptr;
}

void InventoryPanelGUI::LateUpdate() {
    _scroll_view->StopTweenAtEdge();
    if (_waiting.empty()) return;
    ShowNext();
    LayOut();
    // The cells just added have to become known to the navigation. Without a call of InitGamepad
    // there is no controller and nothing to tell.
    if (_controller) _controller->ReinitItems(false);
}

// ---- For all grids ----

void InventoryPanelGUI::SetGrayToNotMainWidgets() {
    ForAll([](BaseInventoryWidget& widget) {
        if (!widget.IsMain()) widget.object().GetComponent<engine::Widget>()->SetAlpha(0.5f);
    });
}

void InventoryPanelGUI::FilterItems(const InventoryWidget::ItemFilterDelegate& filter) {
    ForAllGrids([filter](InventoryWidget& grid) { grid.FilterItems(filter); });
    // Filtering can change the height of the grids, so the list is laid out again. Grids that are
    // filtered later, from the queue, are laid out by LateUpdate.
    LayOut();
}

void InventoryPanelGUI::UpdatePrices(const InventoryWidget::ItemPriceDelegate& price_of,
                                     int count_modificator) {
    ForAllGrids([=](InventoryWidget& grid) { grid.UpdatePrices(price_of, count_modificator); });
}

void InventoryPanelGUI::SetInactiveStateToEmptyCells() {
    ForAllGrids([](InventoryWidget& grid) { grid.SetInactiveStateToEmptyCells(); });
}

void InventoryPanelGUI::DrawEquippedIcons() {
    ForAllGrids([](InventoryWidget& grid) { grid.DrawEquippedIcons(); });
}

// Looks through the grids only; an item in a custom widget gives null.
Ref<BaseItemCellGUI> InventoryPanelGUI::GetItemCellGuiForItem(const ItemPtr& item) {
    const auto holds_it = [&](const Waiting& waiting) {
        return Contains(waiting.inventory->data()->inventory, item);
    };
    while (item && std::ranges::any_of(_waiting, holds_it)) ShowNext();
    for (const auto& widget : _widgets) {
        if (const auto cell = widget->GetItemCellGuiForItem(item)) return cell;
    }
    return nullptr;
}

// Tries the grids already shown from top to bottom, then shows one more inventory and looks again.
// Each round takes one off the queue, so the loop ends at the latest when the queue is empty.
Ref<BaseItemCellGUI> InventoryPanelGUI::FirstUsableCell() {
    while (true) {
        for (const auto& widget : _widgets) {
            for (const auto& cell : widget->items) {
                if (!cell->is_inactive_state() && cell->gamepad_item()->usable()) return cell;
            }
        }
        if (_waiting.empty()) return nullptr;
        ShowNext();
    }
}

// ---- The selection ----

bool InventoryPanelGUI::selected_item_is_empty() const {
    return !_selected_item || _selected_item->IsEmpty();
}

void InventoryPanelGUI::InitGamepad(const Ref<GamepadNavigationController>& controller) {
    if (!controller) return;
    // Kept for LateUpdate, which reports the cells that are added later.
    _controller = controller;
    // An empty cell has no item to be known by.
    Ref<BaseItemCellGUI> cell = GetItemCellGuiForItem(_selected_item);
    if (!cell) cell = _selected_item_gui;
    if (!cell || cell->is_inactive_state()) cell = FirstUsableCell();
    // Comes after the search, because that may have shown more inventories whose cells the
    // controller must know before one gets the focus.
    controller->ReinitItems(false);
    if (cell) {
        controller->SetFocusedItem(cell->gamepad_item(), false);
    } else {
        controller->FocusOnFirstActive();
    }
}

// Compares ids and not the items themselves, so another stack of the same kind in that cell still
// counts as chosen. Without touch, or with nothing chosen, the answer is always yes.
bool InventoryPanelGUI::StaysChosen(const Ref<BaseItemCellGUI>& cell, const ItemPtr& chosen) {
    return !VornInput::touch_active() || !chosen || (cell && cell->item() && cell->item()->id == chosen->id);
}

void InventoryPanelGUI::UpdateSelection() {
    if (!StaysChosen(_selected_item_gui, _selected_item)) {
        const ItemPtr list = _selected_widget ? _selected_widget->inventory_data() : nullptr;
        // StaysChosen is true when nothing is chosen, so _selected_item is not null here. If the
        // selected widget's list has no such item any more, Select gets null and clears the
        // selection.
        Select(GetItemCellGuiForItem(list ? list->GetLastItem(_selected_item->id) : nullptr));
    }
    if (_selected_item_gui) _selected_item_gui->OnOver();
}

// The new selection is stored before the old cell's OnOut, so whatever runs from there already
// reads the new one. Selecting the same cell again sends no OnOut but takes its item anew, as that
// may have changed.
void InventoryPanelGUI::Select(Ref<BaseItemCellGUI> cell) {
    const Ref<BaseItemCellGUI> last_cell = std::exchange(_selected_item_gui, cell);
    _selected_item = cell ? cell->item() : nullptr;
    if (last_cell && last_cell != cell) last_cell->OnOut();
}

void InventoryPanelGUI::Point(InventoryWidget& widget, BaseItemCellGUI& cell) {
    last = this;
    _selected_widget = &widget;
    Select(&cell);
}

void InventoryPanelGUI::OnItemOver(InventoryWidget& widget, BaseItemCellGUI& cell) {
    // While a context menu or a dialog is open, the selection stays on the cell it was opened for,
    // even if the pointer crosses others. A press is not held back like this.
    if (ContextMenuBubbleGUI::IsOpen() || GUIElements::me->dialog->is_shown()) return;
    Point(widget, cell);
    _on_over();
}

void InventoryPanelGUI::OnItemPress(InventoryWidget& widget, BaseItemCellGUI& cell) {
    Point(widget, cell);
    _on_press();
}

void InventoryPanelGUI::OnCustomItemOver(CustomInventoryWidget& widget) {
    _selected_widget = &widget;
    // A custom widget has no item cell to select, so the window finds a selected widget but no
    // item when its callback runs.
    ClearSelection();
    _on_custom_widget_over();
}
