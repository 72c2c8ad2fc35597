#pragma once

#include <string>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"

// The three shapes of a kind of zombie worker.
class WorkerDefinition : public BalanceBaseObject {
public:
    Id<Named::Item> item_overhead;   // the item that is carried
    Id<Named::Item> item_on_ground;  // the item that lies on the ground
    Id<Named::Object> worker_wgo;    // the object that walks and works

    FIELDS(WorkerDefinition, item_overhead, item_on_ground, worker_wgo)
};
