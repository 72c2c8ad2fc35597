/*
 * Draws one inventory, either as a grid with a cell for each slot or as a custom widget whose
 * entries each show the count of one item id. InventoryWidget::Open sets itself up if needed,
 * makes the cells, connects them and calls Redraw, which fills them in the order of the item list
 * and then fits rows and height. Filtering changes which cells are active and therefore ends with
 * the same fitting. A custom widget needs Init before Open, and its Redraw asks the inventory for
 * fresh totals. Pointing at a cell or an entry is passed on to the callbacks that the owner has
 * set.
 */
#include "screens/inventory_widget.h"

#include <algorithm>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "foundation/kw_commons.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "game/main_game.h"
#include "gui/base_gui.h"
#include "gui/bubbles/tooltip.h"
#include "gui/gamepad_navigation.h"
#include "gui/tables.h"
#include "gui/widgets.h"
#include "world/world_game_object.h"

using engine::Among;
using namespace ExtentionTools;

TYPE(InventoryWidget, BaseInventoryWidget);
TYPE(CustomInventoryWidget, BaseInventoryWidget);
TYPE(CustomInventoryItem, engine::Component);

namespace {

// Redraw fills spare cells with Item::empty(), so a cell with an item pointer can still hold
// nothing.
bool HoldsSomething(const BaseItemCellGUI& cell) { return cell.item() && cell.item()->IsNotEmpty(); }

// Rounds up: 7 cells at 5 per line give 11 / 5 = 2 rows, 10 give 14 / 5 = 2, and 0 give 0.
// per_line must not be 0.
int RowsFor(int cells, int per_line) { return (cells + per_line - 1) / per_line; }

// A vendor's page has room without end, but shows only its goods, and nothing comes to it but what it gave.
int CellsFor(const Inventory& shown) {
    constexpr int SPARE = 4;
    if (!shown.vendor_tier_info) return shown.size();
    // Ten goods get 14 cells, unless the size is smaller: with a size of 12 it stays at 12.
    return std::min(shown.size(), static_cast<int>(shown.data()->inventory.size()) + SPARE);
}

}  // namespace

void InventoryWidget::Init() {
    // Open calls this each time, so the second call must not search again, or it would take the
    // copied cells for a fixed layout.
    if (initialized) return;
    const auto cells = object().GetComponentsInChildren<BaseItemCellGUI>(Among::All);
    // More than one cell means a fixed layout, whose cells are used as they are and never
    // destroyed. A single cell is the template for the copies.
    custom_size = cells.size() > 1;
    if (custom_size) {
        items.assign(cells.begin(), cells.end());
    } else if (!cells.empty()) {
        item_template = cells.front();
        Deactivate(item_template);
    }
    items_table = LastElement(object().GetComponentsInChildren<engine::Grid>(Among::All));
    if (!items_table) LogError("The inventory widget ", object().name(), " has no grid for its items.");

    if (header_label)
        header_auto_scroll =
            header_label->object().parent()->GetComponentInChildren<PanelAutoScroll>(Among::All);
    const engine::SceneObject* background = object().FindChild("background");
    // Without a child called "background" the whole widget is searched.
    bottom_auto_scroll =
        (background ? *background : object()).GetComponentInChildren<PanelAutoScroll>(Among::All);
    Hide();
    Deactivate(inventory_lock_widget);
    initialized = true;
}

void InventoryWidget::Open(Shared<Inventory> shown, int navigation_group, int navigation_sub_group,
                           bool hide_empty_rows) {
    Init();
    object().SetActive(true);
    // Without an inventory, the player's is shown.
    if (!shown) shown = Shared<Inventory>::Make(*MainGame::me->player);
    BaseInventoryWidget::Open(shown);
    inventory_item = shown->data();
    dont_show_empty_rows = hide_empty_rows;
    // Cells of a fixed layout stay; otherwise they are made anew, because the number of slots may
    // differ from the last time.
    if (!custom_size) {
        Clear();
        for (int slot = 0; slot < CellsFor(*shown); ++slot) {
            items.push_back(Copy(item_template));
            // Fresh copies don't know what set_interaction_enabled was told before they existed.
            items.back()->set_interaction_enabled(_interaction_enabled);
        }
    }
    UpdateItemsCallbacksAndStuff(navigation_group, navigation_sub_group);
    Redraw();
}

