#pragma once

#include <string>

#include "engine/core/fields.h"
#include "engine/core/shared.h"

class BuffDefinition;

// A buff that works on the player now.
struct PlayerBuff {
    std::string buff_id;
    float end_time = 0;  // in days of the game
    float _tick_time = 0;

    // None, with a warning, when there is no such buff.
    engine::Def<BuffDefinition> definition() const;
    // Lets it tick when its period is over.
    void CustomUpdate(float delta_time);
    // What is left of it: "1:30", "1:30:00".
    std::string GetTimerText() const;

    FIELDS(PlayerBuff, buff_id, end_time, _tick_time)
};
