// What is declared and not built yet.
// clang-format off
#include "map/build_grid.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(BuildGrid);
// Both overloads hand over the same name, so PENDING cannot tell from it which of the two was
// called.
auto BuildGrid::IsCellBusy(glm::vec2 pos) -> bool { PENDING("BuildGrid::IsCellBusy"); return {}; }
auto BuildGrid::IsCellBusy(glm::vec2 pos, std::span<engine::Collider* const> target_colliders) -> bool { PENDING("BuildGrid::IsCellBusy"); return {}; }
auto BuildGrid::SkipCollider(const engine::Collider& collider, Ref<WorldGameObject> owner ) -> bool { PENDING("BuildGrid::SkipCollider"); return {}; }
auto BuildGrid::WGOHasBuildCollider(Ref<WorldGameObject> wgo) -> bool { PENDING("BuildGrid::WGOHasBuildCollider"); return {}; }
auto BuildGrid::CountedColliders(WorldGameObject& wgo) -> Colliders { PENDING("BuildGrid::CountedColliders"); return {}; }
auto BuildGrid::CellsOf(WorldGameObject& wgo, glm::vec2 origin ) -> std::vector<glm::ivec2> { PENDING("BuildGrid::CellsOf"); return {}; }
auto BuildGrid::IsCellInZone(glm::vec2 pos, const std::string& zone_id, const std::string& sub_zone_id) -> bool { PENDING("BuildGrid::IsCellInZone"); return {}; }
// An empty Ref is an answer the callers in build mode expect: they test me() before they move the
// grid or touch the totem radii.
auto BuildGrid::me() -> Ref<BuildGrid> { PENDING("BuildGrid::me"); return {}; }
auto BuildGrid::ShowBuildGrid(bool show, bool ignore_repeating , const std::string& custom_sub_zone ) -> void { PENDING("BuildGrid::ShowBuildGrid"); }
auto BuildGrid::ReshowBuildGrid() -> void { PENDING("BuildGrid::ReshowBuildGrid"); }
auto BuildGrid::GetCurrentSubZoneID() -> std::string { PENDING("BuildGrid::GetCurrentSubZoneID"); return {}; }
auto BuildGrid::Show(bool show) -> void { PENDING("BuildGrid::Show"); }
auto BuildGrid::RefreshGrid() -> void { PENDING("BuildGrid::RefreshGrid"); }
auto BuildGrid::MoveBuildGridTo(glm::vec2 pos) -> void { PENDING("BuildGrid::MoveBuildGridTo"); }
auto BuildGrid::RedrawTotemRadius(Ref<WorldGameObject> wobj, glm::vec2 center_offset, bool is_floating_object) -> void { PENDING("BuildGrid::RedrawTotemRadius"); }
auto BuildGrid::ClearPreviousTotemRadius(bool apply_colors) -> void { PENDING("BuildGrid::ClearPreviousTotemRadius"); }
auto BuildGrid::ValueAt(glm::vec2 pos) const -> float { PENDING("BuildGrid::ValueAt"); return {}; }
auto BuildGrid::Update() -> void { PENDING("BuildGrid::Update"); }
auto BuildGrid::Cell::value() const -> float { PENDING("Cell::value"); return {}; }
auto BuildGrid::CoverBusyCells(engine::CellGrid& cells) -> void { PENDING("BuildGrid::CoverBusyCells"); }
auto BuildGrid::CoverZoneCells(engine::CellGrid& cells, const std::string& zone_id, const std::string& sub_zone_id) -> void { PENDING("BuildGrid::CoverZoneCells"); }
// Gives (0, 0) for whatever pos, which a caller cannot tell from a real cell with that index.
auto BuildGrid::CellAt(glm::vec2 pos) const -> glm::ivec2 { PENDING("BuildGrid::CellAt"); return {}; }
auto BuildGrid::DrawExistingTotemRadiuses() -> void { PENDING("BuildGrid::DrawExistingTotemRadiuses"); }
auto BuildGrid::ColorizeTotemCell(int index, bool is_floating_object) -> void { PENDING("BuildGrid::ColorizeTotemCell"); }
auto BuildGrid::ApplyColors() -> void { PENDING("BuildGrid::ApplyColors"); }
auto BuildGrid::CacheMaterials() -> engine::Material* { PENDING("BuildGrid::CacheMaterials"); return {}; }
