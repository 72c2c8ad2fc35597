#pragma once

#include <string>

#include "engine/core/fields.h"

// A buff that works on the player now.
struct PlayerBuff {
    std::string buff_id;
    float end_time = 0;  // in days of the game
    float _tick_time = 0;
    FIELDS(PlayerBuff, buff_id, end_time, _tick_time)
};
