/*
 * Finds a saved worker by unique id, walking the list from the front; an id that nobody has gives
 * an empty Shared.
 */
#include "game/saved_workers_list.h"

#include "characters/worker.h"

TYPE(SavedWorkersList);

Shared<Worker> SavedWorkersList::CreateNewWorker(Ref<WorldGameObject>, const std::string&, const ItemPtr&) {
    PENDING("zombie workers");
    return {};
}

Shared<Worker> SavedWorkersList::GetWorker(std::int64_t worker_unique_id) const {
    for (const auto& worker : _workers) {
        if (worker->worker_unique_id == worker_unique_id) return worker;
    }
    return {};
}
