/*
 * Turns a regular expression into a small program of steps and runs it over a text. PatternReader
 * descends through the grammar, from choice to sequence to repetition to item and back to choice
 * for a group, and each level returns the steps of its part. Jumps are counted from their own
 * place, so such a part can be copied or moved as a block. IsIn keeps the set of steps reachable
 * at the current character instead of trying one way after another, so nested repetition such as
 * (a*)* can't make the work explode.
 */
#include "expressions/language/text_pattern.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/core/text.h"
#include "expressions/language/spelling.h"

namespace {

// Counts copy the steps of their item, and nested counts multiply: (a{99}){99} would need 9801
// steps.
constexpr std::size_t MAX_STEPS = 2000;
// ReadChoice calls itself through groups, so this bounds the call stack. The outermost choice
// takes one level, which leaves 49 for groups.
constexpr int MAX_GROUP_NESTING = 50;
constexpr char32_t LAST = 0x10FFFF;

}  // namespace

bool TextPattern::CharacterSet::Has(char32_t c) const {
    const bool found =
        std::ranges::any_of(ranges, [&](const auto& range) { return c >= range.first && c <= range.second; });
    return found != negated;
}

// Reads the text of a pattern by its grammar and writes the steps.
class PatternReader {
public:
    using CharacterSet = TextPattern::CharacterSet;
    using Step = TextPattern::Step;
    using Steps = TextPattern::Steps;

    PatternReader(TextPattern& pattern, std::string_view text) : _sets(pattern._sets), _rest(text) {
        pattern._steps = ReadChoice();
        if (!_rest.empty()) Fail("too many ')'");
    }

private:
    [[noreturn]] static void Fail(const char* reason) {
        throw std::invalid_argument(std::string("The pattern can't be read: ") + reason + ".");
    }

    bool Take(std::string_view sign) { return TakeSign(_rest, sign); }

    char32_t TakeCharacter() {
        if (_rest.empty()) Fail("it ends too early");
        return engine::NextCharacter(_rest);
    }

    static void Append(Steps& steps, const Steps& more) {
        steps.insert(steps.end(), more.begin(), more.end());
        if (steps.size() > MAX_STEPS) Fail("it is too large");
    }

    // one|other
    Steps ReadChoice() {
        if (++_nesting > MAX_GROUP_NESTING) Fail("it is nested too deeply");
        Steps steps = ReadSequence();
        while (Take("|")) {
            const Steps other = ReadSequence();
            const int size = static_cast<int>(steps.size());
            // The layout is Both, steps, Goto, other. For a|b that is Both +3, a, Goto +2, b: Both
            // tries a and also jumps to b, and Goto carries a past b to the end. With a third
            // alternative, this whole block becomes the left side of a new one.
            steps.insert(steps.begin(), {Step::Both, 0, size + 2});
            steps.push_back({Step::Goto, 0, static_cast<int>(other.size()) + 1});
            Append(steps, other);
        }
        --_nesting;
        return steps;
    }

    Steps ReadSequence() {
        Steps steps;
        while (!_rest.empty() && _rest[0] != '|' && _rest[0] != ')') Append(steps, ReadRepeated());
        return steps;
    }

    Steps ReadRepeated() {
        const Steps item = ReadItem();
        int least = 1;
        int most = 1;
        if (Take("*")) {
            least = 0;
            most = ENDLESS;
        } else if (Take("+")) {
            most = ENDLESS;
        } else if (Take("?")) {
            least = 0;
        } else if (!ReadCounts(least, most)) {
            return item;
        }
        Take("?");  // as few as possible or as many: it is found either way

        const int size = static_cast<int>(item.size());
        Steps steps;
        // The required copies come first, then the optional ones. a{2,3} becomes a, a, Both +2, a,
        // where Both may skip the last a. a* becomes Both +3, a, Goto -2, a loop back to its Both.
        // The copies share one entry of _sets, since a step holds only its index.
        for (int i = 0; i < least; ++i) Append(steps, item);
        for (int i = least; i < most; ++i) {
            steps.push_back({Step::Both, 0, size + (most == ENDLESS ? 2 : 1)});
            Append(steps, item);
            if (most != ENDLESS) continue;
            steps.push_back({Step::Goto, 0, -size - 1});
            break;
        }
        return steps;
    }

