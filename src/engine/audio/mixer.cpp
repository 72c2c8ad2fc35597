#include "engine/audio/mixer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/log.h"

namespace engine {

void Mixer::Set(std::string_view setting, float value) {
    if (setting == "volume_master") {
        master_ = value;
    } else if (setting == "volume_music") {
        channels_[int(Channel::Music)] = value;
    } else if (setting == "volume_sfx") {
        channels_[int(Channel::Sfx)] = value;
    } else if (setting == "volume_speech") {
        channels_[int(Channel::Speech)] = value;
    } else if (setting == "music_cutoff") {
        music_cutoff_ = value;
    } else {
        LogWarning("The mixer has no setting \"", setting, "\"");
    }
}

float Mixer::Gain(Channel channel) const { return Factor(master_) * Factor(channels_[int(channel)]); }

float Mixer::MusicTreble() const {
    const float ratio = 5000 / std::max(music_cutoff_, 1.f);
    return 1 / std::sqrt(1 + ratio * ratio);
}

float Mixer::Factor(float decibels) {
    return decibels <= -80 ? 0 : std::pow(10.f, std::min(decibels, LOUDEST) / 20);
}

}  // namespace engine
