/*
 * Holds only the type entry of the clock's plain struct.
 */
#include "environment/serialized_time_of_day.h"

TYPE(SerializedTimeOfDay);