    // {3} {3,} {3,5}; anything else in such brackets stands for itself.
    bool ReadCounts(int& least, int& most) {
        // Nothing is taken from _rest until the whole bracket has proved to be a count. For "{,5}"
        // or "{x}" the caller returns the item alone, and '{' is read next as a plain character.
        if (!_rest.starts_with('{')) return false;
        const std::size_t end = _rest.find_first_not_of("0123456789,", 1);
        if (end == std::string_view::npos || _rest[end] != '}') return false;
        const std::string_view counts = _rest.substr(1, end - 1);
        const std::size_t comma = std::min(counts.find(','), counts.size());
        const std::string_view first = counts.substr(0, comma);
        const std::string_view second = counts.substr(std::min(comma + 1, counts.size()));
        if (first.empty() || second.find(',') != std::string_view::npos) return false;
        const auto number = [](std::string_view text) {
            // Three digits at most keep std::stoi in range and the counts below ENDLESS.
            if (text.size() > 3) Fail("it repeats too often");
            return std::stoi(std::string(text));
        };
        least = number(first);
        most = comma == counts.size() ? least : second.empty() ? ENDLESS : number(second);
        if (most < least) Fail("the most is less than the least");
        _rest.remove_prefix(end + 1);
        return true;
    }

    Steps ReadItem() {
        if (Take("(")) {
            if (!Take("?:") && _rest.starts_with('?')) Fail("it has an unknown kind of group");
            Steps group = ReadChoice();
            if (!Take(")")) Fail("a ')' is missing");
            return group;
        }
        // The escapes here and below must be tried before ReadCharacter, which would refuse \A,
        // \z, \Z, \b and \B as unknown.
        if (Take("^") || Take("\\A")) return {{Step::TextStart}};
        if (Take("$") || Take("\\z") || Take("\\Z")) return {{Step::TextEnd}};
        if (Take("\\b")) return {{Step::WordEdge}};
        if (Take("\\B")) return {{Step::NoWordEdge}};
        if (Take("*") || Take("+") || Take("?")) Fail("there is nothing to repeat");
        CharacterSet set;
        if (Take(".")) {
            set = {{{'\n', '\n'}}, true};
        } else if (Take("[")) {
            set.negated = Take("^");
            do {  // a ']' that comes first is one of the characters
                ReadRange(set);
            } while (!Take("]"));
        } else {
            const char32_t single = ReadCharacter(set);
            if (single != NONE) set.ranges = {{single, single}};
        }
        _sets.push_back(std::move(set));
        return {{Step::Character, static_cast<int>(_sets.size()) - 1}};
    }

    void ReadRange(CharacterSet& set) {
        const char32_t first = ReadCharacter(set);
        if (first == NONE) return;
        // A '-' right before ']' is a character of its own, as in [a-]. After a class, as in
        // [\d-x], the next call reads it as a character too.
        const bool is_range = _rest.size() > 1 && _rest[0] == '-' && _rest[1] != ']';
        if (is_range) Take("-");
        const char32_t last = is_range ? ReadCharacter(set) : first;
        // NONE is greater than LAST, so a class as the upper end, as in [a-\d], would pass the
        // first test and needs the second.
        if (last < first || last == NONE) Fail("a range ends before it begins");
        set.ranges.emplace_back(first, last);
    }

    // One character, or NONE after adding the class that an escape such as \d stands for.
    char32_t ReadCharacter(CharacterSet& set) {
        const char32_t character = TakeCharacter();
        if (character != '\\') return character;
        const char32_t escaped = TakeCharacter();
        switch (escaped) {
            case 'n':
                return '\n';
            case 'r':
                return '\r';
            case 't':
                return '\t';
            case 'd':
            case 'D':
                AddClass(set, {{'0', '9'}}, escaped == 'D');
                return NONE;
            case 'w':
            case 'W':
                AddClass(set, {{'0', '9'}, {'A', 'Z'}, {'_', '_'}, {'a', 'z'}}, escaped == 'W');
                return NONE;
            case 's':
            case 'S':
                AddClass(set, {{'\t', '\r'}, {' ', ' '}, {0xA0, 0xA0}}, escaped == 'S');
                return NONE;
        }
        const bool is_sign = escaped >= 0x80 || !IsLetterOrDigit(static_cast<char>(escaped));
        if (!is_sign) Fail("it has an unknown escape");
        return escaped;
    }

