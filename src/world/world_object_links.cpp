/*
 * Ties a world object to those who work or trade at it. Workers are kept as records in the save
 * and found by id, while a zombie and its workbench point at each other. set_linked_worker keeps
 * both ends of that link in step, then passes the news on to a porter station along with a dock
 * point to wait at, and has the worker's skin changed. Station and vendor are set up on first use.
 */
#include "world/world_game_object.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "characters/porter_station.h"
#include "characters/worker.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/vendor_definition.h"
#include "data/inventory.h"
#include "data/item.h"
#include "data/vendor.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/saved_workers_list.h"
#include "game/vorn_consts.h"
#include "map/chunked_game_object.h"
#include "world/dock_point.h"

namespace {

constexpr float ROOM_FOR_A_ZOMBIE = 19.2f;  // pixels around a dock point

// Neither scenery nor the player stands there.
bool IsFree(const DockPoint& point) {
    const auto near =
        engine::Physics::Find(engine::Shape::Circle(glm::vec2(point.object().position()), ROOM_FOR_A_ZOMBIE),
                              VornConsts::WALLS_MASK);
    // A collider without a world object above it counts as scenery and blocks the place. Those of
    // world objects other than the player don't, so a workbench doesn't block its own points.
    // Finding nothing means free.
    return std::ranges::all_of(near, [](const engine::Collider* collider) {
        const auto* owner = collider->object().GetComponentInParent<WorldGameObject>();
        return owner && !owner->is_player();
    });
}

// It is switched on, whether its object is in sight or not.
bool IsShown(const DockPoint& point, const engine::SceneObject& root) {
    // Climbs until something is switched off or the root is reached. Arriving at the root means
    // each step below it was on; the root's own state isn't asked.
    const engine::SceneObject* above = &point.object();
    while (above && above != &root && above->active_self()) above = above->parent();
    return above == &root;
}

}  // namespace

Shared<Worker> WorldGameObject::worker() {
    return IsWorker() ? MainGame::me->save->workers->GetWorker(worker_unique_id) : nullptr;
}

void WorldGameObject::set_worker(const Shared<Worker>& value) {
    // -1 stands for no worker, here as in `linked_worker_unique_id`.
    worker_unique_id = value ? value->worker_unique_id : -1;
}

void WorldGameObject::set_linked_worker(Ref<WorldGameObject> value) {
    // The old worker is released first. If the same one is set again, its link is cleared here and
    // restored below; the other way round it would end up without a workbench.
    if (_linked_worker) _linked_worker->linked_workbench = nullptr;
    // A non-worker is treated like null, so the old worker is unlinked all the same and the bench
    // is left empty.
    if (value && !value->IsWorker()) {
        LogError("Tried to set non-worker wgo as worker!");
        value = nullptr;
    }
    _linked_worker = value;
    linked_worker_unique_id = value ? value->unique_id : -1;
    if (value) value->linked_workbench = this;

    const Ref<PorterStation> station = porter_station();
    // Also runs when the worker is taken away, so that the station learns it has none.
    if (station) {
        station->has_linked_worker = has_linked_worker();
        station->waiting_point = GetAvailableDockPointForZombie();
    }
    if (const Shared<Worker> record = value ? value->worker() : nullptr) {
        record->UpdateWorkerSkin(station ? Worker::WorkerActivity::Porter : Worker::WorkerActivity::Worker);
    }
}

Ref<PorterStation> WorldGameObject::porter_station() {
    if (!obj_def || !obj_def->IsPorterStation()) return nullptr;
    if (_porter_station) return _porter_station;
    // A station placed in the object's children is preferred; one is added only if none is found.
    // Later calls return the remembered station above and skip the setup.
    _porter_station = object().GetComponentInChildren<PorterStation>(engine::Among::Shown);
    if (!_porter_station) {
        _porter_station = &object().AddComponent<PorterStation>();
        LogInfo("Added PorterStation component to wgo ", object().name(), "[", obj_id, "]");
    }
    if (!_porter_station->is_correctly_inited())
        engine::Guarded(object().name(), [&] { _porter_station->Init(); });
    if (chunk()) {
        chunk()->set_active_now_because_of_work(true);
    } else {
        LogError("PorterStation creation error: ChunkedGameObject not found");
    }
    return _porter_station;
}

// Needs `obj_def` once there are dock points. Before the game has started, an object without dock
// points is passed over without a logged error.
Ref<DockPoint> WorldGameObject::GetAvailableDockPointForZombie() {
    if (!has_dock_points() && RefindDockPoints().empty()) {
        if (MainGame::game_started)
            LogError("Not found any dock point at wgo \"", object().name(), "\", obj_id=", obj_id);
        return nullptr;
    }
    const auto distance = [](const Ref<DockPoint>& point) {
        return glm::distance(glm::vec2(point->object().position()), glm::vec2(MainGame::me->player_pos));
    };
    Ref<DockPoint> best;
    for (const Ref<DockPoint>& point : _dock_points) {
        if (!point || !point->can_place_worker || !IsShown(*point, object())) continue;
        // A porter station takes the first point that is shown and allows a worker, without asking
        // whether it is free.
        if (obj_def->IsPorterStation()) return point;
        // Among free points the one nearest to the player wins: of two at 50 and 30, the second is
        // chosen. On a tie the earlier one stays.
        if (IsFree(*point) && (!best || distance(point) < distance(best))) best = point;
    }
    return best;
}

Shared<Vendor> WorldGameObject::vendor() {
    // An object whose id has no vendor definition gives null, and the lookup is repeated at each
    // call.
    if (*_vendor) return *_vendor;
    // The vendor is built over this object's own bag, so a bag that still has no slots gets its
    // size first.
    if (obj_def && _data->inventory_size() == 0) _data->SetInventorySize(obj_def->inventory_size);
    if (const Def<VendorDefinition> definition = GameBalance::me()->GetDataOrNull<VendorDefinition>(obj_id)) {
        *_vendor = Shared<Vendor>::Make(GetMultiInventoryOfWGOWithoutWorldZone(), definition, data());
    }
    return *_vendor;
}
