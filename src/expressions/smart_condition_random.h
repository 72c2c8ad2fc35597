#pragma once

#include "expressions/smart_condition.h"

// Answers yes so many times in a hundred.
class SmartCondition_Random : public SmartCondition {
public:
    float chance = 50;

    bool CheckCondition() override;
    std::string GetName() const override;

    FIELDS(SmartCondition_Random, chance)
};
