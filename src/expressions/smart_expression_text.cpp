#include "expressions/smart_expression.h"

#include "engine/core/text.h"

// The short forms of texts written by hand: $name, @name and assignments.

namespace {

bool IsWordCharacter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
}

std::size_t EndOfName(std::string_view text, std::size_t start) {
    while (start < text.size() && IsWordCharacter(text[start])) ++start;
    return start;
}

std::size_t EndOfSpaces(std::string_view text, std::size_t start) {
    return std::min(text.find_first_not_of(' ', start), text.size());
}

// Turns "$name += value" into a call of the function, for this sign. The value goes up to the end of the
// line.
std::string ReplaceAssignments(const std::string& text, std::string_view sign, std::string_view function) {
    std::string result;
    std::size_t done = 0;
    for (std::size_t start = text.find('$'); start != std::string::npos; start = text.find('$', start + 1)) {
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
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] != mark) {
            result += text[i];
            continue;
        }
        const std::size_t end = EndOfName(text, i + 1);
        result += engine::Join(function, "(\"", text.substr(i + 1, end - i - 1), "\")");
        i = end - 1;
    }
    return result;
}

}  // namespace

std::string SmartExpression::ParseRegex(std::string text) {
    constexpr std::pair<const char*, const char*> EQUATINGS[] = {
        {"+=", "AddPpar"}, {"-=", "DecPpar"}, {"*=", "MultiplyPpar"}, {"/=", "DividePpar"}, {"=", "SetPpar"}};
    for (const auto& [sign, function] : EQUATINGS) text = ReplaceAssignments(text, sign, function);
    return ReplaceNames(ReplaceNames(text, '$', "Ppar"), '@', "WGOpar");
}
