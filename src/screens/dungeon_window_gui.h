#pragma once

#include "gui/base_gui.h"
#include "gui/template_copies.h"

// The button of one level of the dungeon.
class DungeonLevelGUIItem : public engine::Component {
public:
    // It can be entered, the player is in it, or it is still closed.
    enum class ButtonState : int { Active, Selected, Inactive };

    Ref<engine::Label> label;
    Ref<engine::SpriteWidget> bg_sprite;
    Ref<engine::Button> button;
    Ref<GamepadNavigationItem> gamepad_navigation;
    int dungeon_level = 0;
    ButtonState state = ButtonState::Inactive;

    void SetDungeonLevel(int level);
    void SetState(ButtonState new_state);
    void OnPressed();

    FIELDS(DungeonLevelGUIItem, label, bg_sprite, button, gamepad_navigation)
};

// The choice of a level at the dungeon's door. A level opens when the one before it is completed.
class DungeonWindowGUI : public BaseGUI {
public:
    static constexpr int MAX_DUNGEON_LEVELS = 15;

    Ref<DungeonLevelGUIItem> item_prefab;
    Ref<engine::ScrollView> scroll;

    void Open() override;
    void OnClosePressed() override;
    bool OnPressedBack() override { return CloseByKey(); }
    // Closes, fades to black and back, and has taken the player there meanwhile.
    void OnEnterToDungeon(int level);

private:
    void RemoveGUIItems();

    TemplateCopies<DungeonLevelGUIItem> _items;

    FIELDS(DungeonWindowGUI, item_prefab, scroll)
};
