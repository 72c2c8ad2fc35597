/*
 * Handles what happens when somebody comes near a world object, addresses it or works on it.
 * PrepareForInteraction and UnprepareForInteraction open and close the time in which it can be
 * used, sharing one flag. Interact first gives way to disabled states and to events that scripts
 * wait for, and only then acts by the interaction type. Work passes through DoAction to the
 * components, while other methods judge whether the player has work here and keep the animator's
 * craft state up to date.
 */
#include "world/world_game_object.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "characters/ground_physics.h"
#include "characters/paths/astar_searcher.h"
#include "characters/player_character.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/small_definitions.h"
#include "engine/animation/animator.h"
#include "engine/animation/tween.h"
#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "gui/bubbles/speech_bubble_type.h"
#include "gui/gui_elements.h"
#include "gui/hud/relation_gui.h"
#include "gui/hud/tutorial_gui.h"
#include "screens/chest_gui.h"
#include "screens/crafting/grave_gui.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/interaction_component.h"
#include "world/look/part_animations.h"
#include "world/world_object_part.h"

namespace {

constexpr float PAUSE_BETWEEN_REACTIONS = 0.5f;
constexpr float CRAFT_START_DELAY = 0.1f;
constexpr const char* CRAFT_STATE = "mf_state";

// Who is about to talk steps back as far as it takes to see both: straight back, or else to a side.
void KeepAStepApart(const Ref<WorldGameObject>& who, const WorldGameObject& other) {
    constexpr float STEP = 0.9f * VornConsts::GRID_SIZE, SECONDS = 0.3f;
    if (!who || !who->is_player()) return;
    const glm::vec2 here(who->object().position()), there(other.object().position());
    const float distance = glm::distance(here, there);
    // From STEP on there is room enough. Below 1 there is no reliable direction to step in, and
    // the division by the distance further down would run towards infinity.
    if (distance >= STEP || distance < 1) return;
    // The first free place wins, and if none of the five is free he stays where he is.
    for (const float turn : {0.0f, 45.0f, -45.0f, 90.0f, -90.0f}) {
        // Keeps the direction from the other one to the player and stretches it to STEP: at a
        // third of that distance the offset is multiplied by 3, then turned.
        const glm::vec2 place = there + GroundPhysics::Rotated((here - there) * (STEP / distance), turn);
        // Not into or past a wall, nor to where somebody lies: he would pick him up instead of talking on.
        const auto is_free = [&](float room, int layers) {
            return engine::Physics::Find(engine::Shape::Circle(place, room), layers).empty();
        };
        if (GroundPhysics::IsWallBetween(here, place) ||
            !is_free(PlayerCharacter::PLAYER_RADIUS, VornConsts::WALLS_MASK) ||
            !is_free(VornConsts::GRID_SIZE, VornConsts::DROPS_MASK))
            continue;
        engine::Tween::Value(
            Function<glm::vec2()>(who, [](WorldGameObject& self) { return self.pos(); }),
            Callback<glm::vec2>(who, [](WorldGameObject& self, glm::vec2 at) { self.object().SetXY(at); }),
            place, SECONDS);
        return;
    }
}

}  // namespace

// ---- Interaction ----

void WorldGameObject::Interact(Ref<WorldGameObject> other_obj, bool interaction_start, float delta_time) {
    using enum ObjectDefinition::InteractionType;
    if (delta_time < 0) delta_time = engine::Time::delta();
    // The order counts. No event is fired while interactions are disabled, and the last two tests
    // come after the script call because a script may remove the object or change what it is.
    if (CheckDisabledInteractions() || TellScriptOfInteraction(other_obj) || is_removed() || !obj_def) return;
    switch (obj_def->interaction_type) {
        case Craft:
            // The script has its chance only at the start. If none is valid, and on each later
            // call of the same interaction, the components do the work.
            if (interaction_start && RunInteractionScript(other_obj)) break;
            [[fallthrough]];
        default:
            return components().Interact(other_obj, interaction_start, delta_time);
        case RunScript:
            if (interaction_start && obj_def->IsNPC()) KeepAStepApart(other_obj, *this);
            if (interaction_start) RunInteractionScript(other_obj);
            break;
        case Builder:
            if (ShowsBuildTutorial()) return;
            MainGame::me->OpenBuildObjectGUI(this);
            break;
        case Chest:
            GUIElements::me->chest->Open(this);
            break;
        case Grave:
            GUIElements::me->grave->Open(this);
            break;
    }
    RedrawBubble();
}

