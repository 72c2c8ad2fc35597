/*
 * Keeps one worker the same through three forms: a world object, an item carried overhead and an
 * item on the ground. The world object's data is the master copy: an item is made from its
 * inventory without the backpack, and TransformWorker writes an item's inventory back before it
 * makes the next form. The level and a porter's skin are worked out from that data too.
 */
#include "characters/worker.h"

#include <algorithm>
#include <stdexcept>

#include "characters/base_character_component.h"
#include "characters/worker_definition.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"
#include "foundation/text/kwl.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

TYPE(Worker);

namespace {

constexpr int ITEM_SLOTS = 99;
// The marks that give 100%. Nothing caps the share, so 80 marks would give 200%.
constexpr float MARKS_OF_A_FULL_WORKER = 40;
// Six stacks still show as half full, seven as full.
constexpr std::size_t STACKS_OF_A_FULL_BACKPACK = 7;

bool IsBackpack(const ItemPtr& item) { return item && item->id == Worker::BACKPACK_ID; }

ItemPtr FindBackpack(const Item& holder) {
    const auto found = std::ranges::find_if(holder.inventory.entries(), IsBackpack);
    return found == holder.inventory.end() ? nullptr : *found;
}

const char* SkinOfPorter(const Item& backpack, bool with_crate) {
    if (with_crate) return Worker::SKIN_CARRIER_BOX;
    if (backpack.inventory.empty()) return Worker::SKIN_CARRIER_BACKPACK_EMPTY;
    return backpack.inventory.size() < STACKS_OF_A_FULL_BACKPACK ? Worker::SKIN_CARRIER_BACKPACK_HALF
                                                                 : Worker::SKIN_CARRIER_BACKPACK_FULL;
}

// Logs an error and gives nothing.
template <class... Parts>
std::nullptr_t Refuse(const Parts&... parts) {
    LogError(parts...);
    return nullptr;
}

}  // namespace

Worker::Worker(Ref<WorldGameObject> worker_wgo, std::int64_t worker_unique_id)
    : worker_unique_id(worker_unique_id), _wgo_unique_id(worker_wgo->unique_id), _worker_wgo(worker_wgo) {
    // The mark by which worker_wgo later knows whether the object is still this worker's.
    worker_wgo->worker_unique_id = worker_unique_id;
    LogInfo("Created new Worker with _wgo_unique_id=", _wgo_unique_id,
            ", worker_unique_id=", worker_unique_id);
}

Def<WorkerDefinition> Worker::definition() const {
    if (id.empty()) return Refuse("Can not get WorkerDefinition: Worker with empty id!");
    return GameBalance::me()->GetData<WorkerDefinition>(id);
}

Ref<WorldGameObject> Worker::worker_wgo() {
    // After loading, the object may have been used again for something else.
    if (_worker_wgo && _worker_wgo->worker_unique_id == worker_unique_id) return _worker_wgo;
    if (_wgo_unique_id <= 0) return Refuse("Can not get worker_wgo: _wgo_unique_id=", _wgo_unique_id);
    // Kept for the next call; when the map finds nothing, the next call searches again.
    return _worker_wgo = WorldMap::GetWorldGameObjectByUniqueId(_wgo_unique_id);
}

// ---- Its three forms ----

ItemPtr Worker::GetOverheadItem() {
    return MakeItem("GetOverheadItem", &WorkerDefinition::item_overhead, "overhead_item_name");
}

ItemPtr Worker::GetOnGroundItem() {
    return MakeItem("GetOnGroundItem", &WorkerDefinition::item_on_ground, "on_ground_item_name");
}

// One routine for both item forms: the member pointer picks the field of the definition, and the
// two names serve the log alone.
ItemPtr Worker::MakeItem(const char* operation, Id<Named::Item> WorkerDefinition::*item_id,
                         const char* item_name) {
    if (id.empty()) return Refuse(operation, " error: worker id is null!");
    const Def<WorkerDefinition> kind = definition();
    if (!kind || ((*kind).*item_id).empty()) return Refuse(operation, " error: ", item_name, " is null!");
    const Ref<WorldGameObject> zombie = worker_wgo();
    if (!zombie) return nullptr;
    const ItemPtr item = Item::Make((*kind).*item_id);
    item->worker_unique_id = worker_unique_id;
    item->SetInventorySize(ITEM_SLOTS);
    // The backpack stays with the world object, where UpdateWorkerInventoryFromItem finds it
    // again.
    for (const ItemPtr& part : zombie->data()->inventory) {
        if (!IsBackpack(part)) item->inventory.push_back(part);
    }
    return item;
}

