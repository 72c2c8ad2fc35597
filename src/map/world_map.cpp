/*
 * Keeps lists of the objects, points, spawners, worn items and vendors of the world and answers
 * searches over them. The lists share one Registry: a rescan rebuilds its part from the scene, and
 * the calls for things that come and go keep it up to date in between. The finders read these
 * lists and not the scene, except GetGroundType, which asks the physics. An object needs its
 * unique id and its obj_def before it can be listed, so both are seen to first.
 */
#include "map/world_map.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "characters/mob_spawner.h"
#include "crafting/church_pulpit.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/drops/drops_list.h"
#include "data/item.h"
#include "data/items_durability_manager.h"
#include "data/vendor.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/sprite_renderer.h"
#include "foundation/extention_tools.h"
#include "foundation/unique_id.h"
#include "game/main_game.h"
#include "map/gd_point.h"
#include "world/components_manager.h"
#include "world/ground.h"
#include "world/world.h"
#include "world/world_game_object.h"

using engine::Among;

namespace {

// The vectors keep the order, while listed and listed_drop_items tell quickly whether a thing is
// already in them, so each pair has to change together. A Ref in a vector may have turned empty
// since it was put there, and readers have to test for that.
struct Registry {
    WorldMap::Objects objs;
    WorldMap::Objects npcs;
    std::unordered_map<std::int64_t, Ref<WorldGameObject>> by_id;  // of two with one id, the first
    std::unordered_set<std::int64_t> listed;                       // the ids of their scene objects
    std::vector<Ref<GDPoint>> gd_points;
    std::vector<Ref<MobSpawner>> spawners;
    std::vector<ItemPtr> drop_items;
    std::unordered_set<const Item*> listed_drop_items;
    std::vector<Shared<Vendor>> vendors;
};
engine::PerRun<Registry> registry;

// All of a kind in the world, in the order of the scene, but for what is about to be destroyed.
template <class T>
std::vector<T*> AllStaying(const engine::SceneObject& root) {
    std::vector<T*> found = root.GetComponentsInChildren<T>(Among::All);
    // An object goes down with its parents, so the walk looks for one above it that is being
    // destroyed. If it runs off the top, the pointer is null and the thing stays.
    std::erase_if(found, [](const T* thing) {
        const engine::SceneObject* object = &thing->object();
        while (object && !object->destroying()) object = object->parent();
        return object != nullptr;
    });
    return found;
}

// Searches the whole list for each thing, which keeps the order of arrival and lets a second call
// for the same thing pass without effect.
template <class T>
void ListOnce(std::vector<Ref<T>>& list, T* thing) {
    if (std::ranges::find(list, Ref<T>(thing)) == list.end()) list.push_back(thing);
}

void GiveId(std::int64_t& unique_id) {
    // Only -1 stands for no id yet. Any other value stays, so links by id that were made earlier
    // still hold.
    if (unique_id == -1) unique_id = UniqueID::GetUniqueID();
}

// Needs a valid obj_def and an id that has been given. If A and B both carry 7, by_id[7] stays
// with A, yet both go into objs, since listed goes by the scene object. An entry whose Ref has
// turned empty is taken over by the newcomer.
void List(WorldGameObject& wgo) {
    Ref<WorldGameObject>& holder = registry->by_id[wgo.unique_id];
    if (!holder) holder = &wgo;
    if (!registry->listed.insert(wgo.object().id()).second) return;
    registry->objs.push_back(&wgo);
    if (wgo.obj_def->IsNPC()) registry->npcs.push_back(&wgo);
}

bool IsDetached(const Ref<WorldGameObject>& wgo) { return !wgo->object().parent() || !wgo->object().scene(); }

// Takes the first that fits in list order. Disabled and detached objects count as well, and
// nothing is logged.
template <class Fits>
Ref<WorldGameObject> FirstObject(Fits fits) {
    const auto found =
        std::ranges::find_if(registry->objs, [&](const auto& wgo) { return wgo && fits(*wgo); });
    return found == registry->objs.end() ? nullptr : *found;
}

template <class Fits>
Ref<GDPoint> FirstPoint(bool skip_disabled, Fits fits) {
    for (const Ref<GDPoint>& point : registry->gd_points) {
        // The match is tested before IsDisabled, which has to climb the parents. A disabled match
        // does not end the search, so a later point with the same tag can still be found.
        if (point && fits(*point) && !(skip_disabled && point->IsDisabled())) return point;
    }
    return nullptr;
}

template <class Fits>
std::vector<Ref<engine::SceneObject>> ObjectsOfPoints(Fits fits) {
    std::vector<Ref<engine::SceneObject>> found;
    for (const Ref<GDPoint>& point : registry->gd_points) {
        // Disabled points are left out here whatever the caller wants.
        if (point && fits(*point) && !point->IsDisabled()) found.push_back(&point->object());
    }
    return found;
}

}  // namespace

