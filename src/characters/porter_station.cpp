/*
 * Runs a porter's round trip as a small state machine. While Waiting, Update keeps calling
 * TrySendPorter, which loads the backpack from the source zone and starts the walk.
 * OnCameToDestination unloads and sends him home, and OnCameToSource either sends him off again or
 * puts him back to wait. Update also catches a walk that has stopped short. Both zones are looked
 * up on first use and remembered, and the backpack belongs to the linked worker, so much of the
 * work needs that worker to be there.
 */
#include "characters/porter_station.h"

#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/worker.h"
#include "crafting/give_back.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "data/item.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "map/chunked_game_object.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/world_game_object.h"

TYPE(PorterStation, engine::Component);

namespace {

// The one zone whose goods go elsewhere.
constexpr const char *CELLAR_ZONE_ID = "cellar_storage", *CELLAR_DESTINATION_ZONE_ID = "storage";
// While this lies there, porters come to the usual destination by its second entrance.
constexpr const char* BLOCKAGE_ID = "steep_yellow_blockage";
constexpr glm::vec2 BLOCKAGE_POSITION(2208, 2112);

bool IsCrate(const Item& item) { return item.definition() && item.definition()->type == ItemType::Crate; }
bool IsBig(const Item& item) { return item.definition() && item.definition()->is_big(); }

void KeepAwakeForWalk(WorldGameObject& porter, bool walks) {
    if (auto* chunk = porter.object().GetComponent<ChunkedGameObject>())
        chunk->set_active_now_because_of_movement(walks);
}

// A zone without a multi-inventory gives an empty list, so callers need no check of their own.
std::vector<Shared<Inventory>> StoragesOf(const WorldZone& zone) {
    return zone.GetMultiInventory().value_or(std::vector<Shared<Inventory>>());
}

}  // namespace

// ---- The station ----

void PorterStation::Start() {
    // Deserialize has its own call of Init. A second one here would wipe the state and blacklist
    // that it has just loaded.
    if (!is_correctly_inited()) Init();
}

void PorterStation::Init() {
    _wgo = object().GetComponent<WorldGameObject>();
    if (!_wgo) return LogError("Can not init PorterStation: wgo not found!");
    has_linked_worker = HasLinkedWorker();
    state = PorterState::None;
    blacklist.clear();
    _source = _destination = nullptr;
    _rest = 0;
    LogInfo("Inited porter station on wgo \"", _wgo->obj_id, "\"");
}

bool PorterStation::HasLinkedWorker() const {
    return _wgo && _wgo->linked_worker() && _wgo->linked_worker()->IsWorker();
}

// A zone that is not found is looked for again at the next call, while the complaint is logged
// once.
Ref<WorldZone> PorterStation::source() {
    if (!_source && _wgo) _source = _wgo->GetMyWorldZone();
    if (!_source) Complain("Source WorldZone is null!");
    return _source;
}

Ref<WorldZone> PorterStation::destination() {
    // The call of source() also fills _source, which the choice below reads. The cellar's goods go
    // to "storage", those of any other zone to "mf_wood".
    if (_destination || !source()) return _destination;
    _destination = WorldZone::GetZoneByID(
        _source->id == CELLAR_ZONE_ID ? CELLAR_DESTINATION_ZONE_ID : DEFAULT_DESTINATION_ZONE_ID, false);
    if (!_destination) Complain("Destination WorldZone is null!");
    return _destination;
}

void PorterStation::RefindWaitingPoint() {
    const auto& points = _wgo->RefindDockPointsAndGet();
    // When no dock point is found, the earlier waiting point stays.
    if (!points.empty()) waiting_point = points.front();
}

void PorterStation::Complain(const std::string& text) {
    if (Contains(_complaints, text)) return;
    _complaints.push_back(text);
    LogError(text);
}

void PorterStation::Update() {
    if (state == PorterState::None || MainGame::paused() || !MainGame::game_started || !HasLinkedWorker())
        return;
    if (state == PorterState::Waiting) {
        // The rest stops at exactly 0, which the next line tests. A try that fails leaves it at 0,
        // so the next one comes in the following frame.
        _rest = std::max(_rest - engine::Time::delta(), 0.f);
        if (_rest == 0 && TrySendPorter()) LogInfo("Porter send to ", _destination->id);
    } else if (!_wgo->linked_worker()->components().character().IsInMovingState()) {
        // His walk has failed.
        PutPorterBack();
        // Without this rest he would set out again in the next frame. Goods still in his backpack
        // stay there and go along on the next trip.
        _rest = RETRY_DELAY;
    }
}

