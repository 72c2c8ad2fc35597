#pragma once

#include "data/definitions/balance_base_object.h"
#include "data/game_res.h"

// An influence that an object sends out over some cells.
class AuraDefinition : public BalanceBaseObject {
public:
    float radius = 0;     // in cells
    float time_tick = 0;  // seconds
    GameRes res;

    FIELDS(AuraDefinition, radius, time_tick, res)
};