// ---- Coming and going ----

const WorldMap::Objects& WorldMap::objs() { return registry->objs; }

const std::vector<Ref<GDPoint>>& WorldMap::gd_points() { return registry->gd_points; }

const std::vector<ItemPtr>& WorldMap::drop_items() { return registry->drop_items; }

// The four go together. If listed kept its ids, List would return early and the objects would not
// get back into objs. Points, spawners, drops and vendors are not touched.
void WorldMap::ClearWGOsList() {
    registry->objs.clear();
    registry->npcs.clear();
    registry->by_id.clear();
    registry->listed.clear();
}

void WorldMap::RescanWGOsList() {
    ClearWGOsList();
    LogInfo("Rescan WGOs list");
    for (WorldGameObject* wgo : AllStaying<WorldGameObject>(MainGame::me->world->object())) {
        GiveId(wgo->unique_id);
        // List reads obj_def, so an object without one is reported and left out, though it has its
        // id by now.
        if (!wgo->obj_def) {
            LogError("obj def is null for obj ", wgo->obj_id);
            continue;
        }
        List(*wgo);
        wgo->GetParentGDPoint();
    }
    // The drops are handed over as they were last listed; this scan does not renew them.
    ItemsDurabilityManager::Init(registry->objs, registry->drop_items);
}

void WorldMap::OnAddNewWGO(Ref<WorldGameObject> wgo) {
    if (!wgo || wgo->is_removed()) return;
    if (!wgo->obj_def) return LogError("OnAddNewWGO error: obj_def is null for obj: ", wgo->obj_id);
    GiveId(wgo->unique_id);
    // An id that has a living holder is not listed again, so a repeated call for one object does
    // no harm. The lookup leaves an empty entry for a new id, which List then fills.
    if (!registry->by_id[wgo->unique_id]) List(*wgo);
    // Points that came along with the object, switched on or off, are added even when the object
    // itself was already listed.
    for (GDPoint* point : wgo->object().GetComponentsInChildren<GDPoint>(Among::All)) {
        ListOnce(registry->gd_points, point);
    }
}

void WorldMap::OnDestroyWGO(Ref<WorldGameObject> wgo) {
    if (!wgo) return;
    for (GDPoint* point : wgo->object().GetComponentsInChildren<GDPoint>(Among::All)) {
        std::erase(registry->gd_points, point);
    }
    // The entry goes only if it points to this very object. If A and B share 7 and B is destroyed,
    // A keeps its entry. If A is destroyed, the entry goes, and a search for 7 finds B by walking
    // through objs.
    if (const auto holder = registry->by_id.find(wgo->unique_id);
        holder != registry->by_id.end() && holder->second == wgo) {
        registry->by_id.erase(holder);
    }
    // Nothing erased means that the object was in neither list, which saves two walks through
    // them.
    if (!registry->listed.erase(wgo->object().id())) return;
    std::erase(registry->objs, wgo);
    std::erase(registry->npcs, wgo);
}

