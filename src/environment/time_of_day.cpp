/*
 * Turns the hour into light. Update takes either the fixed time of the current place or GetTimeK,
 * reads the gradients and curves there, and leaves the results in static values and in the colour
 * grading of EnvironmentEngine. A place can replace several of these values, each by its own flag.
 * SetTimeK moves the clock of EnvironmentEngine along with the hour, while FromSerialized writes
 * only the fields here.
 */
#include "environment/time_of_day.h"

#include <cmath>

#include "engine/render/ambient_light.h"
#include "engine/render/image_effect.h"
#include "environment/environment_engine.h"
#include "environment/environment_preset.h"
#include "environment/serialized_time_of_day.h"
#include "game/main_game.h"

TYPE(TimeOfDay, engine::Component);
TYPE(SerializedTimeOfDay);

void TimeOfDay::SetTimeK(float k) {
    time_of_day = k + k - 1;
    EnvironmentEngine::SetTime(time_of_day);
}

TimeOfDay::TimeOfDayEnum TimeOfDay::time_of_day_enum() const {
    using enum TimeOfDayEnum;
    const float k = GetTimeK();
    // A phase includes its own start, so 0.35 is already Day. is_night() has other limits: a share
    // of 0.2 is Morning here but night there.
    return k < MORNING ? Night : k < DAYTIME ? Morning : k < EVENING ? Day : Evening;
}

Shared<SerializedTimeOfDay> TimeOfDay::ToSerialized() const {
    return Shared<SerializedTimeOfDay>::Make(
        SerializedTimeOfDay{EnvironmentEngine::me->clock(), _prev_time_of_day});
}

void TimeOfDay::FromSerialized(const Shared<SerializedTimeOfDay>& saved) {
    if (!saved) return;
    time_of_day = saved->time_of_day;
    _prev_time_of_day = saved->prev_time_of_day;
}

TimeOfDay::LutBlend TimeOfDay::CalculateLutBlend(float time_k) const {
    constexpr float NEAR = 0.001f;
    LutBlend result;
    for (std::size_t i = 0; i < lut_times.size(); ++i) {
        const std::size_t next = (i + 1) % lut_times.size();
        // The last table runs to the end of the day and blends into the first. With times 0, 0.4
        // and 0.8, a share of 0.9 gives the third and first tables and a blend of 0.1 / 0.2 = 0.5.
        const float from = lut_times[i], to = next ? lut_times[next] : 1;
        // Blend 1 stays if no span fits, as before the first time; the last pair then shows only
        // its second table, the first of the list.
        result = {1, lut_textures.at(i), lut_textures.at(next)};
        if (std::abs(to - from) < NEAR || time_k < from - NEAR || time_k >= to) continue;
        result.blend = std::abs(time_k - from) < NEAR ? 0 : (time_k - from) / (to - from);
        break;
    }
    return result;
}

void TimeOfDay::Update() {
    if (!EnvironmentEngine::me || !MainGame::game_started) return;
    static const EnvironmentPreset under_the_sky;
    const EnvironmentPreset& place =
        *EnvironmentEngine::cur_preset ? **EnvironmentEngine::cur_preset : under_the_sky;
    const float time = place.force_static_time ? place.static_time_value : GetTimeK();

    engine::AmbientLight::Set(
        (place.ambient_light_override ? place.ambient_grd : ambient_grd).Evaluate(time) + WARMING_LIGHT);
    light_sprites_color = (place.light_sprites_override ? place.light_sprites : light_sprites).Evaluate(time);
    shadow_alpha_k = place.force_shadows_alpha ? place.shadows_alpha : shadow_alpha.Evaluate(time);
    light_intensity_k = place.force_light_intensity ? place.light_intensity : light_intensity.Evaluate(time);
    global_shadows_alpha = place.force_global_shadows_alpha ? place.global_shadows_alpha : 1;

    if (const auto& grading = EnvironmentEngine::me->lut_effect_timeofday) {
        const LutBlend tables = CalculateLutBlend(time);
        grading->table = tables.t1;
        grading->blend_table = tables.t2;
        grading->blend = tables.blend;
    }
}
