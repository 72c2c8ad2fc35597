#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

class GameRes;

// Lets short texts rise in the world: what the player gains and loses.
class EffectBubblesManager : public engine::Component {
public:
    // Shows a value set at a point of the world or, if told so, of the GUI. A time of 0 or less is the usual
    // one.
    static void ShowImmediately(glm::vec3 position, const GameRes& res, bool ignore_timescale = true,
                                float custom_time = -1, bool is_gui_pos = false);

    FIELDS(EffectBubblesManager)
};
