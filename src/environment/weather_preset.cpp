/*
 * Turns weather presets into timed states and hands them to the environment engine. Presets and
 * settings are loaded by name through one helper that logs a failure and returns null, so a caller
 * has to test the result. The daily pass walks the four phases: for each it asks for the removal
 * of states that have none yet, loads the settings named after the phase, draws a preset by weight
 * and adds one state per atom. The game, its save and the environment engine must exist before
 * that pass runs.
 */
#include "environment/weather_preset.h"

#include "engine/core/random.h"
#include "engine/resources/resources.h"
#include "environment/environment_engine.h"
#include "environment/time_of_day.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"

using engine::Join;

TYPE(WeatherPresetAtom);
TYPE(WeatherPreset, engine::Asset);
TYPE(SmartWeatherSettingsAtom);
TYPE(SmartWeatherSettings, engine::Asset);

namespace {

// An empty name is refused before loading, because folder + name would then be the folder alone.
// The error text takes the type's name from T, so one helper serves both kinds of asset.
template <class T>
Shared<T> LoadNamed(const char* folder, const std::string& name) {
    if (name.empty()) {
        LogError("Preset name is empty!");
        return nullptr;
    }
    const auto found = engine::Resources::Load<T>(folder + name);
    if (!found) LogError("Failed to load ", T::Type().name, " ", folder, name, ".asset");
    return found;
}

}  // namespace

// Gives one state per atom in the preset's order, all with the same start_time. A preset without
// atoms gives an empty vector.
std::vector<SwitchableWeatherState> SwitchableWeatherState::GetStatesFromPreset(float start_time,
                                                                                const WeatherPreset& preset) {
    std::vector<SwitchableWeatherState> states;
    for (const WeatherPresetAtom& atom : preset.preset_atoms) {
        states.push_back({.preset_name = preset.name,
                          .t_start = start_time,
                          .t_atk = atom.t_atk(),
                          .type = atom.type,
                          .value = atom.value,
                          .lut_texture = atom.lut_texture});
    }
    return states;
}

// A start_removing_time equal to the current game time no longer counts: it has to lie ahead,
// unless do_dec_now is set.
bool SwitchableWeatherState::HasRemoveCommand() const {
    return do_dec_now || start_removing_time > MainGame::game_time();
}

std::string SwitchableWeatherState::ToString() const { return Join(type, "=", value, "(", t_atk, ")"); }

std::vector<NatureWeatherState_OLD> NatureWeatherState_OLD::GetStatesFromPreset(float start_time,
                                                                                const WeatherPreset& preset) {
    std::vector<NatureWeatherState_OLD> states;
    // Each state becomes the base part of an entry, while v_zero and was_activated keep their
    // defaults, 0 and false.
    for (const auto& state : SwitchableWeatherState::GetStatesFromPreset(start_time, preset)) {
        states.push_back({state});
    }
    return states;
}

float WeatherPresetAtom::t_atk() const { return TimeOfDay::FromSecondsToTimeK(t_atk_in_secs); }

std::string WeatherPresetAtom::ToString() const {
    return Join(type, "=", value, "(", t_atk_in_secs, " sec)");
}

Shared<WeatherPreset> WeatherPreset::GetPreset(const std::string& name) {
    return LoadNamed<WeatherPreset>("Weather/", name);
}

std::string WeatherPreset::ToString() const {
    std::string atoms;
    for (const WeatherPresetAtom& atom : preset_atoms) atoms += (atoms.empty() ? "" : ", ") + atom.ToString();
    return Join(name, " = {", atoms.empty() ? "NOTHING" : atoms, "}");
}

Shared<SmartWeatherSettings> SmartWeatherSettings::GetSettingsPreset(const std::string& name) {
    return LoadNamed<SmartWeatherSettings>("Weather/Settings/", name);
}

Shared<WeatherPreset> SmartWeatherSettings::GetWeatherPreset() const {
    if (weather_settings.empty()) {
        LogError("SmartWeatherPreset ", name, " is BROKEN!!!");
        return nullptr;
    }
    // A single entry is taken without a look at its weight, so even a weight of 0 will do here.
    if (weather_settings.size() == 1) return weather_settings[0].weather_preset;
    float sum = 0;
    for (const auto& choice : weather_settings) sum += choice.weight;
    // With weights 1 and 3 the sum is 4. A draw of 0.5 lies below the first running total, 1, and
    // takes the first entry; 2.5 lies below the second, 4, and takes the second.
    const float drawn = engine::RandomFloat(0, sum);
    float passed = 0;
    for (const auto& choice : weather_settings) {
        // An entry of weight 0 does not raise the running total, so the strict comparison passes
        // it over.
        if (drawn < (passed += choice.weight)) return choice.weather_preset;
    }
    LogError("Some weird stuff happen! [rand = ", drawn, "], [max = ", sum, "]");
    return nullptr;
}

void SmartWeatherEngine::UpdateWeather() {
    constexpr float GOING = TimeOfDay::FromSecondsToTimeK(10);
    constexpr std::pair<const char*, float> PHASES[] = {{"night", TimeOfDay::NIGHT},
                                                        {"morning", TimeOfDay::MORNING},
                                                        {"day", TimeOfDay::DAYTIME},
                                                        {"evening", TimeOfDay::EVENING}};
    EnvironmentEngine& weather = *EnvironmentEngine::me;
    for (const auto& [phase, hour] : PHASES) {
        // The save's day number plus the phase's offset, in days like the atoms' t_atk.
        const float start = static_cast<float>(MainGame::me->save->day) + hour;
        // This comes before the new states are added; the other way round, a phase could ask for
        // the removal of its own weather at the moment it starts.
        for (const std::string& name : weather.FindNatureWithoutRemoves()) {
            weather.TryRemoveNatureWeatherState(name, start, GOING);
        }
        const auto settings = SmartWeatherSettings::GetSettingsPreset(phase);
        const auto preset = settings ? settings->GetWeatherPreset() : nullptr;
        // Leaves the whole pass, not just this phase: earlier phases keep their states, later ones
        // are not reached, and the removals requested above stand.
        if (!preset) return LogError("SmartWeatherEngine::", phase, " weather_preset is null!");
        LogInfo("#weather#Weather for ", phase, ": [", start, ":", preset->name, "]");
        for (const auto& state : SwitchableWeatherState::GetStatesFromPreset(start, *preset)) {
            weather.AddNatureWeatherState(state);
        }
    }
}
