// Nodes that bring objects, people and zombie workers into the world. Those who are not needed for a while
// are not destroyed but wait in the stock, a designer's point far from everything.

#include "characters/worker.h"
#include "characters/worker_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"
#include "engine/resources/resources.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/saves/saved_workers_list.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "story/gs.h"
#include "story/nodes/facing_node.h"
#include "world/components_manager.h"

namespace {

// Script nodes that create objects, NPCs, scenery and zombie workers, or move existing ones
// between the world and the stock. A node declares its inputs and outputs once, when it is built,
// and hands over a function that reads them when it runs. The spawn nodes share their inputs
// through SpawnNode, while the stock nodes look up an object that already exists and move it to a
// point. Checks come before the change to the world wherever a node can refuse, and results leave
// through outputs for the nodes that follow.
void ReportNotSpawned(const std::string& id, const Ref<SceneObject>& point) {
    LogError("Couldn't spawn: ", id, " at ", point ? point->name() : "null");
}

class SpawnNode : public FacingNode {
protected:
    // Declares what and where, and the output "WGO". The function spawns it; none, with an error, when it
    // can't.
    Function<Ref<WorldGameObject>()> InputSpawn() {
        // The ports are declared in these captures, so they exist as soon as InputSpawn is called;
        // their values are read only when the returned function runs.
        return [given_point = Input<SceneObject>("Point"), obj_id = InputId<Named::Object>("Object id"),
                tag = InputText("Custom tag"), spawned = Output<WorldGameObject>("WGO")] {
            const Ref<SceneObject> point = given_point();
            // Without a point GS::Spawn is not called. The output is written in either case, so
            // after a failure it holds null and not the object of an earlier run.
            spawned = point ? GS::Spawn(obj_id(), point, tag()) : nullptr;
            if (!spawned()) ReportNotSpawned(obj_id(), point);
            return spawned();
        };
    }

    FIELDS(SpawnNode)
};
TYPE(SpawnNode, FacingNode);

// The scenery that scripts have put up. No save knows of it, so it goes with them when play stops.
struct SpawnedScenery : engine::Component {
    // Pieces are added but never taken out, so OnDestroy tests each one before it destroys it.
    std::vector<Ref<SceneObject>> pieces;

    void OnDestroy() override {
        for (const Ref<SceneObject>& piece : pieces) {
            if (piece) engine::Destroy(piece);
        }
    }

    FIELDS(SpawnedScenery)
};
TYPE(SpawnedScenery, engine::Component);

// By its tag, or else the first of its id.
Ref<WorldGameObject> FindInStock(const std::string& tag, const std::string& obj_id) {
    // A tag that finds nothing is not followed by a search for the id: with both given, only the
    // tag counts.
    if (!tag.empty()) return WorldMap::GetWorldGameObjectByCustomTag(tag);
    return WorldMap::GetWorldGameObjectByObjId(obj_id, true);
}

}  // namespace

// The function from InputSpawn is the whole action. Its result needs no handling here, since the
// object is already in the "WGO" output.
NODE(Flow_SpawnWGO, SpawnNode) { Do(InputSpawn()); }

// He takes his pose a moment later, when his animator runs.
NODE(Flow_SpawnNPC, SpawnNode) {
    auto state = Input<CharAnimState>("Animation State");
    auto skin = InputText("Skin id");
    Do([=, spawn = InputSpawn(), facing = InputFacing()] {
        const Ref<WorldGameObject> npc = spawn();
        if (!npc) return;
        npc->components().StartComponents();
        // The object has been spawned by now, so it stays in the world and in the output; it only
        // gets no skin, facing or pose.
        if (!npc->components().character().enabled()) return LogError("Character Component is null!");
        if (!skin.IsDefault()) npc->ApplySkin(skin());
        // The facing and the state are read when the timer fires, not at the spawn. The NPC may
        // have been removed by then, hence the first test.
        const auto take_pose = [=](WorldGameObject& self) {
            if (self.is_removed()) return;
            BaseCharacterComponent& character = self.components().character();
            facing.Turn(character);
            character.SetAnimationState(state.IsDefault() ? CharAnimState::Idle : state());
        };
        KwTimer::AddTimer(0.1, GS::DuringPlay({npc, take_pose}));
    });
}

