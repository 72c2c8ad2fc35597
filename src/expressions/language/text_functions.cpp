/*
 * Implements the functions of formulas that work on texts and lists them in one table, which
 * TextFunctions hands out. Each function evaluates its own arguments, so it decides their order
 * and may leave some unevaluated. Lengths, widths and positions count UTF-16 units, so Pad and
 * Substring convert a text to UTF-16 and their result back.
 */
#include <stdexcept>

#include "engine/core/text.h"
#include "expressions/language/built_in_functions.h"
#include "expressions/language/text_pattern.h"

namespace {

constexpr int MAX_WIDTH = 10'000;
constexpr int COMPARISONS_PER_EFFORT = 50;  // those of a pattern cost far less than a calculation

Value Length(Arguments& arguments) {
    const Value value = arguments.Evaluate(0);
    if (value.IsNull()) return nullptr;
    return static_cast<std::int32_t>(engine::Utf16Length(value.ToText()));
}

char16_t PaddingOf(const Value& value) {
    if (value.kind() == ValueKind::Character) return static_cast<char16_t>(value.integer());
    if (value.kind() != ValueKind::Text) return u' ';
    if (value.text().empty()) throw std::invalid_argument("A text can't be padded with nothing.");
    return engine::ToUtf16(value.text())[0];
}

template <bool at_left>
Value Pad(Arguments& arguments) {
    const Value value = arguments.Evaluate(0);
    const Value width = arguments.Evaluate(1);
    if (value.IsNull() || width.IsNull()) return nullptr;
    const int size = width.ToInt32();
    if (size < 0 || size > MAX_WIDTH) throw std::out_of_range("A text can't be padded to this width.");
    // Evaluated only once the width has passed. Padding "7" on the left to 3 with '0' gives "007";
    // a text that is already long enough stays whole.
    const char16_t padding = PaddingOf(arguments.Evaluate(2));
    std::u16string text = engine::ToUtf16(value.ToText());
    if (text.size() < static_cast<std::size_t>(size))
        text.insert(at_left ? 0 : text.size(), size - text.size(), padding);
    return engine::FromUtf16(text);
}

const std::string& CheckedText(const Value& value) {
    if (value.kind() != ValueKind::Text) throw std::invalid_argument("A text is needed here.");
    return value.text();
}

int CheckedInteger(const Value& value) {
    if (value.kind() != ValueKind::Int32) throw std::invalid_argument("A whole number is needed here.");
    return static_cast<int>(value.integer());
}

Value Regex(Arguments& arguments) {
    const TextPattern pattern(CheckedText(arguments.Evaluate(1)));
    // Has a name because text refers into it. The pattern's text may be a temporary, since
    // TextPattern keeps only steps and sets.
    const Value input = arguments.Evaluate(0);
    const std::string& text = CheckedText(input);
    // Charged before the search runs: \d costs 2 comparisons per character, so 1000 bytes cost
    // 2000 / 50 = 40.
    arguments.Spend(pattern.ComparisonsPerCharacter() * text.size() / COMPARISONS_PER_EFFORT);
    return pattern.IsIn(text);
}

Value Substring(Arguments& arguments) {
    const std::u16string text = engine::ToUtf16(CheckedText(arguments.Evaluate(0)));
    const int start = CheckedInteger(arguments.Evaluate(1));
    const int length = CheckedInteger(arguments.Evaluate(2));
    const int size = static_cast<int>(text.size());
    // Comparing with size - start can't overflow, as start + length could. Start may equal size,
    // with length 0, for an empty part.
    if (start < 0 || start > size || length < 0 || length > size - start) {
        throw std::out_of_range("This part lies outside of the text.");
    }
    return engine::FromUtf16(std::u16string_view(text).substr(start, length));
}

constexpr ExpressionFunction TEXT_FUNCTIONS[] = {
    {"Length", Length, 1, 1}, {"PadLeft", Pad<true>, 3, 3},   {"PadRight", Pad<false>, 3, 3},
    {"Regex", Regex, 2, 2},   {"Substring", Substring, 3, 3},
};

}  // namespace

std::span<const ExpressionFunction> TextFunctions() { return TEXT_FUNCTIONS; }
