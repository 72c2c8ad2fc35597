#include "map/door.h"

namespace {

constexpr std::string_view START = "tp_";

}  // namespace

std::vector<std::string> DoorTag::Parts(std::string_view tag) {
    std::vector<std::string> parts(1);
    for (const char letter : tag) {
        if (letter == '_') {
            parts.emplace_back();
        } else {
            parts.back() += letter;
        }
    }
    if (parts.size() < 3 || !tag.starts_with(START)) parts.clear();
    return parts;
}

std::string DoorTag::QuestKey(std::string_view tag) {
    return std::string(tag.starts_with(START) ? tag.substr(0, tag.find('_', START.size())) : "");
}

std::string DoorTag::Outside(std::string tag) {
    tag.back() = 'a';
    return tag;
}
