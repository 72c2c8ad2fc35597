#pragma once

#include <string_view>

#include "engine/core/enum.h"

namespace engine {

enum class Channel { Music, Sfx, Speech };
ENUM(Channel, Music, Sfx, Speech);

// The settings of the mix, set by name: "volume_master", "volume_music", "volume_sfx" and "volume_speech" in
// decibels, where 0 leaves a sound as it is and -80 is silence, and "music_cutoff" in hertz, above which
// music is muffled.
class Mixer {
public:
    // The most that a channel can be amplified.
    static constexpr float LOUDEST = 9;

    // An unknown name logs a warning.
    void Set(std::string_view setting, float value);

    // What the samples of a channel are multiplied with.
    float Gain(Channel channel) const;
    // The part of the music's treble (5000 Hz) that stays.
    float MusicTreble() const;

    // The factor of a level in decibels.
    static float Factor(float decibels);

private:
    float master_ = 0;
    float channels_[3] = {0, 0, 0};
    float music_cutoff_ = 44000;
};

}  // namespace engine
