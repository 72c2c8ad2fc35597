// Nodes for weather, light, music and sound. Weather counts its times in days of the game.

#include <cmath>

#include "engine/audio/audio.h"
#include "engine/render/texture.h"
#include "environment/environment_engine.h"
#include "environment/smart_weather_state.h"
#include "environment/sound/smart_audio_engine.h"
#include "environment/time_of_day.h"
#include "environment/weather_preset.h"
#include "game/main_game.h"
#include "story/my_flow_node.h"

namespace {

// Script nodes that steer the weather and light of EnvironmentEngine and start or stop music and
// sounds. Weather takes two main paths: the channel nodes walk through the engine's states and
// hand each one a number, while the preset nodes look up a WeatherPreset, split it into states
// with a start time and add or remove them. WeatherNode holds the inputs and checks that these
// paths share. Lengths given in seconds pass through Days before they reach the engine.
class WeatherNode : public MyFlowNode {
protected:
    // The inputs "Rain", "Wind" and "Fog"; the function gives one of them to each channel.
    Callback<> InputChannels(Callback<SmartWeatherState&, float> set) {
        // The three inputs are declared when InputChannels is called, even if the returned
        // function is never run.
        return [set, rain = Input<float>("Rain"), wind = Input<float>("Wind"), fog = Input<float>("Fog")] {
            for (const auto& channel : EnvironmentEngine::me->states) {
                if (!channel) continue;
                // Rain and fog have inputs of their own; whatever is neither of them nor LUT gets
                // the wind.
                const WeatherType type = channel->type;
                if (type == WeatherType::LUT) {
                    // A LUT channel is put back to 0 whatever the callback would do, and the loop
                    // goes on with the other channels.
                    channel->SetValueImmidiate(0);
                    LogError("A colour-grading channel can not be set by this node");
                } else {
                    set(*channel, type == WeatherType::Rain  ? rain()
                                  : type == WeatherType::Fog ? fog()
                                                             : wind());
                }
            }
        };
    }

    // With the preset of "preset name" and the start, which is now when it is left at 0. Stops when there is
    // no such preset or the function answers false.
    void DoWithPreset(Function<bool(const Shared<WeatherPreset>&, float)> action) {
        DoIf([action, name = InputText("preset name"), given_start = Input<float>("start time (in days)")] {
            const Shared<WeatherPreset> preset = WeatherPreset::GetPreset(name());
            if (!preset) return Fail("Weather preset is null!");
            const float start = given_start();
            // A float is compared with a small margin instead of with 0 itself: 0.00005 still
            // means now, 2.5 stays 2.5.
            return action(preset, std::abs(start) < 0.0001f ? MainGame::game_time() : start);
        });
    }

    FIELDS(WeatherNode)
};
TYPE(WeatherNode, MyFlowNode);

float Days(float seconds) { return TimeOfDay::FromSecondsToTimeK(seconds); }

}  // namespace

// What the weather is while Flow_DisableWeather holds it.
NODE(Flow_SetWeatherForced, WeatherNode) {
    // This only stores forced_value in the channels; Flow_DisableWeather switches the engine over
    // to forced weather.
    Do([set_all =
            InputChannels([](SmartWeatherState& channel, float value) { channel.forced_value = value; })] {
        LogInfo("Flow_SetWeatherForced");
        set_all();
    });
}

// Goes through SetValueImmidiate, where Flow_SetWeatherForced merely stores a number for later.
NODE(Flow_SetWeatherImmediate, WeatherNode) {
    Do(InputChannels([](SmartWeatherState& channel, float value) { channel.SetValueImmidiate(value); }));
}

NODE(Flow_SetWeather, WeatherNode) {
    // Called only to declare the three inputs. The null callback does no harm, because the
    // returned function is dropped and never run.
    InputChannels(nullptr);
    Do([] { LogError("Calling outdated flow block: Flow_SetWeather"); });
}

// Inside there is no weather.
NODE(Flow_SetWeatherGlobalState, MyFlowNode) {
    Do([state = Input<EnvironmentEngineData::State>("state")] {
        EnvironmentEngine::me->SetEngineGlobalState(state());
    });
}

NODE(Flow_DisableWeather, MyFlowNode) {
    // The input is turned round: true clears weather_is_forced, false sets it.
    Do([enable = Input<bool>("Enable weather")] { EnvironmentEngine::me->weather_is_forced = !enable(); });
}

