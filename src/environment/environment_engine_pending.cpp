// What is declared and not built yet.
// clang-format off
#include "environment/environment_engine.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// A program may hold only one definition of a method that is not inline. Init and the others that
// environment_engine.cpp also defines can therefore not be linked from both files at once.
auto EnvironmentEngine::Init() -> void { PENDING("EnvironmentEngine::Init"); }
auto EnvironmentEngine::ResetStates() -> void { PENDING("EnvironmentEngine::ResetStates"); }
auto EnvironmentEngine::PrepareForSave() -> void { PENDING("EnvironmentEngine::PrepareForSave"); }
auto EnvironmentEngine::DeserializeData(const Shared<EnvironmentEngineData>& loaded_data) -> void { PENDING("EnvironmentEngine::DeserializeData"); }
// The braces give false, which to a caller means that the clock runs.
auto EnvironmentEngine::IsTimeStopped() const -> bool { PENDING("EnvironmentEngine::IsTimeStopped"); return {}; }
auto EnvironmentEngine::EnableTime(bool enable) -> void { PENDING("EnvironmentEngine::EnableTime"); }
// Static in the header, so it has no object of its own and would have to reach the engine through
// me.
auto EnvironmentEngine::SetTime(float t) -> void { PENDING("EnvironmentEngine::SetTime"); }
auto EnvironmentEngine::SetEngineGlobalState(State state) -> void { PENDING("EnvironmentEngine::SetEngineGlobalState"); }
auto EnvironmentEngine::ApplyEnvironmentPreset(Shared<EnvironmentPreset> preset) -> void { PENDING("EnvironmentEngine::ApplyEnvironmentPreset"); }
auto EnvironmentEngine::UpdateCurEnvironmentPreset() -> void { PENDING("EnvironmentEngine::UpdateCurEnvironmentPreset"); }
auto EnvironmentEngine::ChangeEnvironment(const std::string& teleport_tag) -> void { PENDING("EnvironmentEngine::ChangeEnvironment"); }
auto EnvironmentEngine::AddNatureWeatherState(const SwitchableWeatherState& state) -> void { PENDING("EnvironmentEngine::AddNatureWeatherState"); }
auto EnvironmentEngine::AddLocalWeatherState(const SwitchableWeatherState& state) -> void { PENDING("EnvironmentEngine::AddLocalWeatherState"); }
auto EnvironmentEngine::AddForcedWeatherState(const ForcedWeatherState& state) -> void { PENDING("EnvironmentEngine::AddForcedWeatherState"); }
// False tells the caller that no entry of the preset took the command; the same holds for the
// local line below.
auto EnvironmentEngine::TryRemoveNatureWeatherState(const std::string& preset_name, float start_removing_time, float dec_time) -> bool { PENDING("EnvironmentEngine::TryRemoveNatureWeatherState"); return {}; }
auto EnvironmentEngine::TryRemoveLocalWeatherState(const std::string& preset_name, float start_removing_time, float dec_time) -> bool { PENDING("EnvironmentEngine::TryRemoveLocalWeatherState"); return {}; }
// An empty list reads as nature having no preset that still lacks an end.
auto EnvironmentEngine::FindNatureWithoutRemoves() const -> std::vector<std::string> { PENDING("EnvironmentEngine::FindNatureWithoutRemoves"); return {}; }
// The braces make an empty Ref. Callers have to expect that anyway, since the header gives colour
// tables no channel.
auto EnvironmentEngine::FindStateByType(WeatherType type) const -> Ref<SmartWeatherState> { PENDING("EnvironmentEngine::FindStateByType"); return {}; }
auto EnvironmentEngine::SetWeatherEnabled(bool enabled) -> void { PENDING("EnvironmentEngine::SetWeatherEnabled"); }
auto EnvironmentEngine::UpdateWeather() -> void { PENDING("EnvironmentEngine::UpdateWeather"); }
// Awake and Update override virtual methods, so the class needs bodies for them to link, even
// without a direct call.
auto EnvironmentEngine::Awake() -> void { PENDING("EnvironmentEngine::Awake"); }
auto EnvironmentEngine::Update() -> void { PENDING("EnvironmentEngine::Update"); }
// Private, and in environment_engine.cpp called from Update alone, when the clock passes 1.
auto EnvironmentEngine::OnEndOfDay() -> void { PENDING("EnvironmentEngine::OnEndOfDay"); }
