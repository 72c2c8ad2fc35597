/*
 * Turns numbers into decimal text, and converts, splits and hashes UTF-8 text. Both number writers
 * go through DigitsOf, which breaks a finite double into sign, decimal digits and exponent;
 * General then picks plain or exponent form, while FormatNumber rounds the digits once more to
 * what a pattern asks for. FormatText fills the fields of a pattern through these two.
 * NextCharacter is the one decoder behind ToUtf16, Utf16Length and NameHash, so broken bytes count
 * alike in all three.
 */
#include "engine/core/text.h"

#include <cxxabi.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include "engine/core/read_number.h"

namespace engine {
namespace {

// A number as its significant digits: 0.d1d2d3… × 10^exponent.
struct Digits {
    bool negative = false;
    std::string digits;
    // The digits "12345" with exponent 4 are 1234.5; with exponent -1 they are 0.012345.
    int exponent = 0;

    // Keeps this many digits; halves go away from zero.
    void RoundTo(int count) {
        if (count >= static_cast<int>(digits.size())) return;
        // A count of 0 can still round up: 0.5 without decimals has its "5" at place 0 and becomes
        // 1. Below 0 the number is too small for that and vanishes.
        const bool up = count >= 0 && digits[count] >= '5';
        digits.resize(std::max(count, 0));
        if (!up) return;
        int i = count - 1;
        while (i >= 0 && digits[i] == '9') digits[i--] = '0';
        if (i >= 0) {
            ++digits[i];
        } else {
            // All kept digits were nines, or none were kept, so the number gains a place: "999"
            // with exponent 1, rounded to two digits, becomes "100" with exponent 2, which is 10.
            digits.insert(digits.begin(), '1');
            ++exponent;
        }
    }
    void Trim() {
        while (!digits.empty() && digits.back() == '0') digits.pop_back();
        // Zero has no digits, and its exponent must be 0 or the writers would show places for it.
        if (digits.empty()) exponent = 0;
    }
    char At(int place) const {  // the digit before (place < exponent) or after the point
        return place >= 0 && place < static_cast<int>(digits.size()) ? digits[place] : '0';
    }
};

// The value must be finite, as the search for the "e" relies on finding one; both callers sort out
// the others first. 1234.5 at precision 7 prints as "1.234500e+03" and gives "12345" with exponent
// 4, one more than printed because the point here stands before the first digit.
Digits DigitsOf(double value, int precision) {
    char buffer[40];
    std::snprintf(buffer, sizeof buffer, "%.*e", precision - 1, std::fabs(value));
    Digits result;
    result.negative = std::signbit(value);
    result.exponent = std::atoi(std::find(buffer, buffer + 40, 'e') + 1) + 1;
    for (const char* c = buffer; *c != 'e'; ++c) {
        // Taking digits alone also passes over the decimal point, whichever character the locale
        // prints for it.
        if (*c >= '0' && *c <= '9') result.digits += *c;
    }
    result.Trim();
    return result;
}

std::string General(double value, int precision) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    const Digits number = DigitsOf(value, precision);
    // Negative zero ends here too and loses its sign.
    if (number.digits.empty()) return "0";
    std::string text = number.negative ? "-" : "";
    // With 7 digits, 1234567 is written plainly and 10000000 as "1E+07"; at the small end 0.00001
    // is still plain and 0.000001 becomes "1E-06".
    if (number.exponent > precision || number.exponent < -4) {
        text += number.digits[0];
        if (number.digits.size() > 1) text += "." + number.digits.substr(1);
        char exponent[16];
        std::snprintf(exponent, sizeof exponent, "E%+03d", number.exponent - 1);
        return text + exponent;
    }
    if (number.exponent <= 0) text += "0";
    for (int i = 0; i < number.exponent; ++i) text += number.At(i);
    if (number.exponent < static_cast<int>(number.digits.size())) {
        text += ".";
        for (int i = number.exponent; i < static_cast<int>(number.digits.size()); ++i) text += number.At(i);
    }
    return text;
}

}  // namespace

std::string ReadableName(const char* type) {
    int status = 0;
    // The demangled name is allocated with malloc and belongs to us. On failure it is null, which
    // free accepts, and the raw name is returned.
    char* name = abi::__cxa_demangle(type, nullptr, nullptr, &status);
    std::string result = status == 0 ? name : type;
    std::free(name);
    return result;
}

std::string ToText(float value) { return General(value, 7); }
std::string ToText(double value) { return General(value, 15); }

