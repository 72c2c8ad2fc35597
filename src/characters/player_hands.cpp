/*
 * Shows what the player has in his hands, either one item carried overhead or a tool. Lifting,
 * dropping and putting a tool away go through SetOverheadItem, which stores the item and brings
 * sprites, walking animation, sound and quests into line with it. Drawing a tool hides the
 * overhead object but leaves _overhead_item alone, so the load can be shown again afterwards. The
 * sprites belong to PlayerComponent, and the methods that draw return early without it.
 */
#include "characters/player_character.h"
#include "characters/player_component.h"
#include "data/definitions/item_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/item.h"
#include "engine/core/random.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "environment/sound/sounds.h"
#include "foundation/extention_tools.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "input/vorn_input.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/world_game_object.h"

namespace {

constexpr float DROP_FORCE = 3;
constexpr int DROP_CURVES = 2;

}  // namespace

// An item that is stored but empty, or has no definition, counts as nothing carried, so
// GetOverheadItem answers null for it too.
bool PlayerCharacter::has_overhead() const {
    return _overhead_item && _overhead_item->IsNotEmpty() && _overhead_item->definition();
}

// Without a load, or while its sprite is missing, the top is 150 above the position. With one it
// is 138 plus the scaled height of the sprite, so a taller load raises it.
float PlayerCharacter::top() {
    constexpr float HAT = 150, HANDS = 138;
    const Ref<PlayerComponent> hands = has_overhead() ? player() : nullptr;
    const Shared<engine::Sprite> load =
        hands && hands->spr_overhead_obj ? hands->spr_overhead_obj->sprite : nullptr;
    return go()->position().y + (load ? HANDS + VornConsts::ART_PIXEL * load->size().y : HAT);
}

ItemPtr PlayerCharacter::GetOverheadItem() const { return has_overhead() ? _overhead_item : nullptr; }

void PlayerCharacter::SetWalkAnimationType(WalkAnimationType a) {
    // The enum's number is the index, so 2 gives -0.1. A fourth type needs a value here, as at()
    // throws beyond the end.
    constexpr std::array<float, 3> VALUES{0, 0.1f, -0.1f};
    LogInfo("Set walk animation type = ", a);
    components().animator().SetFloat("walk_type_f", VALUES.at(static_cast<std::size_t>(a)));
}

void PlayerCharacter::SetOverheadItem(const ItemPtr& item) {
    LogInfo("SetOverheadItem = ", item ? item->id : "null");
    // A quest that hears of it may put something else into the hands.
    const ItemPtr held = item;
    // The exchange hands back the old item, so giving the same one again counts as no change and
    // makes no sound. The field is set before the return below, so the item is kept even when
    // there is nothing to draw it with.
    const bool changed = std::exchange(_overhead_item, held) != held;
    const Ref<PlayerComponent> hands = player();
    if (!hands || !hands->spr_overhead_obj) return;

    for (const auto& tool : {hands->spr_tool, hands->spr_tool_2}) {
        if (tool) tool->sprite = nullptr;
    }
    if (changed && !MainGame::game_starting) Sounds::PlaySound(held ? "item_2h_pickup" : "item_2h_drop");
    const bool carries = held && held->IsNotEmpty();
    hands->spr_overhead_obj->object().SetActive(carries);
    SetWalkAnimationType(carries ? WalkAnimationType::OverheadItem : WalkAnimationType::Standard);
    if (carries) hands->spr_overhead_obj->sprite = EasySpritesCollection::GetSprite(held->GetOverheadIcon());
    MainGame::me->save->quests->CheckKeyQuests("overhead_" + (carries ? held->id : "none"));
    // After the quest check the field may hold another item, so the use goes by held.
    if (held && held->definition() && held->definition()->autouse) held->UseItem(MainGame::me->player);
}

void PlayerCharacter::DropOverheadItem(bool to_right) {
    if (!has_overhead()) return LogError("Trying to drop null overhead item");
    const Direction towards = to_right ? VecTools::ClockwiseDir(anim_direction()) : anim_direction();
    // The drop comes first, since SetOverheadItem(nullptr) clears the field that is passed here.
    DropResGameObject::Drop(go()->position(), _overhead_item, go()->parent(), towards, DROP_FORCE,
                            engine::RandomInt(0, DROP_CURVES));
    SetOverheadItem(nullptr);
}

void PlayerCharacter::DropIfCarrying(bool to_right) {
    if (has_overhead()) DropOverheadItem(to_right);
}

bool PlayerCharacter::TryOtherInteractions() {
    const Ref<DropResGameObject> drop = DropResGameObject::currently_higlighted_obj;
    if (!drop || !drop->CanPickupWithInteraction(this)) return false;
    // SetOverheadItem replaces the old item without putting it anywhere, so a load has to be
    // dropped before the new one is lifted.
    DropIfCarrying(false);
    const ItemPtr lifted = drop->res->Copy();
    lifted->sub_name = drop->res->sub_name;
    drop->RemoveFromWorld();
    DropResGameObject::currently_higlighted_obj = nullptr;
    SetOverheadItem(lifted);
    OnChangeDir(VornInput::GetDirection());
    return true;
}

void PlayerCharacter::SetToolGraphics(int tool_n) {
    const Ref<PlayerComponent> hands = player();
    if (!hands || !hands->spr_tool) return;
    LogInfo("SetToolGraphics ", tool_n);
    if (tool_n < 1) {
        hands->spr_tool->sprite = nullptr;
        // Giving the same item again brings back its object and its walk. No sound comes with it,
        // but the quest check runs again, and an autouse item is used again.
        SetOverheadItem(_overhead_item);
    } else {
        SetWalkAnimationType(WalkAnimationType::WithTool);
        LogInfo("Set sprite: ", hands->spr_tool->sprite ? hands->spr_tool->sprite->name : "");
        ExtentionTools::Deactivate(hands->spr_overhead_obj);
    }
    SetWeaponGraphics(tool_n);
}

void PlayerCharacter::SetWeaponGraphics(int tool_n) {
    const Ref<PlayerComponent> hands = player();
    if (!hands || !hands->spr_tool) return;
    if (hands->spr_tool_2) hands->spr_tool_2->sprite = hands->spr_tool->sprite;
    ExtentionTools::SetActive(hands->light_go, tool_n == static_cast<int>(ItemType::Torch));
}

void PlayerCharacter::SwitchTorch() {
    const ItemType item = wgo()->GetCurrentItemType() == ItemType::Torch ? ItemType::None : ItemType::Torch;
    wgo()->SetCurrentItem(item);
    SetToolGraphics(static_cast<int>(item));
}
