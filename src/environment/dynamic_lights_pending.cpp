// What is declared and not built yet.
// clang-format off
#include "environment/dynamic_lights.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(DynamicSpritePreset);
TYPE(DynamicLight);
TYPE(GroundLight);
TYPE(DynamicLights);
// For a float the empty braces mean 0, and the return is there because a function with a result
// must return one on every path that reaches its end.
auto DynamicSpritePreset::EvaluateAlpha() const -> float { PENDING("DynamicSpritePreset::EvaluateAlpha"); return {}; }
auto DynamicLight::CustomUpdate() -> void { PENDING("DynamicLight::CustomUpdate"); }
auto DynamicLight::DoesLightBelongsToTheSameObjectAsShadow(const ObjectDynamicShadow& shadow) const -> bool { PENDING("DynamicLight::DoesLightBelongsToTheSameObjectAsShadow"); return {}; }
// Awake overrides a virtual method, so the class needs a body for it to link even if nobody calls
// it by name.
auto DynamicLight::Awake() -> void { PENDING("DynamicLight::Awake"); }
auto GroundLight::Awake() -> void { PENDING("GroundLight::Awake"); }
// Init and the methods below, up to OwnerOf, are static in the header. The definition may not
// repeat that word, so they must not use this.
auto DynamicLights::Init() -> void { PENDING("DynamicLights::Init"); }
auto DynamicLights::SearchForLightsInNewObject(engine::SceneObject& go) -> void { PENDING("DynamicLights::SearchForLightsInNewObject"); }
auto DynamicLights::SearchForLightsInDestroyedObject(engine::SceneObject& go) -> void { PENDING("DynamicLights::SearchForLightsInDestroyedObject"); }
auto DynamicLights::AdjustDefaultLightsIntensity(float k) -> void { PENDING("DynamicLights::AdjustDefaultLightsIntensity"); }
auto DynamicLights::AdjustGroundLightsIntensity(float k) -> void { PENDING("DynamicLights::AdjustGroundLightsIntensity"); }
auto DynamicLights::OwnerOf(const engine::SceneObject& object) -> std::int64_t { PENDING("DynamicLights::OwnerOf"); return {}; }
auto DynamicLights::Update() -> void { PENDING("DynamicLights::Update"); }