double AsWritten(float value) {
    char digits[32];
    // Six decimals and the digit before the point make the 7 significant digits.
    char* end = std::to_chars(digits, std::end(digits), value, std::chars_format::scientific, 6).ptr;
    return ReadNumber<double>({digits, end}).value_or(value);
}

std::string FormatNumber(double value, std::string_view pattern) {
    if (!std::isfinite(value)) return ToText(value);
    std::string whole, decimals;
    if (!pattern.empty() && (pattern[0] == 'f' || pattern[0] == 'F')) {
        whole = "0";
        // "f" alone means two decimals, and a larger count is held to 20.
        decimals.assign(
            pattern.size() > 1 ? std::clamp(std::atoi(std::string(pattern.substr(1)).c_str()), 0, 20) : 2,
            '0');
    } else {
        const std::size_t point = pattern.find('.');
        for (char c : pattern.substr(0, point)) {
            // Only the two placeholders count; other characters of the pattern write nothing.
            if (c == '0' || c == '#') whole += c;
        }
        if (point != std::string_view::npos) {
            for (char c : pattern.substr(point)) {
                if (c == '0' || c == '#') decimals += c;
            }
        }
    }
    // From the first "0" on all places before the point are shown, up to the last "0" all after it.
    const std::size_t first_zero = whole.find('0');
    const int least_whole = first_zero == std::string::npos ? 0 : static_cast<int>(whole.size() - first_zero);
    // Without a "0" rfind gives npos, and adding 1 wraps that to 0. For "0.0#" the result is 1.
    const int least_decimals = static_cast<int>(decimals.rfind('0') + 1);

    Digits number = DigitsOf(value, 15);
    // The exponent counts the digits before the point, so the sum is the number of digits to keep.
    // 2.345 with "0.00" keeps 1 + 2 of "2345" and gives 2.35, because the rounding works on
    // decimal digits, not on the binary value.
    number.RoundTo(number.exponent + static_cast<int>(decimals.size()));
    number.Trim();

    // What rounds to zero has no digits left and gets no minus: -0.001 with "0.0" gives "0.0".
    std::string text = number.negative && !number.digits.empty() ? "-" : "";
    // Places before the first digit are negative, and At gives "0" for them: 7 with "000" reads
    // places -2, -1 and 0, which makes "007". With "#.#" nothing stands before the point, so 0.5
    // gives ".5".
    for (int i = std::max(least_whole, number.exponent); i > 0; --i) text += number.At(number.exponent - i);
    // The second term is negative for a number like 100, whose only digit left is "1" with
    // exponent 3.
    const int shown = std::max(least_decimals, static_cast<int>(number.digits.size()) - number.exponent);
    if (shown > 0) text += '.';
    for (int i = 0; i < shown; ++i) text += number.At(number.exponent + i);
    return text;
}

std::string FormatText(std::string_view pattern, std::initializer_list<double> values) {
    std::string text;
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        const char c = pattern[i];
        if ((c == '{' || c == '}') && i + 1 < pattern.size() && pattern[i + 1] == c) {
            text += c;
            ++i;
            continue;
        }
        const std::size_t end = c == '{' ? pattern.find('}', i) : std::string_view::npos;
        // A "{" that is never closed and a single "}" are copied as they stand.
        if (end == std::string_view::npos) {
            text += c;
            continue;
        }
        const std::string_view field = pattern.substr(i + 1, end - i - 1);
        const std::size_t colon = field.find(':');
        // strtoul stops at the colon by itself. A field without a leading number reads as 0, and
        // an index past the values puts in nothing.
        const std::size_t index = std::strtoul(std::string(field).c_str(), nullptr, 10);
        if (index < values.size()) {
            const double value = values.begin()[index];
            text += colon == std::string_view::npos ? ToText(value)
                                                    : FormatNumber(value, field.substr(colon + 1));
        }
        i = end;
    }
    return text;
}

// The text must not be empty. The bytes E2 82 AC give 2, then 0x82, then 0x20AC, the euro sign.
char32_t NextCharacter(std::string_view& text) {
    const auto unit = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char first = unit(0);
    // A continuation byte can't begin a character, and C0 and C1 could only begin overlong forms,
    // so these get length 0.
    const int length = first < 0x80 ? 1 : first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : first >= 0xC2 ? 2 : 0;
    char32_t character = length == 1 ? first : first & (0x7F >> length);
    bool sound = length > 0 && first < 0xF5 && text.size() >= static_cast<std::size_t>(length);
    for (int i = 1; sound && i < length; ++i) {
        sound = (unit(i) & 0xC0) == 0x80;
        character = character << 6 | (unit(i) & 0x3F);
    }
    // The least character that needs each length; a smaller one is an overlong form and counts as
    // broken.
    constexpr char32_t LEAST[] = {0, 0, 0x80, 0x800, 0x10000};
    sound = sound && character >= LEAST[length] && character <= 0x10FFFF &&
            (character < 0xD800 || character > 0xDFFF);
    // Only one byte is passed over when broken, so a sound character right behind it is still
    // read.
    text.remove_prefix(sound ? length : 1);
    return sound ? character : 0xFFFD;
}

