#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "foundation/text/engine_words.h"

class ObjectDefinition;

// Kinds of objects that belong together, such as all that wood can be cut from.
class ObjectGroupDefinition : public BalanceBaseObject {
public:
    std::vector<std::string> aura_emitters;
    std::vector<std::string> aura_receivers;
    std::string tech_icon;

    // The members, in the order of their table.
    std::vector<Def<ObjectDefinition>> objects() const;

    FIELDS(ObjectGroupDefinition, aura_emitters, aura_receivers, tech_icon)
};
