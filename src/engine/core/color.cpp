#include "engine/core/color.h"

#include <charconv>

#include "engine/core/log.h"

namespace engine {

TYPE(Color);

bool ReadHexColor(std::string_view digits, Color& color) {
    if (digits.size() != 6 && digits.size() != 8) return false;
    std::uint32_t value = 0;
    const char* end = digits.data() + digits.size();
    if (std::from_chars(digits.data(), end, value, 16).ptr != end) return false;
    color = Color::FromHex(digits.size() == 6 ? value << 8 | 0xFF : value);
    return true;
}

void Color::FromText(const std::string& text) {
    if (!ReadHexColor(text, *this)) LogError("no colour: \"", text, "\"");
}

}  // namespace engine
