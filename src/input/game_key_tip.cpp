#include "input/game_key_tip.h"

#include "foundation/text/kwl.h"
#include "input/key_bindings.h"
#include "input/vorn_input.h"

using engine::Join;

namespace {

engine::PerRun<std::string> platform_prefix;

std::string GamepadIcon(GameKey key) {
    if (key == GameKey::Move) return "(LS)";
    if (key == GameKey::AnyQuickslot) return Join("(", *platform_prefix, "DPD)");
    if (key == GameKey::Slider) return Join("(", *platform_prefix, "DLeft)(", *platform_prefix, "DRight) ");
    const GamePadButton button = KeyBindings::GamepadButton(key);
    return button == GamePadButton::None ? "" : Join("(", *platform_prefix, button, ") ");
}

// What is printed on the key of the player's own keyboard. Empty for what the fonts can't write or texts take
// for a mark. Keyboards of other scripts have the Latin letters as well, so they go by the key's place.
std::string PrintedOn(engine::Key key) {
    constexpr std::u32string_view PLAIN =
        U"ABCDEFGHIJKLMNOPQRSTUVWXYZÀÁÂÄÆÇÈÉÊËÌÍÒÓÔÖÙÚÜÑß,.;:!?'\"+−*/=#$&^´`§°)";
    char32_t sign = engine::Input::CharacterOn(key);
    const bool is_small = (sign >= U'a' && sign <= U'z') || (sign >= U'à' && sign <= U'ý');
    if (is_small) sign -= U'a' - U'A';
    if (sign == U'-') sign = U'−';
    std::string printed;
    if (PLAIN.find(sign) != PLAIN.npos) engine::AppendCharacter(printed, sign);
    return printed;
}

// In the player's language, for the keys that have a word in it.
std::string NameOnKeyboard(GameKey key) {
    constexpr std::string_view DIGIT = "Alpha";
    std::string_view name = engine::EnumName(KeyBindings::KeyboardKey(key));
    if (name.starts_with(DIGIT)) return std::string(name.substr(DIGIT.size()));
    if (std::string printed = PrintedOn(KeyBindings::KeyboardKey(key)); !printed.empty()) return printed;
    const std::string id = "keyboard_" + engine::ToLower(name), word = KwL::L(id);
    return word == id ? std::string(name) : word;
}

// Letters make one word, "WASD"; longer names stand apart.
std::string WalkingKeys() {
    std::string word, list;
    for (const GameKey key : {GameKey::Up, GameKey::Left, GameKey::Down, GameKey::Right}) {
        word += NameOnKeyboard(key);
        list += Join(list.empty() ? "" : ", ", NameOnKeyboard(key));
    }
    return engine::Utf16Length(word) == 4 ? word : list;
}

std::string KeyboardIcon(GameKey key) {
    if (key == GameKey::Move) return WalkingKeys();
    if (key == GameKey::AnyQuickslot) return "1-4";
    if (key == GameKey::LeftClick) return Join("[", KwL::L("keyboard_click"), "] ");
    if (KeyBindings::KeyboardKey(key) == engine::Key::None) return "";
    return Join("[", *platform_prefix, NameOnKeyboard(key), "] ");
}

// The sign of the button on the touch panel, for the keys that have one.
std::string TouchIcon(GameKey key) {
    static constexpr std::pair<GameKey, const char*> SIGNS[] = {
        {GameKey::Move, "(tap_stick) "},  {GameKey::Interaction, "(tap_hand) "},
        {GameKey::Work, "(tap_hammer) "}, {GameKey::Attack, "(tap_sword) "},
        {GameKey::GameGUI, "(tap_bag) "}, {GameKey::IngameMenu, "(tap_menu) "}};
    for (const auto& [known, sign] : SIGNS) {
        if (known == key) return sign;
    }
    return KeyboardIcon(key);
}

}  // namespace

std::string GameKeyTip::ToString() const {
    if (_gamepad_only && !VornInput::gamepad_active()) return "";
    const std::string icon = VornInput::touch_active() ? TouchIcon(_key) : GetIcon(_key);
    if (icon.empty()) return "";
    const std::string text = icon + (_translate ? KwL::L(_text) : _text);
    return _active ? text : "[ffffff55]" + text + "[-]";
}

std::string GameKeyTip::Get(GameKey key, std::string text, bool active, bool gamepad_only, bool translate,
                            bool prev_newline) {
    return GameKeyTip(key, std::move(text), active, gamepad_only, translate, prev_newline).ToString();
}

std::string GameKeyTip::GetIcon(GameKey key) {
    return VornInput::gamepad_active() ? GamepadIcon(key) : KeyboardIcon(key);
}

std::string GameKeyTip::GetSign(GameKey key) {
    std::string icon = Get(key, "", true, false, false);
    return icon.erase(icon.find_last_not_of(' ') + 1);
}

std::string GameKeyTip::WithoutBrackets(std::string sign) {
    std::erase_if(sign, [](char c) { return c == '[' || c == ']'; });
    return sign;
}

void GameKeyTip::SetPlatformPrefix(std::string prefix) { platform_prefix = std::move(prefix); }

const std::string& GameKeyTip::GetPlatformPrefix() { return *platform_prefix; }