SerializableWGO::SerializeblePorterStation PorterStation::Serialize() const { return {state, blacklist}; }

void PorterStation::Deserialize(const SerializableWGO::SerializeblePorterStation& data) {
    // Init comes first because it resets the two fields that are filled below.
    Init();
    state = data.state;
    blacklist = data.items_black_list;
}

// ---- Loading ----

ItemPtr PorterStation::Backpack() const {
    const Shared<Worker> worker = HasLinkedWorker() ? _wgo->linked_worker()->worker() : nullptr;
    return worker ? worker->GetBackpack() : nullptr;
}

bool PorterStation::CanCarryItem(const ItemPtr& item) {
    if (!is_correctly_inited()) {
        LogError("CanCarryItem error: porter_station is not inited!");
        return false;
    }
    // Asking source() here makes sure that _source is set for the next line.
    if (!item || item->IsEmpty() || !source()) return false;
    const Def<WorldZoneDefinition> zone = _source->definition();
    return zone && Contains(zone->transport_items, item->id) && !Contains(blacklist, item->id);
}

// Say the backpack's ten units hold one big thing and two small stacks, one of them 15 pieces of
// this good, with 20 to a stack. Then 10 - 4 - 1 - 1 leaves 4 units, and the answer is 5 + 4 * 20
// = 85. A big item would get 4 / 4 = 1. A crate needs an empty backpack, and once inside it shuts
// out everything else.
int PorterStation::CanAddToBackPackCount(const ItemPtr& porter_backpack, const ItemPtr& item) {
    if (!porter_backpack || !item || item->IsEmpty() || !item->definition()) return 0;
    const int stack_count = item->definition()->stack_count;
    int units = Worker::BACKPACK_SIZE, room_in_stacks = 0;
    for (const ItemPtr& stack : porter_backpack->inventory) {
        if (IsCrate(*stack)) return 0;
        units -= IsBig(*stack) ? TWO_HANDED_ITEM_SIZE : 1;
        // A stack that is already over its limit offers no room, and must not take away from the
        // room in others.
        if (stack->id == item->id) room_in_stacks += std::max(stack_count - stack->value, 0);
    }
    units = std::max(units, 0);
    if (IsCrate(*item)) return units == Worker::BACKPACK_SIZE ? 1 : 0;
    return IsBig(*item) ? units / TWO_HANDED_ITEM_SIZE : room_in_stacks + units * stack_count;
}

bool PorterStation::HasGoodsToCarry() {
    // Reads _source directly, so the zone must have been found before; TrySendPorter asks for
    // destination() first.
    return std::ranges::any_of(StoragesOf(*_source), [this](const Shared<Inventory>& storage) {
        return std::ranges::any_of(storage->data()->inventory,
                                   [this](const ItemPtr& stack) { return CanCarryItem(stack); });
    });
}

bool PorterStation::FillPorterInventoryFromSource(const ItemPtr& porter_backpack) {
    if (!is_correctly_inited() || !source()) return false;
    const std::vector<Shared<Inventory>> storages = StoragesOf(*_source);
    for (const Shared<Inventory>& storage : storages) {
        // The loop runs over a copy of the list, because RemoveThisItem changes the original.
        for (const ItemPtr& stack : ItemList::Entries(storage->data()->inventory.entries())) {
            if (!CanCarryItem(stack)) continue;
            // The room is counted anew for each stack, as the ones before it have filled the
            // backpack. If 12 of 30 fit, 12 are copied over and 18 stay in the storage. Where
            // AddItem refuses, the storage is left as it was.
            const int count = std::min(CanAddToBackPackCount(porter_backpack, stack), stack->value);
            if (count == 0 || !porter_backpack->AddItem(stack->Copy(count))) continue;
            if (count == stack->value) {
                storage->data()->RemoveThisItem(stack);
            } else {
                stack->value -= count;
            }
        }
    }
    return !storages.empty();
}

// ---- There and back ----

bool PorterStation::ShortWayFromSteepWorkyardToHomeIsAvailable() {
    return std::ranges::none_of(WorldMap::GetWorldGameObjectsByObjId(std::string(BLOCKAGE_ID)),
                                [](const Ref<WorldGameObject>& blockage) {
                                    // The id alone is not enough: a blockage counts when it lies
                                    // less than 1 from the known position.
                                    return blockage && glm::length(blockage->pos() - BLOCKAGE_POSITION) < 1;
                                });
}

