#pragma once

#include <optional>
#include <string>
#include <vector>

#include "crafting/craft_needs.h"
#include "data/item_filter_result.h"
#include "engine/core/color.h"
#include "gui/widgets_fwd.h"

class CraftDefinition;
class CraftGUI;
class CraftGUIInterface;
class CraftInterface;
class PanelAutoScroll;
class WorldGameObject;
struct MultiqualityCraftResult;

// A perk or a buff that raises the quality of what a recipe makes.
class CraftItemPerkGUI : public engine::Component {
public:
    Ref<engine::SpriteWidget> icon;
    Ref<Tooltip> tooltip;

    // Pale while the player lacks it; an empty id hides it.
    void DrawPerk(const std::string& perk_id);
    void DrawBuff(const std::string& buff_id);

private:
    void Draw(const std::string& sprite, float alpha, const std::string& name,
              const std::string& description);

    FIELDS(CraftItemPerkGUI, icon, tooltip)
};

// The two arrows that change an ingredient: the previous one, which points up, steps +1.
class CraftIngredientButtonsPair : public engine::Component {
public:
    Ref<engine::Button> button_previous;
    Ref<engine::Button> button_next;

    void Init(bool available, Callback<int> on_ingredient_changed);
    void SetEnabled(bool previous, bool next);
    void OnPreviousPressed() { Step(+1); }
    void OnNextPressed() { Step(-1); }

private:
    void Step(int step);

    Callback<int> _on_ingredient_changed;

    FIELDS(CraftIngredientButtonsPair, button_previous, button_next)
};

// The row of one recipe: what it makes, what is owned and needed, and the buttons that order it. Recipes that
// make the same thing from other goods share a row as its variants. A row whose result has qualities opens
// into a detail area, where the player chooses the ingredients and sees his chances.
class CraftItemGUI : public engine::Component {
public:
    // The row under the pointer or the focus, and the one that was pressed last.
    static inline Ref<CraftItemGUI> current_overed;
    static inline Ref<CraftItemGUI> last_item_pressed;

    // ---- The layout. All but the cell, the ingredients and the name may be left out. ----

    Ref<BaseItemCellGUI> item_gui;
    Ref<UITableOrGrid> ingredients_table;
    Ref<engine::Widget> selection_frame;
    Ref<engine::Label> label_name, label_descr, txt_spend;
    Ref<Tooltip> tooltip;
    Ref<engine::SceneObject> amount_buttons;
    Ref<engine::Button> btn_craft;
    Ref<PanelAutoScroll> auto_scroll;
    engine::Color c_normal{1, 1, 1, 1};
    engine::Color c_not_enough{1, 0, 0, 1};
    bool auto_height = true;
    int no_multi_quality_height = 45;
    int multi_quality_height = 55;
    int multi_quality_height_full = 100;

    Ref<engine::SceneObject> multi_quality_go;  // seen while the detail area is closed
    Ref<engine::SceneObject> full_detailed_go;  // the detail area
    Ref<engine::Widget> inner_selection_frame;
    Ref<engine::Button> multiquality_craft_btn;
    Ref<engine::Label> no_influenced_perks_txt;
    Ref<engine::Label> value_items, value_perks, value_items_and_perks_sum, value_difficulty, value_result;
    std::vector<Ref<engine::Label>> quality_probabilities;  // of one, two and three stars
    Ref<engine::SpriteWidget> quality_bar;
    Ref<engine::SceneObject> quality_bar_edge_container;
    engine::Color color_probability_0, color_probability_100, color_probability_other;

    // ---- The row (craft_item_gui.cpp) ----

    Def<CraftDefinition> craft_definition;  // its first variant
    bool full_detailed_view = false;
    Ref<CraftGUIInterface> craft_gui_interface;  // the window that shows it

    // Makes it the template of the crafting window's rows. A row of another window does without.
    void Init(CraftGUI& craft_gui);
    void Draw(const Def<CraftDefinition>& craft);
    void AddOneMoreCraftDefinition(const Def<CraftDefinition>& craft) { _possible_crafts.push_back(craft); }
    void Redraw();

    // The variant in use, or none.
    Def<CraftDefinition> current_craft() const;
    int amount() const { return _amount; }
    const std::vector<Ref<BaseItemCellGUI>>& ingredients() const { return _ingredients; }
    Ref<GamepadNavigationItem> gamepad_navigation_item() const;
    // Left out, the amount is the row's own.
    bool CanCraft(std::optional<int> amount = std::nullopt) const;

