/*
 * Ties a tab to the screen it stands for. A press only asks game_gui to select the tab's type;
 * Select and Unselect then change the look of the tab and open or close its screen. Init has to
 * run first, since it finds the button, its normal color and the screen.
 */
#include "environment/sound/sounds.h"
#include "gui/gui_elements.h"
#include "gui/menus.h"
#include "gui/widgets.h"
#include "screens/game_gui.h"
#include "screens/inventory_gui.h"
#include "screens/map_gui.h"
#include "screens/npcs_list_gui.h"
#include "screens/tech_tree_gui.h"

using engine::ButtonState;

TYPE(GameTabItemGUI, engine::Component);
METHODS(GameTabItemGUI, OnPressed);

void GameTabItemGUI::Init() {
    if (!_button) _button = object().GetComponentInChildren<engine::Button>(engine::Among::All);
    _default_color = _button->color(ButtonState::Normal);
    if (!_gui) _gui = DefineBaseGUI();
    _is_selected = false;
    object().SetActive(true);
}

Ref<BaseGameGUI> GameTabItemGUI::DefineBaseGUI() const {
    switch (_tab_type) {
        case GameTabType::Inventory:
            return GUIElements::me->inventory;
        case GameTabType::Techs:
            return GUIElements::me->tech_tree;
        case GameTabType::NPCs:
            return GUIElements::me->npcs_list;
        case GameTabType::Map:
            return GUIElements::me->map;
    }
    LogError("Not defined BaseGameGUI");
    return nullptr;
}

void GameTabItemGUI::Select() { SetSelected(true); }
void GameTabItemGUI::Unselect() { SetSelected(false); }

void GameTabItemGUI::SetSelected(bool selected) {
    // Selecting a selected tab again does nothing, so its screen is not opened twice.
    if (std::exchange(_is_selected, selected) == selected) return;
    _button->SetColor(ButtonState::Normal, selected ? _button->color(ButtonState::Pressed) : _default_color);
    // The selected tab's button is switched off until another tab takes over.
    _button->SetEnabled(!selected);
    // This flag is shared, so it is raised for this one open or close only. OnPressed plays the
    // tab's click after SelectTab has returned.
    Sounds::ignore_window_sounds = true;
    engine::Guarded(object().name(), [&] { selected ? _gui->OpenFromGameGUI() : _gui->CloseFromGameGUI(); });
    Sounds::ignore_window_sounds = false;
    ExtentionTools::SetActive(_go_active, selected);
    if (text) text->SetColor(selected ? selected_text_color : text_color);
}

void GameTabItemGUI::OnPressed() {
    if (BaseGUI::IsLastClickRightButton()) return;
    GUIElements::me->game_gui->SelectTab(_tab_type);
    Sounds::OnGUITabClick();
}