// Does not check the character; FromUtf16 replaces unpaired surrogates before it calls this.
void AppendCharacter(std::string& text, char32_t c) {
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += {static_cast<char>(0xC0 | c >> 6), static_cast<char>(0x80 | (c & 0x3F))};
    } else if (c < 0x10000) {
        text += {static_cast<char>(0xE0 | c >> 12), static_cast<char>(0x80 | (c >> 6 & 0x3F)),
                 static_cast<char>(0x80 | (c & 0x3F))};
    } else {
        text += {static_cast<char>(0xF0 | c >> 18), static_cast<char>(0x80 | (c >> 12 & 0x3F)),
                 static_cast<char>(0x80 | (c >> 6 & 0x3F)), static_cast<char>(0x80 | (c & 0x3F))};
    }
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    while (!text.empty()) {
        const char32_t c = NextCharacter(text);
        if (c < 0x10000) {
            units += static_cast<char16_t>(c);
        } else {
            // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves a subtraction: U+1F600 becomes D83D
            // DE00.
            units += static_cast<char16_t>(0xD7C0 + (c >> 10));
            units += static_cast<char16_t>(0xDC00 | (c & 0x3FF));
        }
    }
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    std::string text;
    text.reserve(units.size());
    for (std::size_t i = 0; i < units.size(); ++i) {
        char32_t c = units[i];
        if (c >= 0xD800 && c < 0xDC00 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00) {
            c = 0x10000 + ((c - 0xD800) << 10) + (units[++i] - 0xDC00);
        } else if (c >= 0xD800 && c <= 0xDFFF) {
            c = 0xFFFD;
        }
        AppendCharacter(text, c);
    }
    return text;
}

// The search goes on behind each match in the old text, so what was put in is not searched again:
// "aa" by "a" turns "aaa" into "aa".
void ReplaceAll(std::string& text, std::string_view what, std::string_view by) {
    std::string result;
    std::size_t done = 0;
    for (std::size_t at; (at = text.find(what, done)) != std::string::npos; done = at + what.size()) {
        result.append(text, done, at - done).append(by);
    }
    if (done > 0) text = result.append(text, done);
}

// There is always at least one piece: an empty text gives one empty piece, and a separator at the
// end adds another.
std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> pieces(1);
    for (const char letter : text) {
        if (letter == separator) {
            pieces.emplace_back();
        } else {
            pieces.back() += letter;
        }
    }
    return pieces;
}

std::vector<std::string> SplitNonEmpty(std::string_view text, char separator) {
    std::vector<std::string> pieces = Split(text, separator);
    std::erase(pieces, "");
    return pieces;
}

std::string ToLower(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) {
        // Bytes of longer UTF-8 characters lie outside A to Z, so they are never touched.
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return lower;
}

std::size_t Utf16Length(std::string_view text) {
    std::size_t length = 0;
    while (!text.empty()) length += NextCharacter(text) < 0x10000 ? 1 : 2;
    return length;
}

std::int32_t NameHash(std::string_view name) {
    // Two sums that take the UTF-16 units in turn.
    std::uint32_t sums[2] = {5381, 5381};
    int turn = 0;
    const auto add = [&](char32_t unit) {
        // The sums wrap at 32 bits, and any change here gives names other hashes. For "a" the
        // first sum becomes 177573 ^ 97 = 177604 and the second stays 5381.
        sums[turn] = sums[turn] * 33 ^ unit;
        turn ^= 1;
    };
    while (!name.empty()) {
        const char32_t character = NextCharacter(name);
        // A zero character ends the name, and what follows it doesn't count.
        if (!character) break;
        if (character > 0xFFFF) {
            add(0xD7C0 + (character >> 10));
            add(0xDC00 + (character & 0x3FF));
        } else {
            add(character);
        }
    }
    return static_cast<std::int32_t>(sums[0] + sums[1] * 1566083941u);
}

}  // namespace engine
