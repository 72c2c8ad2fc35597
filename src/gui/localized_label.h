#pragma once

#include <string>

#include "engine/scene/component.h"

// Shows a text of the game on the label beside it, in the player's language. Windows call Localize when they
// open, and the registry of windows when the language changes.
class LocalizedLabel : public engine::Component {
public:
    // What words in <angle brackets> are written in.
    enum class TextColor : int { Default, Tutorial, SpeechBubble, Task };

    std::string token;  // the id of the text; left out, the label's first text is the id
    TextColor text_color{};
    std::string prefix;  // stands before the text as it is

    void Localize();

    // Gives what stands in <angle brackets> a colour, as labels understand it.
    static std::string ColorizeTags(std::string s, TextColor color);

private:
    std::string _lng_token;

    FIELDS(LocalizedLabel, token, text_color, prefix)
};
ENUM(LocalizedLabel::TextColor, Default, Tutorial, SpeechBubble, Task);
