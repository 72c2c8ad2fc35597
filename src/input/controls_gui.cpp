#include "input/controls_gui.h"

#include <algorithm>

#include "engine/core/time.h"
#include "foundation/text/kwl.h"
#include "game/game_settings.h"
#include "gui/localized_label.h"
#include "gui/widgets.h"
#include "gui/window_parts.h"
#include "input/game_key_tip.h"
#include "input/key_bindings.h"
#include "input/vorn_input.h"

using engine::Among;
using engine::Key;

TYPE(ControlKeyLineGUI, engine::Component);
METHODS(ControlKeyLineGUI, OnRebind);
TYPE(ControlsGUI, engine::Component);
METHODS(ControlsGUI, ResetKeyBindings);

namespace {

std::string DescriptionOf(GameKey key) {
    static constexpr std::pair<GameKey, const char*> TEXTS[] = {{GameKey::Attack, "control_atk"},
                                                                {GameKey::Interaction, "control_interact"},
                                                                {GameKey::GameGUI, "control_gmenu"},
                                                                {GameKey::IngameMenu, "control_pause"},
                                                                {GameKey::Left, "key_left"},
                                                                {GameKey::Right, "key_right"},
                                                                {GameKey::Up, "key_up"},
                                                                {GameKey::Down, "key_down"},
                                                                {GameKey::Map, "map"},
                                                                {GameKey::Inventory, "tab_Inventory"},
                                                                {GameKey::Techs, "tab_Techs"},
                                                                {GameKey::KnownNPCs, "tab_NPCs"}};
    for (const auto& [known, id] : TEXTS) {
        if (known == key) return KwL::L(id);
    }
    const auto& slots = VornInput::toolbar_keys;
    if (const auto slot = std::ranges::find(slots, key); slot != slots.end()) {
        return engine::Join(KwL::L("control_qslot"), " ", slot - slots.begin() + 1);
    }
    return KwL::L("control_" + engine::ToLower(engine::EnumName(key)));
}

// Who has none gets the list of his buttons in place of the keys to rebind.
bool HasKeyboard() { return !VornInput::gamepad_active() && !VornInput::touch_active(); }

Key KeyThatWentDown() {
    for (int code = 1; code < static_cast<int>(Key::Mouse0); ++code) {
        if (engine::Input::WentDown(static_cast<Key>(code))) return static_cast<Key>(code);
    }
    return Key::None;
}

}  // namespace

void ControlKeyLineGUI::OnRebind() {
    if (auto* page = object().GetComponentInParent<ControlsGUI>()) page->Redraw();
    _is_rebinding = true;
    _t = BLINK_TIME;
    key_value->SetText("?");
}

void ControlKeyLineGUI::Redraw(bool is_shared) {
    _is_rebinding = false;
    const std::string name = GameKeyTip::WithoutBrackets(GameKeyTip::GetIcon(key));
    key_value->SetText(is_shared ? "[ff8f7e]" + name + "[-]" : name);
    SetKeyAlpha(1);
    RedrawDescription();
}

void ControlKeyLineGUI::RedrawDescription() { key_description->SetText(DescriptionOf(key)); }

void ControlKeyLineGUI::SetKeyAlpha(float alpha) { key_value->SetAlpha(alpha); }

void ControlKeyLineGUI::EarlyUpdate() {
    if (!_is_rebinding) return;
    if ((_t -= engine::Time::delta()) <= 0) {
        _t = BLINK_TIME;
        SetKeyAlpha(1 - key_value->alpha());
    }
    // Windows close by some of the keys that can be bound.
    VornInput::ClearAllKeysDown();
    const Key code = KeyThatWentDown();
    if (code == Key::None) return;
    if (code != Key::Escape) {
        KeyBindings::RedefineKey(key, code);
        changed = true;
    }
    if (auto* page = object().GetComponentInParent<ControlsGUI>()) page->Redraw();
}

void ControlsGUI::OnEnable() {
    for (auto* part : object().GetComponentsInChildren<PlatformDependentElement>(Among::All))
        part->Init(!HasKeyboard());
    redefine_key_item = AllBelow<ControlKeyLineGUI>(object());
    for (const auto& line : redefine_key_item) line->changed = false;
    if (grid) DrawOverview();
    Redraw();
}

void ControlsGUI::OnDisable() {
    if (std::ranges::any_of(redefine_key_item, [](const auto& line) { return line && line->changed; }))
        GameSettings::Save();
}

void ControlsGUI::DrawOverview() {
    const bool gamepad = VornInput::gamepad_active();
    const std::pair<const Ref<engine::Label>&, GameKey> signs[] = {
        {control_move, GameKey::Move},         {control_interact, GameKey::Interaction},
        {control_work, GameKey::Work},         {control_atk, GameKey::Attack},
        {control_dash, GameKey::Dash},         {control_gmenu, GameKey::GameGUI},
        {control_map, GameKey::Map},           {control_pause, GameKey::IngameMenu},
        {control_qslot, GameKey::AnyQuickslot}};
    for (const auto& [label, key] : signs) label->SetText(GameKeyTip::GetSign(key));
    if (gamepad) control_dash->SetText(control_dash->text() + " / " + GameKeyTip::GetIcon(GameKey::Dash2));
    control_tab->SetText("I, T, N");

    grid->cell_height = HasKeyboard() ? grid_height_for_keyboard : grid_height_for_gamepad;
    const float top = HasKeyboard() ? grid_pos_y_for_keyboard : grid_pos_y_for_gamepad;
    grid->object().SetLocalPosition({grid->object().local_position().x, top, 0});
    grid->Reposition();
}

void ControlsGUI::Redraw() {
    bool any_shared = false;
    for (const auto& line : redefine_key_item) {
        const bool is_shared =
            std::ranges::count(redefine_key_item, KeyBindings::KeyboardKey(line->key),
                               [](const auto& other) { return KeyBindings::KeyboardKey(other->key); }) > 1;
        line->Redraw(is_shared);
        any_shared |= is_shared;
    }
    if (hint) hint->SetToken(any_shared ? "controls_shared_key" : "controls_hint");
}

void ControlsGUI::ResetKeyBindings() {
    KeyBindings::Reset();
    Redraw();
}
