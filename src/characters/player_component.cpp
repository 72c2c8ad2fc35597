/*
 * Brings a player into the world and handles what he alone needs: zone, footprints, drops, energy,
 * sanity, the sermon and the throw into the river. SpawnPlayer() makes him either the local
 * player, followed by the camera and given a drop collector, or a figure without updates or
 * colliders. Update() then drives the trail, the collector and the zone check. Energy and sanity
 * live on the WorldGameObject; the counters here only gather fractions until there is a whole
 * number to show. StartPrayAnimation() must come before CreatePrayBuffFlyingObject(), which uses
 * the craft and buff it stores.
 */
#include "characters/player_component.h"

#include "characters/combat/projectile_object.h"
#include "characters/paths/astar_searcher.h"
#include "characters/player_character.h"
#include "crafting/buff_definition.h"
#include "crafting/buffs_gui.h"
#include "crafting/church_pulpit.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/drops/drop_collector_component.h"
#include "data/item.h"
#include "dungeon/texture_drawer.h"
#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/gui/layout_group.h"
#include "engine/physics/collider.h"
#include "engine/render/sprite_renderer.h"
#include "engine/resources/resources.h"
#include "environment/camera_tools.h"
#include "environment/leave_trail_component.h"
#include "foundation/extention_tools.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "foundation/text/vector_text.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/effect_bubbles_manager.h"
#include "gui/gui_elements.h"
#include "gui/hud/flying_object.h"
#include "gui/hud/hud.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "map/world_zone_definition.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"
#include "world/look/animator_sync.h"
#include "world/look/round_and_sort_component.h"
#include "world/tools/tool_component.h"
#include "world/world.h"
#include "world/world_game_object.h"
#include "world/world_object_part.h"

TYPE(PlayerComponent, engine::NetworkBehaviour);
METHODS(PlayerComponent, DoSpawnPrayBuff, ProcessDropOfThrowingBody);
TYPE(ThrowBodyAnimStateBehaviour, engine::StateBehaviour);

using engine::Time;

namespace {

constexpr float NEED_ENERGY_PAUSE = 0.5f;  // seconds
constexpr float BUFF_FLIGHT = 1;           // seconds

// Without a zone the text names the crypt while a dungeon is loaded, otherwise no zone. With one,
// the second text carries the zone's quality, and stays empty if the definition is missing or has
// no description.
void ShowZoneInHUD(const Ref<WorldZone>& zone) {
    if (!GUIElements::me || !GUIElements::me->hud) return;
    HUD& hud = *GUIElements::me->hud;
    if (!zone) {
        const Ref<TextureDrawer> crypt = MainGame::me->dungeon_root();
        return hud.UpdateZoneInfo(
            KwL::L(crypt && crypt->dungeon_is_loaded_now ? "in_the_crypt" : "in_no_zone"), "");
    }
    const Def<WorldZoneDefinition> definition = zone->definition();
    const bool described = definition && !definition->hud_descr_str.empty();
    hud.UpdateZoneInfo(KwL::L("zone_" + zone->id),
                       described ? KwL::L(definition->hud_descr_str, zone->GetQualityString()) : "");
}

}  // namespace

// ---- Coming into the world ----

Ref<PlayerComponent> PlayerComponent::GetPlayerPrefab() {
    return prefab ? prefab : engine::Resources::LoadComponent<PlayerComponent>("player");
}

// The copy is switched on only after its position, the global pointers and the saved inventory are
// in place, so whatever starts at SetActive(true) can find them. SetLocalPlayerState(), which
// hands over the keys, follows once he is started and set up.
Ref<PlayerComponent> PlayerComponent::SpawnPlayer(bool is_local_player, const ItemPtr& inventory) {
    MainGame& game = *MainGame::me;
    const Ref<PlayerComponent> player = ExtentionTools::Copy(GetPlayerPrefab(), game.world_root, false);
    WorldGameObject& wgo = *player->wgo();
    player->ResetPlayerPosition();
    if (is_local_player) {
        game.player = &wgo;
        game.player_char = &player->character();
    }
    if (inventory) wgo.RestoreSavedInventory(inventory);
    player->object().SetActive(true);
    wgo.EnsureStarted();
    if (is_local_player) {
        AStarSearcher::AddDefaultSeekerModifier(player->object());
        player->InitLocalPlayer();
    } else {
        player->InitFigure();
    }
    player->character().SetLocalPlayerState(is_local_player);
    if (const Ref<WorldObjectPart> part = wgo.GetWOP()) part->object().SetLocalScale(glm::vec3(1));
    player->show_wgo_qualities = true;
    LogInfo("Spawning player, is_local_player = ", is_local_player);
    return player;
}

