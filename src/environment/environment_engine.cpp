/*
 * Runs the clock of the game, applies the light preset of the current place and drives the weather
 * channels. Update ties these together: it moves the clock unless something stops it, closes the
 * day at midnight, then settles the preset and advances the weather. Awake has to come before
 * Init, because it sets me and notes the weather setting of the scene that Init puts back. The
 * weather lines and the state, inside or outside, live in data, which Init replaces and
 * DeserializeData swaps for the one it is given.
 */
#include "environment/environment_engine.h"

#include <algorithm>
#include <cmath>

#include "characters/player_character.h"
#include "engine/core/guard.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "environment/colour_tables.h"
#include "environment/environment_preset.h"
#include "environment/fog.h"
#include "environment/smart_weather_state.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/time_of_day.h"
#include "environment/weather_preset.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/base_gui.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "map/door.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "platform/stats.h"
#include "story/quest_system.h"
#include "world/world_game_object.h"

TYPE(EnvironmentEngine, engine::Component);

namespace {

// Serves both as the id to load and as the name to compare with, so the asset must bear its id as
// its name for UpdateCurEnvironmentPreset to recognise it outside.
constexpr const char* INSIDE_PRESET = "inside";

// The player keeps what the zone was worth at the last midnight.
void NoteQualityOfZone(const std::string& id) {
    const Ref<WorldZone> zone = WorldZone::GetZoneByID(id, true);
    if (!zone) return LogError("Not found zone by name ", id);
    WorldGameObject& player = *MainGame::me->player;
    const float quality = zone->GetTotalQuality();
    // The parameter still holds the worth noted last time, so 12 now after 15 then gives -3, sent
    // on as false with an amount of 3.
    const float change = quality - player.GetParam(id + "_qual");
    Stats::ResourceEvent(change > 0, id, std::abs(change), "quality");
    player.SetParam(id + "_qual", quality);
}

// Saves keep no colour tables: an entry takes that of the atom it was made from.
void FindColourTables(std::vector<SwitchableWeatherState>& line) {
    for (SwitchableWeatherState& entry : line) {
        if (entry.type != WeatherType::LUT || entry.lut_texture) continue;
        const auto preset = WeatherPreset::GetPreset(entry.preset_name);
        if (!preset) continue;
        for (const WeatherPresetAtom& atom : preset->preset_atoms) {
            const bool is_same = atom.value == entry.value && atom.t_atk() == entry.t_atk;
            // An atom equal in value and attack wins even over a table already found, while
            // another atom of the type only fills a gap. With atoms of 0.5 and 1, equal in attack,
            // and an entry of 1, the first lends its table and the second replaces it.
            if (atom.type == entry.type && (is_same || !entry.lut_texture))
                entry.lut_texture = atom.lut_texture;
        }
    }
}

}  // namespace

void EnvironmentEngine::Awake() {
    me = this;
    // Noted here because Init writes this value back to the flag whenever a game begins.
    _scene_forces_weather = weather_is_forced;
    const auto found = object().GetComponentsInChildren<WeatherState>(engine::Among::All);
    _states.assign(found.begin(), found.end());
}

void EnvironmentEngine::Init() {
    LogInfo("EnvironmentEngine.Init()");
    engine::SceneObject& camera = MainGame::me->object();
    MainGame::me->grain_fx_component = camera.GetComponent<engine::ScreenGrain>();
    // The gradings of day, place and weather follow each other, so that they take one pass.
    if (!lut->lut) lut->lut = &camera.AddComponent<engine::ColorGrading>();
    _lut_controller = &camera.GetOrAddComponent<LUTController>();
    _lut_controller->InitLUTController();

    // The old object may be one that DeserializeData took over. A new one keeps ResetStates from
    // emptying lists that somebody else still holds.
    data = Shared<EnvironmentEngineData>::Make();
    weather_is_forced = _scene_forces_weather;
    _auto_adjust_time = true;
    _lacks_inside_preset = false;
    ResetStates();
    for (const auto& channel : states) {
        channel->forced_value = 0;
        channel->SetValueImmidiate(0);
        channel->SetEnabled(true);
        if (channel->type != WeatherType::Fog || !channel->controller) continue;
        using enum SmartControllerParameter::Action;
        // The parameter gets what Fog::me refers to at this moment, so the fog has to be spawned
        // before Init.
        if (auto* parameter = channel->controller->FindParameterOfType(AbstractControllerCmp)) {
            parameter->abs_cmp = Fog::me;
        }
    }
}

void EnvironmentEngine::ResetStates() {
    for (const auto& channel : states) channel->value = 0;
    data->nature_weather_line.clear();
    data->local_weather_line.clear();
    data->forced_weather_line.clear();
    data->lut_line.clear();
    // The check lets this method run before Init has set the controller.
    if (_lut_controller) _lut_controller->UpdateColorEffects({});
    if (const auto audio = SmartAudioEngine::me()) audio->ResetStates();
    UpdateWeather();
}

void EnvironmentEngine::PrepareForSave() {
    // Without this, each save would add another record for every channel.
    data->serialized_states.clear();
    for (const auto& channel : states) data->serialized_states.push_back(channel->Serialize());
}

