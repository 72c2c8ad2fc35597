/*
 * Carries a world object through death, loot, replacement by another id and removal.
 * DoPreZeroHPActivity comes first: it starts a dying animation, whose end leads to
 * DoZeroHPActivity, or calls that directly when there is none. DoZeroHPActivity pays out
 * parameters and rewards, then destroys the object or turns it into its remains through
 * ReplaceWithObject. The steps share _life, which tells a later call how far the death has come.
 * Several calls on the way can remove the object, so is_removed() is asked again after them.
 * Removal ordered by the player ends in the same DestroyMe.
 */
#include "world/world_game_object.h"

#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/combat/character_attack.h"
#include "characters/mob_spawner.h"
#include "crafting/craft_component.h"
#include "crafting/object_craft_definition.h"
#include "crafting/tech_points.h"
#include "data/definitions/object_definition.h"
#include "data/item.h"
#include "data/res_modificator.h"
#include "engine/animation/animator_controller.h"
#include "engine/core/random.h"
#include "engine/graphs/behaviour_tree_owner.h"
#include "engine/physics/body.h"
#include "environment/camera_tools.h"
#include "environment/dynamic_lights.h"
#include "environment/sound/sounds.h"
#include "foundation/extention_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/bubbles/bubble_widget_data.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/bubbles/interaction_bubble.h"
#include "map/build_mode_logics.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "map/world_zone.h"
#include "platform/stats.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"
#include "world/interaction_component.h"
#include "world/look/animator_sync.h"
#include "world/look/part_animations.h"
#include "world/timed_components.h"
#include "world/world_object_part.h"

namespace {

constexpr const char* REMOVING = "_removing";
constexpr float CAMERA_LETS_GO = 0.7f;  // seconds

}  // namespace

// ---- Death ----

void WorldGameObject::DoPreZeroHPActivity() {
    if (is_dead()) return;
    LogInfo("Do pre zero HP zctivity on ", object().name());
    BaseCharacterComponent& character = components().character();
    if ((_is_player || obj_def->IsMob()) && character.enabled()) {
        const Ref<BaseCharacterAttack> attack = character.attack();
        if (attack && attack->enabled() && attack->performing_attack()) character.InterruptAttack();
        if (_is_player && character.IsInMovingState()) character.StopMovement();
    }
    // Without a dying animation the whole death happens inside this call, loot included. Going on
    // to the lines below would drop the loot twice.
    if (!StartDyingAnimation()) return DoZeroHPActivity();
    UpdateKeepAwake();
    // With the flag unset the loot falls as the dying begins. DoZeroHPActivity later finds
    // is_dying() with the same flag unset and does not drop it again.
    if (!obj_def->do_drop_after_dying_anim_finished) DropDeathLoot(*obj_def);
}

// False when it has none. Its end calls DoZeroHPActivity.
bool WorldGameObject::StartDyingAnimation() {
    // A Default object goes straight to DoZeroHPActivity even if its animator knows the trigger;
    // the player is exempt from this test.
    if (!_is_player && obj_def->type == ObjectDefinition::ObjType::Default) return false;
    CustomNetworkAnimatorSync& animator = components().animator();
    if (!animator.ParamExists(DYING_TRIGGER)) return false;
    animator.SetTrigger(DYING_TRIGGER);
    components().character().SetAnimationState(CharAnimState::Dying);
    _life->Die();
    // A static body cannot be pushed, so the dying one stays put while the animation plays.
    // ReplaceWithObject makes it dynamic again if the new object has an enabled character.
    if (auto* body = object().GetComponent<engine::Body>()) body->SetBodyType(engine::BodyType::Static);
    auto* mind = wop && obj_def->IsMob() ? wop->object().GetComponent<engine::BehaviourTreeOwner>() : nullptr;
    // The behaviour tree sits on the part, not on the object itself. Left running, it would go on
    // making decisions for a dying mob.
    if (mind) mind->SetEnabled(false);
    return true;
}

// The definition is handed in because the delayed call from DoZeroHPActivity must use that of the
// object that died, whatever obj_def has become by then.
void WorldGameObject::DropDeathLoot(const ObjectDefinition& definition) {
    if (!definition.drop_sound.empty()) Sounds::PlaySound(definition.drop_sound);
    DropItems(ResModificator::ProcessItemsListBeforeDrop(definition.drop_items, this));
}

void WorldGameObject::GivePlayerDeathGains() {
    GameRes gains = obj_def->add_player_param_after_hp_0.Copy();
    const SmartExpression& factor = obj_def->add_player_param_after_hp_0_k;
    // With a gain of -4 hp and a factor of 1.5 the player gets -6, and as that is below 0 the loss
    // is also shown over him. Without an expression the gain is used as it stands.
    if (factor.has_expression()) gains = gains * factor.EvaluateFloat(this);
    MainGame::me->player->AddToParams(gains);
    if (gains.hp() < 0) EffectBubblesManager::ShowStackedHP(MainGame::me->player, gains.hp());
}

