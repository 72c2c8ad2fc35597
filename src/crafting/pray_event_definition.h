#pragma once

#include "data/definitions/balance_base_object.h"
#include "expressions/smart_expression.h"

// How many people come to a sermon, and what they leave.
class PrayEventDefinition : public BalanceBaseObject {
public:
    SmartExpression people;
    SmartExpression faith;
    SmartExpression money;

    FIELDS(PrayEventDefinition, people, faith, money)
};