void EnvironmentEngine::DeserializeData(const Shared<EnvironmentEngineData>& loaded_data) {
    if (!loaded_data) return;
    data = loaded_data;
    _auto_adjust_time = true;
    // Entries of the forced line carry no preset name, so there is nothing to look up their tables
    // by.
    FindColourTables(data->nature_weather_line);
    FindColourTables(data->local_weather_line);
    for (const SerializedWeatherState& record : data->serialized_states) {
        // A record finds its channel by the name of the channel's object. If that object is
        // renamed, the record is logged as an error and dropped, and the others still load.
        const auto channel = std::ranges::find_if(
            states, [&](const auto& known) { return known->object().name() == record.name; });
        if (channel == states.end()) {
            LogError("Couldn't find a weather state with name = ", record.name);
        } else {
            (*channel)->Deserialize(record);
        }
    }
}

bool EnvironmentEngine::IsTimeStopped() const {
    // A missing player character does not stop the clock.
    const auto& player = MainGame::me->player_char;
    return !_auto_adjust_time || (player && !player->control_enabled()) ||
           BaseGUI::AnyOpen(&BaseGUI::StopsClock);
}

void EnvironmentEngine::EnableTime(bool enable) {
    LogInfo("EnableTime: ", enable);
    _auto_adjust_time = enable;
}

void EnvironmentEngine::SetTime(float t) {
    // The value is stored unchecked. One above 1 counts as midnight when the clock next moves: 1.2
    // becomes about -0.8 and the day ends.
    if (me) me->_cur_time = t;
}

void EnvironmentEngine::Update() {
    constexpr float WHOLE_DAY = 2, RAINY_ABOVE = 0.7f;
    if (MainGame::game_starting || MainGame::paused() || !MainGame::game_started) return;
    const float dt = engine::Time::delta();
    if (!IsTimeStopped()) {
        // The clock covers 2 units a day, from -1 to 1, so a quarter of SECONDS_IN_DAY moves it by
        // 0.5.
        _cur_time += dt / (TimeOfDay::SECONDS_IN_DAY / WHOLE_DAY);
        const bool is_midnight = _cur_time > 1;
        // Subtracting keeps what ran over midnight: 1.01 becomes -0.99, where setting -1 would
        // lose a little time each day.
        if (is_midnight) _cur_time -= WHOLE_DAY;
        if (time_of_day) time_of_day->time_of_day = _cur_time;
        if (is_midnight) OnEndOfDay();
    }
    // From here on everything also runs while the clock stands, so weather goes on changing during
    // a talk or a trade.
    UpdateCurEnvironmentPreset();
    UpdateWeather();
    // Found anew each frame, after the channel's own update, so that it drops back to false once
    // no rain is above the limit.
    _is_rainy = false;
    for (const auto& state : _states) {
        state->StateUpdate(dt);
        if (state->type == WeatherType::Rain && state->amount() > RAINY_ABOVE) _is_rainy = true;
    }
}

void EnvironmentEngine::OnEndOfDay() {
    GameSave& save = *MainGame::me->save;
    // Raised first, so that whatever is called below already finds the new day.
    ++save.day;
    if (GUIElements::me && GUIElements::me->hud) GUIElements::me->hud->OnEndOfDay();
    save.quests->CheckKeyQuests("end_of_day");
    SmartWeatherEngine::UpdateWeather();
    WorldMap::VendorsTradeWithBank();
    NoteQualityOfZone("graveyard");
    NoteQualityOfZone("church");
    Stats::DesignEvent("Day");
}

void EnvironmentEngine::SetEngineGlobalState(State state) {
    if (!data) return LogError("Data of EnvironmentEngine is null");
    data->state = state;
    // Update would do this too, but it returns early while the game is paused or starting.
    UpdateCurEnvironmentPreset();
}

void EnvironmentEngine::ApplyEnvironmentPreset(Shared<EnvironmentPreset> preset) {
    constexpr float USUAL_SPEED = 4;
    // The speed and the switch for the time of day are read before a "_none_" preset is dropped,
    // so such a preset still decides both.
    const float morph_speed = preset ? preset->lut_morph_speed : USUAL_SPEED;
    if (lut_effect_timeofday) lut_effect_timeofday->SetEnabled(!preset || !preset->disable_timeofday_lut);
    if (preset && preset->name.find("_none_") != std::string::npos) preset = nullptr;
    cur_preset = preset;
    lut->SetMainLUT(preset ? preset->lut : nullptr, morph_speed);
    // This may call ApplyEnvironmentPreset again, for instance with the preset of rooms when none
    // was given inside. It ends there, because cur_preset is already set and then fits the state.
    UpdateCurEnvironmentPreset();
    Update();
    if (time_of_day) time_of_day->Update();
}

void EnvironmentEngine::UpdateCurEnvironmentPreset() {
    const Shared<EnvironmentPreset>& preset = cur_preset;
    if (data->state == State::RealTime) {
        // Cleared outside, so that the next time inside tries to load the preset again.
        _lacks_inside_preset = false;
        if (preset && preset->name == INSIDE_PRESET) ApplyEnvironmentPreset(nullptr);
    } else if (!preset && !_lacks_inside_preset) {
        // Load logs an error when it fails, and Update comes by here each frame. The flag keeps
        // that to one attempt and one message.
        const auto inside = EnvironmentPreset::Load(INSIDE_PRESET);
        _lacks_inside_preset = !inside;
        if (inside) ApplyEnvironmentPreset(inside);
    }
}

void EnvironmentEngine::ChangeEnvironment(const std::string& teleport_tag) {
    LogInfo("Change Environment, teleport_tag = ", teleport_tag);
    const std::vector<std::string> parts = DoorTag::Parts(teleport_tag);
    if (parts.empty()) return LogError("Unknown teleport_tag format: ", teleport_tag);
    MainGame::me->save->SetEnvironmentPreset(parts);
}
