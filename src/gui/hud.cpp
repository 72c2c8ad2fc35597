/*
 * Makes HUD, the component that holds the toolbar, known as a type.
 */
#include "gui/hud.h"

#include "engine/scene/scene_object.h"

TYPE(HUD, engine::Component);
