// What is declared and not built yet.
// clang-format off
#include "world/animator_sync.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(SerializableAnimatorParameter);
TYPE(SerializableAnimatorParameters);
TYPE(CustomNetworkAnimatorSync);
// Adds no entries; the members keep whatever their own initialisers give them.
SerializableAnimatorParameters::SerializableAnimatorParameters() {}
auto SerializableAnimatorParameters::HasParameter(std::string_view name) const -> bool { PENDING("SerializableAnimatorParameters::HasParameter"); return {}; }
// Empty braces give 0 here, which a caller can't tell from a parameter whose value is 0.
// HasParameter gives no help, as its own fallback is false for whatever name is asked.
auto SerializableAnimatorParameters::GetParameterFloat(std::string_view name) const -> float { PENDING("SerializableAnimatorParameters::GetParameterFloat"); return {}; }
// The fallback is an empty string, which is not a valid JSON text, so it can't go straight to a
// parser.
auto SerializableAnimatorParameters::ToJson() const -> std::string { PENDING("SerializableAnimatorParameters::ToJson"); return {}; }
// A reference needs an object to refer to and empty braces offer none, so this path ends in a
// throw instead of a default value.
auto SerializableAnimatorParameters::Entry(std::string_view name, int kind) -> SerializableAnimatorParameter& { PENDING("SerializableAnimatorParameters::Entry"); throw std::logic_error("not built yet"); }
auto CustomNetworkAnimatorSync::InitAnimator(engine::SceneObject& go) -> CustomNetworkAnimatorSync& { PENDING("CustomNetworkAnimatorSync::InitAnimator"); throw std::logic_error("not built yet"); }
auto CustomNetworkAnimatorSync::Init(engine::SceneObject& go) -> void { PENDING("CustomNetworkAnimatorSync::Init"); }
// The value is not stored by this setter, nor by SetBool and SetFloat. GetInteger after SetInteger
// with 5 therefore falls back to 0, not 5.
auto CustomNetworkAnimatorSync::SetInteger(std::string_view param, int v) -> void { PENDING("CustomNetworkAnimatorSync::SetInteger"); }
auto CustomNetworkAnimatorSync::SetBool(std::string_view param, bool v) -> void { PENDING("CustomNetworkAnimatorSync::SetBool"); }
auto CustomNetworkAnimatorSync::SetFloat(std::string_view param, float v) -> void { PENDING("CustomNetworkAnimatorSync::SetFloat"); }
auto CustomNetworkAnimatorSync::SetTrigger(std::string_view param) -> void { PENDING("CustomNetworkAnimatorSync::SetTrigger"); }
auto CustomNetworkAnimatorSync::ResetTrigger(std::string_view param) -> void { PENDING("CustomNetworkAnimatorSync::ResetTrigger"); }
auto CustomNetworkAnimatorSync::GetInteger(std::string_view param) const -> int { PENDING("CustomNetworkAnimatorSync::GetInteger"); return {}; }
auto CustomNetworkAnimatorSync::GetBool(std::string_view param) const -> bool { PENDING("CustomNetworkAnimatorSync::GetBool"); return {}; }
auto CustomNetworkAnimatorSync::ParamExists(std::string_view param_name) const -> bool { PENDING("CustomNetworkAnimatorSync::ParamExists"); return {}; }
// Returning empty braces would bind the reference to a temporary vector that is gone when the
// caller reads it, hence the throw.
auto CustomNetworkAnimatorSync::parameters() const -> const std::vector<engine::AnimatorParameter>& { PENDING("CustomNetworkAnimatorSync::parameters"); throw std::logic_error("not built yet"); }
auto CustomNetworkAnimatorSync::DeserializeFromSavedState(const std::string& json) -> void { PENDING("CustomNetworkAnimatorSync::DeserializeFromSavedState"); }
// The state comes in by a reference that could be written to, but this body leaves it as it was.
auto CustomNetworkAnimatorSync::DeserializeState(SerializableAnimatorParameters& state) -> void { PENDING("CustomNetworkAnimatorSync::DeserializeState"); }
auto CustomNetworkAnimatorSync::OnEnable() -> void { PENDING("CustomNetworkAnimatorSync::OnEnable"); }
