#pragma once

#include <string_view>
#include <vector>

#include "engine/core/color.h"

namespace engine {

// Reads a label's text character by character and keeps the colour that its marks ask for:
// `[RRGGBB]` and `[RRGGBBAA]` until `[-]`; between `[c]` and `[/c]` the label's tint does not count. A colour
// inside another one is never less transparent than that. Marks without a partner do no harm, and everything
// that is no mark, such as the name of a key in brackets, is text.
class MarkupReader {
public:
    explicit MarkupReader(std::string_view text, bool with_marks = true)
        : rest_(text), with_marks_(with_marks) {}

    // Moves to the next character, past any marks; false at the end of the text.
    bool Next();

    char32_t character() const { return character_; }
    const Color& color() const { return colors_.back(); }
    bool tinted() const { return tinted_; }

    // The word that follows when the character opens a bracket, as in "(hp)": perhaps the name of an icon.
    // Otherwise an empty text.
    std::string_view BracketedWord() const;
    // Goes on behind that word and its bracket.
    void SkipBracketedWord() { rest_.remove_prefix(BracketedWord().size() + 1); }

private:
    bool TakeMark();

    std::string_view rest_;
    bool with_marks_;
    bool tinted_ = true;
    char32_t character_ = 0;
    std::vector<Color> colors_{Color{}};
};

}  // namespace engine