void WorldMap::RescanGDPoints(Ref<World> world) {
    const std::vector<GDPoint*> points = AllStaying<GDPoint>((world ? world : MainGame::me->world)->object());
    registry->gd_points.assign(points.begin(), points.end());
    // pos() keeps what it first read, so each point has to forget it here to give its present
    // place.
    for (GDPoint* point : points) point->ResetPos();
    LogInfo("RescanGDPoints, count = ", points.size());
}

void WorldMap::RescanSpawnersList() {
    LogInfo("Rescan Spawners list");
    registry->spawners.clear();
    for (MobSpawner* spawner : AllStaying<MobSpawner>(MainGame::me->world->object())) {
        // The spawner has its id and its place in the list before DelayedDeserialize runs.
        GiveId(spawner->unique_id);
        registry->spawners.push_back(spawner);
        spawner->DelayedDeserialize();
    }
}

void WorldMap::OnUsedSpawner(Ref<MobSpawner> spawner) {
    if (spawner) ListOnce(registry->spawners, spawner.get());
}

void WorldMap::OnNewDropItem(const ItemPtr& drop_item) {
    if (!drop_item || drop_item->is_tech_point()) return;
    // The set goes by address, so two items of the same kind count as two, while the same item
    // handed in again is ignored.
    if (registry->listed_drop_items.insert(drop_item.get()).second) registry->drop_items.push_back(drop_item);
}

void WorldMap::OnDropItemRemoved(const ItemPtr& drop_item) {
    // An empty pointer does nothing here, since OnNewDropItem lets none into the set.
    if (registry->listed_drop_items.erase(drop_item.get())) std::erase(registry->drop_items, drop_item);
}

void WorldMap::RescanDropItemsList() {
    registry->drop_items.clear();
    registry->listed_drop_items.clear();
    DropResGameObject* wrong = nullptr;
    for (DropResGameObject* drop : AllStaying<DropResGameObject>(*MainGame::me->world_root)) {
        if (drop->is_collected) continue;
        if (!drop->res || !drop->res->definition()) {
            // Only noted for now: the loop holds plain pointers to the drops, so the removal waits
            // until it is over.
            wrong = drop;
        } else if (drop->res->definition()->has_durability) {
            OnNewDropItem(drop->res);
        }
    }
    if (!wrong) return;
    LogError("Found a wrong item in drops list. Removing. ", wrong->object().name());
    wrong->RemoveFromWorld();
}

void WorldMap::ToGameSave(GameSave& save) { DropsList::me()->ToGameSave(save); }

void WorldMap::FromGameSave(const GameSave& save) { DropsList::me()->FromGameSave(save); }

void WorldMap::RestoreBubbles() {
    // Walks over a copy, so the list may change while the bubbles are refreshed.
    for (const Ref<WorldGameObject>& wgo : Objects(objs())) {
        if (wgo) wgo->components().RefreshBubblesData(false);
    }
}

// Turns the saved ids back into links. The workers have to be listed by then, so RescanWGOsList
// comes first.
void WorldMap::DeserializeAllLinkedWorkers() {
    for (const Ref<WorldGameObject>& wgo : Objects(objs())) {
        if (!wgo) continue;
        // Both 0 and -1 mean that there is no worker. Asking for 0 below would log an error for
        // each such object.
        if (wgo->linked_worker_unique_id <= 0) {
            wgo->set_linked_worker(nullptr);
        } else if (const Ref<WorldGameObject> worker =
                       GetWorldGameObjectByUniqueId(wgo->linked_worker_unique_id)) {
            wgo->set_linked_worker(worker);
        } else {
            LogError("FATAL ERROR: failed to deserialize linked worker: WGO with unique_id=", wgo->unique_id,
                     " not found!");
        }
    }
}

