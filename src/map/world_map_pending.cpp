// What is declared and not built yet.
// clang-format off
#include "map/world_map.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Returns a reference, so there is no empty value to give: the body ends in std::logic_error, and
// a caller that does not catch it ends the program. Objects needs no WorldMap:: in front because a
// trailing return type is looked up inside the class.
auto WorldMap::objs() -> const Objects& { PENDING("WorldMap::objs"); throw std::logic_error("not built yet"); }
auto WorldMap::gd_points() -> const std::vector<Ref<GDPoint>>& { PENDING("WorldMap::gd_points"); throw std::logic_error("not built yet"); }
auto WorldMap::drop_items() -> const std::vector<ItemPtr>& { PENDING("WorldMap::drop_items"); throw std::logic_error("not built yet"); }
// A void method has nothing to return, so unlike the three accessors above it has no throw of its
// own.
auto WorldMap::RescanWGOsList() -> void { PENDING("WorldMap::RescanWGOsList"); }
auto WorldMap::ClearWGOsList() -> void { PENDING("WorldMap::ClearWGOsList"); }
// SpawnWGO calls this after SetObject and OnJustSpawned, and only for an object that is not
// removed by then. The parameter is not read here, which is why the unused-parameter warning is
// switched off above.
auto WorldMap::OnAddNewWGO(Ref<WorldGameObject> wgo) -> void { PENDING("WorldMap::OnAddNewWGO"); }
auto WorldMap::OnDestroyWGO(Ref<WorldGameObject> wgo) -> void { PENDING("WorldMap::OnDestroyWGO"); }
// The null default for world stands only in the class. C++ does not allow a default argument to be
// given a second time, so the definition names the parameter alone.
auto WorldMap::RescanGDPoints(Ref<World> world ) -> void { PENDING("WorldMap::RescanGDPoints"); }
auto WorldMap::RescanSpawnersList() -> void { PENDING("WorldMap::RescanSpawnersList"); }
auto WorldMap::OnUsedSpawner(Ref<MobSpawner> spawner) -> void { PENDING("WorldMap::OnUsedSpawner"); }
auto WorldMap::OnNewDropItem(const ItemPtr& drop_item) -> void { PENDING("WorldMap::OnNewDropItem"); }
auto WorldMap::OnDropItemRemoved(const ItemPtr& drop_item) -> void { PENDING("WorldMap::OnDropItemRemoved"); }
auto WorldMap::RescanDropItemsList() -> void { PENDING("WorldMap::RescanDropItemsList"); }
// The save comes by a reference that could be written to, but only the method's name is passed on,
// so its contents stay as they were.
auto WorldMap::ToGameSave(GameSave& save) -> void { PENDING("WorldMap::ToGameSave"); }
auto WorldMap::FromGameSave(const GameSave& save) -> void { PENDING("WorldMap::FromGameSave"); }
auto WorldMap::RestoreBubbles() -> void { PENDING("WorldMap::RestoreBubbles"); }
auto WorldMap::DeserializeAllLinkedWorkers() -> void { PENDING("WorldMap::DeserializeAllLinkedWorkers"); }
auto WorldMap::FillVendorsList() -> void { PENDING("WorldMap::FillVendorsList"); }
auto WorldMap::AddVendor(const Shared<Vendor>& new_vendor) -> void { PENDING("WorldMap::AddVendor"); }
auto WorldMap::VendorsTradeWithBank() -> void { PENDING("WorldMap::VendorsTradeWithBank"); }
// The braces make an empty Ref, so a caller has to test the result before using it. The delegate
// is not called.
auto WorldMap::GetWorldGameObjectByComparator(const DoesWGOFitDelegate& dlg) -> Ref<WorldGameObject> { PENDING("WorldMap::GetWorldGameObjectByComparator"); return {}; }
auto WorldMap::GetWorldGameObjectByCustomTag(const std::string& custom_tag, bool ignore_not_found_error ) -> Ref<WorldGameObject> { PENDING("WorldMap::GetWorldGameObjectByCustomTag"); return {}; }
auto WorldMap::GetWorldGameObjectByName(const std::string& name, bool ignore_not_found_error ) -> Ref<WorldGameObject> { PENDING("WorldMap::GetWorldGameObjectByName"); return {}; }
// An empty list, with dlg never called. FindWGOs searches through this overload: given the ids a
// and b it asks twice, gets nothing both times, and ends with its warning and std::nullopt.
auto WorldMap::GetWorldGameObjectsByComparator(const DoesWGOFitDelegate& dlg) -> Objects { PENDING("WorldMap::GetWorldGameObjectsByComparator"); return {}; }
// The same braces mean something else here: an optional that holds no list, not one that holds an
// empty list. Test it before dereferencing. The flag has no default, so a call with the delegate
// alone picks the overload above.
auto WorldMap::GetWorldGameObjectsByComparator(const DoesWGOFitDelegate& dlg, bool log_if_not_found) -> std::optional<Objects> { PENDING("WorldMap::GetWorldGameObjectsByComparator"); return {}; }
auto WorldMap::GetWorldGameObjectsByCustomTag(const std::string& custom_tag) -> Objects { PENDING("WorldMap::GetWorldGameObjectsByCustomTag"); return {}; }
auto WorldMap::GetWorldGameObjectsByCustomTag(const std::string& custom_tag, bool log_if_not_found) -> std::optional<Objects> { PENDING("WorldMap::GetWorldGameObjectsByCustomTag"); return {}; }
auto WorldMap::GetWorldGameObjectByObjId(const std::string& obj_id, bool ignore_not_found_error ) -> Ref<WorldGameObject> { PENDING("WorldMap::GetWorldGameObjectByObjId"); return {}; }
// DoesWGOOnCoordsExist runs any_of over this list, and any_of over an empty range is false.
auto WorldMap::GetWorldGameObjectsByObjId(const std::string& obj_id) -> Objects { PENDING("WorldMap::GetWorldGameObjectsByObjId"); return {}; }
auto WorldMap::GetWorldGameObjectsByObjId(const std::vector<std::string>& obj_ids) -> Objects { PENDING("WorldMap::GetWorldGameObjectsByObjId"); return {}; }
auto WorldMap::GetWorldGameObjectByUniqueId(std::int64_t instance_id, bool log_if_null ) -> Ref<WorldGameObject> { PENDING("WorldMap::GetWorldGameObjectByUniqueId"); return {}; }
auto WorldMap::GetNPCsByComparator(const DoesWGOFitDelegate& dlg, bool ignore_not_found_error ) -> Objects { PENDING("WorldMap::GetNPCsByComparator"); return {}; }
auto WorldMap::GetNPCByObjID(const std::string& npc_obj_id, bool ignore_not_found_error ) -> Ref<WorldGameObject> { PENDING("WorldMap::GetNPCByObjID"); return {}; }
auto WorldMap::GetGDPointByGDTag(const std::string& tag, bool log_if_null , bool skip_disabled ) -> Ref<GDPoint> { PENDING("WorldMap::GetGDPointByGDTag"); return {}; }
// The elements are scene objects, not GDPoint as in the single search above, so a caller that
// wants the point itself must fetch the component.
auto WorldMap::GetGDPointsByGDTag(const std::string& tag) -> std::vector<Ref<engine::SceneObject>> { PENDING("WorldMap::GetGDPointsByGDTag"); return {}; }
auto WorldMap::GetGDPointByName(const std::string& name, bool log_if_null ) -> Ref<GDPoint> { PENDING("WorldMap::GetGDPointByName"); return {}; }
auto WorldMap::GetGDPointsByName(const std::string& name) -> std::vector<Ref<engine::SceneObject>> { PENDING("WorldMap::GetGDPointsByName"); return {}; }
auto WorldMap::GetMobSpawnersByCustomTag(const std::string& c_tag) -> std::vector<Ref<MobSpawner>> { PENDING("WorldMap::GetMobSpawnersByCustomTag"); return {}; }
auto WorldMap::GetSpawnerByCoords(glm::vec2 pos) -> Ref<MobSpawner> { PENDING("WorldMap::GetSpawnerByCoords"); return {}; }
// The braces give the enum's value 0, whether or not an enumerator has that number. Because the
// header declares the enum with int as its underlying type, it can be returned by value without
// its list of enumerators.
auto WorldMap::GetGroundType(glm::vec2 point) -> GroudType { PENDING("WorldMap::GetGroundType"); return {}; }
auto WorldMap::GetChurchPulpit() -> Ref<ChurchPulpit> { PENDING("WorldMap::GetChurchPulpit"); return {}; }
// The number of arguments tells the two overloads apart: three or fewer come here, four go to the
// one with a tag.
auto WorldMap::SpawnWGO(Ref<engine::SceneObject> parent, const std::string& obj_id, std::optional<glm::vec3> pos ) -> Ref<WorldGameObject> { PENDING("WorldMap::SpawnWGO"); return {}; }
auto WorldMap::SpawnWGO(Ref<engine::SceneObject> root, const std::string& obj_id, glm::vec2 coords, const std::string& custom_tag) -> Ref<WorldGameObject> { PENDING("WorldMap::SpawnWGO"); return {}; }
auto WorldMap::SpawnWSO(Ref<engine::SceneObject> parent, const std::string& obj_id, std::optional<glm::vec2> pos ) -> Ref<WorldSimpleObject> { PENDING("WorldMap::SpawnWSO"); return {}; }
auto WorldMap::ActivateGameObject(Ref<engine::SceneObject> go) -> void { PENDING("WorldMap::ActivateGameObject"); }
// No list at all, the form in which this method reports that nothing was found.
auto WorldMap::FindWGOs(const std::vector<std::string>& possible_ids, glm::vec2 coords, const std::string& custom_tag) -> std::optional<Objects> { PENDING("WorldMap::FindWGOs"); return {}; }
// For a bool the braces mean false, the answer for no object found.
auto WorldMap::DeleteWGO(const std::vector<std::string>& possible_ids, glm::vec2 coords, const std::string& custom_tag) -> bool { PENDING("WorldMap::DeleteWGO"); return {}; }
auto WorldMap::MoveWGO(const std::vector<std::string>& possible_ids, glm::vec2 coords, const std::string& custom_tag, glm::vec2 new_coords) -> bool { PENDING("WorldMap::MoveWGO"); return {}; }
auto WorldMap::DoesWGOOnCoordsExist(const std::string& obj_id, glm::vec2 coords_vector2) -> bool { PENDING("WorldMap::DoesWGOOnCoordsExist"); return {}; }
