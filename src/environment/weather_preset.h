#pragma once

#include <string>
#include <vector>

#include "engine/render/texture.h"
#include "environment/environment_engine_data.h"
#include "foundation/text/engine_words.h"

// What a weather asks of one channel, or a colour table that it lays over the picture.
struct WeatherPresetAtom {
    WeatherType type = WeatherType::Rain;
    Shared<engine::Texture> lut_texture;
    float value = 0;
    float t_atk_in_secs = 0;  // until it is there in full

    float t_atk() const;  // in days
    std::string ToString() const;

    FIELDS(WeatherPresetAtom, type, lut_texture, value, t_atk_in_secs)
};

// A weather, from data/Weather. Without atoms it is a clear sky.
class WeatherPreset : public engine::Asset {
public:
    std::vector<WeatherPresetAtom> preset_atoms;

    const std::string& preset_name() const { return name; }
    // None, with an error, when there is none.
    static Shared<WeatherPreset> GetPreset(const std::string& name);
    std::string ToString() const;

    FIELDS(WeatherPreset, preset_atoms)
};

struct SmartWeatherSettingsAtom {
    Shared<WeatherPreset> weather_preset;
    float weight = 0;

    FIELDS(SmartWeatherSettingsAtom, weather_preset, weight)
};

// The weathers that a phase of the day may bring, from data/Weather/Settings.
class SmartWeatherSettings : public engine::Asset {
public:
    std::vector<SmartWeatherSettingsAtom> weather_settings;

    static Shared<SmartWeatherSettings> GetSettingsPreset(const std::string& name);
    // One of them by their weights; none, with an error, when there is nothing to choose from.
    Shared<WeatherPreset> GetWeatherPreset() const;

    FIELDS(SmartWeatherSettings, weather_settings)
};

// Nature: at midnight it chooses a weather for each of the four phases of the new day.
class SmartWeatherEngine {
public:
    static void UpdateWeather();
};

// The entry of an earlier kind of line. It only says what a preset would bring.
struct NatureWeatherState_OLD : SwitchableWeatherState {
    float v_zero = 0;
    bool was_activated = false;

    static std::vector<NatureWeatherState_OLD> GetStatesFromPreset(float start_time,
                                                                   const WeatherPreset& preset);
};