// The parent is set first because the position is local to world_root. The cache is refreshed by
// hand since the object is moved directly; otherwise it would still hold the old place.
void PlayerComponent::ResetPlayerPosition() {
    const MainGame& game = *MainGame::me;
    const bool loaded = MainGame::loaded_from_scene_main;
    const glm::vec3 position = loaded ? game.save->player_position : World::player_default_pos();
    LogInfo("ResetPlayerPosition: ", position, ", loaded_from_scene_main = ", loaded);
    object().SetParent(game.world_root.get());
    object().SetLocalPosition(position);
    wgo()->RefreshPositionCache();
}

void PlayerComponent::InitLocalPlayer() {
    is_local_player = true;
    MainGame::me->player_pos = object().position();
    MainGame::me->SetCameraPlayerFollow(&object());
    CameraTools::MoveToPos(object().position());
    wgo()->components().InitAllComponents();
    *_drop_collector = Shared<DropCollectorComponent>::Make();
    (*_drop_collector)->Init(wgo());
    (*_drop_collector)->StartComponent();
}

void PlayerComponent::InitFigure() {
    wgo()->set_dont_update(true);
    for (auto* collider : object().GetComponentsInChildren<engine::Collider>(engine::Among::All))
        collider->SetEnabled(false);
}

void PlayerComponent::OnStartLocalPlayer() {
    LogInfo("OnStartLocalPlayer");
    ResetPlayerPosition();
    MainGame::me->SetMainPlayer(this);
    // control_enabled() demands can_be_locally_controlled, so clearing it on the others is enough
    // to leave one player on this machine's keys.
    for (PlayerComponent* other : MainGame::me->world_root->GetComponentsInChildren<PlayerComponent>()) {
        if (other != this) other->character().can_be_locally_controlled = false;
    }
}

void PlayerComponent::Awake() { *_trail = Shared<LeaveTrailComponent>::Make(&character(), "human"); }

// Whoever has this component is a player.
Ref<WorldGameObject> PlayerComponent::wgo() {
    // Looked up once and kept. The first call also marks the object as a player, so it has to come
    // before code that relies on that mark; SpawnPlayer() makes it early.
    if (!_wgo) {
        _wgo = object().GetComponent<WorldGameObject>();
        _wgo->set_is_player(true);
    }
    return _wgo;
}

PlayerCharacter& PlayerComponent::character() { return wgo()->components().player_character(); }

// ---- Each frame ----

void PlayerComponent::Update() {
    // A figure in a shared game only has its sorting and rounding brought up to date. This stands
    // before the pause check, so it goes on while the game is paused here.
    if (is_shared() && !is_local_player) {
        wgo()->round_and_sort().MarkPositionDirty();
        return wgo()->RoundContentPos();
    }
    if (MainGame::paused()) return;
    if (is_local_player) MainGame::me->player_pos = object().position();
    if (*_trail) (*_trail)->CustomUpdate();
    if (*_drop_collector) (*_drop_collector)->UpdateComponent(Time::delta());
    // UpdateZone() sets the time back to 0 and drops the rest: with frames of 0.2 seconds it runs
    // on every third one, at 0.6.
    _time_passed_after_zone_update += Time::delta();
    if (_time_passed_after_zone_update > PLAYER_ZONE_UPDATE_PERIOD) UpdateZone();
    if (player_material) player_material->SetColor("_AdditionalColour", player_additional_color);
}

void PlayerComponent::OnTriggerEnter(engine::Collider& other) {
    if (*_drop_collector) (*_drop_collector)->OnTriggerEnter(other);
}

