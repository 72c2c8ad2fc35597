/*
 * Turns PNG bytes into pixels and back by way of stb, whose functions stay private to this file.
 * Decoded colours are not yet multiplied by their opacity; Premultiply does that in place, and a
 * second call would darken them again.
 */
#include "engine/render/image.h"

#include <fstream>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 8192
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace engine {

void Image::Premultiply() {
    for (std::uint32_t& pixel : pixels) {
        const std::uint32_t alpha = pixel >> 24;
        if (alpha == 255) continue;
        // Adding 127 rounds to the nearest: 3 at alpha 128 gives 511 / 255 = 2, where plain
        // division would give 1.
        const auto channel = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255 << shift; };
        pixel = channel(0) | channel(8) | channel(16) | alpha << 24;
    }
}

bool Image::Save(const std::filesystem::path& file) const {
    std::ofstream out(file, std::ios::binary);
    const auto write = [](void* to, void* data, int size) {
        static_cast<std::ofstream*>(to)->write(static_cast<const char*>(data), size);
    };
    // The stream buffers what it gets, so a failed write may show only at the flush.
    return stbi_write_png_to_func(write, &out, width, height, 4, pixels.data(), width * 4) && out.flush();
}

Image DecodeImage(std::span<const std::uint8_t> bytes) {
    int width = 0, height = 0, channels = 0;
    // Asks for four channels whatever the file has, so that each pixel fills one 32-bit number.
    unsigned char* decoded =
        stbi_load_from_memory(bytes.data(), static_cast<int>(bytes.size()), &width, &height, &channels, 4);
    if (!decoded) return {};
    Image image;
    image.width = width;
    image.height = height;
    const auto* pixels = reinterpret_cast<const std::uint32_t*>(decoded);
    image.pixels.assign(pixels, pixels + std::size_t(width) * height);
    stbi_image_free(decoded);
    return image;
}

}  // namespace engine
