#pragma once

#include <deque>
#include <map>

#include "engine/core/per_run.h"
#include "gui/template_copies.h"
#include "screens/inventory_widget.h"

// Several inventories below each other in a list that scrolls. It knows which cell was pointed at last and
// tells its window; that acts only on the main inventory, the first one that is a grid. The selected item
// is remembered from one opening to the next.
class InventoryPanelGUI : public engine::Component {
public:
    // The panel in which a cell was last pointed at or pressed.
    static engine::PerRun<Ref<InventoryPanelGUI>> last;

    Ref<engine::Label> money_label;
    Ref<engine::Label> panel_title;
    Ref<engine::SpriteWidget> spr_head;
    bool draw_equipped_icons = false;
    bool dont_show_empty_rows = false;

    // Once; hides it.
    void Init();
    void SetCallbacks(Callback<> on_over, Callback<> on_out, Callback<> on_press,
                      Callback<> on_custom_widget_over = nullptr);
    // Each inventory gets a sub-group of its own. With `clear_name` the first has no heading.
    void Open(Shared<MultiInventory> inventories, int navigation_group = 0, int navigation_sub_group = 0,
              bool clear_name = false);
    void Redraw();
    void RedrawMoney();
    void Hide();
    void Clear();
    const Shared<MultiInventory>& multi_inventory() const { return _multi_inventory; }
    const std::vector<Ref<InventoryWidget>>& widgets() const { return _widgets.all(); }

    // ---- For all grids ----

    void SetGrayToNotMainWidgets();
    void FilterItems(const InventoryWidget::ItemFilterDelegate& filter);
    void UpdatePrices(const InventoryWidget::ItemPriceDelegate& price_of, int count_modificator);
    void SetInactiveStateToEmptyCells();
    void DrawEquippedIcons();
    Ref<BaseItemCellGUI> GetItemCellGuiForItem(const ItemPtr& item);

    // ---- The selection ----

    const Ref<BaseInventoryWidget>& selected_widget() const { return _selected_widget; }
    const Ref<BaseItemCellGUI>& selected_item_gui() const { return _selected_item_gui; }
    const ItemPtr& selected_item() const { return _selected_item; }
    bool selected_item_is_empty() const;
    bool selected_widget_is_not_main() const { return !_selected_widget || !_selected_widget->IsMain(); }

    // Puts the focus on the selected item, or on the first cell that can be chosen.
    void InitGamepad(const Ref<GamepadNavigationController>& controller);
    // Mouse and focus rest on a place, whatever is there by now. A finger has chosen a kind of thing.
    static bool StaysChosen(const Ref<BaseItemCellGUI>& cell, const ItemPtr& chosen);
    // Points at the selected cell again, or at the one where such a thing is now.
    void UpdateSelection();
    void ClearSelection() { Select(nullptr); }
    // Selects a cell that is not one of its own.
    void UpdateSelectionToToolbelt(BaseItemCellGUI& cell) { Select(&cell); }

    void OnItemOver(InventoryWidget& widget, BaseItemCellGUI& cell);
    void OnItemOut(BaseItemCellGUI&) { _on_out(); }
    void OnItemPress(InventoryWidget& widget, BaseItemCellGUI& cell);
    void OnCustomItemOver(CustomInventoryWidget& widget);

    void LateUpdate() override;

private:
    // Whoever stands among fifty chests doesn't wait for all of them: one more is shown in each frame.
    static constexpr int SHOWN_AT_ONCE = 6;
    struct Waiting {
        Shared<Inventory> inventory;
        int group, sub_group;
    };
    void ShowNext();
    // Also for those that are still to be shown.
    void ForAll(const Function<void(BaseInventoryWidget&)>& act);
    void ForAllGrids(const Function<void(InventoryWidget&)>& act);
    void AddSeparator();
    void AddGrid(const Shared<Inventory>& inventory, int group, int sub_group);
    void AddCustom(const Ref<CustomInventoryWidget>& preset, const Shared<Inventory>& inventory, int group,
                   int sub_group);
    void LayOut();
    Ref<BaseItemCellGUI> FirstUsableCell();
    void Select(Ref<BaseItemCellGUI> cell);
    void Point(InventoryWidget& widget, BaseItemCellGUI& cell);

    Ref<engine::ScrollView> _scroll_view;
    Ref<engine::Table> _widgets_table;
    Ref<InventoryWidget> _inventory_widget_template;
    std::map<std::string, Ref<CustomInventoryWidget>> _custom_widgets_presets;

    Shared<MultiInventory> _multi_inventory;
    TemplateCopies<InventoryWidget> _widgets;
    TemplateCopies<CustomInventoryWidget> _custom_widgets;
    std::vector<Ref<engine::SceneObject>> _separators;
    std::deque<Waiting> _waiting;
    std::vector<Function<void(BaseInventoryWidget&)>> _done_to_all;
    Ref<GamepadNavigationController> _controller;

    Ref<BaseInventoryWidget> _selected_widget;
    Ref<BaseItemCellGUI> _selected_item_gui;
    ItemPtr _selected_item;
    Callback<> _on_over, _on_out, _on_press, _on_custom_widget_over;

    FIELDS(InventoryPanelGUI, money_label, panel_title, spr_head, draw_equipped_icons, dont_show_empty_rows)
};
