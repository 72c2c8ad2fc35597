#pragma once

#include <vector>

#include "engine/core/curve.h"
#include "engine/core/per_run.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

struct SerializedTimeOfDay;

// The hour that is shown, and what it does to the light. That is what the clock of EnvironmentEngine says, or
// another one for the scene of a script. It runs from -1 over 0, noon, to 1; `time_k`, the share of the day,
// from 0 over 0.5 to 1. All gradients and curves are over `time_k`.
class TimeOfDay : public engine::Component {
public:
    static constexpr float SECONDS_IN_DAY = 450;
    // Where the phases begin.
    static constexpr float NIGHT = 0;
    static constexpr float MORNING = 0.15f;
    static constexpr float DAYTIME = 0.35f;
    static constexpr float EVENING = 0.7f;
    static constexpr engine::Color WARMING_LIGHT{0.096714548f, 0.06246148f, 0, 1};

    enum class TimeOfDayEnum : int { Night, Morning, Day, Evening };

    // Two colour tables, and how much of the second shows.
    struct LutBlend {
        float blend = 0;
        Shared<engine::Texture> t1, t2;
    };

    static inline Ref<TimeOfDay> me;

    // ---- The hour ----

    // Scripts may write it while the clock stands.
    float time_of_day = 0;

    float GetTimeK() const { return (time_of_day + 1) * 0.5f; }
    // Sets the clock too.
    void SetTimeK(float k);
    bool is_night() const { return GetTimeK() < 0.25f || GetTimeK() > 0.75f; }
    TimeOfDayEnum time_of_day_enum() const;
    static constexpr float FromSecondsToTimeK(float seconds) { return seconds / SECONDS_IN_DAY; }
    static constexpr float FromTimeKToSeconds(float k) { return k * SECONDS_IN_DAY; }
    // Saves know only the clock.
    Shared<SerializedTimeOfDay> ToSerialized() const;
    void FromSerialized(const Shared<SerializedTimeOfDay>& saved);

    // ---- The light ----

    // As of this frame.
    static inline engine::PerRun<engine::Color> light_sprites_color;
    static inline engine::PerRun<float> shadow_alpha_k{[] { return 1.0f; }};
    static inline engine::PerRun<float> light_intensity_k{[] { return 1.0f; }};
    static inline engine::PerRun<float> global_shadows_alpha{[] { return 1.0f; }};

    engine::Gradient ambient_grd;
    engine::Gradient light_sprites;
    engine::Curve shadow_alpha;
    engine::Curve light_intensity;
    std::vector<float> lut_times;  // rising; one for each table
    std::vector<Shared<engine::Texture>> lut_textures;

    LutBlend CalculateLutBlend(float time_k) const;

    void Awake() override { me = this; }
    // Brings the light up to date; also for whoever has just changed the time.
    void Update() override;

private:
    float _prev_time_of_day = 0;

    FIELDS(TimeOfDay, time_of_day, ambient_grd, light_sprites, shadow_alpha, light_intensity, lut_times,
           lut_textures)
};
ENUM(TimeOfDay::TimeOfDayEnum, Night, Morning, Day, Evening);
