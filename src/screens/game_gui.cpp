/*
 * Runs the window with the tabs. Opening it and choosing a tab meet in SelectTab, which remembers
 * the type and index, unselects the other tabs and then selects the chosen one. NextTab only
 * presses the neighbouring tab item and leaves the rest to its OnPressed. Back on a page is passed
 * by GamePageGUI to this window, so it closes the whole.
 */
#include "screens/game_gui.h"

#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "input/vorn_input.h"
#include "screens/equip_to_toolbar_gui.h"
#include "world/components_manager.h"
#include "world/interaction_component.h"
#include "world/world_game_object.h"

TYPE(GameGUI::TabData);
TYPE(GameGUI, BaseGUI);
TYPE(GamePageGUI, BaseGameGUI);

namespace {

// The toolbar window lies above a page, so it has to go before the page changes or closes.
void CloseToolbarWindow() {
    const auto& window = GUIElements::me->equip_to_toolbar;
    if (window && window->is_shown()) window->Hide(false);
}

}  // namespace

void GameGUI::Init() {
    for (const TabData& tab : _tabs) tab.game_tab->Init();
    BaseGUI::Init();
}

void GameGUI::Open() {
    // When the window is already open, only the tab is selected again.
    if (!is_shown()) BaseGUI::Open();
    SelectTab(_current_tab_type);
}

void GameGUI::OpenAtTab(TabType tab) {
    _current_tab_type = tab;
    Open();
}

// Does nothing while a dialog lies over the page, so a tab key cannot switch the page under it.
void GameGUI::OpenOrSelectTab(TabType tab) {
    if (!is_shown() || IsPageOnTop()) OpenAtTab(tab);
}

void GameGUI::Hide(bool play_hide_sound) {
    // A closed window has no tabs to unselect and no hint to refresh.
    if (!is_shown()) return BaseGUI::Hide(play_hide_sound);
    CloseToolbarWindow();
    for (const TabData& tab : _tabs) tab.game_tab->Unselect();
    BaseGUI::Hide(play_hide_sound);
    if (const auto& player = MainGame::me->player) player->components().interaction().UpdateNearestHint();
}

void GameGUI::SelectTab(TabType tab) {
    CloseToolbarWindow();
    _current_tab_type = tab;
    // Selected only after the loop, when the other tabs are unselected. If no tab has this type,
    // none is selected and the index keeps its old value.
    Ref<GameTabItemGUI> chosen;
    for (int i = 0; i < std::ssize(_tabs); ++i) {
        if (_tabs[i].type == tab) {
            chosen = _tabs[i].game_tab;
            _current_tab_index = i;
        } else {
            _tabs[i].game_tab->Unselect();
        }
    }
    if (chosen) chosen->Select();
}

void GameGUI::NextTab(int step) {
    const int count = static_cast<int>(_tabs.size());
    // Adding count keeps the sum from going negative: with 4 tabs, a step of -1 from index 0 gives
    // (0 - 1 + 4) % 4 = 3.
    if (count > 0) _tabs[(_current_tab_index + step + count) % count].game_tab->OnPressed();
}

bool GameGUI::IsPageOnTop() const {
    const Ref<BaseGUI> top = active_gui();
    return top && (top == this || top->As<GamePageGUI>() || top->As<EquipToToolbarGUI>());
}

bool GameGUI::OnPressedBack() {
    Hide();
    return true;
}

bool GameGUI::OnPressedPrevTab() {
    NextTab(-1);
    return true;
}

bool GameGUI::OnPressedNextTab() {
    NextTab(1);
    return true;
}

void GameGUI::Update() {
    BaseGUI::Update();
    if (!IsPageOnTop()) return;
    // Returns at once, so a tab key in the same frame does not act on the closed window.
    if (VornInput::GetKeyDown(GameKey::GameGUI)) return Hide();
    if (VornInput::GetKeyDown(GameKey::PrevTab)) NextTab(-1);
    if (VornInput::GetKeyDown(GameKey::NextTab)) NextTab(1);
}

bool GamePageGUI::OnPressedBack() { return GUIElements::me->game_gui->OnPressedBack(); }
