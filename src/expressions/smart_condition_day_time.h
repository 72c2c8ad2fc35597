/*
 * A condition on the time of day, where one flag chooses both the half that counts and the name
 * shown.
 */
#pragma once

#include "expressions/smart_condition.h"

// Holds by night, or by day.
class SmartCondition_DayTime : public SmartCondition {
public:
    bool is_night = true;

    bool CheckCondition() override;
    std::string GetName() const override { return is_night ? "Is Night" : "Is Day"; }

    FIELDS(SmartCondition_DayTime, is_night)
};
