#pragma once

#include <cstdint>
#include <string>

#include "engine/core/fields.h"

// A zombie that works for the player, whether it walks, is carried or lies on the ground.
class Worker {
public:
    std::string id;  // of its WorkerDefinition
    std::int64_t worker_unique_id = 0;

private:
    std::int64_t _wgo_unique_id = 0;

    FIELDS(Worker, id, worker_unique_id, _wgo_unique_id)
};