void PlayerComponent::OnTriggerStay(engine::Collider& other) {
    if (*_drop_collector) (*_drop_collector)->OnTriggerStay(other);
}

void PlayerComponent::UpdateZone() {
    _time_passed_after_zone_update = 0;
    const Ref<WorldZone> zone = wgo()->GetMyWorldZone();
    // Written even when the zone is the same, because the quality in the text may have changed
    // meanwhile.
    ShowZoneInHUD(zone);
    if (zone == current_zone) return;
    // current_zone changes between the two calls, so OnPlayerExit() still finds the old zone there
    // and OnPlayerEnter() the new one. Either zone may be null.
    if (current_zone) current_zone->OnPlayerExit();
    current_zone = zone;
    if (zone) zone->OnPlayerEnter();
}

void PlayerComponent::CheckShowWGOQuality() {
    show_wgo_qualities = wgo()->GetParamInt(DO_NOT_SHOW_WGO_QUALITIES) == 0;
    RedrawQualities();
}

void PlayerComponent::RedrawQualities() {
    if (current_zone) current_zone->RedrawQualities(show_wgo_qualities);
}

void PlayerComponent::ForceTrailChange(GroudType ground_type) {
    if (*_trail) (*_trail)->SteppedOnANewSurface(ground_type);
}

// ---- Energy and sanity ----

int PlayerComponent::Spent::TakeWhole() {
    // Takes out the whole part and keeps the rest: 2.3 gives 2 and leaves 0.3. A negative sum
    // gives 0 and is left as it is.
    const int whole = std::max(engine::ToInt(sum), 0);
    sum -= static_cast<float>(whole);
    return whole;
}

bool PlayerComponent::CheckEnergy(float need_energy) { return need_energy <= wgo()->energy(); }

// The exact amount is taken at once; only the number shown waits for whole points. From an empty
// counter, spending 1.2 shows -1 and leaves 0.2 for later. With too little energy nothing is taken
// and the tool is stopped, but a fishing player is spared OnStopped().
bool PlayerComponent::TrySpendEnergy(float need_energy) {
    if (CheckEnergy(need_energy)) {
        wgo()->set_energy(wgo()->energy() - need_energy);
        _energy_spent.sum += need_energy;
        ResetSpentCounters();
        return true;
    }
    if (character().anim_state() != CharAnimState::Fishing) character().OnStopped();
    wgo()->components().tool().StopUsingTool(true, true);
    ShowNeedEnergyBubble();
    return false;
}

void PlayerComponent::ResetSpentCounters() {
    if (const int whole = _energy_spent.TakeWhole())
        EffectBubblesManager::ShowStackedEnergy(wgo(), static_cast<float>(-whole));
}

void PlayerComponent::SpendSanity(float need_sanity) {
    // A cost above what is left ends at 0, with no bubble and nothing counted. With 3 left, a cost
    // of 5 goes this way, while a cost of 3 is spent as usual.
    if (need_sanity > wgo()->sanity()) return wgo()->set_sanity(0);
    wgo()->set_sanity(wgo()->sanity() - need_sanity);
    _sanity_spent.sum += need_sanity;
    // The sum must be above 1, so exactly 1 waits for the next cost.
    if (_sanity_spent.sum > 1)
        EffectBubblesManager::ShowStackedSanity(wgo(), static_cast<float>(-_sanity_spent.TakeWhole()));
}

void PlayerComponent::ShowNeedEnergyBubble() {
    // The last time starts at -1, which is further back than the pause, so the first bubble comes
    // even at time 0.
    if (Time::now() - _last_need_energy_bubble_time < NEED_ENERGY_PAUSE) return;
    _last_need_energy_bubble_time = Time::now();
    EffectBubblesManager::ShowImmediately(wgo(), KwL::L("not_enough_something", "(en)"),
                                          EffectBubblesManager::BubbleColor::Energy);
}

