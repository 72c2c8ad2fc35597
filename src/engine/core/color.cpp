/*
 * Converts colours to packed bytes and from hexadecimal text.
 */
#include "engine/core/color.h"

#include <algorithm>
#include <charconv>

#include "engine/core/log.h"

namespace engine {

TYPE(Color);

void Color::FromText(const std::string& text) {
    if (!ReadHexColor(text, *this)) LogError("no colour: \"", text, "\"");
}

std::uint32_t Color::Packed() const {
    const auto byte = [](float channel) {
        // Adding 0.5 rounds: a channel of 0.5 becomes 128. Negative channels and NaN fail the
        // comparison and become 0.
        return channel > 0 ? static_cast<std::uint32_t>(std::min(channel, 1.0f) * 255 + 0.5f) : 0;
    };
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
}

bool ReadHexColor(std::string_view digits, Color& color) {
    if (digits.size() != 6 && digits.size() != 8) return false;
    std::uint32_t value = 0;
    const char* end = digits.data() + digits.size();
    // Stopping early means that some character is no digit.
    if (std::from_chars(digits.data(), end, value, 16).ptr != end) return false;
    // The last two of eight digits are the opacity: 80 is 128 / 255, about 0.5.
    color = digits.size() == 6 ? Color::Hex(value) : Color::Hex(value >> 8, (value & 255) / 255.0f);
    return true;
}

}  // namespace engine
