#pragma once

#include <string>
#include <vector>

#include "data/item_filter_result.h"
#include "gui/base_gui.h"
#include "screens/crafting/body_panel_gui.h"

class CraftDefinition;
class InventoryWidget;

// The window of an autopsy table: the parts of the body that lies on it, led by a cell for putting one in.
// Taking out and putting in are the table's crafts "ex:<table>:<part>" and "insert:<table>:<part>"; a part
// whose craft the player does not know is shown as a riddle.
class AutopsyGUI : public BaseGUI, public BodyTableWindow {
public:
    static constexpr int BODY_ITEMS_GROUP = 1;
    static constexpr int REMOVE_BODY_GROUP = 2;

    Ref<engine::SceneObject> no_body_label;
    Ref<engine::Button> remove_body_button;
    Ref<BodyPanelGUI> body_panel;

    void Init() override;
    void Open(const Ref<WorldGameObject>& craft_obj);
    void Hide(bool play_hide_sound = true) override;
    void DropBody() { HandOver(*this, _body); }

    // None unless the player knows it.
    Def<CraftDefinition> GetExtractCraftDefinition(const ItemPtr& item) const {
        return FindCraft("ex", item);
    }
    Def<CraftDefinition> GetInsertCraftDefinition(const ItemPtr& item) const {
        return FindCraft("insert", item);
    }
    // Takes one unit of this id out of the body, or out of one of its limbs, and hands it over.
    static ItemPtr RemoveBodyPartFromBody(Item& body, const Item& item);
    bool CanInsertInsideBody() const { return true; }

    void OnBodyItemOver(BaseItemCellGUI& cell);
    void OnBodyItemPress(BaseItemCellGUI& cell);
    // A body has each part once.
    ItemFilterResult InsertionFilter(const ItemPtr& item) const;
    void OnItemForInsertionPicked(const ItemPtr& item);

    void OnAboveWindowClosed() override;
    bool OnPressedBack() override { return CloseByKey(); }

private:
    Def<CraftDefinition> FindCraft(const std::string& kind, const ItemPtr& item) const;
    void ListPart(ItemPtr part);
    void Extract(const ItemPtr& part);

    Ref<InventoryWidget> _inventory_widget;
    ItemPtr _parts;  // its contents are the body's own items
    Ref<BaseItemCellGUI> _last_body_item;

    FIELDS(AutopsyGUI, no_body_label, remove_body_button, body_panel)
};
