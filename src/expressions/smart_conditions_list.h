#pragma once

#include <vector>

#include "engine/scene/scene_object.h"
#include "expressions/smart_condition.h"
#include "foundation/text/engine_words.h"

// Conditions that have to hold together.
struct SmartConditionsList {
    std::vector<Ref<SmartCondition>> conditions;

    // Asks them in order up to the first that says no. An empty list says yes.
    bool CheckCondition() const;

    FIELDS(SmartConditionsList, conditions)
};