    static void AddClass(CharacterSet& set, std::initializer_list<std::pair<char32_t, char32_t>> ranges,
                         bool others) {
        // For the others it adds the gaps between the ranges, which must therefore be in ascending
        // order: \D becomes 0 to '/' and ':' to LAST. Setting negated instead would turn the whole
        // set around and break mixtures such as [\D5].
        char32_t start = 0;
        for (const auto& [first, last] : ranges) {
            if (!others) set.ranges.emplace_back(first, last);
            if (others) set.ranges.emplace_back(start, first - 1);
            start = last + 1;
        }
        if (others) set.ranges.emplace_back(start, LAST);
    }

    static constexpr int ENDLESS = 1'000'000;
    static constexpr char32_t NONE = LAST + 1;

    std::vector<CharacterSet>& _sets;
    std::string_view _rest;
    int _nesting = 0;
};

TextPattern::TextPattern(std::string_view pattern) { PatternReader(*this, pattern); }

std::uint64_t TextPattern::ComparisonsPerCharacter() const {
    // IsIn follows each step at most once per character, and a Character step also compares with
    // its ranges: \w+ has 4 steps, two of them with 4 ranges, so 12.
    std::uint64_t count = _steps.size();
    for (const Step& step : _steps) {
        if (step.kind == Step::Character) count += _sets[step.set].ranges.size();
    }
    return count;
}

bool TextPattern::IsIn(std::string_view text) const {
    std::u32string characters;
    while (!text.empty()) characters += engine::NextCharacter(text);
    const auto is_word = [&](std::size_t index) {
        // At index 0 the search asks for index - 1, which wraps to the largest value and counts as
        // no word character, so a word at the start has an edge before it.
        return index < characters.size() && characters[index] < 0x80 &&
               IsWordCharacter(static_cast<char>(characters[index]));
    };

    const int end = static_cast<int>(_steps.size());
    // At which character each step was last reached.
    std::vector<std::size_t> reached(end + 1, std::u32string::npos);
    std::vector<int> waiting;  // steps that want the next character
    std::vector<int> open;     // steps to follow
    for (std::size_t index = 0;; ++index) {
        // Starting anew at every character lets a match begin anywhere; TextStart lets only the
        // start at index 0 go on.
        open.push_back(0);
        while (!open.empty()) {
            const int place = open.back();
            open.pop_back();
            // A second way to a step at the same index adds nothing. Skipping it also ends loops
            // that read no character, as in (a*)*.
            if (std::exchange(reached[place], index) == index) continue;
            if (place == end) return true;
            const Step& step = _steps[place];
            const bool is_edge = is_word(index - 1) != is_word(index);
            switch (step.kind) {
                case Step::Character:
                    waiting.push_back(place);
                    break;
                case Step::Both:
                    open.push_back(place + 1);
                    [[fallthrough]];
                case Step::Goto:
                    open.push_back(place + step.offset);
                    break;
                case Step::TextStart:
                    if (index == 0) open.push_back(place + 1);
                    break;
                case Step::TextEnd:
                    if (index == characters.size()) open.push_back(place + 1);
                    break;
                case Step::WordEdge:
                    if (is_edge) open.push_back(place + 1);
                    break;
                case Step::NoWordEdge:
                    if (!is_edge) open.push_back(place + 1);
                    break;
            }
        }
        // Tested after the steps were followed, so that $ and patterns that fit an empty text get
        // their turn behind the last character.
        if (index == characters.size()) return false;
        for (const int place : waiting) {
            if (_sets[_steps[place].set].Has(characters[index])) open.push_back(place + 1);
        }
        waiting.clear();
    }
}
