#pragma once

#include "engine/core/fields.h"

// The clock of the day.
struct SerializedTimeOfDay {
    float time_of_day = 0;
    float prev_time_of_day = 0;
    FIELDS(SerializedTimeOfDay, time_of_day, prev_time_of_day)
};