// The start is already in the unit of the engine, but the three lengths come in seconds and are
// converted one by one.
NODE(Flow_AddForcedWeatherState, MyFlowNode) {
    auto type = Input<WeatherType>("type");
    auto lut = Input<Shared<engine::Texture>>("lut_texture");
    auto value = Input<float>("value");
    auto start = Input<float>("start_time (Time K)");
    auto attack = Input<float>("atk_time (sec)");
    auto flat = Input<float>("flat_time (sec)");
    auto decay = Input<float>("dec_time (sec)");
    DoIf([=] {
        ForcedWeatherState state;
        state.value = value();
        state.t_start = start();
        // Both ends of the range are allowed: 0 and 5 pass, 5.1 does not.
        if (state.value < 0 || state.value > 5) return Fail("Forced weather :: wrong value.");
        // A start left at 0 is refused here and does not mean now, as it does in DoWithPreset.
        if (state.t_start < 1) return Fail("Forced weather :: wrong start time.");
        state.type = type();
        state.lut_texture = lut();
        state.t_atk = Days(attack());
        state.t_flat = Days(flat());
        state.t_dec = Days(decay());
        EnvironmentEngine::me->AddForcedWeatherState(state);
        return true;
    });
}

NODE(Flow_AddLocalWeatherState, WeatherNode) {
    // One preset can give several states, each added by itself. No end is set here;
    // Flow_RemoveLocalWeatherState ends them by the preset's name.
    DoWithPreset([](const Shared<WeatherPreset>& preset, float start) {
        for (const auto& state : SwitchableWeatherState::GetStatesFromPreset(start, *preset)) {
            EnvironmentEngine::me->AddLocalWeatherState(state);
        }
        return true;
    });
}

// A decay of less than 4.5 seconds takes 45.
NODE(Flow_RemoveLocalWeatherState, WeatherNode) {
    DoWithPreset([seconds = Input<float>("dec time (sec)")](const Shared<WeatherPreset>& preset,
                                                            float start) {
        const float decay = Days(seconds());
        // The start from DoWithPreset is here the time of the removal, so 0 removes from now on.
        // The limit applies to the converted length: 0.009 becomes 0.1, while 0.02 stays.
        EnvironmentEngine::me->TryRemoveLocalWeatherState(preset->name, start, decay < 0.01f ? 0.1f : decay);
        return true;
    });
}

// Plans the coming and the going of a preset in one step, so no second node is needed to end it.
NODE(Flow_AddNatureWeatherState, WeatherNode) {
    auto remove_time = Input<float>("remove time (in days)");
    auto decay_time = Input<float>("dec time (sec)");
    DoWithPreset([=](const Shared<WeatherPreset>& preset, float start) {
        const std::string& name = preset->name;
        const float end = remove_time(), seconds = decay_time();
        // Equal times pass. The start may already have been replaced by the present game time, but
        // the end is taken literally: an end of 0 is refused as soon as the start is above 0.
        if (start > end) return Fail("Wrong remove time for preset ", name, ": {", start, ", ", end, "}");
        // A decay that is too short is refused, not lengthened as in Flow_RemoveLocalWeatherState.
        // Both checks stand before the loop, so a refusal adds no state at all.
        if (Days(seconds) < 0.0005f) return Fail("Wrong dec_time for preset ", name, ": ", seconds, "}");
        for (const auto& state : SwitchableWeatherState::GetStatesFromPreset(start, *preset)) {
            EnvironmentEngine::me->AddNatureWeatherState(state);
            EnvironmentEngine::me->TryRemoveNatureWeatherState(name, end, Days(seconds));
        }
        return true;
    });
}

// "tp_church_b" brings the light of the preset "church", "tp_church_a" that of the open air.
NODE(Flow_ChangeEnvironment, MyFlowNode) {
    Do([tag = InputText("teleport tag")] { EnvironmentEngine::me->ChangeEnvironment(tag()); });
}

// ---- Music and sound ----

NODE(Flow_OvrMusic, MyFlowNode) {
    Do([music = InputText("music id"), play = Input<bool>("play?")] {
        const std::string id = music();
        // Stopping comes before the test for an empty id, which matters only for playing.
        if (!play()) return SmartAudioEngine::me()->StopOvrMusic(id, false);
        id.empty() ? LogError("Flow_OvrMusic: no music to play") : SmartAudioEngine::me()->PlayOvrMusic(id);
    });
}

NODE(Flow_PlayMusic, MyFlowNode) {
    // Declares the input without keeping it, since the action below does nothing but log.
    InputId<Named::Sound>("sound");
    Do([] { LogError("Use of a depricated 'PlayMusic' Flow block"); });
}

// Without a sound it stops the ambience.
NODE(Flow_PlayAmbient, MyFlowNode) {
    Do([given = InputId<Named::Sound>("sound")] {
        engine::Playlist& ambient = engine::Audio::GetPlaylist("ambient");
        const std::string sound = given();
        sound.empty() ? ambient.Stop() : ambient.Play(sound);
    });
}

NODE(Flow_PlaySound, MyFlowNode) {
    Do([sound = InputId<Named::Sound>("sound")] { engine::Audio::Play(sound()); });
}
