/*
 * Registers the main menu component; its Open ignores the flag and goes to PENDING.
 */
#include "gui/main_menu_gui.h"

#include "engine/core/log.h"

TYPE(MainMenuGUI, engine::Component);

void MainMenuGUI::Open(bool) { PENDING("the main menu"); }
