/*
 * Registers SaveSlotGUI through TYPE, with engine::Component given as second argument.
 */
#include "game/save_slots_menu_gui.h"

#include "gui/widgets.h"

TYPE(SaveSlotGUI, engine::Component);
