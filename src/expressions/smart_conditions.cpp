/*
 * Implements single conditions, by chance or time of day, and the list that joins them with "and".
 * A condition keeps no result between checks: the clock is read or a number drawn each time.
 */
#include "expressions/smart_conditions.h"

#include <algorithm>

#include "engine/core/random.h"
#include "engine/core/text.h"
#include "environment/time_of_day.h"

TYPE(SmartCondition, engine::Component);
TYPE(SmartCondition_Random, SmartCondition);
TYPE(SmartCondition_DayTime, SmartCondition);
TYPE(SmartConditionsList);

std::string SmartCondition::GetName() const {
    std::string name = type().name;
    engine::ReplaceAll(name, "SmartCondition", "");
    // A name of nothing but underscores ends up empty.
    name.erase(0, name.find_first_not_of('_'));
    name.erase(name.find_last_not_of('_') + 1);
    return name;
}

bool SmartCondition_Random::CheckCondition() {
    return static_cast<float>(engine::RandomInt(1, 100)) < chance;
}

std::string SmartCondition_Random::GetName() const { return engine::Join("Random (", chance, ")"); }

bool SmartCondition_DayTime::CheckCondition() {
    return (TimeOfDay::me && TimeOfDay::me->is_night()) == is_night;
}

bool SmartConditionsList::CheckCondition() const {
    // Conditions behind the first no are not asked, so a random one there draws no number.
    return std::ranges::all_of(conditions, [](const Ref<SmartCondition>& c) { return c->CheckCondition(); });
}
