// Looks for texts that the expression language has no answer to. Run it with tests/fuzz/run.

#include <random>

#include "engine/core/text.h"
#include "expressions/language/built_in_functions.h"
#include "support/test_language.h"

// Defined by libFuzzer, which has no header for it. The signature must match exactly, as C linkage
// leaves the linker nothing to compare.
extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t max_size);

namespace {

using engine::Join;

// Makes up formulas. Changing bytes at random seldom gets past the compiler; these reach what lies behind it.
class FormulaWriter {
public:
    // All choices come from this seed, so the same build makes the same change again from the same
    // seed and text.
    explicit FormulaWriter(unsigned seed) : random_(seed) {}

    // Gives 0 to count - 1. A count of zero would divide by zero, so callers add one where a size
    // may be zero.
    std::size_t Below(std::size_t count) { return random_() % count; }

    // The text with one of its pieces replaced, wrapped or repeated, or another formula altogether.
    std::string Changed(const std::string& text) {
        // May be the very end of the text; the piece is then empty and the change appends. Pieces
        // are cut by bytes, up to seven, and can split a character.
        const std::size_t start = Below(text.size() + 1);
        const std::string piece = text.substr(start, Below(8));
        const auto with = [&](const std::string& other) {
            return std::string(text).replace(start, piece.size(), other);
        };
        switch (Below(8)) {
            case 0:
                return with(Formula(1));
            case 1:
                return with(Below(2) ? Sign() : Pattern(1));
            case 2:
                // Choosing the exponent first favours small counts but allows up to 2047. A count
                // of zero deletes the piece.
                return with(Repeated(piece, Below(1 << Below(12))));
            case 3:
                return Below(2) ? Join("(", text, ")", Sign(), Formula(1)) : Call([&] { return text; });
            case 4:
                return Below(20) ? Formula(1) : AtTheLimits(text);
            // Taken once in 160 changes, because these texts are long and slow to evaluate.
            default:
                return Formula(1 + Below(3));
        }
    }

private:
    // A text listed twice is drawn twice as often. The list must not be empty.
    std::string OneOf(std::initializer_list<const char*> texts) { return texts.begin()[Below(texts.size())]; }

    std::string Formula(int depth) {
        if (depth == 0) return Operand();
        // Draws a depth below the current one, so the recursion through here ends at an operand.
        const auto part = [&] { return Formula(Below(depth)); };
        switch (Below(11)) {
            case 0:
                return Join("(", OneOf({"-", "+", "!"}), part(), ")");
            case 1:
                return Join("Regex(", Text(), ",'", Pattern(2), "')");
            case 2:
                return Join("(", ExtremeNumber(), Sign(), ExtremeNumber(), ")");
            case 3:
            case 4:
            case 5:
            case 6:
                return Join("(", part(), Sign(), part(), ")");
            default:
                return Call(part);
        }
    }

    // About as deep as the compiler allows, or about as much work as the evaluator does.
    std::string AtTheLimits(const std::string& text) {
        // From 195 to 204, to land on both sides of the limit.
        const std::size_t depth = 195 + Below(10);
        switch (Below(3)) {
            case 0:
                // Each of these openings has exactly one bracket, so the same number of closing
                // ones balances them.
                return Repeated(OneOf({"(", "Abs(", "-(", "(1+"}), depth) + text + Repeated(")", depth);
            case 1: {
                // A chain of 995 to 1004 additions, which is deep as a tree of operations though
                // it has only one pair of brackets.
                const std::string high = Join("(1", Repeated("+1", 800 + depth), ")");
                return Below(2) ? OneOf({"-", "!", "Abs", "1*"}) + high : high + Sign() + text;
            }
            default:
                // Adds up to 240,000 or 250,000 padded characters.
                return Join("Count(", Repeated("PadLeft(1,10000,0),", 24 + Below(2)), text, ")");
        }
    }

    // Drawn from the language's own list, so a new operator is tried without a change here.
    std::string Sign() { return std::string(Operator::All()[Below(Operator::All().size())].name); }

    // A call with mostly the right number of arguments, of which `argument` makes at least one.
    template <class Argument>
    std::string Call(Argument argument) {
        const std::span<const ExpressionFunction> families[] = {
            DateFunctions(), MathFunctions(), ListFunctions(), TextFunctions(), TEST_FUNCTIONS};
        // The family is drawn first, so functions of a small family come up more often than those
        // of a large one.
        const auto family = families[Below(std::size(families))];
        const ExpressionFunction& function = family[Below(family.size())];
        // Functions without an upper limit get up to two arguments more, others one more in one
        // case of 20, which may be too many.
        const int more = function.most_count == INT_MAX ? Below(3) : Below(20) == 0;
        // At least one, even for a function that takes none; otherwise there would be no place for
        // the chosen argument.
        const std::size_t count = std::max(function.least_count, 1) + more;
        const std::size_t chosen = Below(count);
        std::string call = Join(function.name, "(");
        for (std::size_t i = 0; i < count; ++i)
            call += (i == chosen ? argument() : Formula(Below(4) == 0)) + ",";
        // Replaces the last comma. With no arguments it would overwrite the opening bracket.
        call.back() = ')';
        return call;
    }

