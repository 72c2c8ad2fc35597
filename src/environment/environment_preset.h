#pragma once

#include <string>

#include "engine/core/curve.h"
#include "engine/render/texture.h"
#include "foundation/text/engine_words.h"

// The light of a place, from data/Environment presets. What it doesn't override follows the time of day. One
// with "_none_" in its name stands for no preset, and "inside" serves rooms that have no other.
class EnvironmentPreset : public engine::Asset {
public:
    Shared<engine::Texture> lut;
    float lut_morph_speed = 4;
    bool disable_timeofday_lut = true;
    std::string music_id;         // nothing reads it,
    bool light_override = false;  // nor these two
    engine::Gradient light_grd;
    bool ambient_light_override = false;
    engine::Gradient ambient_grd;
    bool light_sprites_override = false;
    engine::Gradient light_sprites;
    bool force_static_time = false;
    float static_time_value = 0;
    bool force_shadows_alpha = false;
    float shadows_alpha = 1;
    bool force_light_intensity = false;
    float light_intensity = 1;
    bool force_global_shadows_alpha = false;
    float global_shadows_alpha = 1;

    // None without an id; none and an error when there is no such preset.
    static Shared<EnvironmentPreset> Load(const std::string& id);

    FIELDS(EnvironmentPreset, lut, lut_morph_speed, disable_timeofday_lut, music_id, light_override,
           light_grd, ambient_light_override, ambient_grd, light_sprites_override, light_sprites,
           force_static_time, static_time_value, force_shadows_alpha, shadows_alpha, force_light_intensity,
           light_intensity, force_global_shadows_alpha, global_shadows_alpha)
};
