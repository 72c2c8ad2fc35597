#pragma once

#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <vector>

#include "data/item_ptr.h"
#include "foundation/text/engine_words.h"

namespace engine {
class SceneObject;
}

class ChurchPulpit;
class GameSave;
class GDPoint;
class MobSpawner;
class Vendor;
class World;
class WorldGameObject;
class WorldSimpleObject;
enum class GroudType : int;

// The index of the loaded world: its objects, designer's points, spawners, things on the ground and vendors.
// The scene owns them all; they report here when they come and go, and the start of play looks through the
// whole scene anew. Lists keep the order of registration, so a tie goes to the object that came first.
class WorldMap {
public:
    // The parameter that is 1 while a zombie worker waits in the stock.
    static constexpr const char* IS_DISABLED = "is_disabled";

    using Objects = std::vector<Ref<WorldGameObject>>;
    using DoesWGOFitDelegate = std::function<bool(WorldGameObject&)>;

    // ---- Coming and going. The lists may hold entries that are gone. ----

    static const Objects& objs();
    static const std::vector<Ref<GDPoint>>& gd_points();
    static const std::vector<ItemPtr>& drop_items();

    // Lists all objects of the world anew, inactive ones too, and gives an id to those without.
    static void RescanWGOsList();
    static void ClearWGOsList();
    // Lists an object and the points below it. Both may be called twice for one object.
    static void OnAddNewWGO(Ref<WorldGameObject> wgo);
    static void OnDestroyWGO(Ref<WorldGameObject> wgo);
    // None stands for the world of the game.
    static void RescanGDPoints(Ref<World> world = nullptr);
    static void RescanSpawnersList();
    static void OnUsedSpawner(Ref<MobSpawner> spawner);
    static void OnNewDropItem(const ItemPtr& drop_item);
    static void OnDropItemRemoved(const ItemPtr& drop_item);
    // Keeps only what can wear.
    static void RescanDropItemsList();

    // The things on the ground, into a save and out of it.
    static void ToGameSave(GameSave& save);
    static void FromGameSave(const GameSave& save);
    // What follows a load, once all objects are listed.
    static void RestoreBubbles();
    static void DeserializeAllLinkedWorkers();

    static void FillVendorsList();
    static void AddVendor(const Shared<Vendor>& new_vendor);
    // The end of the day for every vendor.
    static void VendorsTradeWithBank();

    // ---- Finding things ----

    // The first one that fits, is in a scene and is not switched off by a designer's point. Finding none or
    // several is always an error in the log; the flags below only spare the second line.
    static Ref<WorldGameObject> GetWorldGameObjectByComparator(const DoesWGOFitDelegate& dlg);
    static Ref<WorldGameObject> GetWorldGameObjectByCustomTag(const std::string& custom_tag,
                                                              bool ignore_not_found_error = false);
    static Ref<WorldGameObject> GetWorldGameObjectByName(const std::string& name,
                                                         bool ignore_not_found_error = false);

    // All that fit, switched off or not. With the flag, finding nothing is an error and gives no list at all.
    static Objects GetWorldGameObjectsByComparator(const DoesWGOFitDelegate& dlg);
    static std::optional<Objects> GetWorldGameObjectsByComparator(const DoesWGOFitDelegate& dlg,
                                                                  bool log_if_not_found);
    static Objects GetWorldGameObjectsByCustomTag(const std::string& custom_tag);
    static std::optional<Objects> GetWorldGameObjectsByCustomTag(const std::string& custom_tag,
                                                                 bool log_if_not_found);

    // These find objects that are switched off too.
    static Ref<WorldGameObject> GetWorldGameObjectByObjId(const std::string& obj_id,
                                                          bool ignore_not_found_error = false);
    static Objects GetWorldGameObjectsByObjId(const std::string& obj_id);
    static Objects GetWorldGameObjectsByObjId(const std::vector<std::string>& obj_ids);
    static Ref<WorldGameObject> GetWorldGameObjectByUniqueId(std::int64_t instance_id,
                                                             bool log_if_null = true);
    static Objects GetNPCsByComparator(const DoesWGOFitDelegate& dlg, bool ignore_not_found_error = false);
    static Ref<WorldGameObject> GetNPCByObjID(const std::string& npc_obj_id,
                                              bool ignore_not_found_error = false);

    // Points below one that is switched off are passed over.
    static Ref<GDPoint> GetGDPointByGDTag(const std::string& tag, bool log_if_null = true,
                                          bool skip_disabled = true);
    static std::vector<Ref<engine::SceneObject>> GetGDPointsByGDTag(const std::string& tag);
    static Ref<GDPoint> GetGDPointByName(const std::string& name, bool log_if_null = true);
    static std::vector<Ref<engine::SceneObject>> GetGDPointsByName(const std::string& name);

    static std::vector<Ref<MobSpawner>> GetMobSpawnersByCustomTag(const std::string& c_tag);
    static Ref<MobSpawner> GetSpawnerByCoords(glm::vec2 pos);
    // What the topmost ground at this point is made of.
    static GroudType GetGroundType(glm::vec2 point);
    static Ref<ChurchPulpit> GetChurchPulpit();

    // ---- Making, removing and moving objects (world_map_spawning.cpp) ----

    static Ref<WorldGameObject> SpawnWGO(Ref<engine::SceneObject> parent, const std::string& obj_id,
                                         std::optional<glm::vec3> pos = std::nullopt);
    static Ref<WorldGameObject> SpawnWGO(Ref<engine::SceneObject> root, const std::string& obj_id,
                                         glm::vec2 coords, const std::string& custom_tag);
    // A copy of a template in objects/WorldSimpleObjects. It is not listed here.
    static Ref<WorldSimpleObject> SpawnWSO(Ref<engine::SceneObject> parent, const std::string& obj_id,
                                           std::optional<glm::vec2> pos = std::nullopt);
    // Switches it on, now and once more a moment later.
    static void ActivateGameObject(Ref<engine::SceneObject> go);

    // The objects within one pixel of a place that have the first of the ids to be found there, and the tag
    // unless that is empty. No list when there are none.
    static std::optional<Objects> FindWGOs(const std::vector<std::string>& possible_ids, glm::vec2 coords,
                                           const std::string& custom_tag);
    // Each takes the first object that FindWGOs gives, and answers whether there was one.
    static bool DeleteWGO(const std::vector<std::string>& possible_ids, glm::vec2 coords,
                          const std::string& custom_tag);
    static bool MoveWGO(const std::vector<std::string>& possible_ids, glm::vec2 coords,
                        const std::string& custom_tag, glm::vec2 new_coords);
    // Nearer than two pixels on both axes.
    static bool DoesWGOOnCoordsExist(const std::string& obj_id, glm::vec2 coords_vector2);

    // ---- The stock of zombie workers. Each answers what went wrong, or "". ----

    static std::string RemoveZombieWorkerToStock(Ref<WorldGameObject> worker,
                                                 const std::string& gd_point_tag = {});
    static std::string SpawnZombieWorkerFromStock(Ref<WorldGameObject> workbench,
                                                  const ItemPtr& zombie_worker_item, Ref<WorldGameObject>& o,
                                                  bool& is_success);
};
