#pragma once

#include <string>
#include <vector>

#include "data/definitions/id.h"
#include "data/item_filter_result.h"
#include "gui/item_cell.h"

class PanelAutoScroll;

// One inventory as a grid of cells. With a single cell below it, that is the template of a cell for each
// slot; with more, they are its fixed cells. Drawing sorts what is stored.
class InventoryWidget : public BaseInventoryWidget {
public:
    using ItemFilterResult = ::ItemFilterResult;
    using ItemDelegate = Callback<BaseItemCellGUI&>;
    using ItemFilterDelegate = Function<ItemFilterResult(const ItemPtr&)>;
    // The price of one, with so many more in stock.
    using ItemPriceDelegate = Function<float(const ItemPtr&, int)>;

    static constexpr int ROW_HEIGHT = 42;
    static constexpr int HEADER_HEIGHT = 29;

    bool auto_height = true;  // its height follows its rows
    int auto_height_offset = 0;
    bool dont_show_empty_rows = false;
    bool can_show_2h_items = false;
    bool sort = true;
    bool show_empty_as_invisible = false;

    // What covers the goods that a vendor doesn't sell yet.
    Ref<engine::Widget> inventory_lock_widget, inventory_lock_progressbar_w;
    Ref<engine::ProgressBar> lock_progress_bar;
    Ref<engine::Label> lock_descr_text, lock_tier_1, lock_tier_2;

    ItemPtr inventory_item;  // whose contents it shows
    std::vector<Ref<BaseItemCellGUI>> items;

    void Init() override;
    // Without an inventory it shows the player's.
    void Open(Shared<Inventory> shown, int navigation_group = 0, int navigation_sub_group = 0,
              bool hide_empty_rows = false);
    void Redraw() override;
    // Fixed cells are only emptied, and stay in sight.
    void Hide();
    void Clear();
    void ClearItems() { Clear(); }

    void SetCallbacks(ItemDelegate on_over, ItemDelegate on_out, ItemDelegate on_press);
    // Binds the cells to the callbacks, the gamepad and their tooltips, and draws nothing.
    void UpdateItemsCallbacksAndStuff(int navigation_group = 0, int navigation_sub_group = 0);
    bool interaction_enabled() const { return _interaction_enabled; }
    void set_interaction_enabled(bool enabled);

    void FilterItems(const ItemFilterDelegate& filter);
    void UpdatePrices(const ItemPriceDelegate& price_of, int count_modificator);
    void SetInactiveStateToEmptyCells();
    void DrawEquippedIcons();
    // Fades the cells that hold something else.
    void InitForCraft(const std::vector<std::string>& item_ids);

    // The cell that shows this very item, or none.
    Ref<BaseItemCellGUI> GetItemCellGuiForItem(const ItemPtr& item) const;
    Ref<BaseItemCellGUI> ItemAt(int index) const;

    void OnItemOver(BaseItemCellGUI& cell);
    void OnItemOut(BaseItemCellGUI& cell) { _on_out(cell); }
    void OnItemPress(BaseItemCellGUI& cell) { _on_press(cell); }

private:
    void DrawLock();
    void RecalculateWidgetSize();
    int per_line() const;

    Ref<engine::Grid> items_table;
    Ref<BaseItemCellGUI> item_template;
    Ref<PanelAutoScroll> header_auto_scroll, bottom_auto_scroll;
    ItemDelegate _on_over, _on_out, _on_press;
    bool custom_size = false;  // its cells are fixed
    bool _interaction_enabled = true;

    FIELDS(InventoryWidget, auto_height, auto_height_offset, dont_show_empty_rows, can_show_2h_items, sort,
           show_empty_as_invisible, inventory_lock_widget, inventory_lock_progressbar_w, lock_progress_bar,
           lock_descr_text, lock_tier_1, lock_tier_2)
};

class CustomInventoryItem;

// A store that holds only certain things, such as a pile of logs, shown as a list of them with their counts.
// Its object is named like the `inventory_preset` of the store.
class CustomInventoryWidget : public BaseInventoryWidget {
public:
    bool hide_empty_items = false;

    void Init() override;
    void Open(Shared<Inventory> shown, int navigation_group, int navigation_sub_group, Callback<> on_over);
    void Redraw() override;
    Ref<GamepadNavigationItem> GetFirstNavigationItem(Direction dir) override;
    void OnItemOver();

private:
    std::vector<Ref<CustomInventoryItem>> _custom_items;
    Callback<> _on_over;

    FIELDS(CustomInventoryWidget, hide_empty_items)
};

// One kind of thing in such a list.
class CustomInventoryItem : public engine::Component {
public:
    Id<Named::Item> item_id;
    Ref<engine::SceneObject> gamepad_frame;
    int total_count = 0;

    void Init(CustomInventoryWidget& widget);
    void Redraw(const Inventory& inventory);
    void OnOver();
    Ref<GamepadNavigationItem> gamepad_item() const;

private:
    Ref<CustomInventoryWidget> _inventory_widget;

    FIELDS(CustomInventoryItem, item_id, gamepad_frame)
};
