#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "engine/core/fields.h"

class Worker;
class WorldGameObject;

// The zombies that work for the player, with the last id that one of them got.
class SavedWorkersList {
public:
    // Makes a record for a risen zombie, which takes over what the body held.
    Shared<Worker> CreateNewWorker(Ref<WorldGameObject> zombie_wgo, const std::string& worker_id,
                                   const ItemPtr& base_body);
    // The one with this id, or none.
    Shared<Worker> GetWorker(std::int64_t worker_unique_id) const;

private:
    std::vector<Shared<Worker>> _workers;
    std::int64_t last_unique_id = 0;

    FIELDS(SavedWorkersList, _workers, last_unique_id)
};
