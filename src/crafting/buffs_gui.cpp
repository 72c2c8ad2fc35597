/*
 * Shows the player's buffs as a row of icons and warns of low sanity. BuffsGUI::Redraw builds the
 * icons anew from the list in the save, while Update only renews their timers, so a buff that
 * comes or goes needs a Redraw.
 */
#include "crafting/buffs_gui.h"

#include "crafting/buff_definition.h"
#include "crafting/player_buff.h"
#include "data/definitions/game_balance.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/widgets.h"
#include "screens/inventory_gui.h"
#include "world/world_game_object.h"

void BuffIcon::Draw(const Shared<PlayerBuff>& buff) {
    linked_buff = buff;
    const Def<BuffDefinition> definition = buff->definition();
    icon->SetSprite(EasySpritesCollection::GetSprite(definition->GetIconName()));
    // Has to be set before Redraw, which reads it and leaves the timer's text empty when it is
    // false.
    show_timer = !definition->do_not_show_timer;
    Redraw();
}

void BuffIcon::Redraw() { txt_timer->SetText(show_timer ? linked_buff->GetTimerText() : std::string()); }

void BuffsGUI::Init() {
    BaseGUI::Init();
    // The prefab is only the pattern for the copies and must not show as an icon itself.
    ExtentionTools::Deactivate(buff_icon_prefab);
    object().SetActive(true);
}

void BuffsGUI::Redraw() {
    // Clearing comes before the test, so no old icons stay when no game is running.
    Clear();
    if (!MainGame::game_started) return;
    for (const Shared<PlayerBuff>& buff : MainGame::me->save->buffs) {
        const auto definition =
            buff ? GameBalance::me()->GetDataOrNull<BuffDefinition>(buff->buff_id) : nullptr;
        // BuffIcon::Draw uses the record and its definition untested, so null records and unknown
        // ids have to be kept out here.
        if (definition && !definition->is_hidden) _buffs.Add(buff_icon_prefab).Draw(buff);
    }
    grid->Reposition();
    const Ref<InventoryGUI>& inventory = GUIElements::me->inventory;
    if (inventory && inventory->is_shown()) inventory->RedrawBuffsAndPerks();
}

void BuffsGUI::Update() {
    BaseGUI::Update();
    for (const Ref<BuffIcon>& buff : _buffs) buff->Redraw();
}

void BuffsBarGUI::Redraw() {
    label->SetText(MainGame::me->player->sanity() <= 50 ? "* You lose part of your tech points" : "");
}

void BuffsBarGUI::Update() {
    if (MainGame::game_started) Redraw();
}
