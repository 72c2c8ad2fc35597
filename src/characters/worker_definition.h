#pragma once

#include <string>

#include "data/definitions/balance_base_object.h"

// The three shapes of a kind of zombie worker.
class WorkerDefinition : public BalanceBaseObject {
public:
    std::string item_overhead;   // the item that is carried
    std::string item_on_ground;  // the item that lies on the ground
    std::string worker_wgo;      // the object that walks and works

    FIELDS(WorkerDefinition, item_overhead, item_on_ground, worker_wgo)
};
