#include "engine/audio/sample_buffer.h"

#include <AL/al.h>

namespace engine {

SampleBuffer::SampleBuffer(SoundReader& reader, int count) {
    const std::vector<std::int16_t> samples = reader.Read(count);
    empty_ = samples.empty();
    alGenBuffers(1, &id_);
    alBufferData(id_, reader.ears() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 int(samples.size() * sizeof(samples[0])), reader.rate());
}

SampleBuffer::~SampleBuffer() { alDeleteBuffers(1, &id_); }

}  // namespace engine
