/*
 * Draws anew at each check and holds if the number is below the chance, so repeated checks can
 * differ.
 */
#include "expressions/smart_condition_random.h"

#include "engine/core/random.h"
#include "engine/core/text.h"

TYPE(SmartCondition_Random, SmartCondition);

bool SmartCondition_Random::CheckCondition() {
    return static_cast<float>(engine::RandomInt(1, 100)) < chance;
}

std::string SmartCondition_Random::GetName() const { return engine::Join("Random (", chance, ")"); }
