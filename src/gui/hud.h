#pragma once

#include "engine/scene/component.h"
#include "foundation/engine_words.h"
#include "gui/toolbar_gui.h"

// What is always on the screen while one plays.
class HUD : public engine::Component {
public:
    Ref<ToolbarGUI> toolbar;

    FIELDS(HUD, toolbar)
};
