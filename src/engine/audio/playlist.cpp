#include "engine/audio/playlist.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/efx.h>

namespace engine {

Playlist::Playlist(PlaylistSettings settings)
    : settings_(std::move(settings)), sound_(settings_.sound), volume_(settings_.volume) {
    alGenFilters(1, &filter_);
    alFilteri(filter_, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
}

Playlist::~Playlist() { alDeleteFilters(1, &filter_); }

void Playlist::Play(const std::string& group) {
    const auto sound = SoundGroup::Find(group).Pick();
    if (!sound) return;
    if (playing()) voices_.back().Stop();
    voices_.emplace_back(Voice::Settings{.sound = sound, .loop = true});
    sound_ = group;
}

void Playlist::Stop() {
    if (playing()) voices_.back().Stop();
    volume_ = Glide(settings_.volume);
}

void Playlist::Update(float seconds, const Mixer& mixer) {
    volume_.Update(seconds);
    voices_.remove_if([](const Voice& voice) { return voice.gone(); });
    if (voices_.empty()) return;
    const float gain = volume_.value() * SoundGroup::Find(sound_).volume * mixer.Gain(Channel::Music);
    alFilterf(filter_, AL_LOWPASS_GAINHF, mixer.MusicTreble());
    for (Voice& voice : voices_) {
        voice.Filter(filter_);
        voice.Proceed(seconds, gain, std::nullopt);
    }
}

}  // namespace engine
