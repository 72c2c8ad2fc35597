#include "gui/localized_label.h"

#include "engine/core/text.h"

std::string LocalizedLabel::ColorizeTags(std::string s, TextColor color) {
    if (s.find('<') == std::string::npos || s.find('>') == std::string::npos) return s;
    const char* code = "FFFFFF";
    if (color == TextColor::SpeechBubble) code = "bb5c1c";
    if (color == TextColor::Tutorial || color == TextColor::Task) code = "FFBD00";
    engine::ReplaceAll(s, "<", engine::Join("[c][", code, "]"));
    engine::ReplaceAll(s, ">", "[-][/c]");
    return s;
}
