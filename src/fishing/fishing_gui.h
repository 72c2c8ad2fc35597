#pragma once

#include "gui/base_gui.h"

class WorldGameObject;

// The window in which the player fishes.
class FishingGUI : public BaseGUI {
public:
    // Stays closed without a rod, and at a spot that has no water of its own.
    void Open(const Ref<WorldGameObject>& fishing_spot);

    FIELDS(FishingGUI)
};
