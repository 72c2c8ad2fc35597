#pragma once

#include <string>
#include <vector>

#include "engine/core/per_run.h"
#include "engine/scene/component.h"
#include "environment/environment_engine_data.h"
#include "foundation/text/engine_words.h"

namespace engine {
class ColorGrading;
}

class EnvironmentPreset;
class LUTController;
class LUTMorpher;
class SmartWeatherState;
class TimeOfDay;
class WeatherState;

// Turns the days, knows whether the player is inside and in what light, and makes the weather of three lines
// that lie over each other: what nature plans, what scripts add for a place, and what they force for a while.
class EnvironmentEngine : public engine::Component {
public:
    using State = EnvironmentEngineData::State;

    static inline Ref<EnvironmentEngine> me;
    static inline engine::PerRun<bool> log_weather;
    // The light of the place, or none.
    static inline engine::PerRun<Shared<EnvironmentPreset>> cur_preset;

    Ref<TimeOfDay> time_of_day;
    std::vector<Ref<SmartWeatherState>> states;  // the channels: rain, fog, wind
    bool weather_is_forced = false;              // they then stay at their forced values
    Shared<EnvironmentEngineData> data = Shared<EnvironmentEngineData>::Make();
    Ref<LUTMorpher> lut;
    Ref<engine::ColorGrading> lut_effect_timeofday;

    // ---- A game begins, is saved and ends (environment_engine.cpp) ----

    void Init();
    void ResetStates();
    void PrepareForSave();
    void DeserializeData(const Shared<EnvironmentEngineData>& loaded_data);

    // ---- The clock. TimeOfDay shows it, or another hour while a script wants that. ----

    // From -1 over 0, noon, to 1; and as the share of the day that has passed.
    float clock() const { return _cur_time; }
    float clock_k() const { return (_cur_time + 1) * 0.5f; }
    // It also stands while the player has no control, or trades.
    bool IsTimeStopped() const;
    void EnableTime(bool enable);
    void DisableAutoTime() { _auto_adjust_time = false; }
    bool auto_adjust_time() const { return _auto_adjust_time; }
    // TimeOfDay learns of it when the clock next moves.
    static void SetTime(float t);

    // ---- Places ----

    void SetEngineGlobalState(State state);
    void ApplyEnvironmentPreset(Shared<EnvironmentPreset> preset);
    // Inside there is always a preset, and outside never the one of rooms.
    void UpdateCurEnvironmentPreset();
    // "tp_cellar_b" enters the light of "cellar", "tp_cellar_a" leaves it.
    void ChangeEnvironment(const std::string& teleport_tag);

    // ---- Weather (weather_lines.cpp). Times are days of the game. ----

    void AddNatureWeatherState(const SwitchableWeatherState& state);
    void AddLocalWeatherState(const SwitchableWeatherState& state);
    void AddForcedWeatherState(const ForcedWeatherState& state);
    // Whether some entry of this preset took the command.
    bool TryRemoveNatureWeatherState(const std::string& preset_name, float start_removing_time,
                                     float dec_time);
    bool TryRemoveLocalWeatherState(const std::string& preset_name, float start_removing_time,
                                    float dec_time);
    // The presets of nature whose end is not yet set.
    std::vector<std::string> FindNatureWithoutRemoves() const;
    // Colour tables have no channel.
    Ref<SmartWeatherState> FindStateByType(WeatherType type) const;
    void SetWeatherEnabled(bool enabled);
    void UpdateWeather();
    bool is_rainy() const { return _is_rainy; }

    void Awake() override;
    void Update() override;

private:
    void OnEndOfDay();

    std::vector<Ref<WeatherState>> _states;
    Ref<LUTController> _lut_controller;
    float _cur_time = 0.72f;
    bool _auto_adjust_time = true;
    bool _scene_forces_weather = false;
    bool _is_rainy = false;
    bool _lacks_inside_preset = false;  // said so since the player came in

    FIELDS(EnvironmentEngine, time_of_day, states, weather_is_forced, lut, lut_effect_timeofday)
};
