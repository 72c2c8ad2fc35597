#pragma once

// The game of skill after the strike. The fish moves up and down a track, the player lifts a bar against its
// weight, and the catch comes nearer while the fish is in the bar. Places run from 0, the bottom, to 100.

#include "engine/resources/asset.h"
#include "foundation/text/engine_words.h"

inline constexpr float PULLING_TRACK = 100;
inline constexpr const char* FISHING_PRESETS_PATH = "MiniGames/Fishing/";

// How a rod handles. Its file is named after the rod's item.
class FishingRodPreset : public engine::Asset {
public:
    int rect_size = 30;  // the height of the bar
    float gravity = 0.8f;
    float force = 0.1f;  // lifts while the key is held
    float impulse = 1;   // kicks at each press
    float mass = 1;      // divides those two

    FIELDS(FishingRodPreset, rect_size, gravity, force, impulse, mass)
};

// How a fish fights: its way is the sum of three waves.
class FishPreset : public engine::Asset {
public:
    enum class BehaviourType : int { Default, FastDown, FastUp };

    float catch_time = 0.8f;              // seconds in which to strike
    float progress_k_in_zone = 3;         // gained in a second
    float progress_k_out_of_zone = 1.5f;  // lost in a second
    float zero_progress_fail_time = 1;    // seconds without any progress until it is gone
    float frequency = 1;                  // of all waves
    float amplitude = 1;                  // of the first
    // The other two: phase, offset, speed against the first, and amplitude.
    float amp_offset_x = 0, amp_offset_y = 0, amp_freq = 1, amp_mod = 0;
    float amp_offset_2_x = 0, amp_offset_2_y = 0, amp_freq_2 = 1, amp_mod_2 = 0;
    float max_amp = 1;  // the sum that reaches the end of the track; it grows when a greater one comes
    // Notes of its author, which the game doesn't read.
    BehaviourType behaviour_type = BehaviourType::Default;
    float drop_k = 1;
    float inspector_period = 1, inspector_shift = 0;

    // Sets the phases of all waves.
    void InitTimeCalculation(float shift) { _t = _ta = _tb = shift; }
    // Lets the waves run on. Their sum, which normalized goes from 0 to 1.
    float CalculateFishPos(float delta_time, bool normalize);

private:
    float _t = 0, _ta = 0, _tb = 0;

    FIELDS(FishPreset, catch_time, progress_k_in_zone, progress_k_out_of_zone, zero_progress_fail_time,
           frequency, amplitude, amp_offset_x, amp_offset_y, amp_freq, amp_mod, amp_offset_2_x,
           amp_offset_2_y, amp_freq_2, amp_mod_2, max_amp, behaviour_type, drop_k, inspector_period,
           inspector_shift)
};
ENUM(FishPreset::BehaviourType, Default, FastDown, FastUp);

// The bar of one pull. It bounces at the bottom, and from rest only a new press lifts it.
class FishingRodLogic {
public:
    explicit FishingRodLogic(Shared<FishingRodPreset> preset) : _rod_preset(std::move(preset)) {}

    float rect_size() const { return static_cast<float>(_rod_preset->rect_size); }
    // One step; answers the place of the bar's lower end.
    float CalculateRodPos(bool held, float delta_time);

private:
    Shared<FishingRodPreset> _rod_preset;
    float _pos = 0;
    float _v = 0;
    bool _pulling_fish = false;  // the key was held in the step before
};

// The fish of one pull, and how near it is to being landed or lost.
class FishLogic {
public:
    static constexpr float OFFSET = 5;  // where it starts

    struct Result {
        float progress = 0;  // 0 to 1
        float fish_pos = 0;
        bool fail = false;
        bool success = false;
    };

    explicit FishLogic(Shared<FishPreset> preset);

    // One step, with the bar at `pos`. A buff other than 0 divides what is lost outside of the bar.
    Result CalculateFishPos(float pos, float rod_zone_size, float delta_time, float buff = 0);

private:
    Shared<FishPreset> _preset;
    float _fish_pos = OFFSET;
    float _progress = 0;
    float _fail_time = 0;
};
