#include "expressions/smart_expression.h"

#include "engine/core/text.h"
#include "expressions/language/spelling.h"

// The short forms of texts written by hand: $name, @name and assignments.

namespace {

std::size_t EndOfName(std::string_view text, std::size_t start) {
    while (start < text.size() && IsWordCharacter(text[start])) ++start;
    return start;
}

std::size_t EndOfSpaces(std::string_view text, std::size_t start) {
    return std::min(text.find_first_not_of(' ', start), text.size());
}

// The next mark that stands outside of quoted texts. A quote that is never closed begins none.
std::size_t FindMark(std::string_view text, char mark, std::size_t start) {
    for (std::size_t i = start; i < text.size(); ++i) {
        if (text[i] == mark) return i;
        if (text[i] != '"' && text[i] != '\'') continue;
        std::size_t end = text.find(text[i], i + 1);
        while (end != text.npos && text[end - 1] == '\\') end = text.find(text[i], end + 1);
        if (end != text.npos) i = end;
    }
    return text.npos;
}

// Turns "$name += value" into a call of the function, for this sign. The value goes up to the end of the
// line.
std::string ReplaceAssignments(const std::string& text, std::string_view sign, std::string_view function) {
    std::string result;
    std::size_t done = 0;
    for (std::size_t start = FindMark(text, '$', 0); start != std::string::npos;
         start = FindMark(text, '$', start + 1)) {
        const std::size_t end_of_name = EndOfName(text, start + 1);
        const std::size_t sign_start = EndOfSpaces(text, end_of_name);
        if (text.compare(sign_start, sign.size(), sign) != 0) continue;
        const std::size_t value = EndOfSpaces(text, sign_start + sign.size());
        const bool compares = sign == "=" && (value == text.size() || text[value] == '=');
        if (compares) continue;
        // After "=" the value may begin on the next line.
        const std::size_t end = std::min(text.find('\n', value + (sign == "=")), text.size());
        result += engine::Join(text.substr(done, start - done), function, "(\"",
                               text.substr(start + 1, end_of_name - start - 1), "\", ",
                               text.substr(value, end - value), ")");
        done = end;
        start = end - 1;
    }
    return result + text.substr(done);
}

// Turns each name after the mark into a call of the function.
std::string ReplaceNames(const std::string& text, char mark, std::string_view function) {
    std::string result;
    std::size_t done = 0;
    for (std::size_t start; (start = FindMark(text, mark, done)) != std::string::npos;) {
        const std::size_t end = EndOfName(text, start + 1);
        result += engine::Join(text.substr(done, start - done), function, "(\"",
                               text.substr(start + 1, end - start - 1), "\")");
        done = end;
    }
    return result + text.substr(done);
}

}  // namespace

std::string SmartExpression::ParseRegex(std::string text) {
    constexpr std::pair<const char*, const char*> EQUATINGS[] = {
        {"+=", "AddPpar"}, {"-=", "DecPpar"}, {"*=", "MultiplyPpar"}, {"/=", "DividePpar"}, {"=", "SetPpar"}};
    engine::ReplaceAll(text, "&quot;", "\"");
    for (const auto& [sign, function] : EQUATINGS) text = ReplaceAssignments(text, sign, function);
    return ReplaceNames(ReplaceNames(text, '$', "Ppar"), '@', "WGOpar");
}
