#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/text.h"

// Builds names in a text that is used again and again, so that code which runs for every sprite in every
// frame takes no memory. Such a text keeps its room when it is cleared or filled anew.
namespace GarbagelessStrings {

// Writes the last digits of a number over the text, with leading zeros: 7 as "007".
inline void IntToCharsWithLeadingZeros(int v, std::string& text, int sign_chars, int start_pos) {
    for (int i = start_pos + sign_chars - 1; i >= start_pos; --i, v /= 10) text.at(i) = '0' + v % 10;
}

// By which such names are looked up.
inline std::int32_t GetHashCode(std::string_view text) { return engine::NameHash(text); }

}  // namespace GarbagelessStrings
