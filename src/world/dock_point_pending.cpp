// What is declared and not built yet.
// clang-format off
#include "world/dock_point.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "characters/base_character_component.h"
#include "crafting/craft_component.h"
#include "world/world_game_object.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Both classes have their FIELDS in the header; these two lines are the counterpart for each.
TYPE(DockPoint);
TYPE(DockPointMarker);
auto DockPoint::StartDocks(Ref<WorldGameObject> parent) -> void { PENDING("DockPoint::StartDocks"); }
auto DockPoint::Reset(bool shouldnt_be_used_now) -> void { PENDING("DockPoint::Reset"); }
// An empty Ref, so whoever asks for the parent has to test it before use.
auto DockPoint::parent_wgo() const -> Ref<WorldGameObject> { PENDING("DockPoint::parent_wgo"); return {}; }
// Empty as well; it doesn't go through the parent to find out.
auto DockPoint::craft() const -> Ref<CraftComponent> { PENDING("DockPoint::craft"); return {}; }
auto DockPoint::ReFindActionDir() -> void { PENDING("DockPoint::ReFindActionDir"); }
// The value of Direction that stands for zero, whatever action_dir holds and however the object is
// mirrored.
auto DockPoint::GetActionDir() const -> Direction { PENDING("DockPoint::GetActionDir"); return {}; }
// False reads as "nothing stands in the way", for any radius.
auto DockPoint::IsUnreachable(float player_radius) const -> bool { PENDING("DockPoint::IsUnreachable"); return {}; }
auto DockPoint::GetDropPos() const -> glm::vec3 { PENDING("DockPoint::GetDropPos"); return {}; }
auto DockPoint::SetTarget(Ref<BaseCharacterComponent> target) -> void { PENDING("DockPoint::SetTarget"); }
// Returns 0 and leaves the stored distance alone, so a result of 0 doesn't mean that the character
// has arrived.
auto DockPoint::CalcDistToTarget(Ref<BaseCharacterComponent> target ) -> float { PENDING("DockPoint::CalcDistToTarget"); return {}; }
auto DockPoint::CheckIfReached() -> void { PENDING("DockPoint::CheckIfReached"); }
// 0 means equal, so sorting by this puts no spot before another.
auto DockPoint::CompareTo(const DockPoint& other) const -> int { PENDING("DockPoint::CompareTo"); return {}; }
// Gives an empty Ref for each direction and throws for none.
auto DockPointMarker::GetMarker(Direction dir) const -> Ref<engine::SceneObject> { PENDING("DockPointMarker::GetMarker"); return {}; }
