#include "gui/hud/toolbar_gui.h"

#include "data/item.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/item_cell.h"
#include "gui/widgets.h"
#include "gui/window_parts.h"
#include "input/game_key_tip.h"
#include "input/vorn_input.h"
#include "world/world_game_object.h"

TYPE(ToolbarSetGUI, engine::Component);
TYPE(ToolbarGUI, engine::Component);
TYPE(ToolbarItemCellGUI, engine::Component);
TYPE(ToolbeltItemGUI, engine::Component);

namespace {

// Fingers, which need no key, see its number.
std::string KeyOfSlot(std::size_t slot) {
    constexpr std::string_view KEYPAD = "Keypad";
    if (VornInput::touch_active()) return std::to_string(slot + 1);
    std::string name = GameKeyTip::WithoutBrackets(GameKeyTip::GetSign(VornInput::toolbar_keys.at(slot)));
    if (name.starts_with(KEYPAD)) name.erase(0, KEYPAD.size());
    return name;
}

// As much of it as the slot is wide.
void Fit(const std::string& name, engine::Label& label) {
    constexpr int ROOM = 24;
    label.SetText(name);
    for (std::u16string letters = engine::ToUtf16(name); label.size().x > ROOM && !letters.empty();) {
        letters.pop_back();
        label.SetText(engine::FromUtf16(letters) + "…");
    }
}

}  // namespace

void ToolbarSetGUI::Init(bool interaction_enabled) {
    if (_equiped_item) return;
    _equiped_item = Item::empty();
    _equiped_item->set_durability(1);  // or all would look broken
    for (const Ref<BaseItemCellGUI>& cell : cells) cell->set_interaction_enabled(interaction_enabled);
}

void ToolbarSetGUI::Redraw() {
    Init(true);
    const bool playing = MainGame::me && MainGame::me->save && MainGame::me->player;
    for (std::size_t slot = 0; slot < cells.size(); ++slot) {
        const std::string id = playing ? MainGame::me->save->equipped_items.at(slot) : "";
        const int total = id.empty() ? 0 : MainGame::me->player->data()->GetTotalCount(id);
        _equiped_item->SetItemID(id);
        _equiped_item->value = total;
        cells[slot]->DrawItem(_equiped_item);
        if (id.empty()) continue;
        cells[slot]->container().counter->SetText(std::to_string(total));
        cells[slot]->container().icon->SetAlpha(total < 1 ? 0.5f : 1);
    }
}

void ToolbarSetGUI::DrawKeys() {
    for (std::size_t slot = 0; slot < cells.size(); ++slot) {
        if (const auto key = cells[slot]->object().FindChild("key"))
            Fit(KeyOfSlot(slot), *key->GetComponent<engine::Label>());
    }
}

void ToolbarSetGUI::SetClickCallback(Callback<int> callback) {
    for (int slot = 0; slot < std::ssize(cells); ++slot) {
        cells[slot]->SetCallbacks(nullptr, nullptr, Callback<>([callback, slot] { callback(slot); }));
    }
}

void ToolbarGUI::Init() {
    keyboard->Init(true);
    gamepad->Init(false);
}

void ToolbarGUI::Redraw() {
    object().SetActive(true);
    const bool for_gamepad = VornInput::gamepad_active();
    RoomForFingers::MakeBelow(object());
    ExtentionTools::SetActive(keyboard, !for_gamepad);
    ExtentionTools::SetActive(gamepad, for_gamepad);
    if (const Ref<ToolbarSetGUI> set = for_gamepad ? gamepad : keyboard) set->Redraw();
    if (keyboard && !for_gamepad) keyboard->DrawKeys();
}
