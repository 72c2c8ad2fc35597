#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "data/item_ptr.h"
#include "data/item_types.h"
#include "gui/bubbles/bubble_widgets.h"
#include "screens/game_gui.h"

class InventoryPanelGUI;
class InventoryWidget;
class PerkBuffItemGUI;
class ToolbarGUI;

// The page with what the player carries and wears, his toolbar, and the buffs and perks that he has. What is
// in his bag can be used, worn, put on the toolbar or destroyed; the storages around are only shown.
class InventoryGUI : public GamePageGUI {
public:
    enum class EquipmentState : int { None, StartedFromInventory, StartedFromToolbar };

    struct ToolbeltSlot {
        Ref<BaseItemCellGUI> item;
        EquipmentType type = EquipmentType::None;

        FIELDS(ToolbeltSlot, item, type)
    };

    Ref<engine::SceneObject> head_pos_tf;  // where the effects of a thing that is used rise
    Ref<InventoryWidget> toolbelt_widget;
    std::vector<ToolbeltSlot> toolbelt_items;

    // The list of buffs and perks.
    Ref<engine::Table> table_perks_buffs;
    Ref<PerkBuffItemGUI> perk_buff_item_template;
    Ref<engine::SceneObject> perk_buff_separator_template;
    Ref<engine::SceneObject> go_no_buffs, go_no_perks;  // each ends its part of the list

    void Init() override;
    void Open() override;
    void Hide(bool play_hide_sound = true) override;
    void OnAboveWindowClosed() override;

    void Redraw();
    void RedrawToolbelt();
    void RedrawPlayerInfoAndToolbelt() { RedrawToolbelt(); }
    void RedrawBuffsAndPerks();
    void UpdateButtonTips();

    // ---- The selected item ----

    const ItemPtr& selected_item() const;
    glm::vec3 head_pos() const;
    // The item in the cell of the toolbelt that has the gamepad's focus.
    bool IsToolbeltItemFocused(ItemPtr& item) const;
    BubbleWidgetTouchActions::ActionsStateStruct GetSelectedItemActionStates(const ItemPtr& item) const;

    void UseItem();
    // Asks first.
    void OnDestroyItem();
    void DestroyItem(const ItemPtr& item);
    // A right click offers all that can be done; any other press equips.
    void OnItemPressedItem(ItemPtr item);
    // Puts it on or takes it off; what can be used goes to the toolbar.
    void OnItemEquip(ItemPtr item);

    void OnUseTouch() { UseItem(); }
    void OnEquipTouch() { OnItemEquip(selected_item()); }
    void OnDestroyTouch() { OnDestroyItem(); }

    // ---- Putting a thing on the toolbar ----

    void StartEquipment(ItemPtr item, bool from_inventory);
    void EquipCurrentItem(int toolbar_index);
    // Puts the thing down in this slot, or picks up what lies there.
    void OnToolbarClicked(int index);
    // A thing that was picked up from the toolbar leaves it.
    void OnEquipmentBackClicked();

    bool OnPressedSelect() override;
    bool OnPressedOption1() override;
    bool OnPressedOption2() override;

private:
    // It is the top window, newly or again.
    void TakeOver();
    void OnItemOut();
    void OnItemPressed();
    void OnToolbeltItemOver(BaseItemCellGUI& cell);
    void ShowContextMenu(const ItemPtr& item);
    // Whether it is in the player's bag or on his belt, and not in a storage.
    bool IsOwn(const ItemPtr& item) const;
    ItemPtr own_selected_item() const;  // or none
    void RedrawAndPointAgain();
    // Below the others of its part of the list, which ends before this object.
    PerkBuffItemGUI& AddEntry(const engine::SceneObject& before, bool first);

    Ref<InventoryPanelGUI> _inventory_panel;
    Ref<ToolbarGUI> _toolbar;
    EquipmentState _equipment_state = EquipmentState::None;
    ItemPtr _equipping_item;
    Ref<BaseItemCellGUI> _context_menu_target_item;
    std::vector<Ref<engine::SceneObject>> _list_rows;

    FIELDS(InventoryGUI, head_pos_tf, toolbelt_widget, toolbelt_items, table_perks_buffs,
           perk_buff_item_template, perk_buff_separator_template, go_no_buffs, go_no_perks)
};
