#pragma once

#include <string>
#include <vector>

#include "gui/template_copies.h"
#include "screens/crafting/base_craft_gui.h"

class CraftQueueGUI;
enum class ItemType : int;

// One tab of the crafting window. "" holds the recipes without a tab; an id with "?" before it shows
// something other than rows.
class CraftTabGUI : public engine::Component {
public:
    std::string tab_id;
    Ref<engine::SpriteWidget> spr_icon;

    void Draw(const std::string& id, Callback<const std::string&> on_clicked_delegate);
    void SetSelectedState(bool is_selected);
    void OnTabClicked();

private:
    Ref<engine::SpriteWidget> _back_normal;
    Ref<engine::SpriteWidget> _back_active;
    Callback<const std::string&> _on_clicked_delegate;

    FIELDS(CraftTabGUI, spr_icon, _back_normal, _back_active)
};

// The list of recipes, a row each, under tabs and above the station's queue. It serves benches, builder's
// desks, the alchemist's table and the parts of a grave. Opening an open window does nothing; at a station
// whose craft allows no queue, the player is first asked to give that up.
class CraftGUI : public BaseCraftGUI, public CraftGUIInterface {
public:
    static constexpr int QUEUE_GROUP = 5;  // of the gamepad's navigation

    Ref<engine::ScrollView> scroll_view;
    Ref<engine::Table> craft_list_grid;
    Ref<engine::SceneObject> tabs_go;
    Ref<engine::Widget> header_height_widget;  // makes room for the tabs
    Ref<engine::SceneObject> mixed_craft_go;   // seen behind the mixing tab
    Ref<engine::Label> LB, RB;
    Ref<CraftQueueGUI> queue;
    Ref<engine::Label> gamepad_hint_queue_big;

    TemplateCopies<CraftItemGUI> list_items;
    bool has_amount_buttons = false;
    Ref<CraftInterface> custom_craft_interface;  // the window that decides in its place
    bool in_redraw_mode = false;                 // the focus is being moved: no press is meant

    void Init() override;
    void OpenCraftList(const Ref<WorldGameObject>& station);
    void OpenAsBuild(const Ref<WorldGameObject>& build_desk, const Shared<CraftsInventory>& buildings);
    // The mixtures that were discovered here, behind a tab for mixing.
    void OpenAsAlchemy(const Ref<WorldGameObject>& station);
    // Mending and removing a stone or a fence; the grave window does the crafts.
    void OpenAsGrave(const Ref<WorldGameObject>& grave_wgo, ItemPtr grave_part, ItemType grave_part_type);
    void Hide(bool play_hide_sound = true) override;
    void Redraw() override;

    // Asks whether the station's craft and queue may go, and calls back when they have.
    static void NeedToCancelCraftsDialog(const Ref<CraftComponent>& craft, Callback<> on_confirmed);
    static void RestoreFocusAfterDialogWindow();

    // ---- Tabs ----

    // In their order, for these recipes and a tab of another kind.
    static std::vector<std::string> TabsOf(const std::vector<Def<CraftDefinition>>& recipes,
                                           const std::string& custom_tab_id = {});
    void SwitchTab(const std::string& tab_id);
    bool PressPrevTab() { return OnPressedPrevTab(); }
    bool PressNextTab() { return OnPressedNextTab(); }

    // ---- Rows. One at most shows its detail area; none stands for that one. ----

    void ExpandItem(CraftItemGUI& row);
    void CollapseItem(Ref<CraftItemGUI> row = nullptr);
    const Ref<CraftItemGUI>& expanded_item() const { return _exanded_item; }

    // ---- The gamepad's focus is among the rows or in the queue ----

    bool gamepad_in_queue_area() const { return _gamepad_in_queue_area; }
    void RedrawQueueAreaFocus();
    void ExitFromQueueArea();

    bool OnCraft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item,
                 const MultiqualityIds& multiquality_ids, int amount,
                 const OverrideNeeds& override_needs) override;
    Ref<ButtonTipsStr> GetButtonTips() override { return button_tips(); }
    Ref<GamepadNavigationController> GetGamepadController() override { return gamepad_controller(); }
    std::vector<Ref<CraftItemGUI>> GetItemsList() override { return list_items.all(); }
    Ref<WorldGameObject> GetCrafteryWGO() override { return craftery_wgo; }

    void OnAboveWindowClosed() override;
    void OnInputSourceChanged() override;
    bool CanCloseWithRightClick() override { return true; }
    bool OnPressedBack() override;
    bool OnPressedOption1() override;
    bool OnPressedOption2() override;
    bool OnPressedPrevTab() override { return StepTab(-1); }
    bool OnPressedNextTab() override { return StepTab(+1); }
    bool OnPressedLeft() override { return StepAmount(-1) || BaseGUI::OnPressedLeft(); }
    bool OnPressedRight() override { return StepAmount(+1) || BaseGUI::OnPressedRight(); }
    bool OnPressedUp() override { return StepIngredient(+1) || BaseGUI::OnPressedUp(); }
    bool OnPressedDown() override { return StepIngredient(-1) || BaseGUI::OnPressedDown(); }
    void LateUpdate() override;

private:
    void OpenFor(const Ref<WorldGameObject>& station, const Shared<CraftsInventory>& source,
                 const std::string& custom_tab_id = {}, const Ref<CraftInterface>& deciding_window = nullptr);
    void ProceedOpen(const Ref<WorldGameObject>& station, const std::string& custom_tab_id);
    void AddRow(const Def<CraftDefinition>& craft);
    void RedrawCraftTabs();
    void ShowMixingTab(bool shown);
    void LinkRows();
    void FocusOnRow(CraftItemGUI& row, bool inside);
    // The station's own, and what the rows need of all.
    void RedrawGoods();
    void LayOutRows();
    void ResetScroll();
    void FitFrame();
    void ShowRecipeHint(const CraftDefinition& craft);
    void RedrawKeyHints();
    // The row in which the gamepad's focus lies, or none.
    CraftItemGUI* focused_row() const;
    bool StepTab(int step);
    bool StepAmount(int step);
    bool StepIngredient(int step);

    Ref<CraftItemGUI> _item_prefab;
    Ref<CraftItemGUI> _exanded_item;
    Ref<CraftTabGUI> _tab_prefab;
    TemplateCopies<CraftTabGUI> _tabs;
    std::vector<std::string> _tabs_ids;
    bool _gamepad_in_queue_area = false;

    FIELDS(CraftGUI, scroll_view, craft_list_grid, tabs_go, header_height_widget, mixed_craft_go, LB, RB,
           queue, gamepad_hint_queue_big)
};
