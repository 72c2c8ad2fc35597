// What is declared and not built yet.
// clang-format off
#include "environment/leave_trail_component.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Neither argument is read here, so the members keep the header's defaults: zero positions, no
// dirt and the left foot first.
LeaveTrailComponent::LeaveTrailComponent(Ref<BaseCharacterComponent> ch, const std::string& preset_id) {}
auto LeaveTrailComponent::CustomUpdate() -> void { PENDING("LeaveTrailComponent::CustomUpdate"); }
// The empty braces give false, which by the header means that the feet were not wiped.
auto LeaveTrailComponent::SteppedOnANewSurface(GroudType ground_type) -> bool { PENDING("LeaveTrailComponent::SteppedOnANewSurface"); return {}; }
auto LeaveTrailComponent::LeaveTrail() -> void { PENDING("LeaveTrailComponent::LeaveTrail"); }
// The braces make an empty string, so a caller gets a valid text of length 0.
auto LeaveTrailComponent::GetDescriptionString() const -> std::string { PENDING("LeaveTrailComponent::GetDescriptionString"); return {}; }
auto LeaveTrailComponent::RemoveAllTrailsFromTheScene() -> void { PENDING("LeaveTrailComponent::RemoveAllTrailsFromTheScene"); }
auto LeaveTrailComponent::OnTrailObjectDestroyed(const TrailObject& o) -> void { PENDING("LeaveTrailComponent::OnTrailObjectDestroyed"); }
