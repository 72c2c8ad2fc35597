#include "engine/audio/playlist.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/efx.h>

namespace engine {

Playlist::Playlist(PlaylistSettings settings)
    : settings_(std::move(settings)), sound_(settings_.sound), volume_(settings_.volume) {
    alGenSources(1, &source_);
    alGenFilters(1, &filter_);
    alFilteri(filter_, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
}

Playlist::~Playlist() {
    feed_.reset();
    alDeleteSources(1, &source_);
    alDeleteFilters(1, &filter_);
}

void Playlist::Play(const std::string& group) {
    const auto sound = SoundGroup::Find(group).Pick();
    if (!sound) return;
    feed_.reset();
    feed_.emplace(source_, sound, true);
    sound_ = group;
}

void Playlist::Stop() {
    feed_.reset();
    volume_ = Glide(settings_.volume);
}

void Playlist::Update(float seconds, const Mixer& mixer) {
    volume_.Update(seconds);
    if (!feed_) return;
    const float gain = volume_.value() * SoundGroup::Find(sound_).volume * mixer.Gain(Channel::Music);
    alSourcef(source_, AL_GAIN, gain / Mixer::Factor(Mixer::LOUDEST));
    alFilterf(filter_, AL_LOWPASS_GAINHF, mixer.MusicTreble());
    alSourcei(source_, AL_DIRECT_FILTER, int(filter_));
    if (!feed_->Proceed()) feed_.reset();
}

}  // namespace engine
