#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "expressions/smart_expression.h"

// Something that the world does by itself, once or again and again: scripts, formulas and events at their
// time.
class LogicDefinition : public BalanceBaseObject {
public:
    struct ExecutableEvent {
        std::string custom_tag;  // of the objects that are told
        std::string event_name;
        FIELDS(ExecutableEvent, custom_tag, event_name)
    };

    SmartExpression condition;                         // empty: always
    SmartExpression condition_1;                       // for scripts_1; empty: never
    SmartExpression condition_2;                       // for scripts_2, when the first one held; empty: never
    std::vector<SmartExpression> expressions;          // at every check
    std::vector<SmartExpression> execute_expressions;  // at every run
    std::vector<Id<Named::Script>> execute_scripts;
    std::vector<Id<Named::Script>> scripts_1;
    std::vector<Id<Named::Script>> scripts_2;
    std::vector<ExecutableEvent> execute_events;
    float start_time = 0;   // in days
    float period_time = 0;  // 0 runs it once

    FIELDS(LogicDefinition, condition, condition_1, condition_2, expressions, execute_expressions,
           execute_scripts, scripts_1, scripts_2, execute_events, start_time, period_time)
};
