#include "world/world_game_object.h"

Shared<Worker> WorldGameObject::worker() {
    PENDING("workers, porters and vendors");
    return {};
}

void WorldGameObject::set_worker(const Shared<Worker>&) { PENDING("workers, porters and vendors"); }

void WorldGameObject::set_linked_worker(Ref<WorldGameObject>) { PENDING("workers, porters and vendors"); }

Ref<PorterStation> WorldGameObject::porter_station() {
    PENDING("workers, porters and vendors");
    return {};
}

Ref<DockPoint> WorldGameObject::GetAvailableDockPointForZombie() {
    PENDING("workers, porters and vendors");
    return {};
}

Shared<Vendor> WorldGameObject::vendor() {
    PENDING("workers, porters and vendors");
    return {};
}
