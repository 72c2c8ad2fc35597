#pragma once

#include <string>

#include "engine/core/fields.h"
#include "engine/core/shared.h"

class CraftDefinition;

// A recipe that waits at a station until those before it are done.
struct CraftQueueItem {
    std::string id;
    int n = 0;              // how often it is still to be made
    bool infinite = false;  // for ever

    // None, with a warning, when there is no such recipe.
    engine::Def<CraftDefinition> craft() const;

    bool operator==(const CraftQueueItem&) const = default;
    FIELDS(CraftQueueItem, id, n, infinite)
};
