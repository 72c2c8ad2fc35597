#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

// A colour with its opacity, not premultiplied. Channels go from 0 to 1; ambient light may go beyond. Content
// writes it as "ffbd00" or "ffbd0080", or channel by channel.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    // From 0xRRGGBB.
    static constexpr Color Hex(std::uint32_t rgb, float alpha = 1) {
        return {((rgb >> 16) & 255) / 255.0f, ((rgb >> 8) & 255) / 255.0f, (rgb & 255) / 255.0f, alpha};
    }

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Four bytes, red first, each channel kept between 0 and 1.
    std::uint32_t Packed() const;

    friend bool operator==(const Color&, const Color&) = default;
    friend Color operator+(const Color& x, const Color& y) {
        return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a};
    }
    friend Color operator*(const Color& x, const Color& y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }

    // Takes six or eight hexadecimal digits; anything else is an error in the log and changes nothing.
    void FromText(const std::string& text);

    FIELDS(Color, r, g, b, a)
};

// The colour between two, t from 0 to 1.
inline Color Mix(const Color& a, const Color& b, float t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

// The colour that these six or eight hexadecimal digits name; false when they are none.
bool ReadHexColor(std::string_view digits, Color& color);

}  // namespace engine