    void OnOver();
    void OnOut();
    // A press on what it makes, or the gamepad's Select on the row.
    void OnItemAction();
    // Orders it. When the craft begins, the window closes and the row is destroyed.
    void OnCraftPressed();
    void OnOpenDetailsButtonPressed();
    void OnAmountPlus() { ChangeAmount(+1); }
    void OnAmountMinus() { ChangeAmount(-1); }

    void OnMouseOvered();
    void OnMouseOuted() { _overed_item = false; }
    void OnMouseOveredAdditionalButtons();
    void OnMouseOutedAdditionalButtons() { _overed_additional = false; }
    void SetOveredState(bool ovr);
    void SetMouseOveredGraphics(bool overed);

    void Update() override;

    // ---- The detail area (craft_item_gui_details.cpp) ----

    // Whether the ingredient at this place has a next quality or variant in this direction.
    bool IngredientHasOption(int i, int step) const;
    bool IsSwitchableIngredient(int i) const {
        return IngredientHasOption(i, -1) || IngredientHasOption(i, +1);
    }
    void OnChangeIngredient(int i, int step);
    // The same for the ingredient that has the focus. Answers whether it has changed.
    bool ProcessIngredientStep(int step);

    // Lets the player pick the ingredient from his goods.
    void OnIngredientPressed(int i);
    ItemFilterResult IngredientFiler(int i, const ItemPtr& item) const;
    void OnIngredientChanged(int i, const ItemPtr& item);

    void OnChildElementOver(GamepadNavigationItem& item);
    void OnChildElementSelect(GamepadNavigationItem& item);
    void OnAboveWindowClosed();
    // Lets the gamepad's focus come to the ingredients and the craft button, or keeps it out.
    void SetInnerNavigation(bool active);

private:
    CraftInterface* deciding_window() const;
    Ref<WorldGameObject> station() const;
    bool is_multiquality() const;
    bool orders_go_to_queue() const;
    void BindInput();
    void RedrawOutput();
    void RedrawTexts();
    void RedrawHeight();
    void RedrawAmountButtons();
    void RedrawButtons();
    void ChangeAmount(int step);
    void TakeOver();
    bool MustCancelFirst() const;
    bool Order();

    void RedrawDetails();
    void RedrawIngredientsButtons();
    void RedrawPerksAndValues();
    void RedrawChances(const MultiqualityCraftResult& result);
    void UpdateMultiQualityHint();
    void UpdateInnerSelection();
    // The need at this place of a variant, or none.
    ItemPtr NeedOf(int variant, int i) const;
    // The first variant that takes this item at this place, or -1.
    int VariantFor(int i, const std::string& item_id) const;
    // The quality that is a step away from the chosen one, or "".
    std::string NextQuality(int i, int step) const;
    void UseVariant(int index);

    Ref<CraftGUI> _craft_gui;
    std::vector<Def<CraftDefinition>> _possible_crafts;
    int _current_craft_index = 0;
    MultiqualityIds _multiquality_ids;
    int _amount = 1;
    bool _has_finger_arrows = false;

    std::vector<Ref<BaseItemCellGUI>> _ingredients;
    std::vector<Ref<CraftIngredientButtonsPair>> _ingredient_buttons;
    std::vector<Ref<CraftItemPerkGUI>> _perk_icons;
    Ref<engine::Widget> _current_inner_selectable_item;
    Ref<BaseItemCellGUI> _current_inner_ingredient;
    bool _overed_item = false;
    bool _overed_additional = false;
    bool _was_overed = false;

    FIELDS(CraftItemGUI, item_gui, ingredients_table, selection_frame, label_name, label_descr, txt_spend,
           tooltip, amount_buttons, btn_craft, auto_scroll, c_normal, c_not_enough, auto_height,
           no_multi_quality_height, multi_quality_height, multi_quality_height_full, multi_quality_go,
           full_detailed_go, inner_selection_frame, multiquality_craft_btn, no_influenced_perks_txt,
           value_items, value_perks, value_items_and_perks_sum, value_difficulty, value_result,
           quality_probabilities, quality_bar, quality_bar_edge_container, color_probability_0,
           color_probability_100, color_probability_other)
};
