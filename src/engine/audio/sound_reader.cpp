#include "engine/audio/sound_reader.h"

#include <algorithm>

#include "engine/core/log.h"

#define STB_VORBIS_NO_STDIO
#define STB_VORBIS_NO_PUSHDATA_API
#include <stb/stb_vorbis.h>

namespace engine {

SoundReader::SoundReader(Shared<Sound> sound) : sound_(std::move(sound)) {
    const auto& bytes = sound_->bytes();
    stream_ = stb_vorbis_open_memory(bytes.data(), int(bytes.size()), nullptr, nullptr);
    if (!stream_) {
        LogWarning("the sound ", sound_->name, " is broken");
        return;
    }
    const stb_vorbis_info info = stb_vorbis_get_info(stream_);
    ears_ = std::min(info.channels, 2);
    rate_ = int(info.sample_rate);
}

SoundReader::~SoundReader() {
    if (stream_) stb_vorbis_close(stream_);
}

std::vector<std::int16_t> SoundReader::Read(int count) {
    std::vector<std::int16_t> samples(std::size_t(count * ears_));
    const int read =
        stream_ ? stb_vorbis_get_samples_short_interleaved(stream_, ears_, samples.data(), count * ears_) : 0;
    samples.resize(std::size_t(read * ears_));
    return samples;
}

int SoundReader::length() const { return stream_ ? int(stb_vorbis_stream_length_in_samples(stream_)) : 0; }

void SoundReader::Rewind() {
    if (stream_) stb_vorbis_seek_start(stream_);
}

}  // namespace engine
