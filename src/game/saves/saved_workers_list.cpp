/*
 * Creates worker records under rising ids, keeps them in a list and finds them again by id.
 */
#include "game/saves/saved_workers_list.h"

#include "characters/worker.h"
#include "data/item.h"
#include "world/world_game_object.h"

TYPE(SavedWorkersList);

Shared<Worker> SavedWorkersList::CreateNewWorker(Ref<WorldGameObject> zombie_wgo,
                                                 const std::string& worker_id, const ItemPtr& base_body) {
    // Counting up first makes 1 the first id. The counter is saved with the list, so ids don't
    // start over after a load.
    const auto worker = Shared<Worker>::Make(zombie_wgo, ++last_unique_id);
    worker->id = worker_id;
    _workers.push_back(worker);
    if (base_body) zombie_wgo->data()->inventory = base_body->inventory.Share();
    return worker;
}

Shared<Worker> SavedWorkersList::GetWorker(std::int64_t worker_unique_id) const {
    for (const auto& worker : _workers) {
        if (worker->worker_unique_id == worker_unique_id) return worker;
    }
    return {};
}