void WorldMap::FillVendorsList() {
    // Built anew from the listed objects, so a vendor whose object is gone drops out.
    registry->vendors.clear();
    for (const Ref<WorldGameObject>& wgo : objs()) {
        if (Shared<Vendor> vendor = wgo ? wgo->vendor() : nullptr)
            registry->vendors.push_back(std::move(vendor));
    }
}

void WorldMap::AddVendor(const Shared<Vendor>& new_vendor) {
    // An empty list is filled from all objects, which brings in the other vendors too. Adding the
    // new one as well would list it twice if its object is already listed.
    if (registry->vendors.empty()) {
        FillVendorsList();
    } else {
        registry->vendors.push_back(new_vendor);
    }
}

void WorldMap::VendorsTradeWithBank() {
    // Filled anew first, so that OnEndOfDay reaches the vendors of the objects listed now and not
    // those AddVendor gathered earlier.
    FillVendorsList();
    LogInfo("Started vendors level up. Total vendors count: ", registry->vendors.size());
    for (const Shared<Vendor>& vendor : registry->vendors) vendor->OnEndOfDay();
}

// ---- Finding things ----

Ref<WorldGameObject> WorldMap::GetWorldGameObjectByComparator(const DoesWGOFitDelegate& dlg) {
    // Clears out the empty Refs and logs one line for each, so three lost objects give three
    // lines.
    for (std::size_t gone = std::erase(registry->objs, nullptr); gone > 0; --gone)
        LogError("Null WGO in WGO list");
    Objects found =
        GetWorldGameObjectsByComparator([&](WorldGameObject& wgo) { return dlg(wgo) && !wgo.IsDisabled(); });
    // Cuts detached objects off the front only, since just the first is returned. Of detached, X,
    // detached there remain X and the last: X is the answer, and the warning counts 2. If all are
    // detached, nothing is left and the search fails.
    found.erase(found.begin(), std::ranges::find_if_not(found, IsDetached));
    if (found.empty()) {
        LogError("World Object not found");
        return nullptr;
    }
    if (found.size() > 1) {
        LogError("Warning! Multiple objects match this condition. Count = ", found.size());
        for (std::size_t i = 0; i < found.size(); ++i)
            LogInfo("Object #", i, ": ", found[i]->object().name());
    }
    return found.front();
}

Ref<WorldGameObject> WorldMap::GetWorldGameObjectByCustomTag(const std::string& custom_tag,
                                                             bool ignore_not_found_error) {
    const Ref<WorldGameObject> found =
        GetWorldGameObjectByComparator([&](WorldGameObject& wgo) { return wgo.custom_tag == custom_tag; });
    // The flag quiets only this line. The search above logs a failure of its own either way.
    if (!found && !ignore_not_found_error) LogError("Error finding WGO by tag: ", custom_tag);
    return found;
}

Ref<WorldGameObject> WorldMap::GetWorldGameObjectByName(const std::string& name,
                                                        bool ignore_not_found_error) {
    const Ref<WorldGameObject> found =
        GetWorldGameObjectByComparator([&](WorldGameObject& wgo) { return wgo.object().name() == name; });
    if (!found && !ignore_not_found_error) LogError("Error finding WGO by name: ", name);
    return found;
}

WorldMap::Objects WorldMap::GetWorldGameObjectsByComparator(const DoesWGOFitDelegate& dlg) {
    Objects found;
    // By index, since the question may make objects.
    for (std::size_t i = 0; i < objs().size(); ++i) {
        // A copy of the Ref, because an object made by the question may move the list in memory
        // and leave a reference dangling. The size is read anew each round, so such new objects
        // are asked too.
        const Ref<WorldGameObject> wgo = objs()[i];
        if (wgo && dlg(*wgo)) found.push_back(wgo);
    }
    return found;
}

