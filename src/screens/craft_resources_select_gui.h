#pragma once

#include "data/item_filter_result.h"
#include "data/item_ptr.h"
#include "gui/base_gui.h"

class InventoryPanelGUI;
class WorldGameObject;

// Lets the player pick one thing of all that he has at hand, for the window below it. The caller gets the
// stack itself, not a copy, or none; he is called at every Hide until his callback is cleared or replaced.
class CraftResourcesSelectGUI : public BaseGUI {
public:
    using ItemFilterDelegate = Function<ItemFilterResult(const ItemPtr&)>;
    using ResourceSelectResultDelegate = Callback<ItemPtr>;

    void Init() override;
    // The filter is also asked about empty cells.
    void Open(Ref<WorldGameObject> obj, const ItemFilterDelegate& filter_delegate,
              ResourceSelectResultDelegate result_delegate);
    void Hide(bool play_hide_sound = true) override;
    void ClearResultDelegate() { _result_delegate = nullptr; }

    Ref<BaseItemCellGUI> current_item_gui() const;
    ItemPtr current_item() const;
    bool current_item_is_selectable() const;

    void OnAboveWindowClosed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    void OnCloseBtnPressed() { OnClosePressed(); }

private:
    void OnItemOver();
    void OnItemSelect();

    Ref<InventoryPanelGUI> _inventory_panel;
    ResourceSelectResultDelegate _result_delegate;
    ItemPtr _selected_result;

    FIELDS(CraftResourcesSelectGUI)
};
