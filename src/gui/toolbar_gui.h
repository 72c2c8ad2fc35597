#pragma once

#include "engine/scene/component.h"

// The four slots for things that the player uses while walking around.
class ToolbarGUI : public engine::Component {
public:
    void Redraw();

    FIELDS(ToolbarGUI)
};
