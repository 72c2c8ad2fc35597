#pragma once

#include <cstdint>
#include <string>

#include "data/definitions/id.h"
#include "data/item_ptr.h"
#include "engine/core/fields.h"
#include "foundation/text/engine_words.h"

class WorkerDefinition;
class WorldGameObject;

// A zombie that works for the player, whether it walks, is carried or lies on the ground. Its world object
// always exists, in the stock while it is an item; the items hold the very same body parts, and the backpack
// stays with the object. What is missing is named in the log, and the answer is then none.
class Worker {
public:
    static constexpr const char* WORKING_K = "working_k";
    static constexpr const char* BACKPACK_ID = "porter_backpack";
    static constexpr int BACKPACK_SIZE = 10;
    static constexpr float WORKER_MOVEMENT_SPEED = 1.5f;
    static constexpr const char* SKIN_CARRIER_BACKPACK_EMPTY = "zombie_1_backpack_empty";
    static constexpr const char* SKIN_CARRIER_BACKPACK_HALF = "zombie_1_backpack_half";
    static constexpr const char* SKIN_CARRIER_BACKPACK_FULL = "zombie_1_backpack_full";
    static constexpr const char* SKIN_CARRIER_BOX = "zombie_1_box";
    static constexpr const char* SKIN_ZOMBIE_WORKER = "zombie_1";

    enum class WorkerState : int { WGO, ItemOverhead, ItemOnGround };
    enum class WorkerActivity : int { None, Worker, Porter };
    enum class WorkerTransformationType : int {
        FromOverheadToWGO,
        FromOverheadToOnGround,
        FromOnGroundToOverhead,
        FromOnGroundToWGO,
        FromWGOToOverhead,
        FromWGOToOnGround
    };

    std::string id;  // of its WorkerDefinition
    std::int64_t worker_unique_id = 0;

    Worker() = default;
    // Marks the object as this worker.
    Worker(Ref<WorldGameObject> worker_wgo, std::int64_t worker_unique_id);

    Def<WorkerDefinition> definition() const;
    Ref<WorldGameObject> worker_wgo();

    // A new item for it, to be carried or to lie on the ground.
    ItemPtr GetOverheadItem();
    ItemPtr GetOnGroundItem();
    // The object takes over the body parts of such an item.
    void UpdateWorkerInventoryFromItem(const ItemPtr& worker_item);
    // Gives one form for another, and the caller puts it somewhere. Answers what went wrong, or "".
    static std::string TransformWorker(WorkerState from_state, const ItemPtr& in_item,
                                       Ref<WorldGameObject> in_wgo, WorkerState to_state, ItemPtr& out_item,
                                       Ref<WorldGameObject>& out_wgo);

    // Made on first use.
    ItemPtr GetBackpack();
    // Works out from its body how well it works.
    void UpdateWorkerLevel();
    std::string GetWorkerEfficiencyText();
    // A porter shows how much it carries.
    void UpdateWorkerSkin(WorkerActivity activity);

private:
    ItemPtr MakeItem(const char* operation, Id<Named::Item> WorkerDefinition::*item_id,
                     const char* item_name);

    std::int64_t _wgo_unique_id = 0;
    Ref<WorldGameObject> _worker_wgo;

    FIELDS(Worker, id, worker_unique_id, _wgo_unique_id)
};
ENUM(Worker::WorkerState, WGO, ItemOverhead, ItemOnGround);
ENUM(Worker::WorkerActivity, None, Worker, Porter);
ENUM(Worker::WorkerTransformationType, FromOverheadToWGO, FromOverheadToOnGround, FromOnGroundToOverhead,
     FromOnGroundToWGO, FromWGOToOverhead, FromWGOToOnGround);
