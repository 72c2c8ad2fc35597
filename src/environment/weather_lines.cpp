// The three lines of the weather, and how they make the values of the channels and the colour tables.

#include <algorithm>
#include <cmath>

#include "environment/colour_tables.h"
#include "environment/environment_engine.h"
#include "environment/smart_weather_state.h"
#include "foundation/lists.h"
#include "game/main_game.h"

namespace {

using Line = std::vector<SwitchableWeatherState>;
using Level = float SmartWeatherState::*;

template <class... Parts>
void LogWeather(const Parts&... parts) {
    if (EnvironmentEngine::log_weather) LogInfo("#weather#", parts...);
}

// Answers its place, counted from 1.
template <class Entry>
std::ptrdiff_t InsertByStart(std::vector<Entry>& line, const Entry& entry) {
    // Among equal starts the new entry goes behind the others, so it is laid over them. Entries
    // that lie ahead stay at the end, which lets the loops over a line stop at the first of them.
    const auto place = line.insert(std::ranges::upper_bound(line, entry.t_start, {}, &Entry::t_start), entry);
    return place - line.begin() + 1;
}

// How far a time has come in a span; one without length is over at once.
float Passed(float now, float start, float length) {
    return length > 0 ? std::clamp((now - start) / length, 0.0f, 1.0f) : 1;
}

// Lays this share of an entry over what its channel, or its colour table, has so far.
template <class Entry>
void Apply(EnvironmentEngine& weather, const Entry& entry, float share, Level level) {
    // The level moves towards the value of the entry: 0.4 with value 1 and share 0.5 becomes 0.7,
    // and share 1 replaces it. LUT finds no channel and goes on to its table below.
    if (const auto channel = weather.FindStateByType(entry.type)) {
        (*channel).*level = std::lerp((*channel).*level, entry.value, share);
    } else if (entry.type == WeatherType::LUT && entry.lut_texture) {
        auto& atoms = weather.data->lut_line;
        auto atom = std::ranges::find(atoms, entry.lut_texture->name, &LUTAtom::lut_name);
        if (atom == atoms.end()) atom = atoms.insert(atom, {entry.lut_texture, entry.lut_texture->name});
        atom->value = std::lerp(atom->value, entry.value, share);
    }
}

// How much of an entry that has begun is there; nothing when it is over.
std::optional<float> ShareOf(SwitchableWeatherState& entry, float now) {
    const float come = Passed(now, entry.t_start, entry.t_atk);
    // A removing time of 1 or less means that no removal is set; Add writes -1 for this. Until a
    // set time has passed, the entry goes on coming in as usual.
    if (entry.start_removing_time <= 1 || (!entry.do_dec_now && now <= entry.start_removing_time))
        return come;
    if (now > entry.start_removing_time + entry.t_dec) return std::nullopt;
    // The removal is dated back so that the fade starts without a jump. With come 0.4, t_dec 10
    // and now 100 it starts at 100 - 10 * 0.6 = 94, and the last line gives 1 - 6 / 10 = 0.4. The
    // flag keeps this from being done again in the next frame.
    if (!entry.do_dec_now && come < 1) {
        // It goes from as far as it has come.
        entry.start_removing_time = now - entry.t_dec * (1 - come);
        entry.do_dec_now = true;
    }
    return 1 - Passed(now, entry.start_removing_time, entry.t_dec);
}

// Each entry is laid over the result of those before it, so the caller has to reset the level
// first.
void RunLine(EnvironmentEngine& weather, Line& line, Level level) {
    const float now = MainGame::game_time();
    for (auto entry = line.begin(); entry != line.end() && now >= entry->t_start;) {
        if (const auto share = ShareOf(*entry, now)) {
            Apply(weather, *entry++, *share, level);
        } else {
            LogWeather("Removed local weather state from line [", entry->preset_name, "]");
            entry = line.erase(entry);
        }
    }
}

// These entries end without a command. With t_start 100, t_atk 10, t_flat 20 and t_dec 5 the share
// is 0.5 at 105, 1 from 110 to 130 and 0.6 at 132, and from 135 on the entry is erased.
void RunForcedLine(EnvironmentEngine& weather) {
    const float now = MainGame::game_time();
    auto& line = weather.data->forced_weather_line;
    for (auto entry = line.begin(); entry != line.end() && now > entry->t_start;) {
        const float going = entry->t_start + entry->t_atk + entry->t_flat;
        if (now >= going + entry->t_dec) {
            LogWeather("Remove forced state [", entry->type, "]");
            entry = line.erase(entry);
            continue;
        }
        const float share =
            now < going ? Passed(now, entry->t_start, entry->t_atk) : 1 - Passed(now, going, entry->t_dec);
        Apply(weather, *entry++, share, &SmartWeatherState::value);
    }
}

// An entry that starts now, while one of the same name is marked as going, turns that one round
// instead of joining the line. If t_atk is 8 and the fade is 0.6 through at 100, t_start becomes
// 100 - 8 * 0.4 = 96.8, so the share goes on from 3.2 / 8 = 0.4. The old entry keeps its own value
// and attack time.
void Add(Line& line, const SwitchableWeatherState& entry) {
    const float now = MainGame::game_time();
    const auto going = std::ranges::find_if(line, [&](const SwitchableWeatherState& known) {
        return known.do_dec_now && known.preset_name == entry.preset_name;
    });
    if (going == line.end() || std::abs(entry.t_start - now) >= 0.001f) {
        const auto place = InsertByStart(line, entry);
        return LogWeather("Inserted switchable weather state to line ", entry.ToString(), " [", place, " of ",
                          line.size(), "]");
    }
    // It comes back from as far as it has gone.
    going->t_start = now - going->t_atk * (1 - Passed(now, going->start_removing_time, going->t_dec));
    going->do_dec_now = false;
    going->start_removing_time = -1;
    going->t_dec = 0;
    LogWeather("Changed [", going->type, "] switchable state to ATK");
}

// Only marks the entries; RunLine erases them once their fade is over. One that already has a
// command keeps its times.
bool TryRemove(Line& line, const std::string& preset_name, float start_removing_time, float dec_time) {
    if (preset_name.empty()) {
        LogError("Preset name is null!");
        return false;
    }
    int count = 0;
    for (SwitchableWeatherState& entry : line) {
        if (entry.preset_name != preset_name || entry.HasRemoveCommand()) continue;
        entry.start_removing_time = start_removing_time;
        entry.t_dec = dec_time;
        // The count goes up inside the arguments, which are worked out even when the log is off.
        // The answer depends on it, so this call must not become conditional.
        LogWeather("Added comand: removing [", ++count, "] switchable weather state from line [", preset_name,
                   "], start_removing_time = ", start_removing_time, ", dec_time = ", dec_time);
    }
    if (!count && !line.empty())
        LogWeather("Error removing switchable weather state from line [", preset_name, "]");
    return count > 0;
}

}  // namespace