// No value comes back only if nothing was found and logging was asked for; without logging the
// result is an empty list.
std::optional<WorldMap::Objects> WorldMap::GetWorldGameObjectsByComparator(const DoesWGOFitDelegate& dlg,
                                                                           bool log_if_not_found) {
    Objects found = GetWorldGameObjectsByComparator(dlg);
    if (!found.empty() || !log_if_not_found) return found;
    LogError("World Object not found");
    return std::nullopt;
}

WorldMap::Objects WorldMap::GetWorldGameObjectsByCustomTag(const std::string& custom_tag) {
    // Taking the value is sound because, with false, the search gives a list even when it is
    // empty.
    return *GetWorldGameObjectsByCustomTag(custom_tag, false);
}

std::optional<WorldMap::Objects> WorldMap::GetWorldGameObjectsByCustomTag(const std::string& custom_tag,
                                                                          bool log_if_not_found) {
    std::optional<Objects> found = GetWorldGameObjectsByComparator(
        [&](WorldGameObject& wgo) { return wgo.custom_tag == custom_tag; }, log_if_not_found);
    if (!found) LogError("Weird thing happen while finding WGO by tag: ", custom_tag);
    return found;
}

// Unlike the search by tag or name, this one also finds disabled and detached objects and does not
// warn when several match.
Ref<WorldGameObject> WorldMap::GetWorldGameObjectByObjId(const std::string& obj_id,
                                                         bool ignore_not_found_error) {
    const Ref<WorldGameObject> found =
        FirstObject([&](WorldGameObject& wgo) { return wgo.obj_id == obj_id; });
    if (!found && !ignore_not_found_error) LogError("WGO with obj ID [", obj_id, "] not found!");
    return found;
}

WorldMap::Objects WorldMap::GetWorldGameObjectsByObjId(const std::string& obj_id) {
    return GetWorldGameObjectsByComparator([&](WorldGameObject& wgo) { return wgo.obj_id == obj_id; });
}

WorldMap::Objects WorldMap::GetWorldGameObjectsByObjId(const std::vector<std::string>& obj_ids) {
    Objects found;
    // The result follows the order of the ids, not that of the list, and an id that is named twice
    // brings its objects twice.
    for (const std::string& obj_id : obj_ids) {
        std::ranges::copy(GetWorldGameObjectsByObjId(obj_id), std::back_inserter(found));
    }
    return found;
}

Ref<WorldGameObject> WorldMap::GetWorldGameObjectByUniqueId(std::int64_t instance_id, bool log_if_null) {
    // Zero is no valid id here and is logged even when log_if_null is false.
    if (instance_id == 0) {
        LogError("World Object not found, zero id");
        return nullptr;
    }
    const auto has_id = [&](const WorldGameObject& wgo) { return wgo.unique_id == instance_id; };
    const auto holder = registry->by_id.find(instance_id);
    // The id is compared again because it may have changed since the listing. If an object was
    // listed with 5 and now has 9, the entry for 5 is refused, and a search for 9 finds it in the
    // walk below.
    if (holder != registry->by_id.end() && holder->second && has_id(*holder->second)) return holder->second;
    // The second of two with one id, or one that was given another id after it was listed.
    const Ref<WorldGameObject> found = FirstObject(has_id);
    if (!found && log_if_null) {
        LogError("World Object not found, object id = ", instance_id, ", total objects: ", objs().size());
    }
    return found;
}

WorldMap::Objects WorldMap::GetNPCsByComparator(const DoesWGOFitDelegate& dlg, bool ignore_not_found_error) {
    Objects found;
    // A copy again, so the question may add or remove people. Detached ones are left out, but
    // disabled ones stay in.
    for (const Ref<WorldGameObject>& npc : Objects(registry->npcs)) {
        if (!npc) LogError("Null NPC in NPC list");
        if (npc && dlg(*npc) && !IsDetached(npc)) found.push_back(npc);
    }
    if (found.empty() && !ignore_not_found_error) LogError("NPC not found");
    return found;
}