void WorldGameObject::DoZeroHPActivity() {
    // Stops a second payout when the end of the animation and another call both arrive here.
    if (is_removed() || _life->is_giving_way()) return;
    LogInfo("do zero activity");
    Stats::DesignEvent("HP:ZeroHP:" + obj_id);
    // The player leaves before loot, rewards and remains, none of which apply to him.
    if (_is_player) return MainGame::me->OnPlayerDied();
    // Held for the rest of the death: once ReplaceWithObject has run, obj_def belongs to the
    // remains, while the closing parameters, the variation rule and the craft still come from
    // here.
    const Def<ObjectDefinition> definition = obj_def;
    // Worked out before GiveWay() moves _life on. An object with no dying animation gives true;
    // one whose loot fell as the animation began gives false.
    const bool loot_is_due = !_life->is_dying() || definition->do_drop_after_dying_anim_finished;
    _life->GiveWay();
    UpdateKeepAwake();
    UnlinkWithSpawnerIfExists();
    RewardForWork();
    SetParam(definition->set_param_after_hp_0);
    AddToParams(definition->add_param_after_hp_0);
    GivePlayerDeathGains();
    ResetDocks(true);
    MainGame::me->save->quests->CheckKeyQuests("zerohp_" + obj_id);

    // This captures by reference and is called only before the method returns. The callback
    // further down may run later, and so takes copies.
    const auto run_script = [&] { AttachFlowScript(ReplaceStringParams(definition->script_after_hp_0)); };
    const std::string remains = definition->after_hp_0.GetValue(this);
    // No id for the remains means that nothing stays behind. Loot, script and closing parameters
    // still need the object, so DestroyMe comes after them.
    if (remains.empty()) {
        if (loot_is_due) DropDeathLoot(*definition);
        run_script();
        SetParam(definition->set_param_after_hp_0_end);
        CameraTools::RemoveFromCameraTargets(&object(), CAMERA_LETS_GO);
        DestroyMe();
        return UpdatePathCell();
    }
    // The variation is copied as it is at the moment of death, since the replacement may not
    // happen until the disappearing animation is over.
    const Callback<> replace(this, [=, kept = variation](WorldGameObject& self) {
        if (loot_is_due) self.DropDeathLoot(*definition);
        self.BecomeRemains(*definition, remains, kept);
    });
    auto* animation = object().GetComponentInChildren<DisappearAnimation>();
    // With an animation the old look lingers for a while, so its bubble is emptied now and not
    // with the replacement.
    if (animation) {
        bubble().ClearData();
        bubble().Redraw();
    }
    // Without an animation the swap is done before the script starts. With one, the swap is left
    // to the animation and the script does not wait for it.
    animation ? animation->StartAnimation(replace) : replace();
    run_script();
}

void WorldGameObject::BecomeRemains(const ObjectDefinition& definition, const std::string& new_obj_id,
                                    int kept_variation) {
    ReplaceWithObject(new_obj_id);
    if (is_removed()) return;
    // Set after the swap, so that these parameters are the last word on the remains.
    SetParam(definition.set_param_after_hp_0_end);
    ForceRedrawInSmartDrawer();
    // Has to be settled before RedrawVariation, which draws from this field. A dead object with
    // variation 4 leaves remains with 4 if save_variation is set, otherwise with 0.
    variation = definition.save_variation ? kept_variation : 0;
    RedrawVariation();
    UpdatePathCell();
    TryStartCraft(definition.craft_after_hp_0);
}

// ---- Loot ----

void WorldGameObject::DropItems(const std::vector<ItemPtr>& items, Direction direction) {
    if (items.empty()) return;
    const glm::vec3 place = GetDropPos();
    // Adds up the values of all entries with that id: two "r" items of 2 and 3 make 5 points. The
    // three sums then fall as one drop, and the loop below skips tech points so that they are not
    // dropped again.
    const auto points = [&](const char* colour) {
        int sum = 0;
        for (const ItemPtr& item : items) sum += item->id == colour ? item->value : 0;
        return sum;
    };
    const int r = points("r"), g = points("g"), b = points("b");
    if (r + g + b > 0) TechPointsDrop::Drop(place, r, g, b);
    // Walks a copy, so the loop stays valid even if a drop changes the caller's list.
    for (const ItemPtr& item : std::vector(items)) {
        if (!item->is_tech_point()) DropItem(item, direction, place);
    }
}

// Drops one item chosen by weight, or none if the weights add up to zero. With bronze 5, silver 3
// and gold 2 the roll runs up to 10: below 2 gives "story:3", from 2 to below 5 "story:2", and the
// rest "story:1".
void WorldGameObject::DropStory(float bronze, float silver, float gold) {
    const float sum = bronze + silver + gold;
    if (ExtentionTools::EqualsTo(sum, 0)) return;
    const float roll = engine::RandomFloat(0, sum);
    DropItem(Item::Make(roll < gold            ? "story:3"
                        : roll < gold + silver ? "story:2"
                                               : "story:1"),
             Direction::ToPlayer);
}

// ---- Change and removal ----

