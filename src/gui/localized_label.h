#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "input/game_key.h"

// Shows a text of the game on the label beside it, in the player's language. Windows call Localize when they
// open, and the registry of windows when the language changes.
class LocalizedLabel : public engine::Component {
public:
    // What words in <angle brackets> are written in.
    enum class TextColor : int { Default, Tutorial, SpeechBubble, Task };

    std::string token;  // the id of the text; left out, the label's first text is the id
    TextColor text_color{};
    std::string prefix;                                         // stands before the text as it is
    GamePadButton gamepad_button_prefix = GamePadButton::None;  // its picture follows the prefix
    std::vector<GameKey> replace_params_with_keys;              // their pictures stand for "%1", "%2", …
    bool modify_line_spacing_for_gamepad = false;
    int gamepad_line_spacing = -2;

    void Localize();
    // All at and below an object, also those that are switched off.
    static void LocalizeAllBelow(const engine::SceneObject& object);
    // Shows another text from now on.
    void SetToken(const std::string& id);

    // Gives what stands in <angle brackets> a colour, as labels understand it.
    static std::string ColorizeTags(std::string s, TextColor color);

private:
    std::string _lng_token;
    std::optional<float> _remembered_line_spacing;

    FIELDS(LocalizedLabel, token, text_color, prefix, gamepad_button_prefix, replace_params_with_keys,
           modify_line_spacing_for_gamepad, gamepad_line_spacing)
};
ENUM(LocalizedLabel::TextColor, Default, Tutorial, SpeechBubble, Task);
