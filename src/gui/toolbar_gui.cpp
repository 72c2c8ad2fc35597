/*
 * Defines the toolbar's Redraw, whose whole body is one PENDING call.
 */
#include "gui/toolbar_gui.h"

#include "engine/core/log.h"

TYPE(ToolbarGUI, engine::Component);

void ToolbarGUI::Redraw() { PENDING("the toolbar"); }
