#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/resources/asset.h"

namespace engine {
class Texture;
}

class WeatherPreset;

enum class WeatherType : int { Rain, Fog, Wind, LUT };
ENUM(WeatherType, Rain, Fog, Wind, LUT);

// A weather that comes, stays until it is called off and goes. Times are in days of the game.
struct SwitchableWeatherState {
    std::string preset_name;
    bool do_dec_now = false;         // it was called off while it was still coming
    float start_removing_time = -1;  // up to 1: it is not called off
    float t_dec = 0;
    float t_start = 0;
    float t_atk = 0;
    WeatherType type = WeatherType::Rain;
    float value = 0;
    engine::Shared<engine::Texture> lut_texture;  // not saved: the preset knows it

    // One for each of its atoms.
    static std::vector<SwitchableWeatherState> GetStatesFromPreset(float start_time,
                                                                   const WeatherPreset& preset);
    // Whether its end is set and still to come.
    bool HasRemoveCommand() const;
    std::string ToString() const;

    FIELDS(SwitchableWeatherState, preset_name, do_dec_now, start_removing_time, t_dec, t_start, t_atk, type,
           value)
};

// A weather that stays for a given time.
struct ForcedWeatherState {
    float t_flat = 0;
    float t_dec = 0;
    float t_start = 0;
    float t_atk = 0;
    WeatherType type = WeatherType::Rain;
    float value = 0;
    engine::Shared<engine::Texture> lut_texture;  // not saved

    FIELDS(ForcedWeatherState, t_flat, t_dec, t_start, t_atk, type, value)
};

// A share of the colour grading. Saves keep the name of the texture.
struct LUTAtom {
    engine::Shared<engine::Texture> lut_texture;
    std::string lut_name;
    float value = 0;
    FIELDS(LUTAtom, lut_texture, lut_name, value)
};

// How strong one kind of weather is, and where it is heading.
struct SerializedWeatherState {
    std::string name;
    float controller_value = 0;
    float value = 0;
    float forced_value = 0;
    float nature_value = 0;
    float cur_amount = 0;
    float speed = 0;
    float max = 0;
    WeatherType type = WeatherType::Rain;
    bool enabled = false;
    bool previously_enabled = false;
    FIELDS(SerializedWeatherState, name, controller_value, value, forced_value, nature_value, cur_amount,
           speed, max, type, enabled, previously_enabled)
};

// The weather, inside and outside.
class EnvironmentEngineData {
public:
    enum class State : int { RealTime, Inside };

    State state = State::RealTime;
    State prev_state = State::RealTime;
    std::vector<SwitchableWeatherState> nature_weather_line;
    std::vector<SwitchableWeatherState> local_weather_line;
    std::vector<ForcedWeatherState> forced_weather_line;
    std::vector<LUTAtom> lut_line;
    std::vector<SerializedWeatherState> serialized_states;

    FIELDS(EnvironmentEngineData, state, prev_state, nature_weather_line, local_weather_line,
           forced_weather_line, lut_line, serialized_states)
};
ENUM(EnvironmentEngineData::State, RealTime, Inside);
