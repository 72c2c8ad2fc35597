#pragma once

#include <string>

#include "data/definitions/id.h"
#include "expressions/smart_expression.h"

// An id, or by chance another one: what a thing turns into.
class ChancedStringValue {
public:
    std::string GetValue(Ref<WorldGameObject> wgo) const;

    // In content: an id that is certain.
    void FromText(const std::string& text) { _id = text; }

private:
    Id<Named::Object> _id;
    Id<Named::Object> _id2;
    SmartExpression _expression;
    bool _chanced = false;

    FIELDS(ChancedStringValue, _id, _id2, _expression, _chanced)
};
