// Zombie workers that have no work stand at a designer's point out of sight: the stock.

#include "characters/worker.h"
#include "characters/base_character_component.h"
#include "characters/porter_station.h"
#include "crafting/craft_component.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "engine/scene/scene_object.h"
#include "game/main_game.h"
#include "map/chunked_game_object.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/world_game_object.h"

namespace {

// An object without a definition counts as no station, so callers need not test obj_def first.
bool IsPorterStation(const WorldGameObject& wgo) { return wgo.obj_def && wgo.obj_def->IsPorterStation(); }

// Unties a worker from its bench. Running craft work is finished while the two are still linked, a
// porter station goes back to None, and the link is cut last.
void LeaveWork(WorldGameObject& worker, WorldGameObject& workbench) {
    if (workbench.components().craft().is_crafting()) workbench.OnWorkFinished();
    if (IsPorterStation(workbench)) {
        workbench.porter_station()->state = PorterState::None;
        const ItemPtr backpack = worker.worker()->GetBackpack();
        // The exchange empties the backpack in the same step that hands over its items, so none is
        // both dropped and still carried.
        if (backpack && !backpack->inventory.empty())
            MainGame::me->player->DropItems(std::exchange(backpack->inventory.entries(), {}));
    }
    workbench.set_linked_worker(nullptr);
}

// Tests from the outside in: no item, then an item that is no worker. The last answer is only what
// remains, so this is to be asked only once no object was found.
std::string WhyNoObject(const ItemPtr& item) {
    if (!item) return "FATAL ERROR: worker_item is NULL!\n";
    if (!item->worker()) return "FATAL ERROR: worker_item is NOT worker!\n";
    return engine::Join("FATAL ERROR: worker ", item->worker()->worker_unique_id, " has no worker_wgo!\n");
}

}  // namespace

// An empty tag means the stock. The answer is "" on success; a point that isn't found is answered
// before anything has changed, so the worker then stays at its work.
std::string WorldMap::RemoveZombieWorkerToStock(Ref<WorldGameObject> worker,
                                                const std::string& gd_point_tag) {
    const std::string tag = gd_point_tag.empty() ? GDPoint::STOCK_TAG : gd_point_tag;
    const Ref<GDPoint> stock = GetGDPointByGDTag(tag);
    if (!stock) return "Can't find GD point: " + tag;
    LogInfo("Teleporting ", worker->obj_id, " to GD point: ", stock->object().name());

    BaseCharacterComponent& character = worker->components().character();
    character.StopMovement();
    stock->Fetch(*worker);
    worker->OnCameToGDPoint(stock);
    // This mark tells that a worker is in the stock. SpawnZombieWorkerFromStock expects it and
    // sets it back to 0.
    worker->SetParam(IS_DISABLED, 1);
    if (const Ref<WorldGameObject> workbench = worker->linked_workbench) LeaveWork(*worker, *workbench);
    character.SetNoWorkerTool();
    if (auto* chunk = worker->object().GetComponent<ChunkedGameObject>())
        chunk->set_active_now_because_of_movement(false);
    if (const Shared<Worker> record = worker->worker())
        record->UpdateWorkerSkin(Worker::WorkerActivity::None);
    return "";
}

// Callers must go by is_success, not by the text: when no dock point is free, the text is just
// what TransformWorker answered. By then o is already set, though the worker has not moved.
std::string WorldMap::SpawnZombieWorkerFromStock(Ref<WorldGameObject> workbench,
                                                 const ItemPtr& zombie_worker_item, Ref<WorldGameObject>& o,
                                                 bool& is_success) {
    is_success = false;
    ItemPtr no_item;
    const std::string text = Worker::TransformWorker(Worker::WorkerState::ItemOverhead, zombie_worker_item,
                                                     nullptr, Worker::WorkerState::WGO, no_item, o);
    if (!o) return text + "FATAL ERROR: not found worker_wgo!\n" + WhyNoObject(zombie_worker_item);
    const std::string name = o->object().name();
    // This is only logged; a worker without the mark is placed all the same.
    if (o->GetParamInt(IS_DISABLED) == 0) LogError("Zombie_worker \"", name, "\" is NOT disabled!");
    if (!workbench) return text + "FATAL ERROR: workbench is null!";
    // Looked for before the worker is moved or linked, so without a place it keeps its position
    // and its disabled mark.
    const Ref<DockPoint> place = workbench->GetAvailableDockPointForZombie();
    if (!place) {
        LogInfo("Can not spawn zombie_worker: not found any available dock point!");
        return text;
    }

    LogInfo("Teleporting ", o->obj_id, " (", name, ") to GD point: ", workbench->object().name());
    o->components().character().StandAt(*place);
    workbench->set_linked_worker(o);
    if (IsPorterStation(*workbench)) workbench->porter_station()->state = PorterState::Waiting;
    o->SetParam(IS_DISABLED, 0);
    LogInfo("Teleporting, output name = ", name, ", obj_id = ", o->obj_id,
            ", instance_id = ", o->object().id());
    is_success = true;
    return text;
}
