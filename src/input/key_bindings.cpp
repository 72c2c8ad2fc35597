/*
 * Tells which keyboard key and which gamepad button stand for a game key, and lets the keyboard
 * side be changed while the program runs. Lookups go through a search in `current`, a working copy
 * of the fixed default table. Redefining a key writes into that copy alone, so a reset can always
 * copy the defaults back over it.
 */
#include "input/key_bindings.h"

#include <algorithm>

#include "foundation/text/engine_words.h"

using engine::Key;

namespace {

engine::PerRun<std::vector<KeyBindings::Binding>> current([] { return KeyBindings::default_bindings(); });

// The result points into the vector of `current`, so it must not be kept across a `Reset`, which
// replaces the contents. It is null for game keys without a row, such as `LeftClick`, which
// belongs to the mouse bindings.
KeyBindings::Binding* Find(GameKey key) {
    const auto found = std::ranges::find(*current, key, &KeyBindings::Binding::key);
    return found == current->end() ? nullptr : &*found;
}

}  // namespace

const std::vector<KeyBindings::Binding>& KeyBindings::default_bindings() {
    using Pad = GamePadButton;
    // One key may stand in several rows: Escape is both `IngameMenu` and `Back`, and `Pad::X`
    // serves `Attack`, `Action` and `Option1`. Rows that end after the keyboard list have no
    // gamepad button, and `{}` means no keyboard key.
    static const std::vector<Binding> table{
        {GameKey::Attack, {Key::Space}, Pad::X},
        {GameKey::Dash, {Key::LeftShift}, Pad::LB},
        {GameKey::Dash2, {Key::RightShift}, Pad::RB},
        {GameKey::Interaction, {Key::E}, Pad::A},
        {GameKey::Work, {Key::F}, Pad::Y},
        {GameKey::Action, {Key::X}, Pad::X},
        {GameKey::GameGUI, {Key::Tab}, Pad::Back},
        {GameKey::IngameMenu, {Key::Escape}, Pad::Start},
        {GameKey::Toolbar1, {Key::Alpha1}, Pad::DUp},
        {GameKey::Toolbar2, {Key::Alpha2}, Pad::DRight},
        {GameKey::Toolbar3, {Key::Alpha3}, Pad::DDown},
        {GameKey::Toolbar4, {Key::Alpha4}, Pad::DLeft},
        {GameKey::Left, {Key::A, Key::LeftArrow}, Pad::DLeft},
        {GameKey::Right, {Key::D, Key::RightArrow}, Pad::DRight},
        {GameKey::Up, {Key::W, Key::UpArrow}, Pad::DUp},
        {GameKey::Down, {Key::S, Key::DownArrow}, Pad::DDown},
        {GameKey::Select, {Key::Return}, Pad::A},
        {GameKey::Back, {Key::Escape}, Pad::B},
        {GameKey::Option1, {}, Pad::X},
        {GameKey::Option2, {}, Pad::Y},
        {GameKey::SliderDec, {Key::A, Key::LeftArrow}, Pad::DLeft},
        {GameKey::SliderInc, {Key::D, Key::RightArrow}, Pad::DRight},
        {GameKey::PrevTab, {}, Pad::LB},
        {GameKey::NextTab, {}, Pad::RB},
        {GameKey::PrevSubTab, {}, Pad::LT},
        {GameKey::NextSubTub, {}, Pad::RT},
        {GameKey::RotateLeft, {}, Pad::LB},
        {GameKey::RotateRight, {Key::R}, Pad::RB},
        {GameKey::ShowWGOQualities, {Key::LeftControl}, Pad::LT},
        {GameKey::MiniGameAction, {Key::E}, Pad::A},
        {GameKey::Inventory, {Key::I}},
        {GameKey::Techs, {Key::T}},
        {GameKey::Map, {Key::M}},
        {GameKey::KnownNPCs, {Key::N}},
    };
    return table;
}

const std::vector<KeyBindings::Binding>& KeyBindings::bindings() { return *current; }

Key KeyBindings::KeyboardKey(GameKey key) {
    const Binding* binding = Find(key);
    // Of several keys the first counts: `Left` gives A and not the left arrow, unless it was
    // redefined.
    return binding && !binding->keyboard.empty() ? binding->keyboard.front() : Key::None;
}

GamePadButton KeyBindings::GamepadButton(GameKey key) {
    const Binding* binding = Find(key);
    return binding ? binding->gamepad : GamePadButton::None;
}

void KeyBindings::Reset() {
    LogInfo("Reset key bindings");
    current = default_bindings();
}

void KeyBindings::RedefineKey(GameKey key, Key code) {
    // Refuses game keys that have no row and those whose keyboard list is empty, such as
    // `Option1`. After this check `Find` below can't give null.
    if (KeyboardKey(key) == Key::None) return LogError("Couldn't find a GameKey to redefine: ", key);
    // Replaces the whole list: with J chosen for `Left`, neither A nor the left arrow moves left
    // any more.
    Find(key)->keyboard = {code};
    // Goes just one level deep, as `MiniGameAction` isn't `Interaction`. Redefining
    // `MiniGameAction` itself leaves `Interaction` as it is.
    if (key == GameKey::Interaction) RedefineKey(GameKey::MiniGameAction, code);
}