void Worker::UpdateWorkerInventoryFromItem(const ItemPtr& worker_item) {
    if (!worker_item) return LogError("UpdateWorkerInventoryFromItem: worker_item is NULL!");
    if (!worker_item->is_worker())
        return LogError("UpdateWorkerInventoryFromItem: worker_item is NOT worker!");
    const Ref<WorldGameObject> zombie = worker_wgo();
    if (!zombie) return LogError("UpdateWorkerInventoryFromItem: worker_wgo is NULL!");

    Item& body = *zombie->data();
    // Taken before the inventory is replaced, or the worker's backpack and its load would be lost.
    const ItemPtr backpack = FindBackpack(body);
    body.inventory = worker_item->inventory.Share();
    if (backpack) {
        // The item holds one too if it has been turned back before.
        std::erase_if(body.inventory.entries(), IsBackpack);
        body.inventory.push_back(backpack);
    } else {
        // Makes a new backpack unless the item brought one.
        GetBackpack();
    }
    // Comes last, because the level is counted from the body parts just put in.
    UpdateWorkerLevel();
}

// Returns an empty text on success and otherwise the error, with both outputs empty. The form that
// the worker came from is not removed here.
std::string Worker::TransformWorker(WorkerState from_state, const ItemPtr& in_item,
                                    Ref<WorldGameObject> in_wgo, WorkerState to_state, ItemPtr& out_item,
                                    Ref<WorldGameObject>& out_wgo) {
    const ItemPtr item = in_item;  // the caller may give one variable for both
    out_item = nullptr;
    out_wgo = nullptr;
    const bool from_wgo = from_state == WorkerState::WGO;
    if (from_wgo && !in_wgo) return "TransformWorker error: in_zombie_wgo is null!";
    if (!from_wgo && !item) return "TransformWorker error: input item is null!";
    const Shared<Worker> worker = from_wgo ? in_wgo->worker() : item->worker();
    if (!worker) return "TransformWorker error: Worker is null!";
    // Parts may have changed while the worker was an item. They must reach the world object first,
    // since the new form is made from it.
    if (!from_wgo) worker->UpdateWorkerInventoryFromItem(item);

    switch (to_state) {
        case WorkerState::WGO:
            out_wgo = worker->worker_wgo();
            return out_wgo ? "" : "Failed worker transformation: worker_wgo is null!";
        case WorkerState::ItemOverhead:
        case WorkerState::ItemOnGround:
            out_item =
                to_state == WorkerState::ItemOverhead ? worker->GetOverheadItem() : worker->GetOnGroundItem();
            return out_item ? "" : "Failed worker transformation: out_item is null!";
    }
    // A to_state other than the three forms throws, while the failures above come back as text.
    throw std::invalid_argument("to_state");
}

// ---- Its work ----

ItemPtr Worker::GetBackpack() {
    if (id.empty()) return Refuse("GetBackpack error: worker id is null!");
    const Ref<WorldGameObject> zombie = worker_wgo();
    if (!zombie) return nullptr;
    Item& body = *zombie->data();
    // A second call gives the same backpack, so asking often adds no more.
    if (ItemPtr backpack = FindBackpack(body)) return backpack;

    const ItemPtr fresh = Item::Make(BACKPACK_ID);
    fresh->SetInventorySize(BACKPACK_SIZE);
    // Only logged here, because the search below settles whether there is a backpack to give.
    if (!body.AddItem(fresh)) LogError("Error while adding backpack item to worker_wgo!");
    if (ItemPtr backpack = FindBackpack(body)) return backpack;
    return Refuse("FATAL ERROR: the backpack is missing right after it was added");
}

void Worker::UpdateWorkerLevel() {
    const Ref<WorldGameObject> zombie = worker_wgo();
    if (!zombie) return;
    // At least one mark counts, so the share doesn't fall to zero: the least is 1/40 = 0.025, and
    // 20 marks give 0.5.
    const int marks = std::max(zombie->data()->GetBodySkulls(true).positive, 1);
    zombie->SetParam(WORKING_K, static_cast<float>(marks) / MARKS_OF_A_FULL_WORKER);
}

std::string Worker::GetWorkerEfficiencyText() {
    UpdateWorkerLevel();
    // UpdateWorkerLevel has just renewed _worker_wgo through worker_wgo(), so the field is read
    // directly. A value of 0.5 shows as 50%.
    const float working_k = _worker_wgo ? _worker_wgo->GetParam(WORKING_K) : 0;
    return KwL::L("work_effeciency", engine::Join(RoundToInt(working_k * 100), "%"));
}

void Worker::UpdateWorkerSkin(WorkerActivity activity) {
    const Ref<WorldGameObject> zombie = worker_wgo();
    if (!zombie) return;
    const Ref<WorldObjectPart> part = zombie->GetWOP();
    if (!part) return LogError("UpdateWorkerSkin error: worker_wop is null!");

    const char* skin = SKIN_ZOMBIE_WORKER;
    ItemPtr crate;
    if (activity == WorkerActivity::Porter) {
        // This adds a backpack if the worker has none, so choosing a porter's skin can change the
        // inventory.
        const ItemPtr backpack = GetBackpack();
        if (!backpack) return LogError("UpdateWorkerSkin error: backpack is null!");
        crate = backpack->GetItemOfType(ItemType::Crate);
        skin = SkinOfPorter(*backpack, static_cast<bool>(crate));
    }
    // Passed on for other work too, with no crate, so that one from a porter's round isn't kept.
    zombie->components().character().SetCarryingItem(crate);
    if (part->skin_id != skin) zombie->ApplySkin(skin);
}
