/*
 * Compares the clock's night flag with the wanted one; no clock counts as day.
 */
#include "expressions/smart_condition_day_time.h"

#include "environment/time_of_day.h"

TYPE(SmartCondition_DayTime, SmartCondition);

bool SmartCondition_DayTime::CheckCondition() {
    return (TimeOfDay::me && TimeOfDay::me->is_night()) == is_night;
}