    // Where arithmetic overflows or has no answer.
    std::string ExtremeNumber() {
        // The lowest int is written as a subtraction because 2147483648 alone doesn't fit an int.
        // Times 65536 twice, it becomes -2^63, the lowest 64-bit value.
        return OneOf({"0", "(-1)", "(-2147483647-1)", "2147483647", "(Long(1)*(-2147483647-1)*65536*65536)",
                      "Long(-1)", "(ULong(0)-ULong(1))", "Single(Pow(2,127))", "Pow(2,1023)", "Pow(2,-1074)",
                      "(-1/0)", "0.0000000000000000000000000001"});
    }

    std::string Operand() {
        // An operand contains another one in a fifth of all draws, so the nesting ends by chance,
        // not by a depth.
        if (Below(5) == 0) return ExtremeNumber();
        switch (Below(10)) {
            case 0:
                return OneOf(
                    {"null", "true", "false", "NaN", "(1/0)", "(1%0)", "[a]", "[b]", "[c]", "$x", "@"});
            case 1:
                return Text();
            case 2:
                return Join("#", Date(), "#");
            case 3:
                return Join(OneOf({"Max", "Mode", "List", ""}), "(", Below(2) ? Text() : Operand(), ")");
            case 4:
            case 5:
                return Join(TEST_FUNCTIONS[Below(std::size(TEST_FUNCTIONS))].name, "(", Operand(), ")");
            case 6:
                return Join("(-", Number(), OneOf({"", "", "/1", "-1"}), ")");
            default:
                return Number();
        }
    }

    std::string Digits() {
        std::string digits;
        const std::string alphabet = OneOf({"0123456789", "09", "0005", "9", "0"});
        // One to 32 digits, mostly few, as the exponent is drawn first.
        for (std::size_t count = 1 + Below(1 << Below(6)); count > 0; --count)
            digits += alphabet[Below(alphabet.size())];
        return digits;
    }

    std::string Number() {
        if (Below(3) == 0) return Join(Below(20));
        const std::string whole =
            Below(3)
                ? Digits()
                : OneOf({"127", "255", "32767", "65535", "2147483647", "4294967295", "9223372036854775807",
                         "18446744073709551615", "79228162514264337593543950335"});
        return Below(2) ? whole : Join(whole, ".", Digits());
    }

    std::string Date() {
        const std::string year = OneOf({"0000", "0001", "1900", "2000", "2024", "2026", "9999"});
        // Months run from 0 to 13 and days from 0 to 32, so both ends include dates that don't
        // exist.
        const std::string day = Below(2) ? Join(year, "-", Below(14), "-", Below(33))
                                         : Join(Below(14), "/", Below(33), "/", year);
        if (Below(4)) return Below(10) ? day : OneOf({"now", "today"});
        // Hours reach 24, minutes and seconds 60, each one past the last valid value.
        return Join(day, OneOf({" ", "T"}), Below(25), ":", Below(61), Below(2) ? "" : Join(":", Below(61)));
    }

    std::string Text() {
        const std::string texts[] = {
            OneOf({"", "a", "A", "7", "ab_ 1", "true", " False\u00A0", "é€🪦", "\xED\xA0\x80",
                   "\\n\\r\\t\\'"}),
            OneOf({"", "", "-", "+", " "}) + Number() + OneOf({"", "", "", ",000", "e5", "E-999", " "}),
            Date()};
        // The remainder maps four draws to three texts, so the first kind comes twice as often.
        return Join("'", texts[Below(4) % 3], "'");
    }

    std::string Pattern(int depth) {
        std::string pattern;
        // Up to three pieces; none at all gives an empty pattern. Groups use up the depth, which
        // ends the recursion.
        for (std::size_t count = Below(4); count > 0; --count) {
            // Malformed pieces such as "(?", "[9-\w]" and "{3,1}" are meant to be there, to reach
            // the refusals too.
            pattern += depth > 0 && Below(3) == 0
                           ? Join(OneOf({"(", "(?:", "(?"}), Pattern(depth - 1), ")")
                           : OneOf({"a",   ".",   "|",   "^",   "$",     "[^a-z]", "[]\\d-]", "[9-\\w]",
                                    "\\A", "\\b", "\\B", "\\z", "\\Z",   "\\D",    "\\s",     "\\S",
                                    "\\W", "\\.", "\\é", "\\q", "\\\\n", "🪦"});
            if (Below(2))
                pattern += OneOf({"*", "+", "?", "*?", "{2}", "{1,}", "{0,3}", "{3,1}", "{999}", "{1000}"});
        }
        return pattern;
    }

    std::mt19937 random_;
};

}  // namespace

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t max_size,
                                               unsigned seed) {
    FormulaWriter writer(seed);
    // Half of the changes stay with libFuzzer's own mutation, so plain broken bytes are tried as
    // well.
    if (writer.Below(2)) return LLVMFuzzerMutate(data, size, max_size);
    // The text is copied out of the buffer before the buffer is overwritten. The final copy cuts
    // at max_size and returns the number of bytes written, which is the new size.
    return writer.Changed(std::string(data, data + size)).copy(reinterpret_cast<char*>(data), max_size);
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    // Built from both ends of the data, so zero bytes stay in the text. No result is looked at
    // here: a finding has to show itself during the call.
    EvaluateInEveryWay(std::string(data, data + size));
    return 0;
}
