#pragma once

#include <vector>

#include "data/item_filter_result.h"
#include "screens/crafting/base_craft_gui.h"
#include "screens/crafting/body_panel_gui.h"

// The window of a grave: who lies in it, its stone and fence, and how far these do the body justice. An empty
// place takes a part from the player's goods; a part opens the crafting window, to be mended or removed. All
// of that, and exhuming, is done by crafts of the grave.
class GraveGUI : public BaseGUI, public CraftInterface {
public:
    Ref<BodyPanelGUI> body_panel;
    Ref<BaseItemCellGUI> part_cell_prefab;
    Ref<engine::Button> btn_cross_extract, btn_fence_extract, btn_body_extract, btn_grave_fix;
    Ref<engine::Table> ingredients_table;
    Ref<engine::Label> txt_grave, txt_grave_total, txt_grave_total_q, txt_grave_condition_v;
    Ref<engine::SceneObject> go_result_negative;
    Ref<Tooltip> exhume_tooltip;
    // A slot for each skull of the body, and beside them a skull for each point of the parts.
    Ref<engine::Widget> red_vertical_bar;
    Ref<engine::Widget> slot_grey, slot_red, skull_white, skull_red;

    void Init() override;
    // Does nothing while there is work going on at the grave.
    void Open(const Ref<WorldGameObject>& grave_wgo);
    void Hide(bool play_hide_sound = true) override;
    void Redraw();
    // The stone's, then the fence's.
    const std::vector<Ref<BaseItemCellGUI>>& part_cells() const { return _part_cells.all(); }

    void OnGravePartPressed(const Ref<engine::Button>& button, const ItemPtr& item, ItemType type);
    static ItemFilterResult GravePartsFilter(const ItemPtr& item, ItemType type);
    void OnResourcePickerClosed(const ItemPtr& item);
    Def<CraftDefinition> FindGravePartPutCraft(const Item& item) const;
    static Def<CraftDefinition> FindBodyExhumeCraft();
    // Asks before it exhumes.
    void OnBodyExtractPressed();
    void OnFenceExtractPressed() {}

    // A body in a few words. Without the last label its quality follows its name.
    static void FillBodyDescription(const ItemPtr& body, engine::SpriteWidget& icon, engine::Label& hdr,
                                    engine::Label& descr, engine::Label* value);

    // For the rows of the crafting window.
    bool CanCraft(const Def<CraftDefinition>& craft, const MultiqualityIds& multiquality_ids, int amount,
                  const OverrideNeeds& override_needs) override;
    bool OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item,
                 const MultiqualityIds& multiquality_ids, int amount,
                 const OverrideNeeds& override_needs) override;
    void OnRightClick() override { OnClosePressed(); }

    bool OnPressedBack() override { return CloseByKey(); }

private:
    bool is_busy() const;
    void RedrawButtons();
    // Answers the quality of the part.
    float DrawPartCell(BaseItemCellGUI& cell, const ItemPtr& part, ItemType type);
    void RedrawSkulls(float parts_quality);
    void Exhume();

    Ref<WorldGameObject> _grave_wgo;
    ItemPtr _body, _cross, _fence;
    TemplateCopies<BaseItemCellGUI> _part_cells;
    TemplateCopies<engine::Widget> _slots, _skulls;

    FIELDS(GraveGUI, body_panel, part_cell_prefab, btn_cross_extract, btn_fence_extract, btn_body_extract,
           btn_grave_fix, ingredients_table, txt_grave, txt_grave_total, txt_grave_total_q,
           txt_grave_condition_v, go_result_negative, exhume_tooltip, red_vertical_bar, slot_grey, slot_red,
           skull_white, skull_red)
};

// A count of skulls beside something else that lies on a grave.
class AdditionalGraveItemGUI : public engine::Component {
public:
    Ref<engine::Label> skulls_counter;

    void Init() { _initialized = true; }
    void Clear();
    void Draw(const ItemPtr&) {}

private:
    bool _initialized = false;

    FIELDS(AdditionalGraveItemGUI, skulls_counter)
};
