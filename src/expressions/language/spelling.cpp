/*
 * Reads numbers, white space and words from texts. ReadDouble and ReadDecimal both go through
 * PlainNumber, which checks the whole spelling and returns a bare form for the number parser; an
 * empty string from it means refusal. TakeSign moves through a text: it shortens the caller's view
 * only when it finds what it was asked for.
 */
#include "expressions/language/spelling.h"

#include <algorithm>
#include <string>

#include "engine/core/read_number.h"

namespace {

constexpr std::string_view SPACES = " \t\n\v\f\r";
constexpr std::string_view FIXED_SPACE = "\u00A0";  // tables are full of it

// The number without group signs, white space and plus, as ReadNumber takes it; empty for anything else.
std::string PlainNumber(std::string_view text) {
    text = Trimmed(text);
    std::string plain;
    const auto take_sign = [&] {
        if (TakeSign(text, "-")) {
            plain += '-';
        } else {
            TakeSign(text, "+");
        }
    };
    const auto take_digits = [&] {
        const std::size_t count = std::min(text.find_first_not_of("0123456789"), text.size());
        plain += text.substr(0, count);
        text.remove_prefix(count);
        return count;
    };
    take_sign();
    std::size_t count = take_digits();
    // The first group has one to three digits and each later one exactly three: "1,000" becomes
    // 1000, "1,00" fails in the loop, and "1000,000" skips the loop and fails on its leftover
    // comma.
    while (count > 0 && count <= 3 && TakeSign(text, ",")) {
        if (take_digits() != 3) return {};
    }
    if (TakeSign(text, ".")) {
        plain += '.';
        count += take_digits();
    }
    // Digits on one side of the point are enough, so ".5" passes and "." doesn't.
    if (count == 0) return {};
    if (TakeSign(text, "e") || TakeSign(text, "E")) {
        plain += 'e';
        take_sign();
        if (take_digits() == 0) return {};
    }
    return text.empty() ? plain : std::string();
}

}  // namespace

std::optional<double> ReadDouble(std::string_view text) {
    return engine::ReadNumber<double>(PlainNumber(text));
}

std::optional<Decimal> ReadDecimal(std::string_view text) {
    const std::string plain = PlainNumber(text);
    // PlainNumber writes either case of the exponent letter as 'e', so one search finds both.
    if (plain.empty() || plain.find('e') != std::string::npos) return std::nullopt;
    return Decimal::FromText(plain);
}

std::size_t WhiteSpace(std::string_view text) {
    if (text.starts_with(FIXED_SPACE)) return FIXED_SPACE.size();
    return !text.empty() && SPACES.find(text[0]) != std::string_view::npos ? 1 : 0;
}

std::string_view Trimmed(std::string_view text) {
    while (const std::size_t size = WhiteSpace(text)) text.remove_prefix(size);
    while (!text.empty()) {
        if (text.ends_with(FIXED_SPACE)) {
            text.remove_suffix(FIXED_SPACE.size());
        } else if (SPACES.find(text.back()) != std::string_view::npos) {
            text.remove_suffix(1);
        } else {
            break;
        }
    }
    return text;
}

bool TakeSign(std::string_view& text, std::string_view sign) {
    if (!text.starts_with(sign)) return false;
    text.remove_prefix(sign.size());
    return true;
}

bool SameIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, SmallLetter, SmallLetter);
}