// True when it was an event that waited for the player, which is all that happens then.
bool WorldGameObject::TellScriptOfInteraction(const Ref<WorldGameObject>& other_obj) {
    if (!obj_def || obj_def->attached_script.empty()) return false;
    const bool walks = obj_def->IsNPC() && components().character().anim_state() == CharAnimState::Walking;
    // A waiting event is used up only if the NPC is not walking. Otherwise the plain "interaction"
    // is fired and the list stays as it is.
    const bool waited = !walks && !custom_interaction_events.empty();
    const std::string event = waited ? custom_interaction_events.front() : "interaction";
    // Taken off before the event is fired, so the script sees the list without it. With "a" and
    // "b" waiting, this call fires "a" and leaves "b" for the next.
    if (waited) custom_interaction_events.erase(custom_interaction_events.begin());
    LogInfo("Fire interaction event = '", event, "' on wgo = '", other_obj ? object().name() : "null", "'");
    if (obj_def->IsNPC()) AnimatorExitAnyCustomLoop();
    FireEvent(event);
    RedrawBubble();
    // False after a plain "interaction", which lets Interact go on with its usual handling.
    return waited;
}

bool WorldGameObject::RunInteractionScript(const Ref<WorldGameObject>& other_obj) {
    const ObjectInteractionDefinition* valid = obj_def->GetValidInteraction(this);
    const std::string script = valid ? ReplaceStringParams(valid->script) : "";
    // False tells Interact that nothing was started, and a Craft object then goes on to its
    // components.
    if (script.empty()) return false;
    LogInfo("<color=yellow>Running interaction script</color> \"", script, "\" on WGO: '", object().name(),
            "' by: '", other_obj ? other_obj->object().name() : "null", "'");
    // The callback is bound to the player and not to this object, so his hint can be refreshed
    // even if the script has removed the object.
    AttachFlowScript(script, other_obj,
                     {MainGame::me->player, [](WorldGameObject& player, const std::string&) {
                          player.components().interaction().UpdateNearestHint();
                      }});
    return true;
}

bool WorldGameObject::ShowsBuildTutorial() {
    constexpr const char* NOT_SHOWN = "tut_build_wndw_not_shown";
    if (obj_id != "mf_wood_builddesk" || MainGame::me->player->GetParamInt(NOT_SHOWN) != 1) return false;
    // Cleared before the tutorial opens, so it takes the place of the build window once and the
    // next interaction opens the window itself.
    MainGame::me->player->SetParam(NOT_SHOWN, 0);
    GUIElements::me->tutorial->Open("tut_build");
    // A "first_use" still waiting would otherwise take up the next interaction in
    // TellScriptOfInteraction.
    std::erase(custom_interaction_events, "first_use");
    return true;
}

void WorldGameObject::PrepareForInteraction(Ref<BaseCharacterComponent> for_whom) {
    // A null for_whom is let through; only a character other than the player is turned away.
    if (_prepared_for_interaction || !obj_def || obj_def->IsMob() ||
        (for_whom && !for_whom->wgo()->is_player()))
        return;
    if (obj_def->IsRelationVisible() && GUIElements::me->relation) GUIElements::me->relation->Open(this);
    components().PrepareForInteraction(for_whom);
    // Makes further calls do nothing until UnprepareForInteraction clears it.
    _prepared_for_interaction = true;
    RedrawBubble(true);
}

void WorldGameObject::UnprepareForInteraction() {
    // Removal comes through here twice, from ProcessRemove and again from DestroyMe, and the
    // second call ends at this line.
    if (!_prepared_for_interaction) return;
    const bool is_person = obj_def && (obj_def->IsNPC() || !obj_def->npc_alias.empty());
    if (is_person && GUIElements::me->relation) GUIElements::me->relation->Hide();
    components().UnprepareForInteraction();
    _prepared_for_interaction = false;
    RedrawBubble(false);
}

bool WorldGameObject::CheckDisabledInteractions() {
    BaseCharacterComponent& character = components().character();
    // An NPC that is moving while its path is still being searched for counts as disabled for that
    // time, whatever its parameter says.
    const bool seeks_its_way =
        obj_def && obj_def->IsNPC() && character.IsInMovingState() && character.astar().finding();
    if (GetParamInt(DISABLED_INTERACTIONS) == 0 && !seeks_its_way) return false;
    MainGame::me->player_char->ShowDisabledInteractionBubble();
    return true;
}

bool WorldGameObject::CheckIfDisabledInTutorial() {
    if (!obj_def || obj_def->interactive_in_tutorial || !MainGame::me->save->IsInTutorial()) return false;
    // Each call answers true, but only the first one speaks. The flag is cleared by the callback
    // given to Say, so repeated work does not pile up bubbles.
    if (std::exchange(_shown_tutorial_disabled, true)) return true;
    MainGame::me->player->Say(DISABLED_INTERACTIONS,
                              {this, [](WorldGameObject& self) { self._shown_tutorial_disabled = false; }},
                              std::nullopt, SpeechBubbleType::Think);
    return true;
}

// ---- Work ----

bool WorldGameObject::DoAction(Ref<WorldGameObject> other_obj, float delta_time) {
    if (CheckIfDisabledInTutorial()) return false;
    const bool finished =
        components().DoAction(other_obj, delta_time < 0 ? engine::Time::delta() : delta_time);
    DoAnimAction();
    return finished;
}

