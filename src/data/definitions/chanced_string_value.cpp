/*
 * Picks one of two ids by a chance that an expression works out for the given object.
 */
#include "data/definitions/chanced_string_value.h"

#include "engine/core/random.h"

TYPE(ChancedStringValue);

std::string ChancedStringValue::GetValue(Ref<WorldGameObject> wgo) const {
    if (!_chanced) return _id;
    const float chance = _expression.EvaluateFloat(wgo);
    // With a chance of 0.25, a roll of 24 gives _id and one of 25 gives _id2.
    return static_cast<float>(engine::RandomInt(0, 100)) / 100 < chance ? _id : _id2;
}
