/*
 * Reads a whole text as a number with the C library's parsers under a fixed "C" locale, refusing
 * beforehand some forms that they would take.
 */
#include "engine/core/read_number.h"

#include <locale.h>

#include <cerrno>
#include <cmath>
#include <cstdlib>
#include <string>

namespace engine {

// The library of a phone's compiler has no from_chars for these types.
template <std::floating_point T>
std::optional<T> ReadNumber(std::string_view text) {
    static const locale_t with_point = newlocale(LC_ALL_MASK, "C", nullptr);
    if (text.empty() || text[0] == '+' || text.find_first_of("xX \t\n\v\f\r") != text.npos)
        return std::nullopt;
    const std::string terminated(text);
    char* end = nullptr;
    errno = 0;
    T number;
    if constexpr (std::same_as<T, float>) {
        number = strtof_l(terminated.c_str(), &end, with_point);
    } else {
        number = strtod_l(terminated.c_str(), &end, with_point);
    }
    // ERANGE can also come with a tiny number that is not zero, which is kept.
    const bool out_of_range = errno == ERANGE && (number == 0 || std::isinf(number));
    // Parsing must end at the last character: "1.5a" stops at the "a" and gives none.
    if (out_of_range || end != terminated.c_str() + terminated.size()) return std::nullopt;
    return number;
}

template std::optional<float> ReadNumber(std::string_view);
template std::optional<double> ReadNumber(std::string_view);

}  // namespace engine