// A running craft that is not automatic is asked for its cost, otherwise the object's hp component
// is, both for the length of this frame. With nothing before him the answer is no.
bool PlayerComponent::IsEnoughEnergyToWork() {
    const Ref<WorldGameObject> nearest = character().FindObjectForInteraction();
    if (!nearest) return false;
    CraftComponent& craft = nearest->components().craft();
    if (craft.enabled() && craft.is_crafting() && !craft.current_craft()->is_auto)
        return craft.CanSpendPlayerEnergy(wgo(), Time::delta());
    return nearest->components().hp().CanSpendPlayerEnergy(wgo(), Time::delta(), false);
}

std::string PlayerComponent::GetTechPointsString(const std::string& separator) {
    WorldGameObject& player = *MainGame::me->player;
    return engine::Join("(r)", player.GetParam("r"), separator, "(g)", player.GetParam("g"), separator, "(b)",
                        player.GetParam("b"));
}

// ---- The sermon ----

void PlayerComponent::StartPrayAnimation(const Def<CraftDefinition>& pray_craft, bool success) {
    _pray_craft = pray_craft;
    _pray_buff = GameBalance::me()->GetDataOrNull<BuffDefinition>(pray_craft->buff);
    character().StartPrayAnimation(success);
    // The craft's own icon goes before the buff's. If both are empty the sprite is cleared, or the
    // pulpit would keep the icon of an earlier sermon.
    const std::string icon = pray_craft->icon.Or(_pray_buff ? _pray_buff->GetIconName() : "");
    LogInfo("StartPrayAnimation, icon = ", icon, ", pray_craft.id = ", pray_craft->id);
    const Ref<ChurchPulpit> pulpit = WorldMap::GetChurchPulpit();
    if (pulpit && pulpit->buff_spr)
        pulpit->buff_spr->sprite = icon.empty() ? nullptr : EasySpritesCollection::GetSprite(icon);
}

void PlayerComponent::DoSpawnPrayBuff() {
    const Ref<ChurchPulpit> pulpit = WorldMap::GetChurchPulpit();
    if (is_local_player && pulpit && pulpit->animator) pulpit->animator->SetTrigger("start_buff");
}

void PlayerComponent::CreatePrayBuffFlyingObject(glm::vec3 pos) {
    if (!_pray_buff) return;
    std::optional<float> duration;
    // A parameter of 0 means that the craft sets no duration of its own; the optional then stays
    // empty instead of carrying a 0.
    if (!ExtentionTools::EqualsTo(_pray_craft->dur_parameter, 0)) duration = _pray_craft->dur_parameter;
    FlyingObject::CreateBuffFlyingObject(_pray_buff, pos, duration)
        ->StartSmoothFly(&GUIElements::me->buffs->grid->object(), BUFF_FLIGHT);
}

// ---- The river ----

void PlayerComponent::ThrowBodyInRiver(bool& thrown_worker) {
    const ItemPtr body = character().GetOverheadItem();
    thrown_worker = body && body->is_worker();
    if (!body) return;
    // The hands are emptied and his work stopped before the state changes: from ThrowBody on,
    // control_enabled() refuses the keys until the animation ends and
    // OnThrowBodyAnimationFinished() is called.
    character().SetOverheadItem(nullptr);
    character().StopActing();
    character().SetAnimationState(CharAnimState::ThrowBody);
}

void PlayerComponent::ProcessDropOfThrowingBody() {
    if (!is_local_player) return;
    // The body starts one grid cell to his left and moves down from there. Its attack collider is
    // switched off so that it strikes nobody on the way.
    const glm::vec2 start = glm::vec2(MainGame::me->player_pos) - glm::vec2(VornConsts::GRID_SIZE, 0);
    const Ref<ProjectileObject> body = ProjectileObject::Create(
        "body_in_water", MainGame::me->world_root, start, VecTools::ToVec(Direction::Down), wgo());
    if (body->pop && body->pop->attack_collider) body->pop->attack_collider->SetEnabled(false);
}

void PlayerComponent::OnThrowBodyAnimationFinished() { character().OnStopped(); }

void ThrowBodyAnimStateBehaviour::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    // The call below goes to this machine's own player, so a mirrored animator is passed over; the
    // end of somebody else's throw would otherwise stop him.
    if (CustomNetworkAnimatorSync::IsMirror(animator)) return;
    MainGame::me->player_component()->OnThrowBodyAnimationFinished();
}
