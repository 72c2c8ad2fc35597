/*
 * Computes one step at a time the two things that move in a pull. FishingRodLogic gives the place
 * of the bar, and FishLogic compares that with the fish, then moves the fish and counts the
 * progress. The phases of a fish lie in its shared FishPreset, which is why a new FishLogic sets
 * them back.
 */
#include "fishing/pulling.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float BOUNCE = 0.25f;        // of the speed at which the bar hits the bottom
constexpr float LEAST_BOUNCE = 0.05f;  // of a kick
constexpr float LEAST_BUFF = 0.01f;
constexpr float NO_PROGRESS = 0.00001f;

float Wave(float& phase, float passed, float amplitude, float shift = 0, float offset = 0) {
    phase += passed;
    return offset + amplitude * std::sin(phase + shift);
}

}  // namespace

TYPE(FishingRodPreset, engine::Asset);
TYPE(FishPreset, engine::Asset);

float FishPreset::CalculateFishPos(float delta_time, bool normalize) {
    const float passed = frequency * delta_time;
    const float sum = Wave(_t, passed, amplitude) +
                      Wave(_ta, amp_freq * passed, amp_mod, amp_offset_x, amp_offset_y) +
                      Wave(_tb, amp_freq_2 * passed, amp_mod_2, amp_offset_2_x, amp_offset_2_y);
    // Keeps the result between 0 and 1: a sum of 2 raises max_amp from 1 to 2 and gives 1, a sum
    // of 0 gives 0.5.
    max_amp = std::max(max_amp, std::abs(sum));
    return normalize ? (sum / max_amp + 1) * 0.5f : sum;
}

float FishingRodLogic::CalculateRodPos(bool held, float delta_time) {
    const FishingRodPreset& rod = *_rod_preset;
    const float kick = rod.impulse / rod.mass;
    // One press gives one kick, however long the key is held.
    if (held && !_pulling_fish) _v += kick;
    _pulling_fish = held;
    if (_pos > 0) _v += ((held ? rod.force / rod.mass : 0) - rod.gravity) * delta_time;
    _pos += _v * delta_time;

    if (const float top = PULLING_TRACK - rect_size(); _pos > top) {
        _pos = top;
        _v = 0;
    } else if (_pos < 0) {
        _pos = 0;
        // Falling at 2 it rises again at 0.5; below a twentieth of a kick it comes to rest.
        _v *= -BOUNCE;
        if (std::abs(_v) < LEAST_BOUNCE * kick) _v = 0;
    }
    return _pos;
}

FishLogic::FishLogic(Shared<FishPreset> preset) : _preset(std::move(preset)) {
    _preset->InitTimeCalculation(0);
}

FishLogic::Result FishLogic::CalculateFishPos(float pos, float rod_zone_size, float delta_time, float buff) {
    // It counts where the player has seen it.
    const bool in_zone = pos <= _fish_pos && _fish_pos <= pos + rod_zone_size;
    _fish_pos = PULLING_TRACK * _preset->CalculateFishPos(delta_time, true);

    const float loss = _preset->progress_k_out_of_zone / (std::abs(buff) > LEAST_BUFF ? buff : 1);
    _progress =
        std::clamp(_progress + (in_zone ? _preset->progress_k_in_zone : -loss) * delta_time, 0.0f, 1.0f);
    // A moment above zero progress starts this clock anew.
    _fail_time = _progress < NO_PROGRESS ? _fail_time + delta_time : 0;
    return {_progress, _fish_pos, _fail_time >= _preset->zero_progress_fail_time, _progress >= 1};
}
