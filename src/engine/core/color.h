#pragma once

#include <algorithm>
#include <cstdint>

#include "engine/core/fields.h"

namespace engine {

// Red, green, blue and opacity, each from 0 to 1; light may be brighter. Content writes it as "ffbd00" or
// "ffbd0080", or channel by channel.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // From 0xRRGGBBAA.
    static constexpr Color FromHex(std::uint32_t digits) {
        return {(digits >> 24) / 255.0f, (digits >> 16 & 255) / 255.0f, (digits >> 8 & 255) / 255.0f,
                (digits & 255) / 255.0f};
    }
    // Takes six or eight hexadecimal digits; anything else is an error in the log and changes nothing.
    void FromText(const std::string& text);

    // The four bytes in memory, red first, as the graphics card takes them.
    std::uint32_t Packed() const {
        const auto byte = [](float channel) {
            return channel > 0 ? static_cast<std::uint32_t>(std::min(channel, 1.0f) * 255 + 0.5f) : 0;
        };
        return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
    }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend constexpr Color operator*(const Color& x, const Color& y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
    friend constexpr bool operator==(const Color&, const Color&) = default;

    FIELDS(Color, r, g, b, a)
};

// The colour that these six or eight hexadecimal digits name; false when they are none.
bool ReadHexColor(std::string_view digits, Color& color);

}  // namespace engine
