#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

namespace engine {

// A picture in memory: four bytes a pixel, red first, top row first.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> pixels;

    Image() = default;
    Image(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height) {}

    explicit operator bool() const { return !pixels.empty(); }
    std::uint32_t& At(int x, int y) { return pixels[std::size_t(y) * width + x]; }
    std::uint32_t At(int x, int y) const { return pixels[std::size_t(y) * width + x]; }

    // Multiplies the colours with their opacity, as the card needs it for soft edges.
    void Premultiply();

    // Writes a PNG file; answers whether that worked.
    bool Save(const std::filesystem::path& file) const;
};

// Reads the bytes of a PNG file. What is no picture, or larger than 8192 pixels a side, gives an empty image.
Image DecodeImage(std::span<const std::uint8_t> bytes);

}  // namespace engine