Ref<WorldGameObject> WorldMap::GetNPCByObjID(const std::string& npc_obj_id, bool ignore_not_found_error) {
    const Objects found = GetNPCsByComparator([&](WorldGameObject& npc) { return npc.obj_id == npc_obj_id; },
                                              ignore_not_found_error);
    return found.empty() ? nullptr : found.front();
}

Ref<GDPoint> WorldMap::GetGDPointByGDTag(const std::string& tag, bool log_if_null, bool skip_disabled) {
    const Ref<GDPoint> found = FirstPoint(skip_disabled, [&](GDPoint& point) { return point.gd_tag == tag; });
    if (!found && log_if_null) LogError("GD point not found, object tag = ", tag);
    return found;
}

std::vector<Ref<engine::SceneObject>> WorldMap::GetGDPointsByGDTag(const std::string& tag) {
    return ObjectsOfPoints([&](GDPoint& point) { return point.gd_tag == tag; });
}

Ref<GDPoint> WorldMap::GetGDPointByName(const std::string& name, bool log_if_null) {
    const Ref<GDPoint> found =
        FirstPoint(true, [&](GDPoint& point) { return point.object().name() == name; });
    if (!found && log_if_null) LogError("GD point not found, object name) = ", name);
    return found;
}

std::vector<Ref<engine::SceneObject>> WorldMap::GetGDPointsByName(const std::string& name) {
    return ObjectsOfPoints([&](GDPoint& point) { return point.object().name() == name; });
}

std::vector<Ref<MobSpawner>> WorldMap::GetMobSpawnersByCustomTag(const std::string& c_tag) {
    // Filters a copy, so the registry keeps its spawners, and Refs that have turned empty are
    // dropped along with the wrong tags.
    std::vector<Ref<MobSpawner>> found = registry->spawners;
    std::erase_if(found,
                  [&](const Ref<MobSpawner>& spawner) { return !spawner || spawner->custom_tag != c_tag; });
    return found;
}

Ref<MobSpawner> WorldMap::GetSpawnerByCoords(glm::vec2 pos) {
    for (const Ref<MobSpawner>& spawner : registry->spawners) {
        // Height does not count, only x and y. Of several at one place the first in the list is
        // taken.
        if (spawner && ExtentionTools::EqualsTo(glm::vec2(spawner->object().position()), pos)) return spawner;
    }
    LogWarning("Couldn't find a spawner by coords (", pos.x, ", ", pos.y,
               "), total_spawners = ", registry->spawners.size());
    return nullptr;
}

// The picture drawn on top decides. With grounds of rank 2, 5 and 3 the type of the 5 is returned,
// and of two with equal rank the first one found stays. Ground without a picture is ignored, and
// None means that there is no ground with a picture at this point.
GroudType WorldMap::GetGroundType(glm::vec2 point) {
    GroudType type = GroudType::None;
    int top = std::numeric_limits<int>::min();
    for (const engine::Collider* collider : engine::Physics::Find(engine::Shape::Point(point), ~0u)) {
        const auto* ground = collider->object().GetComponent<Ground>();
        const auto* picture = ground ? collider->object().GetComponent<engine::SpriteRenderer>() : nullptr;
        if (!picture || picture->sorting_layer.rank() <= top) continue;
        top = picture->sorting_layer.rank();
        type = ground->type;
    }
    return type;
}

Ref<ChurchPulpit> WorldMap::GetChurchPulpit() {
    const Ref<WorldGameObject> pulpit = GetWorldGameObjectByCustomTag("church_pulpit");
    // The component is found even if its child object is switched off. The result may be null
    // without a log line, if the tagged object has no such component.
    if (pulpit) return pulpit->object().GetComponentInChildren<ChurchPulpit>(Among::All);
    LogError("Couldn't find a church pulpit");
    return nullptr;
}
