// What is declared and not built yet.
// clang-format off
#include "map/world_zone.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto WorldZone::InitZonesSystem() -> void { PENDING("WorldZone::InitZonesSystem"); }
auto WorldZone::RecalculateAllZones() -> void { PENDING("WorldZone::RecalculateAllZones"); }
// The default for null_is_error stands only in the class, because C++ forbids giving a default
// argument again in the definition. The empty Ref means that no zone was found. PutInOtherZone
// tests for that and writes 0.
auto WorldZone::GetZoneByID(const std::string& zone_id, bool null_is_error ) -> Ref<WorldZone> { PENDING("WorldZone::GetZoneByID"); return {}; }
auto WorldZone::GetZoneOfPoint(glm::vec2 pos) -> Ref<WorldZone> { PENDING("WorldZone::GetZoneOfPoint"); return {}; }
auto WorldZone::GetZoneOfObject(Ref<WorldGameObject> wgo) -> Ref<WorldZone> { PENDING("WorldZone::GetZoneOfObject"); return {}; }
auto WorldZone::MarkZoneAsDirty(const std::string& zone_id) -> void { PENDING("WorldZone::MarkZoneAsDirty"); }
// An empty Def reads as a zone without a definition. GetTotalQuality then falls back to a plain
// sum, GetQualityString gives an empty text, RedrawQualities does nothing and GetDarkGraves gives
// no list.
auto WorldZone::definition() const -> Def<WorldZoneDefinition> { PENDING("WorldZone::definition"); return {}; }
auto WorldZone::center_tf() const -> Ref<engine::SceneObject> { PENDING("WorldZone::center_tf"); return {}; }
auto WorldZone::GetBounds() const -> engine::Rect { PENDING("WorldZone::GetBounds"); return {}; }
auto WorldZone::IsDisabled() const -> bool { PENDING("WorldZone::IsDisabled"); return {}; }
auto WorldZone::Init() -> void { PENDING("WorldZone::Init"); }
auto WorldZone::Recalculate() -> void { PENDING("WorldZone::Recalculate"); }
auto WorldZone::DoesObjectBelongToZone(Ref<WorldGameObject> wgo) -> bool { PENDING("WorldZone::DoesObjectBelongToZone"); return {}; }
auto WorldZone::PreRefreshZone() -> void { PENDING("WorldZone::PreRefreshZone"); }
auto WorldZone::PostRefreshZone() -> void { PENDING("WorldZone::PostRefreshZone"); }
auto WorldZone::OnPlayerEnter() -> void { PENDING("WorldZone::OnPlayerEnter"); }
auto WorldZone::OnPlayerExit() -> void { PENDING("WorldZone::OnPlayerExit"); }
// For an optional the empty braces are std::nullopt, not an empty list. Test the result before
// taking its value.
auto WorldZone::GetMultiInventory( const Objects& exceptions , PlayerMultiInventory player_mi , bool include_toolbelt ) const -> std::optional<std::vector<Shared<Inventory>>> { PENDING("WorldZone::GetMultiInventory"); return {}; }
// Both lists stay as the caller passed them: nothing leaves drop_list and cant_insert isn't
// overwritten.
auto WorldZone::PutToAllPossibleInventoriesSmart(std::vector<ItemPtr>& drop_list, std::vector<ItemPtr>& cant_insert) -> void { PENDING("WorldZone::PutToAllPossibleInventoriesSmart"); }
auto WorldZone::PutToAllPossibleInventories(std::vector<ItemPtr>& drop_list, std::vector<ItemPtr>& cant_insert) -> void { PENDING("WorldZone::PutToAllPossibleInventories"); }
auto WorldZone::GetTotalQuality() const -> float { PENDING("WorldZone::GetTotalQuality"); return {}; }
auto WorldZone::GetQualityString() const -> std::string { PENDING("WorldZone::GetQualityString"); return {}; }
auto WorldZone::RedrawQualities(std::optional<bool> show ) -> void { PENDING("WorldZone::RedrawQualities"); }
auto WorldZone::RecalculateTotems() -> void { PENDING("WorldZone::RecalculateTotems"); }
// This too is std::nullopt. GetTotalDarkPoints turns it into an empty list with value_or, so its
// sum is 0.
auto WorldZone::GetDarkGraves() const -> std::optional<Objects> { PENDING("WorldZone::GetDarkGraves"); return {}; }
auto WorldZone::GetTotalDarkPoints() const -> float { PENDING("WorldZone::GetTotalDarkPoints"); return {}; }
auto WorldZone::Contains(glm::vec2 pos) const -> bool { PENDING("WorldZone::Contains"); return {}; }
// Objects needs no WorldZone:: before it, because a trailing return type is looked up inside the
// class. With an empty list the loops over members don't run, and GetTotalQuality skips the
// division of an average.
auto WorldZone::Members() const -> Objects { PENDING("WorldZone::Members"); return {}; }