Ref<GDPoint> PorterStation::FindEntrance(const char* operation, const std::string& zone_name) {
    // Zone "mf_wood" gives the tag "mf_wood_d", and by the second entrance "mf_wood_2_d".
    const std::string tag = zone_name + WORLD_ZONE_POINT_SUFFIX;
    const Ref<GDPoint> point = WorldMap::GetGDPointByGDTag(tag, false);
    if (!point)
        Complain(engine::Join(operation, " error: not found destination_point by tag \"", tag, "\"!"));
    return point;
}

bool PorterStation::TrySendPorter() {
    if (!HasLinkedWorker() || !destination()) return false;
    const ItemPtr backpack = Backpack();
    if (!backpack) {
        Complain("TrySendPorter error: porter_backpack is null!");
        return false;
    }
    // Goods left over from an earlier trip are reason enough to go, even when the storages offer
    // nothing.
    if (backpack->inventory.empty() && !HasGoodsToCarry()) return false;

    const bool detour =
        _destination->id == DEFAULT_DESTINATION_ZONE_ID && !ShortWayFromSteepWorkyardToHomeIsAvailable();
    const Ref<GDPoint> there = FindEntrance("TrySendPorter", _destination->id + (detour ? "_2" : ""));
    const Ref<GDPoint> here = FindEntrance("TrySendPorter", _source->id);
    // Both entrances must be known before loading, or goods would leave the storages for a porter
    // who cannot set out.
    if (!there || !here) return false;
    FillPorterInventoryFromSource(backpack);
    // The answer of the filling tells just whether there are storages, so the backpack itself is
    // checked.
    if (backpack->inventory.empty()) return false;

    _wgo->linked_worker()->TeleportToGDPoint(here->gd_tag);
    _wgo->linked_worker()->DrawPuffFX();
    SendPorterTo(there, EVENT_ON_CAME_TO_DESTINATION, PorterState::GoingToDestination);
    return true;
}

void PorterStation::SendPorterTo(Ref<GDPoint> point, const char* event, PorterState leg) {
    WorldGameObject& porter = *_wgo->linked_worker();
    BaseCharacterComponent& character = porter.components().character();
    KeepAwakeForWalk(porter, true);
    character.GoTo(&point->object(), {.speed = Worker::WORKER_MOVEMENT_SPEED,
                                      .goto_method = GoToMethod::GDGraph,
                                      .event_on_complete = event,
                                      .target_gd_point = point});
    porter.worker()->UpdateWorkerSkin(Worker::WorkerActivity::Porter);
    state = leg;
}

void PorterStation::OnCameToDestination() {
    if (!destination()) return LogError(_source ? "Destination is null!" : "Source is null!");
    const ItemPtr backpack = Backpack();
    if (!backpack) return;
    LogInfo("Porter ", _wgo->linked_worker()->obj_id, " is came to destination ", _destination->id);
    ItemList::Entries& goods = backpack->inventory.entries();
    // The backpack's own list is passed for both arguments, so what finds no room is still in it
    // on the way home.
    _destination->PutToAllPossibleInventoriesSmart(goods, goods);
    // Without an entrance the state stays as it is, and Update puts him back once it finds him not
    // moving.
    if (const Ref<GDPoint> home = FindEntrance("OnCameToDestination", _source->id))
        SendPorterTo(home, EVENT_ON_CAME_TO_SOURCE, PorterState::GoingToSource);
}

void PorterStation::OnCameToSource() {
    const ItemPtr backpack = Backpack();
    if (!backpack) return;
    ReturnUnwantedGoods(backpack);
    if (!TrySendPorter()) PutPorterBack();
}

void PorterStation::ReturnUnwantedGoods(const ItemPtr& backpack) {
    ItemList::Entries unwanted;
    // The exchange empties the backpack and the loop runs over the old list, so wanted goods can
    // be pushed back in meanwhile. A good that was blacklisted during the trip ends up among the
    // unwanted.
    for (const ItemPtr& stack : std::exchange(backpack->inventory.entries(), {}))
        (CanCarryItem(stack) ? backpack->inventory.entries() : unwanted).push_back(stack);
    GiveBack::ToStorages(std::move(unwanted), source().get(), *_wgo->linked_worker());
}

void PorterStation::PutPorterBack() {
    WorldGameObject& porter = *_wgo->linked_worker();
    state = PorterState::Waiting;
    KeepAwakeForWalk(porter, false);
    porter.worker()->UpdateWorkerSkin(Worker::WorkerActivity::None);
    if (!waiting_point) RefindWaitingPoint();
    // With no dock point he waits where he is; the state and the skin are already set by then.
    if (!waiting_point) return;
    porter.components().character().StandAt(*waiting_point);
    porter.DrawPuffFX();
}
