#include "engine/audio/audio_source.h"

namespace engine {

TYPE(AudioSource, Component);

void AudioSource::Play() {
    Stop();
    *voice_ = Audio::Play(sound, channel, volume, pitch);
}

void AudioSource::Stop() {
    if (*voice_) (*voice_)->Stop();
}

}  // namespace engine