// Unlike DoAction this skips the tutorial check and passes delta_time on as given, even a negative
// one.
void WorldGameObject::DoActionNetSynced(Ref<WorldGameObject> other_obj, float delta_time) {
    components().DoAction(other_obj, delta_time);
    DoAnimAction();
}

void WorldGameObject::DoAnimAction() {
    // Work can be reported many times in a row; while the delay is above 0 the reactions are not
    // started again.
    if (_anim_action_delay > 0) return;
    _anim_action_delay = PAUSE_BETWEEN_REACTIONS;
    for (auto* reaction : object().GetComponentsInChildren<InteractionAnimation>(engine::Among::Shown))
        reaction->DoAction();
}

engine::Animator* WorldGameObject::FindStationAnimator() {
    // Searches the part if there is one, otherwise the whole object, hidden children included.
    return (wop ? wop->object() : object()).GetComponentInChildren<engine::Animator>(engine::Among::All);
}

void WorldGameObject::OnWorkAction() {
    object().SetActive(true);
    engine::Animator* animator = FindStationAnimator();
    if (!animator) return;
    animator->SetTrigger("work_action");
    const CraftComponent& craft = components().craft();
    // Removal runs as a craft too, so it has to be ruled out or taking the object down would show
    // the state of producing something.
    if (craft.enabled() && craft.is_crafting() && !is_removing()) {
        animator->SetInteger(CRAFT_STATE, static_cast<int>(CraftState::CraftingAndWorking));
    }
}

// Sets the state back after OnWorkAction has shown somebody working: to CraftingWithoutPlayer
// while a craft runs, otherwise to None.
void WorldGameObject::UpdateCraftStateAnim() {
    const CraftComponent& craft = components().craft();
    engine::Animator* animator = craft.enabled() ? FindStationAnimator() : nullptr;
    if (animator)
        animator->SetInteger(
            CRAFT_STATE,
            static_cast<int>(craft.is_crafting() ? CraftState::CraftingWithoutPlayer : CraftState::None));
}

void WorldGameObject::OnWorkFinished() { UpdateCraftStateAnim(); }

void WorldGameObject::OnCraftStateChanged() {
    UpdateCraftStateAnim();
    RedrawBubble();
}

// An object without crafting does not hold work back; one with it needs a craft that is running or
// queued.
bool WorldGameObject::CanProcessWork() {
    CraftComponent& craft = components().craft();
    return !craft.enabled() || craft.is_crafting() || !craft.IsCraftQueueEmpty();
}

// The ban is lifted during removal, so that the player can take down even an object he may not
// work on.
bool WorldGameObject::player_cant_work() { return obj_def && obj_def->player_cant_work && !is_removing(); }

bool WorldGameObject::HasWorkForPlayer() {
    // Being removed counts as work even where the definition lists no tool actions.
    if (is_removed() || !obj_def || (obj_def->tool_actions.no_actions() && !is_removing())) return false;
    if (has_linked_worker() || player_cant_work() || !CanProcessWork()) return false;
    const CraftComponent& craft = components().craft();
    const Def<CraftDefinition> running = craft.enabled() ? craft.current_craft() : nullptr;
    // An automatic craft needs no hands, so it leaves the player nothing to do unless it is
    // hidden.
    const bool goes_by_itself = running && running->is_auto && !running->hidden;
    // One free dock point is enough, and an empty entry in the list counts as taken.
    return !goes_by_itself && std::ranges::any_of(_dock_points, [](const Ref<DockPoint>& point) {
        return point && point->IsFreeForPlayer();
    });
}

bool WorldGameObject::ActionCanBeDone(ItemType item_type) {
    return obj_def && obj_def->tool_actions.HasToolK(item_type);
}

void WorldGameObject::RewardForWork() {
    if (_is_player || obj_def->work.empty()) return;
    if (const Def<WorkDefinition> work = GameBalance::me()->GetData<WorkDefinition>(obj_def->work))
        MainGame::me->player->AddToParams(work->reward);
}

void WorldGameObject::TryStartCraft(const std::string& craft_name) {
    if (craft_name.empty()) return;
    // The name is copied into the callback, as the caller's string may be gone when the timer
    // fires. The definition is looked up only then, so an unknown name is logged after the delay
    // and not to the caller.
    KwTimer::AddTimer(CRAFT_START_DELAY,
                      {this, [craft_name](WorldGameObject& self) {
                           const Def<CraftDefinition> craft =
                               GameBalance::me()->GetDataOrNull<CraftDefinition>(craft_name);
                           if (!craft) return LogError("Craft definition [", craft_name, "] is null!");
                           if (!self.components().craft().Craft(craft))
                               return LogError("Failed to start craft!");
                           LogInfo("Started craft: ", craft->id);
                       }});
}
