// What is declared and not built yet.
// clang-format off
#include "environment/weather_preset.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The members below are also defined in weather_preset.cpp, and a program may hold one definition
// of each, so a build links either that file or this one.
TYPE(WeatherPresetAtom);
TYPE(WeatherPreset);
TYPE(SmartWeatherSettingsAtom);
TYPE(SmartWeatherSettings);
// The return gives the function a value of its type; if control gets past PENDING, the caller
// receives 0.
auto WeatherPresetAtom::t_atk() const -> float { PENDING("WeatherPresetAtom::t_atk"); return {}; }
auto WeatherPresetAtom::ToString() const -> std::string { PENDING("WeatherPresetAtom::ToString"); return {}; }
auto WeatherPreset::GetPreset(const std::string& name) -> Shared<WeatherPreset> { PENDING("WeatherPreset::GetPreset"); return {}; }
auto WeatherPreset::ToString() const -> std::string { PENDING("WeatherPreset::ToString"); return {}; }
auto SmartWeatherSettings::GetSettingsPreset(const std::string& name) -> Shared<SmartWeatherSettings> { PENDING("SmartWeatherSettings::GetSettingsPreset"); return {}; }
auto SmartWeatherSettings::GetWeatherPreset() const -> Shared<WeatherPreset> { PENDING("SmartWeatherSettings::GetWeatherPreset"); return {}; }
auto SmartWeatherEngine::UpdateWeather() -> void { PENDING("SmartWeatherEngine::UpdateWeather"); }
// An empty vector is also the result for a preset without atoms in weather_preset.cpp, so it does
// not tell a caller which case it has.
auto NatureWeatherState_OLD::GetStatesFromPreset(float start_time, const WeatherPreset& preset) -> std::vector<NatureWeatherState_OLD> { PENDING("NatureWeatherState_OLD::GetStatesFromPreset"); return {}; }
