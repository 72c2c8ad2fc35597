#pragma once

#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

// A regular expression that answers whether it is found in a text. It follows all ways through the pattern at
// once, so it reads each character just once. It knows classes, groups, anchors, alternation and
// quantifiers; what it doesn't know, such as references back, throws std::invalid_argument.
class TextPattern {
public:
    explicit TextPattern(std::string_view pattern);
    bool IsIn(std::string_view text) const;
    // The most that the search may have to do for one character of a text.
    std::uint64_t ComparisonsPerCharacter() const;

private:
    friend class PatternReader;

    struct CharacterSet {
        std::vector<std::pair<char32_t, char32_t>> ranges;
        bool negated = false;

        bool Has(char32_t c) const;
    };
    struct Step {
        enum Kind : std::uint8_t { Character, Both, Goto, TextStart, TextEnd, WordEdge, NoWordEdge } kind;
        int set = 0;     // Character: which set it has to be in
        int offset = 0;  // Goto, Both: where it goes on, counted from here; Both also tries the next step
    };
    using Steps = std::vector<Step>;

    std::vector<CharacterSet> _sets;
    Steps _steps;
};
