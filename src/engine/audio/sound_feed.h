#pragma once

#include <deque>

#include "engine/audio/sample_buffer.h"

namespace engine {

// Hands a long sound to a source of the sound library piece by piece, while it plays: its length costs
// neither time nor memory. The source stops with it.
class SoundFeed {
public:
    SoundFeed(unsigned source, const Shared<Sound>& sound, bool loop);
    ~SoundFeed();
    SoundFeed(const SoundFeed&) = delete;
    SoundFeed& operator=(const SoundFeed&) = delete;

    // For the frame: reads on. False when all has been played.
    bool Proceed();

private:
    void Read(int pieces);

    unsigned source_;
    SoundReader reader_;
    bool loop_;
    std::deque<SampleBuffer> pieces_;
};

}  // namespace engine
