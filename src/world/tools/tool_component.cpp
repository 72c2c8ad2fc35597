/*
 * Turns the wish to work into steps of work on one target. UseTool runs while the player wants to
 * work: it picks the target and starts the swing. The step itself then comes either from the same
 * call or, for tools driven by their animation, from AnimationEventAction. StopUsingTool is where
 * each way of ending meets: the end of a swing, giving up, or an animation cut short. The target
 * and the flags are shared by all these paths, so a new path must leave through it too.
 */
#include "world/tools/tool_component.h"

#include "characters/player_character.h"
#include "characters/player_component.h"
#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "data/definitions/object_definition.h"
#include "engine/core/time.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "input/vorn_input.h"
#include "map/build_mode_logics.h"
#include "world/components_manager.h"
#include "world/timed_components.h"
#include "world/tools/tool_type_definition.h"
#include "world/world_game_object.h"

namespace {

// Calls of UseTool that are skipped after a step has finished something.
constexpr int ACTION_DELAY = 2;

}  // namespace

void ToolComponent::UpdateEnableState(ObjectDefinition::ObjType) { set_enabled(wgo()->is_player()); }

void ToolComponent::StartComponent() {
    WorldGameObjectComponent::StartComponent();
    auto& swings = components().animated_behaviour().on_item_loop;
    // Removing first keeps a second start from adding the method twice, which would end each swing
    // two times.
    swings.Remove(this);
    swings.Add({this, &ToolComponent::OnItemLoop});
}

bool ToolComponent::UseTool(bool placed_on_dock_point) {
    // After a finishing step the next two calls only count down and repeat the stored answer; the
    // third one works again.
    if (_action_delay > 0) {
        --_action_delay;
        return _is_using_tool;
    }
    // A swing that something else has cut short never reports its end.
    if (_playing_animation && components().character().anim_state() != CharAnimState::Tool)
        StopUsingTool(false, false);
    // A swing that has finished something is swung to its end.
    if (!_is_driven_by_anim_event || !_target_state_changed) UseCurrentTool(placed_on_dock_point);
    // This is set only once the tool pose has been seen, so that the check above can tell a swing
    // that was cut short from one that has not begun.
    if (_is_using_tool && components().character().anim_state() == CharAnimState::Tool)
        _playing_animation = true;
    return _is_using_tool;
}

void ToolComponent::UseCurrentTool(bool placed_on_dock_point) {
    PlayerCharacter& character = components().player_character();
    const Ref<WorldGameObject> thing = FindObjectForInteraction();
    // MayWorkOn has already done what there was to do, such as a removal step or a change of pose,
    // so a no needs nothing more here.
    if (thing && !MayWorkOn(*thing)) return;
    _current_tool = wgo()->GetEquippedToolType();
    if (thing && _current_tool == ItemType::None) {
        character.ShowNeededToolBubble(!MainGame::me->save->IsWorkAvailible(*thing->obj_def));
        return GiveUp(true);
    }
    if (_target_obj && _target_obj->CheckDisabledInteractions()) {
        _target_obj = nullptr;
        return;
    }
    // A target is kept from call to call and looked for anew only when there is none or the last
    // step finished something.
    if ((!_target_obj || _target_state_changed) && !TakeTarget(placed_on_dock_point)) return;
    if (!character.player()->IsEnoughEnergyToWork()) {
        character.player()->ShowNeedEnergyBubble();
        return GiveUp(true);
    }
    // For these tools this call only prepares target and pose; working here as well would add a
    // step in each call on top of the hits.
    if (_is_driven_by_anim_event) return;

    // A copy of its own is kept because `_target_obj` may be emptied during the step, while the
    // target is still asked about its craft below.
    const Ref<WorldGameObject> target = _target_obj;
    _target_state_changed = target->DoAction(wgo());
    _was_using_tool = true;
    // A station that is already crafting again is not let go; the flag stays set, so the next
    // working call goes through TakeTarget again.
    if (_target_state_changed && !target->components().craft().is_crafting()) {
        _action_delay = ACTION_DELAY;
        StopUsingTool(false, true);
    }
}

// Whether tools have anything to do with it now. What is being removed is worked on here, by hand.
bool ToolComponent::MayWorkOn(WorldGameObject& thing) {
    PlayerCharacter& character = components().player_character();
    if (thing.is_removed() || !thing.obj_def || thing.CheckIfDisabledInTutorial()) return false;
    if (thing.is_removing()) {
        BuildModeLogics::ProcessRemovingCraft(&thing, engine::Time::delta());
        _is_driven_by_anim_event = false;
        character.SetAnimationState(CharAnimState::Tool, ItemType::Hand);
        return false;
    }
    if (thing.playing_disappearing_anim()) {
        // He watches the tree fall.
        character.SetAnimationState(CharAnimState::Idle);
        return false;
    }
    CraftComponent& craft = thing.components().craft();
    if (!craft.enabled()) return true;
    // An idle station is first given the chance to begin its next queued craft. The bubble appears
    // only if it still isn't crafting after that.
    if (!craft.is_crafting() && !craft.IsCraftQueueEmpty()) {
        craft.TryStartCraftFromQueue(wgo()->is_player());
        if (!craft.is_crafting() && wgo()->is_player())
            character.ShowCustomNeedBubble("not_enough_resources");
    }
    const Def<CraftDefinition> running = craft.current_craft();
    // A running automatic craft needs no hand, so it is refused unless it is hidden; with no craft
    // running the answer is no as well.
    return running && (!running->is_auto || running->hidden);
}

