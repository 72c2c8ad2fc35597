// What is declared and not built yet.
// clang-format off
#include "map/floating_world_game_object.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(FlowGridCell);
TYPE(FloatingWorldGameObject);
// The program may hold a single definition of each of these functions, so a body written in
// another source file has to replace the one here in the same step, or the link fails on the
// double. The empty braces give an empty Ref, which a caller has to test before use.
auto FlowGridCell::Create(Ref<engine::SceneObject> parent_tr, glm::vec2 pos, int grid_scale_divider, CellType cell_type) -> Ref<FlowGridCell> { PENDING("FlowGridCell::Create"); return {}; }
auto FlowGridCell::SetRedColorState(bool is_red_color) -> void { PENDING("FlowGridCell::SetRedColorState"); }
// For a bool the empty braces mean false, so when control gets past PENDING the cell counts as
// outside the zone.
auto FlowGridCell::IsInsideWorldZone(const std::string& zone_id, const std::string& sub_zone_id) const -> bool { PENDING("FlowGridCell::IsInsideWorldZone"); return {}; }
// False here reads as a place that is taken, not as a free one.
auto FlowGridCell::IsPlaceAvailable(const std::string& build_zone_id) const -> bool { PENDING("FlowGridCell::IsPlaceAvailable"); return {}; }
// The braces give (0, 0, 0), which looks just like a real position at the origin. IsFloating() is
// what tells the two apart.
auto FloatingWorldGameObject::cur_floating_pos() -> glm::vec3 { PENDING("FloatingWorldGameObject::cur_floating_pos"); return {}; }
auto FloatingWorldGameObject::CreateFloatingWorldObjectById(const std::string& obj_id) -> Ref<FloatingWorldGameObject> { PENDING("FloatingWorldGameObject::CreateFloatingWorldObjectById"); return {}; }
auto FloatingWorldGameObject::CreateFloatingObject(Ref<WorldGameObject> prefab) -> Ref<FloatingWorldGameObject> { PENDING("FloatingWorldGameObject::CreateFloatingObject"); return {}; }
// The default false for leave_on_scene stands in the class alone; C++ does not let the definition
// repeat it. The same goes for the other defaults below.
auto FloatingWorldGameObject::StopCurrentFloating(bool leave_on_scene ) -> void { PENDING("FloatingWorldGameObject::StopCurrentFloating"); }
auto FloatingWorldGameObject::MoveCurrentFloatingObject(glm::vec2 pos, bool is_global_pos , std::optional<glm::vec2> direction_shift ) -> void { PENDING("FloatingWorldGameObject::MoveCurrentFloatingObject"); }
auto FloatingWorldGameObject::MoveCurrentByDir(glm::vec2 dir) -> void { PENDING("FloatingWorldGameObject::MoveCurrentByDir"); }
auto FloatingWorldGameObject::IsObjectRotatable() -> bool { PENDING("FloatingWorldGameObject::IsObjectRotatable"); return {}; }
auto FloatingWorldGameObject::RotateCurrentFloatingObject(bool rotate_right ) -> void { PENDING("FloatingWorldGameObject::RotateCurrentFloatingObject"); }
auto FloatingWorldGameObject::GetWGOUnderFloatingCursor() -> Ref<WorldGameObject> { PENDING("FloatingWorldGameObject::GetWGOUnderFloatingCursor"); return {}; }
auto FloatingWorldGameObject::UpdateObjSize() -> void { PENDING("FloatingWorldGameObject::UpdateObjSize"); }
auto FloatingWorldGameObject::RecalculateObjectMask() -> void { PENDING("FloatingWorldGameObject::RecalculateObjectMask"); }
auto FloatingWorldGameObject::EnableAllColliders(bool enable ) -> void { PENDING("FloatingWorldGameObject::EnableAllColliders"); }
// Being virtual, this needs a body even if nobody calls it by name, since the table of virtual
// functions refers to it.
auto FloatingWorldGameObject::Update() -> void { PENDING("FloatingWorldGameObject::Update"); }
auto FloatingWorldGameObject::DrawFlowGrid() -> void { PENDING("FloatingWorldGameObject::DrawFlowGrid"); }
auto FloatingWorldGameObject::DestroyFlowGridCells() -> void { PENDING("FloatingWorldGameObject::DestroyFlowGridCells"); }
auto FloatingWorldGameObject::OnPlaceChanged() -> void { PENDING("FloatingWorldGameObject::OnPlaceChanged"); }
auto FloatingWorldGameObject::RecalculateAvailability() -> void { PENDING("FloatingWorldGameObject::RecalculateAvailability"); }
auto FloatingWorldGameObject::UpdateGridColor() -> void { PENDING("FloatingWorldGameObject::UpdateGridColor"); }
auto FloatingWorldGameObject::Settle() -> void { PENDING("FloatingWorldGameObject::Settle"); }
// The span is passed by value, which copies a pointer and a length. The colliders stay with the
// caller and have to outlive the call.
auto GridUnderMovingObj::DoesObjectStandsOnPoint(std::span<engine::Collider* const> obj_colliders, glm::vec2 pos, int x, int y) -> bool { PENDING("GridUnderMovingObj::DoesObjectStandsOnPoint"); return {}; }
