#include "engine/audio/sound_feed.h"

#include <AL/al.h>

#include <algorithm>

namespace engine {
namespace {

// What is read at once, in samples, and how many such pieces wait to be played: 1.5 seconds, which also
// bridge a long frame.
constexpr int PIECE = 4096;
constexpr int PIECES = 16;

}  // namespace

SoundFeed::SoundFeed(unsigned source, const Shared<Sound>& sound, bool loop)
    : source_(source), reader_(sound), loop_(loop) {
    Read(PIECES / 4);
}

SoundFeed::~SoundFeed() {
    alSourceStop(source_);
    alSourcei(source_, AL_BUFFER, 0);
}

void SoundFeed::Read(int pieces) {
    bool at_start = false;
    while (pieces > 0) {
        pieces_.emplace_back(reader_, PIECE);
        if (pieces_.back().empty()) {
            pieces_.pop_back();
            if (!loop_ || at_start) return;
            reader_.Rewind();
            at_start = true;
            continue;
        }
        const ALuint id = pieces_.back().id();
        alSourceQueueBuffers(source_, 1, &id);
        at_start = false;
        --pieces;
    }
}

bool SoundFeed::Proceed() {
    // Asked first: a source that has stopped by now has played all that it was given.
    ALint state = 0, played = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    for (alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played); played; --played) {
        ALuint id;
        alSourceUnqueueBuffers(source_, 1, &id);
        pieces_.pop_front();
    }
    // A few at a time, so that no frame waits for them.
    Read(std::min(PIECES - int(pieces_.size()), 2));
    if (state != AL_PLAYING && !pieces_.empty()) alSourcePlay(source_);
    return !pieces_.empty();
}

}  // namespace engine