bool ToolComponent::TakeTarget(bool placed_on_dock_point) {
    // Once a stop is wished for, no further target is taken. The wish is cleared in StopUsingTool,
    // usually when the swing reports its end.
    if (_tried_to_stop) {
        _target_state_changed = false;
        return false;
    }
    _target_obj = FindObjectForInteraction();
    // Having no target ends the work at a dock point, or when nothing was worked on since the last
    // wish to stop. Otherwise the flag stays as it was.
    if (!_target_obj && (placed_on_dock_point || !_was_using_tool)) _is_using_tool = false;
    if (_target_obj && _target_obj->CheckDisabledInteractions()) _target_obj = nullptr;
    if (!_target_obj) return false;

    _is_using_tool = true;
    _target_state_changed = false;
    LogInfo("Set action start time, prev = ", _action_start_time);
    // A time left by the swing before is kept while the key is held, so the first hit of the next
    // swing also pays for the pause between them.
    if (_action_start_time <= 0) _action_start_time = engine::Time::now();
    const ToolTypeDefinition* kind = ToolTypeDefinition::Get(_current_tool);
    _is_driven_by_anim_event = kind && kind->driven_by_anim_event();
    components().character().SetAnimationState(CharAnimState::Tool, _current_tool);
    return true;
}

void ToolComponent::AnimationEventAction() {
    // Hits of the clip count only for a tool driven by them and with a target; otherwise the step
    // would be done twice or on nothing.
    if (!_is_driven_by_anim_event || !_target_obj) return;
    _was_using_tool = true;
    // A hit is worth the seconds since the one before.
    const double now = engine::Time::now(), seconds = _action_start_time > 0 ? now - _action_start_time : 0;
    LogInfo("Set action start time #2, prev = ", _action_start_time);
    // With the last time at 10 and this hit at 11.5, the step is worth 1.5 seconds, and the next
    // one counts from 11.5.
    _action_start_time = now;
    _target_state_changed = _target_obj->DoAction(wgo(), static_cast<float>(seconds));
    if (!_target_state_changed) return;
    _action_delay = ACTION_DELAY;
    // The swing goes on, and so does a station that has begun the next piece.
    if (_target_obj && _target_obj->components().craft().is_crafting()) _target_obj->OnWorkAction();
}

void ToolComponent::FailAnimationEventAction() {
    if (_target_obj) _target_obj->DoAnimAction();
}

void ToolComponent::OnItemLoop(ItemType item_type, bool) {
    const bool work_holded = VornInput::GetKey(GameKey::Work);
    LogInfo("OnItemLoop, work_holded = ", work_holded);
    // The end of a sword's swing is not the end of work here. For other tools the held key only
    // decides whether the time of the last hit survives.
    if (item_type != ItemType::Sword) StopUsingTool(work_holded, false);
}

void ToolComponent::TryStop() {
    _was_using_tool = false;
    if (!_is_using_tool) return;
    // When the tool pose is already gone, no end of a swing will be reported, so the work is ended
    // at once.
    if (components().character().anim_state() != CharAnimState::Tool) return StopUsingTool(false, false);
    _tried_to_stop = true;
    const ItemType tool = wgo()->GetEquippedToolType();
    if (tool == ItemType::None || tool == ItemType::Hand) GiveUp(false);
}

void ToolComponent::GiveUp(bool work_holded) {
    components().character().SetAnimationState(CharAnimState::Idle);
    StopUsingTool(work_holded, true);
}

void ToolComponent::StopUsingTool(bool work_holded, bool stop_working_really) {
    LogInfo("StopUsingTool, work_holded = ", work_holded, ", stop_working_really = ", stop_working_really);
    // This flag on the character is only set here, never cleared, and not at the plain end of a
    // swing, so that held work can go on.
    if (stop_working_really) components().player_character().dont_work_anymore = true;
    _is_using_tool = _playing_animation = _target_state_changed = _is_driven_by_anim_event = _tried_to_stop =
        false;
    _current_tool = ItemType::None;
    // The member is emptied before the target is told, so whatever OnWorkFinished sets off finds
    // no target here, and a second stop does not tell it again.
    if (const Ref<WorldGameObject> target = std::exchange(_target_obj, nullptr)) target->OnWorkFinished();
    if (work_holded) return;
    LogInfo("Set action start time = -1, prev = ", _action_start_time);
    _action_start_time = -1;
}
