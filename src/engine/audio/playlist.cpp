#include "engine/audio/playlist.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/efx.h>

namespace engine {
namespace {

// What is read at once, in samples, and how many such pieces wait to be played: 1.5 seconds, which also
// bridge a long frame.
constexpr int PIECE = 4096;
constexpr int PIECES = 16;

}  // namespace

Playlist::Playlist(PlaylistSettings settings)
    : settings_(std::move(settings)), sound_(settings_.sound), volume_(settings_.volume) {
    alGenSources(1, &source_);
    alGenFilters(1, &filter_);
    alFilteri(filter_, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
}

Playlist::~Playlist() {
    End();
    alDeleteSources(1, &source_);
    alDeleteFilters(1, &filter_);
}

void Playlist::Play(const std::string& sound) {
    const auto found = SoundGroup::Find(sound).Pick();
    if (!found) return;
    End();
    sound_ = sound;
    reader_ = std::make_unique<SoundReader>(found);
    Read(PIECES / 4);
}

void Playlist::Stop() {
    End();
    volume_ = Glide(settings_.volume);
}

void Playlist::End() {
    alSourceStop(source_);
    alSourcei(source_, AL_BUFFER, 0);
    pieces_.clear();
    reader_ = nullptr;
}

void Playlist::Read(int pieces) {
    for (; pieces > 0; --pieces) {
        if (pieces_.emplace_back(*reader_, PIECE).empty()) {
            pieces_.pop_back();
            reader_->Rewind();
            if (pieces_.emplace_back(*reader_, PIECE).empty()) return End();
        }
        const ALuint id = pieces_.back().id();
        alSourceQueueBuffers(source_, 1, &id);
    }
}

void Playlist::Update(float seconds, const Mixer& mixer) {
    volume_.Update(seconds);
    if (!playing()) return;

    ALint played = 0;
    for (alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played); played; --played) {
        ALuint id;
        alSourceUnqueueBuffers(source_, 1, &id);
        pieces_.pop_front();
    }
    // A few at a time, so that no frame waits for them.
    Read(std::min(PIECES - int(pieces_.size()), 2));

    alSourcef(source_, AL_GAIN, volume_.value() * mixer.Gain(Channel::Music) / Mixer::Factor(Mixer::LOUDEST));
    alFilterf(filter_, AL_LOWPASS_GAINHF, mixer.MusicTreble());
    alSourcei(source_, AL_DIRECT_FILTER, int(filter_));
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING) alSourcePlay(source_);
}

}  // namespace engine
