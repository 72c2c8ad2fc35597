#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/item_filter_result.h"
#include "screens/crafting/base_craft_gui.h"

class MixedCraftGUI;

// One arrangement of cells to mix in. Stations name theirs in `craft_preset`; it is the name of its object.
class MixedCraftPresetGUI : public engine::Component {
public:
    using OnItemAction = Callback<BaseItemCellGUI&>;

    std::vector<Ref<BaseItemCellGUI>> items;

    void Init(MixedCraftGUI& mixed_craft_gui, OnItemAction on_over, OnItemAction on_out,
              OnItemAction on_select);
    void Open();
    void Hide();
    // Nothing is given back by this.
    void ClearItems();
    // One for each cell; the empty item for an empty one.
    std::vector<ItemPtr> GetSelectedItems() const;
    Ref<engine::Widget> ui_widget() const;
    void OnCloseButtonPressed();

private:
    Ref<MixedCraftGUI> _mixed_craft_gui;
    bool _opened = false;

    FIELDS(MixedCraftPresetGUI)
};

// Crafting by trying: the player puts a thing into each cell, and their ids together name the recipe. What is
// in a cell has left the player's goods; it goes to the craft, or comes back when the window hides. There are
// two of these: a window of its own, and the mixing tab of the crafting window.
class MixedCraftGUI : public BaseCraftGUI {
public:
    using ItemFilter = Function<ItemFilterResult(const ItemPtr&)>;

    Ref<engine::Widget> frame;  // as large as the preset

    void Init() override;
    void Open(const Ref<WorldGameObject>& station, const std::string& preset_name, bool allow_empty,
              ItemFilter filter);
    void OpenAsAlchemy(const Ref<WorldGameObject>& station, const std::string& preset_name);
    void Hide(bool play_hide_sound = true) override;
    bool IsASubWindow() const;

    // A powder, a fluid and an essence, in this order, and nothing twice.
    ItemFilterResult AlchemyItemPickerFilter(const ItemPtr& item) const;
    void OnItemOver(BaseItemCellGUI& item_gui);
    void OnItemSelect(BaseItemCellGUI& item_gui);
    void OnResourcePickerClosed(const ItemPtr& item);
    void ReturnItemsToInventory();

    // "mix:<station>:a:b:c:", always with four places.
    static std::string MixedId(const std::string& station_id, std::vector<std::string> parts);
    // The id of what is in the cells or, `for_empty`, of the goo that a wrong mixture leaves. That is drawn
    // anew in each call. The flag tells whether the cells stand in for the needs of that recipe.
    std::string GetCraftDefinitionId(bool for_empty, bool& do_override_needs) const;
    Def<CraftDefinition> GetCraftDefinition(bool for_empty, bool& do_override_needs) const;
    bool IsCraftAllowed() const;
    void OnCraftButtonOver();
    void OnCraftPressed();

    void OnClosePressed() override;
    bool OnPressedPrevTab() override;
    bool OnPressedNextTab() override;

private:
    // Where goods fall for which there is no room.
    WorldGameObject& place() const;

    std::map<std::string, Ref<MixedCraftPresetGUI>> _presets;
    Ref<GamepadSelectableButton> _craft_button;
    Ref<MixedCraftPresetGUI> _current_preset;
    bool _allow_empty = false;
    ItemFilter _filter;
    int _current_item_gui_n = -1;  // the cell that is being filled

    FIELDS(MixedCraftGUI, frame)
};
