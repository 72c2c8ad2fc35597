#pragma once

#include <string>

#include "engine/core/fields.h"

// Base of all definitions, the records that say what a kind of thing is like. The id is its key.
class BalanceBaseObject {
public:
    virtual ~BalanceBaseObject() = default;

    std::string id;

    FIELDS(BalanceBaseObject, id)
};
