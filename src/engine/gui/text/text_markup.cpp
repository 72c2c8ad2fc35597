/*
 * Consumes a text from the front: Next drops marks from rest_ and then takes one character, while
 * TakeMark keeps nested colours as a stack.
 */
#include "engine/gui/text/text_markup.h"

#include "engine/core/text.h"

namespace engine {

bool MarkupReader::Next() {
    while (with_marks_ && TakeMark()) {
    }
    if (rest_.empty()) return false;
    character_ = NextCharacter(rest_);
    return true;
}

std::string_view MarkupReader::BracketedWord() const {
    if (!with_marks_ || character_ != '(') return {};
    // Next has already taken the opening bracket. "hp)" gives "hp", but "a b)" gives nothing, as
    // the space comes first.
    const std::size_t end = rest_.find_first_of("() \n[");
    return end != rest_.npos && rest_[end] == ')' ? rest_.substr(0, end) : std::string_view();
}

bool MarkupReader::TakeMark() {
    if (!rest_.starts_with('[')) return false;
    // Ten characters are just enough for "[RRGGBBAA]".
    const std::size_t end = rest_.substr(0, 10).find(']');
    if (end == rest_.npos) return false;
    const std::string_view mark = rest_.substr(1, end - 1);

    if (mark == "-") {
        // The first colour stays, because color() needs one.
        if (colors_.size() > 1) colors_.pop_back();
    } else if (mark == "c" || mark == "/c") {
        tinted_ = mark == "/c";
    } else if (Color color; ReadHexColor(mark, color)) {
        color.a *= colors_.back().a;
        colors_.push_back(color);
    } else {
        return false;
    }
    rest_.remove_prefix(end + 1);
    return true;
}

}  // namespace engine