// A piece of scenery. It is not saved.
NODE(Flow_SpawnWSO, MyFlowNode) {
    Do([given_point = Input<SceneObject>("Point"), id = InputText("WSO id")] {
        const Ref<SceneObject> point = given_point();
        const SceneObject* pattern = engine::Resources::LoadTemplate("objects/WorldSimpleObjects/" + id());
        // Both lookups are done before this test, so one report serves a missing template and a
        // missing point; the latter is printed as "null".
        if (!pattern || !point) return ReportNotSpawned(id(), point);
        try {
            SceneObject& piece = pattern->Clone(MainGame::me->world_root.get());
            piece.SetPosition(point->position());
            // The first piece creates the component on the global scripts, later ones join its
            // list. That list is what gets them destroyed with the scripts.
            GS::global_scripts()->GetOrAddComponent<SpawnedScenery>().pieces.push_back(&piece);
        } catch (const std::exception& failure) {
            LogError("Flow_SpawnWSO exception[", id(), "]: ", failure.what());
            LogError("Flow_SpawnWSO error: new_wso_obj is NULL!");
        }
    });
}

// ---- People ----

NODE(Flow_SpawnNPCFromStock, MyFlowNode) {
    auto obj_id = InputId<Named::Object>("WGO ID", "obj_id");
    auto tag = InputText("WGO tag", "custom_tag");
    auto point_tag = InputText("GD Point Tag", "gd_point");
    auto kept = Output<WorldGameObject>("WGO");
    DoIf([=] {
        if (tag().empty() && obj_id().empty()) return Fail("Tag and name are null!");
        const Ref<WorldGameObject> npc = FindInStock(tag(), obj_id());
        if (!npc) return Fail(NO_WGO_AT_ALL);
        // The point is looked up before the NPC is touched, so a wrong tag leaves him where and as
        // he was.
        const Ref<GDPoint> point = WorldMap::GetGDPointByGDTag(point_tag());
        if (!point) return Fail("Can't find GD point: ", point_tag());

        // He is moved first and switched on after, so that he does not turn active at the place he
        // comes from. The puff follows the move and marks the arrival.
        point->Fetch(*npc);
        npc->object().SetActive(true);
        npc->OnCameToGDPoint(point);
        npc->DrawPuffFX();
        kept = npc;
        LogInfo("Teleporting, output name = ", npc->object().name(), ", obj_id = ", npc->obj_id,
                ", instance_id = ", npc->object().id());
        return true;
    });
}

NODE(Flow_RemoveNPCToStock, MyFlowNode) {
    FlowIn("In", [given = InputWGO(), point_tag = InputText("GD Point Tag"), out = FlowOut("Out")] {
        const Ref<WorldGameObject> npc = WGOParamOrSelf(given, NO_WGO_AT_ALL);
        if (!npc) return;
        // Here the puff comes before the move, to mark the place he leaves.
        npc->DrawPuffFX();
        const std::string tag = point_tag();
        // An empty tag means the stock; any other tag must name an existing point.
        const Ref<GDPoint> point = WorldMap::GetGDPointByGDTag(tag.empty() ? GDPoint::STOCK_TAG : tag);
        if (!point) return LogError("Can't find GD point: ", tag);

        LogInfo("Teleporting ", npc->obj_id, " to GD point: ", point->object().name());
        point->Fetch(*npc);
        // The nodes behind "Out" run before the arrival is announced. They may do away with the
        // NPC, so he is tested once more before OnCameToGDPoint.
        out();
        if (IsLive(npc)) npc->OnCameToGDPoint(point);
    });
}

// ---- Zombie workers ----