void InventoryWidget::Hide() {
    // A fixed layout is only blanked and stays active; otherwise the cells are destroyed and the
    // object is switched off.
    if (custom_size) {
        for (const auto& cell : items) cell->DrawEmpty();
        return;
    }
    Clear();
    object().SetActive(false);
}

void InventoryWidget::Clear() {
    if (custom_size) return;
    // The list is emptied before the first cell is destroyed, so items never refers to a destroyed
    // one.
    for (const auto& cell : std::exchange(items, {})) DestroyRow(cell->object());
}

void InventoryWidget::SetCallbacks(ItemDelegate on_over, ItemDelegate on_out, ItemDelegate on_press) {
    _on_over = std::move(on_over);
    _on_out = std::move(on_out);
    _on_press = std::move(on_press);
}

void InventoryWidget::UpdateItemsCallbacksAndStuff(int navigation_group, int navigation_sub_group) {
    for (const auto& cell : items) {
        cell->SetCallbacks(ItemDelegate(this, &InventoryWidget::OnItemOver),
                           ItemDelegate(this, &InventoryWidget::OnItemOut),
                           ItemDelegate(this, &InventoryWidget::OnItemPress));
        cell->InitInputBehaviour(navigation_group, navigation_sub_group);
        cell->InitTooltips();
    }
}

void InventoryWidget::set_interaction_enabled(bool enabled) {
    // Remembered for the cells that a later Open makes.
    _interaction_enabled = enabled;
    for (const auto& cell : items) cell->set_interaction_enabled(enabled);
}

void InventoryWidget::Redraw() {
    // Before the first Open there is no data to draw.
    if (!inventory_item) return;
    if (inventory_lock_widget) DrawLock();
    // Sorts the inventory's own data and not a copy for display, so the order changes for everyone
    // who uses it.
    if (sort) inventory_item->Sort();

    auto cell = items.begin();
    for (const ItemPtr& item : inventory_item->inventory) {
        // Items beyond the last cell are not drawn.
        if (cell == items.end()) break;
        // A big item that may not be shown takes up no cell, so the next one moves up: of A, a big
        // B and C, the first two cells get A and C.
        if (!can_show_2h_items && item->definition() && item->definition()->is_big()) continue;
        (*cell)->DrawItem(item);
        if (show_empty_as_invisible) SetActive((*cell)->container().container, item->IsNotEmpty());
        ++cell;
    }
    // The cells left over are drawn empty, or they would go on showing what they held before.
    for (; cell != items.end(); ++cell) (*cell)->DrawItem(Item::empty());
    RecalculateWidgetSize();
}

void InventoryWidget::DrawLock() {
    const Inventory::VendorTierInfo* tier = inventory->vendor_tier_info.get();
    // The lock follows is_locked alone, so it can show without tier data; the progress and its
    // text need the tier.
    SetActive(inventory_lock_widget, inventory->is_locked);
    SetActive(lock_progress_bar, tier);
    SetActive(lock_descr_text, tier);
    // Tier 2 gives "(tr2)". Without a tier the text is cleared, so nothing remains from an
    // inventory drawn earlier.
    lock_tier_1->SetText(tier ? engine::Join("(tr", tier->tier_1, ")") : "");
    lock_tier_2->SetText(tier ? engine::Join("(tr", tier->tier_2, ")") : "");
    if (!tier) return;
    SetActive(inventory_lock_progressbar_w, tier->progressbar_visible);
    lock_progress_bar->SetValue(tier->progress);
    // A progress of 1 is a full bar, and from there on the text for the next tier is used.
    lock_descr_text->SetText(KwL::L(tier->progress >= 1 ? "vendor_tier_lock_next" : "vendor_tier_lock_info",
                                    KwCommons::GetRomeNumber(tier->tier_2)));
    RepositionTableOn(*lock_descr_text->object().parent());
}

// Without a limit in the table all cells stand in one line. The result is at least 1 even with no
// cells, since it is used as a divisor. items_table must exist.
int InventoryWidget::per_line() const {
    return items_table->cells_per_line > 0 ? items_table->cells_per_line
                                           : std::max(1, static_cast<int>(items.size()));
}

