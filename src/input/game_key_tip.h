#pragma once

#include <string>
#include <utility>

#include "input/game_key.h"

// Tells the player which key does something, for the device in use: "[E] open", "(A) open". A key that the
// device doesn't have gives no text at all.
class GameKeyTip {
public:
    // One that isn't `active` is greyed; with `translate` the text is the id of one.
    GameKeyTip(GameKey key, std::string text, bool active = true, bool gamepad_only = true,
               bool translate = true, bool prev_newline = false)
        : _key(key),
          _text(std::move(text)),
          _active(active),
          _gamepad_only(gamepad_only),
          _translate(translate),
          _prev_newline(prev_newline) {}

    static GameKeyTip Select(std::string text = "select", bool active = true, bool gamepad_only = true,
                             bool translate = true) {
        return {GameKey::Select, std::move(text), active, gamepad_only, translate};
    }
    static GameKeyTip Back(std::string text = "back", bool active = true, bool gamepad_only = true,
                           bool translate = true) {
        return {GameKey::Back, std::move(text), active, gamepad_only, translate};
    }
    static GameKeyTip Close(bool active = true, bool gamepad_only = true, bool translate = true) {
        return Back("close", active, gamepad_only, translate);
    }
    static GameKeyTip Option1(std::string text, bool active = true, bool gamepad_only = true,
                              bool translate = true) {
        return {GameKey::Option1, std::move(text), active, gamepad_only, translate};
    }
    static GameKeyTip Option2(std::string text, bool active = true, bool gamepad_only = true,
                              bool translate = true) {
        return {GameKey::Option2, std::move(text), active, gamepad_only, translate};
    }
    // With their usual words. Only a real truth value gets here, never a text.
    template <std::same_as<bool> Bool>
    static GameKeyTip Select(Bool active, bool gamepad_only = true, bool translate = true) {
        return Select("select", active, gamepad_only, translate);
    }
    template <std::same_as<bool> Bool>
    static GameKeyTip Back(Bool active, bool gamepad_only = true, bool translate = true) {
        return Back("back", active, gamepad_only, translate);
    }

    std::string ToString() const;
    // Whether a line of prompts breaks before it.
    bool prev_newline() const { return _prev_newline; }

    // The text of a prompt at once. Unlike the others it is for every device, unless told otherwise.
    static std::string Get(GameKey key, std::string text, bool active = true, bool gamepad_only = false,
                           bool translate = true, bool prev_newline = false);
    // The sign of the key alone with a blank after it, or "".
    static std::string GetIcon(GameKey key);
    // The same as a word of a text: without the blank, and for fingers the sign on their button.
    static std::string GetSign(GameKey key);
    // Such a sign without the brackets of a key, where it stands by itself.
    static std::string WithoutBrackets(std::string sign);

    // What a platform puts before the names of its buttons.
    static void SetPlatformPrefix(std::string prefix);
    static const std::string& GetPlatformPrefix();

private:
    GameKey _key;
    std::string _text;
    bool _active;
    bool _gamepad_only;
    bool _translate;
    bool _prev_newline;
};