NODE(Flow_SpawnNewWorker, MyFlowNode) {
    auto worker_id = InputText("worker_id");
    auto given_point = Input<GDPoint>("spawn_point");
    auto given_body = Input<ItemPtr>("base_body");
    auto worker = Output<WorldGameObject>("worker_wgo");
    DoIf([=] {
        constexpr const char* ERROR = "Flow_SpawnNewWorker error: ";
        const std::string id = worker_id();
        if (id.empty()) return Fail(ERROR, "worker_id is null!");
        const Def<WorkerDefinition> kind = GameBalance::me()->GetData<WorkerDefinition>(id);
        if (!kind) return Fail(ERROR, "worker_definition is null!");
        const Ref<GDPoint> point = given_point();
        if (!point) return Fail(ERROR, "spawn_point is null!");
        ItemPtr body = given_body();
        // Only a missing or empty body is replaced by a generated one. A filled item of another
        // type is refused further down.
        if (!body || body->IsEmpty()) {
            body = Save().GenerateBody(1, 3);
            LogError("While spawning new zombie worker created new body: base_body was null or empty!");
        }
        // Tested a second time because the generated body may be missing or empty too.
        if (!body || body->IsEmpty()) return Fail(ERROR, "base_body is null or empty!");
        if (!body->definition() || body->definition()->type != ItemType::Body) {
            return Fail(ERROR, "base_body is NOT a body!");
        }
        // All refusals lie above this line, so none of them leaves a worker object without its
        // entry in the save.
        worker = WorldMap::SpawnWGO(MainGame::me->world_root, kind->worker_wgo, point->pos());
        Save().workers->CreateNewWorker(worker(), id, body);
        return true;
    });
}

// Sets the worker of an item to work at a bench.
NODE(Flow_SpawnZombieWorkerFromStock, MyFlowNode) {
    auto workbench = InputWGO("Workbench");
    auto item = Input<ItemPtr>("worker item");
    auto kept = Output<WorldGameObject>("WGO");
    Decide("Succeed", "Failed", [=] {
        Ref<WorldGameObject> worker;
        bool placed = false;
        const std::string problem = WorldMap::SpawnZombieWorkerFromStock(workbench(), item(), worker, placed);
        // A problem is only logged. The exit is chosen by "placed", and the output gets whatever
        // worker the call filled in, even null.
        if (!problem.empty()) LogError(problem);
        kept = worker;
        return placed;
    });
}

NODE(Flow_RemoveZombieWorkerToStock, MyFlowNode) {
    const auto remove = [point_tag = InputText("GD Point Tag")](WorldGameObject& worker) {
        // The tag is passed on as it is; unlike in Flow_RemoveNPCToStock, an empty one is not
        // replaced by the stock's here.
        const std::string problem = WorldMap::RemoveZombieWorkerToStock(&worker, point_tag());
        if (!problem.empty()) LogError(problem);
    };
    DoWithWGO(remove, NO_WGO_AT_ALL);
}

// Gives another shape of the same worker. The world stays as it is.
NODE(Flow_TransformedGetWorker, MyFlowNode) {
    auto type = Input<Worker::WorkerTransformationType>("transform_type");
    auto given = InputWGO("worker_wgo");
    auto overhead = Input<ItemPtr>("overhead_item");
    auto on_ground = Input<ItemPtr>("on_ground_item");
    auto as_item = Output<ItemPtr>("worker_item");
    auto as_object = Output<WorldGameObject>("worker_wgo");
    Decide("Success", "Fail", [=] {
        using enum Worker::WorkerState;
        // From and to, in the order of the types.
        constexpr std::array<std::pair<Worker::WorkerState, Worker::WorkerState>, 6> SHAPES{{
            {ItemOverhead, WGO},
            {ItemOverhead, ItemOnGround},
            {ItemOnGround, ItemOverhead},
            {ItemOnGround, WGO},
            {WGO, ItemOverhead},
            {WGO, ItemOnGround},
        }};
        // The number of the type is the index: 2 gives the third pair, from ItemOnGround to
        // ItemOverhead. The table must keep the order of the enum, and "at" throws for a number
        // outside 0 to 5.
        const auto [from, to] = SHAPES.at(static_cast<std::size_t>(type()));
        // Only the item input that fits the starting shape is read. When the start is WGO there is
        // no source item, and the worker comes from the "worker_wgo" input.
        const ItemPtr source = from == ItemOverhead   ? overhead()
                               : from == ItemOnGround ? on_ground()
                                                      : nullptr;
        ItemPtr item;
        Ref<WorldGameObject> object;
        const std::string problem = Worker::TransformWorker(from, source, given(), to, item, object);
        // Both outputs are written before success is judged, so a failed run does not leave the
        // results of an earlier one.
        as_item = item;
        as_object = object;
        return problem.empty() || Fail(problem);
    });
}
