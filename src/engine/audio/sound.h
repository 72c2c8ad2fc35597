#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/resources/asset.h"

namespace engine {

// A sound of content/sounds, an Ogg Vorbis file. SoundReader makes samples of it.
class Sound : public Asset {
public:
    explicit Sound(std::vector<std::uint8_t> bytes) : bytes_(std::move(bytes)) {}

    const std::vector<std::uint8_t>& bytes() const { return bytes_; }

private:
    std::vector<std::uint8_t> bytes_;
};

}  // namespace engine
