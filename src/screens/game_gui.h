#pragma once

#include <vector>

#include "gui/menus.h"
#include "input/game_key.h"

// The window with the tabs for inventory, techs, people and map. The game pauses while it is open. The page
// of the selected tab is a window of its own, which lies on top of it and hears the keys.
class GameGUI : public BaseGUI {
public:
    using TabType = GameTabType;

    static constexpr std::pair<GameKey, GameTabType> TAB_KEYS[] = {
        {GameKey::Inventory, GameTabType::Inventory},
        {GameKey::KnownNPCs, GameTabType::NPCs},
        {GameKey::Techs, GameTabType::Techs},
        {GameKey::Map, GameTabType::Map}};

    struct TabData {
        TabType type = TabType::Inventory;
        Ref<GameTabItemGUI> game_tab;

        FIELDS(TabData, type, game_tab)
    };

    void Init() override;
    // At the tab that was seen last.
    void Open() override;
    void OpenAtTab(TabType tab);
    void OpenOrSelectTab(TabType tab);
    void Hide(bool play_hide_sound = true) override;

    TabType current_tab_type() const { return _current_tab_type; }
    void SelectTab(TabType tab);
    // One to the right or to the left; it goes round.
    void NextTab(int step);

    bool OnPressedBack() override;
    bool StopsWorld() const override { return true; }
    bool OnPressedPrevTab() override;
    bool OnPressedNextTab() override;
    void Update() override;

private:
    // Whether the player is looking at a page, and not at a dialog over it.
    bool IsPageOnTop() const;

    std::vector<TabData> _tabs;
    TabType _current_tab_type = TabType::Inventory;
    int _current_tab_index = 0;

    FIELDS(GameGUI, _tabs)
};

// A page of that window: Back closes the whole.
class GamePageGUI : public BaseGameGUI {
public:
    bool OnPressedBack() override;

    FIELDS(GamePageGUI)
};
