#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/enum.h"

namespace engine {

// The readable name of a C++ type, from what typeid says.
std::string ReadableName(const char* type);

// Numbers as texts: with a point on every machine, a float with 7 and a double with 15 significant digits.
std::string ToText(float value);
std::string ToText(double value);

// Writes a value at the end of a text. A type of its own gets an Append beside it.
inline void Append(std::string& text, std::string_view value) { text += value; }
inline void Append(std::string& text, const std::string& value) { text += value; }
inline void Append(std::string& text, const char* value) { text += value ? value : ""; }
inline void Append(std::string& text, char value) { text += value; }
inline void Append(std::string& text, float value) { text += ToText(value); }
inline void Append(std::string& text, double value) { text += ToText(value); }
template <std::integral T>
void Append(std::string& text, T value) {
    if constexpr (std::is_same_v<T, bool>) {
        text += value ? "True" : "False";
    } else {
        text += std::to_string(value);
    }
}
template <Enumeration E>
void Append(std::string& text, E value) {
    if constexpr (NamedEnum<E>) {
        if (std::string_view name = EnumName(value); !name.empty()) {
            text += name;
            return;
        }
    }
    text += std::to_string(static_cast<std::int64_t>(value));
}

// One text of all values, one after the other.
template <class... Parts>
std::string Join(const Parts&... parts) {
    std::string text;
    (Append(text, parts), ...);
    return text;
}

// A number in a pattern: "0" always shows a digit, "#" only one that counts, "f3" three decimals. Halves go
// away from zero.
std::string FormatNumber(double value, std::string_view pattern);

// A float as the number that it is written as, with its 7 digits: 0.35f gives 0.35, not 0.3499999940.
double AsWritten(float value);

// A text with the values put in: "{0}", "{1:0.0}"; "{{" and "}}" stand for the brackets.
std::string FormatText(std::string_view pattern, std::initializer_list<double> values);

// Puts another text in every place where this one stands.
void ReplaceAll(std::string& text, std::string_view what, std::string_view by);

// The pieces between the separators. The second leaves out those that are empty.
std::vector<std::string> Split(std::string_view text, char separator);
std::vector<std::string> SplitNonEmpty(std::string_view text, char separator);

// The text with small letters; those beyond ASCII stay.
std::string ToLower(std::string_view text);

// Texts are UTF-8. Where the length of a text counts, it is counted in UTF-16 units.
std::size_t Utf16Length(std::string_view text);
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

// The next character of a UTF-8 text, which moves past it. A broken one reads as U+FFFD.
char32_t NextCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);

// The stable hash of a name; saves know their fields by it.
std::int32_t NameHash(std::string_view name);

}  // namespace engine
