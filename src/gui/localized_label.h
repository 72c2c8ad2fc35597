#pragma once

#include <string>

// A text of the game on a label.
class LocalizedLabel {
public:
    enum class TextColor : int { Default, Tutorial, SpeechBubble, Task };

    // Gives what stands in <angle brackets> a colour, as labels understand it.
    static std::string ColorizeTags(std::string s, TextColor color);
};