// Counts the active cells, the places that the shown items need, and the items in inactive cells,
// such as those a filter has hidden. The number of rows follows from this, and the height from the
// rows.
void InventoryWidget::RecalculateWidgetSize() {
    if (custom_size || !items_table) return;
    int visible = 0, used = 0, hidden = 0;
    for (const auto& cell : items) {
        const bool shown = cell->object().active_self();
        visible += shown;
        if (!HoldsSomething(*cell)) continue;
        const Def<ItemDefinition>& definition = cell->item()->definition();
        // A shown item counts with its size, so one of size 2 needs two places; without a
        // definition it counts as one.
        shown ? used += definition ? definition->item_size : 1 : ++hidden;
    }

    int rows = RowsFor(visible, per_line());
    if (dont_show_empty_rows) {
        // At least one row stays, even if the inventory is empty.
        rows = std::max(1, RowsFor(used, per_line()));
        // Hidden items still occupy cells in the list, so they are added to the room. At 5 per
        // line, 7 shown items of size 1 and 2 hidden ones give 2 rows and room for 2 + 10 = 12
        // cells: 9 with items and 3 empty, of which 7 + 3 = 10 are seen.
        int room = hidden + rows * per_line();
        for (const auto& cell : items) {
            const bool fits = room-- > 0;
            // A cell that has an item and fits is left alone, or this would bring back what the
            // filter has hidden. Empty cells within the room are switched on, and cells beyond it
            // are switched off.
            if (!fits || !HoldsSomething(*cell)) SetActive(cell, fits);
        }
    }
    // Only now is it settled which cells are active, and so which of them need a place.
    items_table->Reposition();
    if (!auto_height) return;
    object().GetComponent<engine::Widget>()->SetHeight(auto_height_offset + rows * ROW_HEIGHT +
                                                       HEADER_HEIGHT);
    engine::GuiRect::UpdateAnchorsBelow(object());
}

// The filter is asked about empty cells too, so it has to cope with an empty item. Every result
// except Hide switches the cell on again, which undoes an earlier filter.
void InventoryWidget::FilterItems(const ItemFilterDelegate& filter) {
    if (!filter) return;
    for (const auto& cell : items) {
        const ItemFilterResult result = filter(cell->item());
        SetActive(cell, result != ItemFilterResult::Hide);
        if (result == ItemFilterResult::Unknown) {
            cell->DrawUnknown();
        } else if (result != ItemFilterResult::Hide) {
            cell->SetGrayState(result == ItemFilterResult::Inactive);
        }
    }
    RecalculateWidgetSize();
}

void InventoryWidget::UpdatePrices(const ItemPriceDelegate& price_of, int count_modificator) {
    if (!price_of) return;
    for (const auto& cell : items) {
        // Cells that are empty or inactive lose their price, so no old one stays. Whatever makes
        // cells inactive should therefore run before this.
        if (HoldsSomething(*cell) && !cell->is_inactive_state()) {
            cell->SetItemPrice(price_of(cell->item(), count_modificator));
        } else {
            cell->ClearPrice();
        }
    }
}

void InventoryWidget::SetInactiveStateToEmptyCells() {
    for (const auto& cell : items) {
        if (!HoldsSomething(*cell)) cell->SetInactiveState();
    }
}

void InventoryWidget::DrawEquippedIcons() {
    for (const auto& cell : items) cell->DrawEquippedIcons();
}

void InventoryWidget::InitForCraft(const std::vector<std::string>& item_ids) {
    for (const auto& cell : items) {
        // Only fades the cells whose id is not in the list, using the alpha of the inactive
        // colour. It doesn't call SetInactiveState, and it doesn't restore cells faded earlier.
        if (!Contains(item_ids, cell->item_id())) cell->widget()->SetAlpha(cell->colors.inactive.a);
    }
}

Ref<BaseItemCellGUI> InventoryWidget::GetItemCellGuiForItem(const ItemPtr& item) const {
    for (const auto& cell : items) {
        // The check for null keeps a search for nothing from matching a cell that has no item.
        if (item && cell->item() == item) return cell;
    }
    return nullptr;
}

