#pragma once

#include "engine/scene/component.h"

// The first thing the player sees: play, options, credits.
class MainMenuGUI : public engine::Component {
public:
    void Open(bool switch_music);

    FIELDS(MainMenuGUI)
};
