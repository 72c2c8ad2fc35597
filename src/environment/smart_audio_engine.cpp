#include "environment/smart_audio_engine.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audio.h"
#include "engine/core/text.h"

void SmartAudioEngine::SetChannelVolume(std::string_view channel_name, float volume_0_1, float add) {
    // Loudness as the ear takes it: half the way is about -20 decibels.
    const float share = std::clamp((std::log10(std::max(volume_0_1, 0.0f) + 0.1f) + 1) * 0.96f, 0.0f, 1.0f);
    engine::Audio::mixer().Set(engine::Join("volume_", channel_name), -80 * (1 - share) + add);
}