Ref<BaseItemCellGUI> InventoryWidget::ItemAt(int index) const {
    return index >= 0 && index < std::ssize(items) ? items[index] : nullptr;
}

void InventoryWidget::OnItemOver(BaseItemCellGUI& cell) {
    // The owner hears of it first; the scrolling after it is for the gamepad only.
    _on_over(cell);
    if (!BaseGUI::for_gamepad() || !items_table) return;
    // At the first and the last row, the heading and the edge come into sight too.
    const int row =
        static_cast<int>(std::find(items.begin(), items.end(), &cell) - items.begin()) / per_line();
    const int rows = RowsFor(static_cast<int>(items.size()), per_line());
    if (row == 0 && header_auto_scroll) header_auto_scroll->Perform(!just_opened());
    // In a grid with a single row both scrolls run, this one last.
    if (row == rows - 1 && bottom_auto_scroll) bottom_auto_scroll->Perform(!just_opened());
}

// ---- Stores of certain things ----

void CustomInventoryWidget::Init() {
    // Collected once here; Open and Redraw go through this list and don't search again.
    _custom_items = AllBelow<CustomInventoryItem>(object());
    for (Tooltip* tooltip : object().GetComponentsInChildren<Tooltip>(Among::All)) tooltip->Init();
    for (const auto& entry : _custom_items) entry->Init(*this);
    initialized = true;
}

void CustomInventoryWidget::Open(Shared<Inventory> shown, int navigation_group, int navigation_sub_group,
                                 Callback<> on_over) {
    BaseInventoryWidget::Open(std::move(shown), InventoryType::Custom);
    _on_over = std::move(on_over);
    for (const auto& entry : _custom_items) {
        entry->gamepad_item()->group = navigation_group;
        entry->gamepad_item()->sub_group = navigation_sub_group;
    }
    Redraw();
}

void CustomInventoryWidget::Redraw() {
    for (const auto& entry : _custom_items) {
        // Uses the inventory without a check, so Open must have set one. It also refreshes
        // total_count, which the next line reads.
        entry->Redraw(*inventory);
        if (hide_empty_items) SetActive(entry, entry->total_count > 0);
    }
    // Closes the gaps that hidden entries leave.
    if (auto* grid = object().GetComponentInChildren<engine::Grid>()) grid->Reposition();
}

Ref<GamepadNavigationItem> CustomInventoryWidget::GetFirstNavigationItem(Direction) {
    return _custom_items.empty() ? nullptr : _custom_items.front()->gamepad_item();
}

void CustomInventoryWidget::OnItemOver() {
    if (auto* scroll = object().GetComponent<PanelAutoScroll>()) scroll->Perform();
    // Says only that the widget was pointed at, not which entry.
    _on_over();
}

void CustomInventoryItem::Init(CustomInventoryWidget& widget) {
    // OnOver goes through this pointer, so Init has to run before an entry can be pointed at.
    _inventory_widget = &widget;
    Deactivate(gamepad_frame);
    gamepad_item()->SetCallbacks({this, &CustomInventoryItem::OnOver},
                                 {this, [](CustomInventoryItem& self) { Deactivate(self.gamepad_frame); }},
                                 nullptr);
}

void CustomInventoryItem::Redraw(const Inventory& inventory) {
    // Takes the total for the id over the whole inventory, however many stacks it is spread over;
    // 12 pieces show as "x12" and none as "x0".
    total_count = inventory.data()->GetTotalCount(item_id);
    object().GetComponentInChildren<engine::Label>(Among::All)->SetText(engine::Join("x", total_count));
    const auto definition = GameBalance::me()->GetData<ItemDefinition>(item_id);
    Tooltip* tooltip = object().GetComponentInChildren<Tooltip>(Among::All);
    // An id without a definition, or an entry without a tooltip, still shows its count.
    if (definition && tooltip) tooltip->SetText(definition->GetItemName());
}

void CustomInventoryItem::OnOver() {
    Activate(gamepad_frame);
    _inventory_widget->OnItemOver();
}

// Looked up at each call. Init and Open use the result without a check, so the entry's object must
// have this component.
Ref<GamepadNavigationItem> CustomInventoryItem::gamepad_item() const {
    return object().GetComponent<GamepadNavigationItem>();
}