void EnvironmentEngine::AddNatureWeatherState(const SwitchableWeatherState& state) {
    Add(data->nature_weather_line, state);
}

void EnvironmentEngine::AddLocalWeatherState(const SwitchableWeatherState& state) {
    Add(data->local_weather_line, state);
}

void EnvironmentEngine::AddForcedWeatherState(const ForcedWeatherState& state) {
    const auto place = InsertByStart(data->forced_weather_line, state);
    LogWeather("Inserted forced weather state to line [", place, " of ", data->forced_weather_line.size(),
               "]");
}

bool EnvironmentEngine::TryRemoveNatureWeatherState(const std::string& preset_name, float start_removing_time,
                                                    float dec_time) {
    return TryRemove(data->nature_weather_line, preset_name, start_removing_time, dec_time);
}

bool EnvironmentEngine::TryRemoveLocalWeatherState(const std::string& preset_name, float start_removing_time,
                                                   float dec_time) {
    return TryRemove(data->local_weather_line, preset_name, start_removing_time, dec_time);
}

std::vector<std::string> EnvironmentEngine::FindNatureWithoutRemoves() const {
    std::vector<std::string> names;
    for (const SwitchableWeatherState& entry : data->nature_weather_line) {
        if (!entry.HasRemoveCommand() && !Contains(names, entry.preset_name)) {
            names.push_back(entry.preset_name);
        }
    }
    return names;
}

Ref<SmartWeatherState> EnvironmentEngine::FindStateByType(WeatherType type) const {
    // No error for this type: its levels live in lut_line, and Apply relies on the nullptr to go
    // there.
    if (type == WeatherType::LUT) return nullptr;
    for (const auto& channel : states) {
        if (channel->type == type) return channel;
    }
    LogError("Couldn't find a weather state: ", type);
    return nullptr;
}

void EnvironmentEngine::SetWeatherEnabled(bool enabled) {
    for (const auto& channel : states) channel->SetEnabled(enabled);
}

// Builds the weather of the frame anew: nature first, then the local line over it, then the forced
// one.
void EnvironmentEngine::UpdateWeather() {
    if (!data) return LogError("EnvEngine: Data is null");
    if (!MainGame::game_started) return;
    const bool is_inside = data->state == State::Inside;
    const bool has_changed = std::exchange(data->prev_state, data->state) != data->state;
    if (has_changed) SetWeatherEnabled(!is_inside);

    data->lut_line.clear();
    // RunLine blends into what it finds, so the level of the last frame would otherwise leak into
    // this one.
    for (const auto& channel : states) channel->nature_value = 0;
    RunLine(*this, data->nature_weather_line, &SmartWeatherState::nature_value);
    for (const auto& channel : states) channel->value = channel->nature_value;
    RunLine(*this, data->local_weather_line, &SmartWeatherState::value);
    // Inside, the tables of the nature and local lines are dropped, but those the forced line adds
    // next can stay.
    if (is_inside) data->lut_line.clear();
    RunForcedLine(*this);
    if (weather_is_forced) data->lut_line.clear();

    for (const auto& channel : states) {
        if (is_inside || has_changed) channel->SetValueImmidiate(is_inside ? 0 : channel->value);
        if (weather_is_forced) channel->SetValueImmidiate(channel->forced_value);
        // Has to follow the line above, which still needs the old forced_value.
        channel->forced_value = channel->value;
        if (channel->type == WeatherType::Wind) channel->SetValueImmidiate(0);
    }
    if (_lut_controller) _lut_controller->UpdateColorEffects(data->lut_line);
}
