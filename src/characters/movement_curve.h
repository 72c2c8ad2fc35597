#pragma once

#include "engine/core/curve.h"
#include "engine/resources/asset.h"

// How a hop or a lunge goes: the share of the way that is done, over a time from 0 to 1.
class MovementCurve : public engine::Asset {
public:
    engine::Curve curve;

    FIELDS(MovementCurve, curve)
};
