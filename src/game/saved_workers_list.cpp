#include "game/saved_workers_list.h"

Shared<Worker> SavedWorkersList::CreateNewWorker(Ref<WorldGameObject>, const std::string&, const ItemPtr&) {
    PENDING("zombie workers");
    return {};
}

Shared<Worker> SavedWorkersList::GetWorker(std::int64_t) const {
    PENDING("zombie workers");
    return {};
}
