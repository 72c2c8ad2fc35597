// What is declared and not built yet.
// clang-format off
#include "map/build_mode_logics.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Supplies placeholder bodies with the signatures of BuildModeLogics, private helpers included. As
// in the grid's counterpart, a body passes the method's name to PENDING and reads none of its
// arguments; where a result is due, an empty value follows. None of the members that tie the real
// steps together, such as the mode, the zone or the floating recipe, is read or changed, so the
// calls have no order to keep among themselves. A signature must match the class declaration
// exactly, const included, or it will not compile.
auto BuildModeLogics::SetCurrentBuildZone(const std::string& zone_id, const std::string& custom_sub_zone ) -> void { PENDING("BuildModeLogics::SetCurrentBuildZone"); }
// False is the refusing answer: a caller that asks before paying goes no further.
auto BuildModeLogics::CanBuild(const Def<CraftDefinition>& cd) const -> bool { PENDING("BuildModeLogics::CanBuild"); return {}; }
// The result is the point (0, 0, 0) whatever source_pos was, so a camera target set from it would
// land at the world's origin.
auto BuildModeLogics::GetFitCameraPos(glm::vec3 source_pos) const -> glm::vec3 { PENDING("BuildModeLogics::GetFitCameraPos"); return {}; }
auto BuildModeLogics::CraftBuilding(const Def<CraftDefinition>& craft) -> void { PENDING("BuildModeLogics::CraftBuilding"); }
auto BuildModeLogics::OnBuildCraftSelected(const Def<ObjectCraftDefinition>& cd, std::optional<glm::vec3> spawn_pos ) -> void { PENDING("BuildModeLogics::OnBuildCraftSelected"); }
auto BuildModeLogics::EnterBuildMode() -> void { PENDING("BuildModeLogics::EnterBuildMode"); }
auto BuildModeLogics::EnterRemoveMode() -> void { PENDING("BuildModeLogics::EnterRemoveMode"); }
auto BuildModeLogics::Update() -> void { PENDING("BuildModeLogics::Update"); }
auto BuildModeLogics::DoPlace() -> void { PENDING("BuildModeLogics::DoPlace"); }
auto BuildModeLogics::DoRemove() -> void { PENDING("BuildModeLogics::DoRemove"); }
auto BuildModeLogics::CancelPlacing() -> void { PENDING("BuildModeLogics::CancelPlacing"); }
auto BuildModeLogics::CancelRemoving() -> void { PENDING("BuildModeLogics::CancelRemoving"); }
// Static in the class, a word that may not be repeated on a definition outside it. The empty Def
// is also what a search without a match gives, so callers have to test it.
auto BuildModeLogics::GetObjectPutCraftDefinition(const std::string& obj_id) -> Def<ObjectCraftDefinition> { PENDING("BuildModeLogics::GetObjectPutCraftDefinition"); return {}; }
auto BuildModeLogics::GetObjectRemoveCraftDefinition(const std::string& obj_id) -> Def<ObjectCraftDefinition> { PENDING("BuildModeLogics::GetObjectRemoveCraftDefinition"); return {}; }
auto BuildModeLogics::ProcessRemovingCraft(Ref<WorldGameObject> wgo, float delta_time) -> void { PENDING("BuildModeLogics::ProcessRemovingCraft"); }
auto BuildModeLogics::FocusCameraOnBuildZone(const std::string& zone_id) -> void { PENDING("BuildModeLogics::FocusCameraOnBuildZone"); }
auto BuildModeLogics::CheckCameraZone() -> void { PENDING("BuildModeLogics::CheckCameraZone"); }
auto BuildModeLogics::MouseWasMoved() const -> bool { PENDING("BuildModeLogics::MouseWasMoved"); return {}; }
auto BuildModeLogics::ReadPointer() -> void { PENDING("BuildModeLogics::ReadPointer"); }
// False reads as "entered in an earlier frame", which lets a press through instead of holding it
// back.
auto BuildModeLogics::IsJustEntered() const -> bool { PENDING("BuildModeLogics::IsJustEntered"); return {}; }
auto BuildModeLogics::HasInteractionWithBuildModeButtons() const -> bool { PENDING("BuildModeLogics::HasInteractionWithBuildModeButtons"); return {}; }
auto BuildModeLogics::ProcessMovement() -> void { PENDING("BuildModeLogics::ProcessMovement"); }
auto BuildModeLogics::MoveObjectToMouse() -> void { PENDING("BuildModeLogics::MoveObjectToMouse"); }
auto BuildModeLogics::UpdateWhilePlacing() -> void { PENDING("BuildModeLogics::UpdateWhilePlacing"); }
auto BuildModeLogics::ShowEffectsAtNewPlace() -> void { PENDING("BuildModeLogics::ShowEffectsAtNewPlace"); }
auto BuildModeLogics::GoOnAfterPlacing(glm::vec2 placed_at) -> void { PENDING("BuildModeLogics::GoOnAfterPlacing"); }
auto BuildModeLogics::UpdateWhileRemoving() -> void { PENDING("BuildModeLogics::UpdateWhileRemoving"); }
auto BuildModeLogics::ShowRemovableObjects(WorldZone& zone) -> void { PENDING("BuildModeLogics::ShowRemovableObjects"); }
auto BuildModeLogics::CancelCurrentMode() -> void { PENDING("BuildModeLogics::CancelCurrentMode"); }
auto BuildModeLogics::RemoveMarksFromAllWGOs() -> void { PENDING("BuildModeLogics::RemoveMarksFromAllWGOs"); }
