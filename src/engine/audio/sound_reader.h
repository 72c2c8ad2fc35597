#pragma once

#include <cstdint>
#include <vector>

#include "engine/audio/sound.h"

struct stb_vorbis;

namespace engine {

// Reads the samples of a sound, piece by piece.
class SoundReader {
public:
    // A broken sound has no samples, and is reported.
    explicit SoundReader(Shared<Sound> sound);
    ~SoundReader();
    SoundReader(const SoundReader&) = delete;
    SoundReader& operator=(const SoundReader&) = delete;

    // Up to this many samples for each ear; none at the end.
    std::vector<std::int16_t> Read(int count);
    void Rewind();

    int ears() const { return ears_; }  // 1 or 2, whose samples take turns
    int rate() const { return rate_; }  // samples a second
    int length() const;                 // of all, in samples

private:
    Shared<Sound> sound_;
    stb_vorbis* stream_;
    int ears_ = 1;
    int rate_ = 44100;
};

}  // namespace engine
