#pragma once

#include <string>

#include "engine/core/fields.h"

// A recipe that waits at a station until those before it are done.
struct CraftQueueItem {
    std::string id;
    int n = 0;              // how often it is still to be made
    bool infinite = false;  // for ever
    FIELDS(CraftQueueItem, id, n, infinite)
};
