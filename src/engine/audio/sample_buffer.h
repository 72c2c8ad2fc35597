#pragma once

#include "engine/audio/sound_reader.h"

namespace engine {

// Samples that the sound library plays from. The Output has to be there as long as they are.
class SampleBuffer {
public:
    // Takes the next samples of the reader, up to this many for each ear.
    SampleBuffer(SoundReader& reader, int count);
    ~SampleBuffer();
    SampleBuffer(const SampleBuffer&) = delete;
    SampleBuffer& operator=(const SampleBuffer&) = delete;

    unsigned id() const { return id_; }
    bool empty() const { return empty_; }

private:
    unsigned id_ = 0;
    bool empty_;
};

}  // namespace engine
