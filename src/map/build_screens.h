#pragma once

#include "engine/animation/tween.h"
#include "gui/base_gui.h"
#include "gui/template_copies.h"
#include "gui/widgets_fwd.h"

class CraftDefinition;
class CraftsInventory;
class WorldGameObject;

// The strip of key prompts that is open while the player places a building or marks things for removal.
class BuildModeGUI : public BaseGUI {
public:
    using BaseGUI::Open;
    void Open() override;

    void RedrawPlacing(bool can_place, bool can_be_rotated);
    // Both tell of what is under the cursor.
    void RedrawRemoving(bool waiting_for_removing, bool can_be_removed);

    FIELDS(BuildModeGUI)
};

// One building in the list of what can be built; greyed when the player can't pay for it.
class BuildItemGUI : public engine::Component {
public:
    Ref<engine::SpriteWidget> icon;
    Ref<engine::SpriteWidget> gamepad_selection;
    Ref<engine::SpriteWidget> mouse_selection;

    const Def<CraftDefinition>& definition() const { return _craft_definition; }

    // Once, on the template.
    void InitPrefab();
    void Init(const Def<CraftDefinition>& definition, bool can_craft);

    void OnOver();
    void OnOut();
    void OnItemSelect();
    // Begins to place it, if it can be paid.
    void Select();

private:
    void InitIcon();

    Ref<Tooltip> tooltip;
    Ref<engine::Button> button;
    Ref<engine::Widget> widget;
    Ref<GamepadNavigationItem> gamepad_item;
    Def<CraftDefinition> _craft_definition;
    bool _can_craft = false;

    FIELDS(BuildItemGUI, icon, gamepad_selection, mouse_selection)
};

// What the player knows how to build, as a page of the game window. Desks have their own menu.
class BuildsGUI : public BaseGameGUI {
public:
    Ref<UniversalObjectInfoGUI> object_info;

    void Init() override;
    using BaseGUI::Open;
    void Open(const Shared<CraftsInventory>& crafts_inventory, Ref<WorldGameObject> build_desk);
    void OpenFromGameGUI() override;
    void CloseFromGameGUI() override;
    void Hide(bool play_hide_sound = true) override;
    // Also leaves the build zone.
    void OnClosePressed() override;
    bool OnPressedBack() override { return CloseByKey(); }

    const TemplateCopies<BuildItemGUI>& build_items() const { return _build_items; }
    void UpdateTip(bool can_craft);

    void LateUpdate() override;

private:
    Ref<engine::ScrollView> _scroll_view;
    Ref<BuildItemGUI> _item_prefab;
    TemplateCopies<BuildItemGUI> _build_items;
    Ref<WorldGameObject> _build_desk;

    FIELDS(BuildsGUI, object_info)
};

// The choice between building, picking up and removing, as a bar that can take the place of another one.
class BuildToolbar : public engine::Component {
public:
    enum class BuildMode : int { Build, PickUp, Remove };

    static constexpr int MAX_BUILD_MODE = 2;
    static constexpr int NORMAL_Y_POS = 20;
    static constexpr int HIDDEN_Y_POS = -30;

    BuildMode GetCurrentBuildMode() const { return _build_mode; }
    // Beyond the last tool comes the first, and the other way round.
    void SwitchTool(int dir);
    void AnimateAppear();
    // The one bar sinks out of sight by its bottom anchor, and then the other one rises.
    void AnimateToolbarsSwap(Ref<engine::GuiRect> show, Ref<engine::GuiRect> hide);

private:
    BuildMode _build_mode = BuildMode::Build;
    engine::Tween _seq;

    FIELDS(BuildToolbar)
};

// A window that has nothing to do but close.
class BuildSelectionGUI : public BaseGUI {
public:
    void Init() override { Hide(); }
    void OnClosePressed() override { Hide(); }

    FIELDS(BuildSelectionGUI)
};
