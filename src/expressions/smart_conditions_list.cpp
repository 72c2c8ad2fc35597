/*
 * Joins conditions with "and"; the first no settles the answer.
 */
#include "expressions/smart_conditions_list.h"

#include <algorithm>

TYPE(SmartConditionsList);

bool SmartConditionsList::CheckCondition() const {
    return std::ranges::all_of(conditions, [](const Ref<SmartCondition>& c) { return c->CheckCondition(); });
}
