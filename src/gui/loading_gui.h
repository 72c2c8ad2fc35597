#pragma once

#include "engine/scene/component.h"

// Covers the screen while the game loads, with a bar that shows how far it is.
class LoadingGUI : public engine::Component {
public:
    void HideImmediate();
    void ShowBlackBackground(bool vis, bool animated);

    FIELDS(LoadingGUI)
};
