// What is declared and not built yet.
// clang-format off
#include "environment/environment_engine_data.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Empty braces make an empty vector here, so a caller's loop over the states simply does nothing.
auto SwitchableWeatherState::GetStatesFromPreset(float start_time, const WeatherPreset& preset) -> std::vector<SwitchableWeatherState> { PENDING("SwitchableWeatherState::GetStatesFromPreset"); return {}; }
// The braces mean false, which reads as an end that is not set or has passed.
auto SwitchableWeatherState::HasRemoveCommand() const -> bool { PENDING("SwitchableWeatherState::HasRemoveCommand"); return {}; }
auto SwitchableWeatherState::ToString() const -> std::string { PENDING("SwitchableWeatherState::ToString"); return {}; }