void WorldGameObject::ReplaceWithObject(const std::string& new_obj_id, bool show_puff) {
    if (is_removed()) return;
    LogInfo("ReplaceWithObject id = ", obj_id, ", new_id = ", new_obj_id, ", show_puff = ", show_puff);
    if (show_puff && MainGame::game_started) DrawPuffFX();
    // The old look's lights must be dealt with before SetObject replaces it; those of the new look
    // follow after.
    DynamicLights::SearchForLightsInDestroyedObject(object());
    OnBeganObjectModifications();
    SetParam("hp_inited", 0);
    // Whatever it was in the middle of has gone with its old look.
    const bool was_dead = is_dead();
    _life->BeginAnew();
    bubble().ClearData();
    SetObject(ReplaceStringParams(new_obj_id));
    // Taking on the new id can itself end in removal, and then there is nothing left to draw.
    if (is_removed()) return;
    if (was_dead && components().character().enabled()) {
        // Reverses what StartDyingAnimation did to the body and the character.
        if (auto* body = object().GetComponent<engine::Body>()) body->SetBodyType(engine::BodyType::Dynamic);
        components().character().SetAnimationState(CharAnimState::Idle);
    }
    DynamicLights::SearchForLightsInNewObject(object());
    ForceRedrawInSmartDrawer();
    if (obj_def) RedrawBubble();
}

void WorldGameObject::DestroyMe() {
    if (is_removed()) return;
    LogInfo("WGO:DestroyMe ", object().name());
    if (obj_def && obj_def->drop_inventory_after_remove) {
        // The bag is emptied before the first item falls, so no item is both in it and on the
        // ground, and the loop does not depend on a list that DropItem might touch.
        for (const ItemPtr& item : std::exchange(_data->inventory.entries(), {})) {
            if (item->IsNotEmpty()) DropItem(item);
        }
    }
    // This may redraw the bubble, so it has to come before RemoveBubble.
    UnprepareForInteraction();
    components().craft().set_enabled(false);
    components().timer().set_enabled(false);
    components().hp().set_enabled(false);
    ChunkManager::OnDestroyObject(Ref<WorldGameObject>(this));
    InteractionBubbleGUI::RemoveBubble(unique_id, false);
    UnlinkWithSpawnerIfExists();
    if (linked_workbench) linked_workbench->set_linked_worker(nullptr);
    _life->Leave();
    engine::Destroy(&object());
    // The engine tells only those of their end that it has woken.
    if (!_was_ever_active) OnDestroy();
    if (_zone) _zone->Recalculate();
}

// The link is cleared as it is read, so a second call, such as that of DestroyMe after a death,
// finds null and does nothing.
void WorldGameObject::UnlinkWithSpawnerIfExists() {
    if (const Ref<MobSpawner> spawner = std::exchange(components().character().spawner, nullptr))
        std::erase(spawner->spawned_mobs, this);
}

void WorldGameObject::UpdatePathCell() {
    if (chunk()) chunk()->RescanAStar(true);
}

// Stored as a parameter of 1 or 0 and read against a threshold, which avoids comparing floats for
// equality.
bool WorldGameObject::is_removing() { return _data->GetParam(REMOVING) > 0.1f; }

void WorldGameObject::set_is_removing(bool value) { _data->SetParam(REMOVING, value ? 1 : 0); }

// Works as a switch. The first call marks the object and starts its removal craft; the next takes
// the mark off and cancels the craft, though only if the one now running is that removal craft.
void WorldGameObject::MarkForRemoval() {
    CraftComponent& craft = components().craft();
    const Def<ObjectCraftDefinition> removal = BuildModeLogics::GetObjectRemoveCraftDefinition(obj_id);
    if (is_removing()) {
        set_is_removing(false);
        if (removal && craft.current_craft() && craft.current_craft()->id == removal->id)
            craft.CancelRemovalCraft();
    } else {
        if (!removal) return LogInfo("Object id = ", obj_id, " has no removal craft");
        if (removal->IsLocked()) return;
        // Set before the craft starts and the bubble is redrawn, because player_cant_work and
        // HasWorkForPlayer judge by this mark.
        set_is_removing(true);
        // What was only laid out gives back all that it has cost, without any work.
        if (obj_id.ends_with("_place")) {
            if (const Def<ObjectCraftDefinition> placing =
                    BuildModeLogics::GetObjectPutCraftDefinition(obj_id)) {
                DropItems(placing->needs);
                return DestroyMe();
            }
            // Without a placing craft there is no price to give back, so the object goes on to the
            // ordinary removal craft.
            LogError("Error: Couldn't find obj craft = ", obj_id);
        }
        craft.StartRemovalCraft(removal);
    }
    RedrawBubble(false);
    if (is_removing()) ExtentionTools::Activate(InteractionBubbleGUI::GetBubble(unique_id));
    Redraw();
}

// Pays no rewards and leaves no remains, unlike a death. The inventory still falls in DestroyMe if
// the definition asks for it.
void WorldGameObject::ProcessRemove() {
    UnprepareForInteraction();
    InteractionBubbleGUI::RemoveBubble(unique_id, true);
    DestroyMe();
}
