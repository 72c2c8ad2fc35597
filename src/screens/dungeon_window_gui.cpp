/*
 * Lists the dungeon levels as buttons and sends the player down to the one pressed. Open rebuilds
 * the list each time, and each item works out its own state from the saved dungeons. A press goes
 * from the item to the window, which closes itself before the descent begins.
 */
#include "screens/dungeon_window_gui.h"

#include "dungeon/dungeon_preset.h"
#include "dungeon/saved_dungeons_list.h"
#include "dungeon/texture_drawer.h"
#include "game/dungeon_visit.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gamepad_navigation.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "world/world_game_object.h"

using ButtonState = DungeonLevelGUIItem::ButtonState;

TYPE(DungeonLevelGUIItem, engine::Component);
METHODS(DungeonLevelGUIItem, OnPressed);
TYPE(DungeonWindowGUI, BaseGUI);

namespace {

// This level also needs the player's parameter of that name and its number.
constexpr int NEED_TO_BE_UNLOCKED = 11;
// The level number is added at the end, as in "dungeon_unlocked_11".
constexpr const char* DUNGEON_UNLOCKED = "dungeon_unlocked_";

ButtonState StateOf(int level) {
    MainGame& game = *MainGame::me;
    const auto record = [&](int number) { return game.save->dungeons->GetSavedDungeon(number); };
    const Ref<TextureDrawer> dungeon = game.dungeon_root();
    // The level the player is in comes first, so it is marked as selected even when it is
    // completed.
    if (dungeon && dungeon->dungeon_is_loaded_now && dungeon->cur_saved_dungeon() == record(level))
        return ButtonState::Selected;
    // Level 1 has to be settled here, because the last line looks at the level before.
    if (level == 1 || record(level)->is_completed) return ButtonState::Active;
    const bool locked =
        level == NEED_TO_BE_UNLOCKED && game.player->GetParamInt(engine::Join(DUNGEON_UNLOCKED, level)) == 0;
    // Level 5 opens once 4 is completed; level 11 needs 10 completed and its parameter to be other
    // than 0.
    return record(level - 1)->is_completed && !locked ? ButtonState::Active : ButtonState::Inactive;
}

}  // namespace

void DungeonLevelGUIItem::SetDungeonLevel(int level) {
    if (level < 1) return LogError("Wrong dungeon level!");
    dungeon_level = level;
    label->SetText(std::to_string(level));
    SetState(StateOf(level));
    gamepad_navigation->SetCallbacks(nullptr, nullptr, {this, &DungeonLevelGUIItem::OnPressed});
}

void DungeonLevelGUIItem::SetState(ButtonState new_state) {
    state = new_state;
    button->SetUsable(state == ButtonState::Active);
    bg_sprite->SetAlpha(state == ButtonState::Inactive ? 0.5f : 1);
}

void DungeonLevelGUIItem::OnPressed() {
    // The gamepad callback comes here whatever the state is, so the state is tested again.
    if (state == ButtonState::Active) GUIElements::me->dungeon_window->OnEnterToDungeon(dungeon_level);
}

void DungeonWindowGUI::Open() {
    BaseGUI::Open();
    RemoveGUIItems();
    // Only the levels that the content has.
    for (int level = 1; level <= MAX_DUNGEON_LEVELS && DungeonPreset::Load(level); ++level)
        _items.Add(item_prefab).SetDungeonLevel(level);
    _items.LayOut();
    scroll->RestrictWithinBounds();
    scroll->ResetPosition();
    if (for_gamepad()) gamepad_controller()->ReinitItems(true);
}

void DungeonWindowGUI::OnClosePressed() {
    BaseGUI::OnClosePressed();
    RemoveGUIItems();
}

void DungeonWindowGUI::RemoveGUIItems() {
    ExtentionTools::Deactivate(item_prefab);
    _items.Clear();
    scroll->ResetPosition();
}

void DungeonWindowGUI::OnEnterToDungeon(int level) {
    LogInfo("Enter to dungeon #", level);
    // Closing clears the items, among them the one whose press is being handled; the level is a
    // copy and stays valid.
    OnClosePressed();
    DungeonVisit::GoDownTo(level);
}
