// Nodes that walk, turn and teleport characters, and take the player's control for a scene.

#include <optional>

#include "characters/paths/gd_point_graph.h"
#include "characters/player_character.h"
#include "characters/player_component.h"
#include "data/definitions/object_definition.h"
#include "environment/sound/smart_audio_engine.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/relation_gui.h"
#include "map/chunked_game_object.h"
#include "map/door.h"
#include "map/gd_point.h"
#include "map/world_map.h"
#include "story/gs.h"
#include "story/nodes/facing_node.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/ground.h"

TYPE(FacingNode, MyFlowNode);

namespace {

constexpr float USUAL_SPEED = 1.2f;      // cells a second
constexpr float FOLLOW_DISTANCE = 1.2f;  // cells
constexpr const char* NO_LEGS = "Can't move a non-character WGO";

// Answers a reference, so there is no null to test. Whether the object can act as a character is
// told by enabled(), which the nodes that start a walk check first.
BaseCharacterComponent& CharacterOf(WorldGameObject& object) { return object.components().character(); }

// Keeps somebody awake while he walks, however far away the camera is. Answers the function that ends this.
Callback<> KeepAwake(const WorldGameObject& mover) {
    // The answer is null when there is nothing to undo: the object has no chunk component, or is
    // always active anyway. Otherwise the flag is raised now and stays up until the returned
    // function is called.
    auto* chunk = mover.object().GetComponent<ChunkedGameObject>();
    if (!chunk || chunk->always_active) return nullptr;
    chunk->set_active_now_because_of_movement(true);
    return {chunk, [](ChunkedGameObject& self) { self.set_active_now_because_of_movement(false); }};
}

}  // namespace

// "Came to dest" comes on arrival only: not when there is no way, and not when the walk is stopped.
NODE(Flow_GoTo, MyFlowNode) {
    auto given = InputWGO();
    auto given_target = Input<SceneObject>("target");
    auto event = InputText("finished_event");
    auto speed = Input<float>("speed");
    auto given_method = Input<GoToMethod>("method");
    auto arrived = FlowOut("Came to dest");
    auto reached_point = Output<std::string>("Current GDPoint");
    auto kept = Output<WorldGameObject>("WGO");
    DoIf([=, this] {
        const Ref<WorldGameObject> mover = WGOParamOrSelf(given, NO_MOVER);
        // Written even when there is no mover, so the output does not keep somebody from an
        // earlier run.
        kept = mover;
        if (!mover) return true;
        const Ref<SceneObject> target = given_target();
        BaseCharacterComponent& character = CharacterOf(*mover);
        // These mistakes are logged but still answer true; of all the checks here, only a graph
        // point without a node makes the node fail.
        if (!target || !character.enabled()) {
            LogError(target ? NO_LEGS : "GoTo: target is null");
            return true;
        }

        const GoToMethod method = given_method();
        const Ref<GDPoint> point = target->GetComponent<GDPoint>();
        // Stays unset unless the walk goes by the graph to a point, and then limits the search to
        // the area of that point.
        std::optional<std::uint32_t> area;
        if (method == GoToMethod::GDGraph && !point) {
            LogError("[", mover->obj_id,
                     "] Trying to walk by GDGraph, but target is not GDPoint: ", target->name());
        } else if (method == GoToMethod::GDGraph) {
            // Leaves before the mover is kept awake or his place is cleared, so a failed call
            // changes nothing about him.
            if (!point->node()) return Fail("Error with GDPoint ", point->gd_tag);
            area = point->node()->area();
        }

        // From here on the walk must end in release, which is why both on_arrival and on_failed
        // call it. A new early return belongs above this line, or the mover stays awake.
        const Callback<> release = KeepAwake(*mover);
        const auto on_arrival = [=] {
            release();
            // Stored again because the node may have run for somebody else while this one was
            // walking. The outputs are set before "Came to dest", so what follows reads the right
            // person and point.
            kept = mover;
            reached_point = mover->cur_gd_point;
            arrived();
        };
        mover->cur_zone.clear();
        // Once he sets off he is at no point. Flow_GetIdlePoint and Flow_TryFreeIdlePoint read
        // this field, so an idle point that is to be given back through the person must be given
        // back before the walk starts.
        mover->cur_gd_point.clear();
        // The player's own scripts leave it as it is.
        const float pace = wgo() == Player() ? 0 : speed.HasValue() ? speed() : USUAL_SPEED;
        character.GoTo(target, {.on_complete = on_arrival,
                                .on_failed = release,
                                .speed = pace,
                                .goto_method = method,
                                .event_on_complete = event(),
                                .filter_astar_area = area,
                                .from_script = true,
                                .target_gd_point = point});
        return true;
    });
}

NODE(Flow_FollowWGO, MyFlowNode) {
    DoIf([given = InputWGO(), given_target = InputWGO("WGO to follow"), arrived = FlowOut("Came to dest")] {
        const Ref<WorldGameObject> follower = WGOParamOrSelf(given, NO_FOLLOWER);
        if (!follower) return false;
        const Ref<WorldGameObject> target = given_target();
        if (!target) return Fail("FollowWGO error: WGO #2 is null");
        BaseCharacterComponent& character = CharacterOf(*follower);
        // A follower without an enabled character is only logged and the node still answers true,
        // while a missing follower or target answers false.
        character.enabled() ? character.FollowTarget(target, FOLLOW_DISTANCE, arrived) : LogError(NO_LEGS);
        return true;
    });
}

NODE(Flow_StopFollowWGO, MyFlowNode) {
    DoWithWGO([](WorldGameObject& follower) { CharacterOf(follower).StopTargetFollowing(); }, NO_FOLLOWER);
}

NODE(Flow_StopAnyMovement, MyFlowNode) {
    Do([given = InputWGO(), is_player = Input<bool>("is player")] {
        // With "is player" set, the WGO input and the owner of the graph are not asked.
        const Ref<WorldGameObject> mover = is_player() ? Player() : WGOParamOrSelf(given, NO_WGO_AT_ALL);
        if (!mover) return;
        // Only somebody found through the input or the owner is checked against his definition;
        // the player chosen by the flag is not.
        if (!is_player() && !(mover->obj_def && mover->obj_def->IsCharacter())) {
            return LogError("WGO is not character!");
        }
        CharacterOf(*mover).StopMovement();
        // Asks the object itself and not the flag, so the script's hold also ends when the player
        // came in through the WGO input.
        if (mover->is_player()) CharacterOf(*mover).player_controlled_by_script = false;
    });
}

NODE(Flow_SetCharacterDirection, FacingNode) {
    Do([given = InputWGO(), facing = InputFacing(),
        to_object = Input<SceneObject>("Direction to GameObject")] {
        const Ref<WorldGameObject> object = WGOParamOrSelf(given, "WGO is null !");
        if (!object) return;
        if (!CharacterOf(*object).enabled()) return LogError("Character Component is null!");
        // The GameObject is the last choice: it counts only when Turn found no object, direction
        // or vector to follow.
        if (facing.Turn(CharacterOf(*object))) return;
        if (const Ref<SceneObject> target = to_object()) CharacterOf(*object).LookAt(target);
    });
}

// The character stays near the anchor, which is a designer's point or a tagged object.
NODE(Flow_TrySetAnchorToChar, MyFlowNode) {
    auto given_character = Input<BaseCharacterComponent>("Character");
    auto given = InputWGO();
    auto given_anchor = Input<SceneObject>("Anchor");
    Decide("Correctly Added", "Mistake Happen", [=] {
        // Mistakes go to the log as information and not as errors, since the graph has a branch of
        // its own for them.
        const auto mistake = [](const char* text) {
            LogInfo(text);
            return false;
        };
        const Ref<SceneObject> anchor = given_anchor();
        if (!anchor) return mistake("Anchor is null");
        // A given character goes before the WGO and is used without the enabled() test. There is
        // no falling back on the owner of the graph.
        Ref<BaseCharacterComponent> character = given_character();
        if (!character) {
            const Ref<WorldGameObject> object = given();
            if (!object) return mistake(NO_WGO);
            character = &CharacterOf(*object);
            if (!character->enabled()) return mistake("WGO Character is null");
        }
        character->SetAnchor(anchor);
        return true;
    });
}

// The player slides for a while and leaves tracks.
NODE(PlayerSteppedOnShit, MyFlowNode) {
    auto speed = Input<float>("speed");
    auto acceleration = Input<float>("acceleration");
    auto friction = Input<float>("friction");
    auto decrease = Input<float>("decrease speed");
    Do([=] {
        // All four modifiers share the same rate of decrease and differ only in the value they
        // start from.
        const auto fading = [&](float value) { return MovementComponent::Modifier{value, decrease()}; };
        // The inputs are shifted before use: an acceleration of 1 starts at 0.02 and a friction of
        // 0 at 0.38. The third modifier always starts at 2, and the speed is taken as given.
        MainGame::me->player_char->SetMovementModifiers(
            fading(acceleration() - 0.98f), fading(friction() + 0.38f), fading(2), fading(speed()));
        MainGame::me->player_component()->ForceTrailChange(GroudType::Shit);
    });
}

// ---- Teleports. Without "Who" it is the player. ----

// The player goes behind a fade; anybody else at once, and without "Middle" and "On Finished".
NODE(Flow_TeleportToWGO, MyFlowNode) {
    auto who = InputWGO("Who");
    auto given_tag = InputText("Destination Tag");
    auto middle = FlowOut("Middle");
    auto finished = FlowOut("On Finished");
    DoIf([=] {
        Ref<WorldGameObject> traveller = who();
        // Without "Who" the player travels, even when the graph belongs to somebody else.
        if (!traveller) traveller = Player();
        if (!traveller) return Fail("TeleportToWGO error: WGO is null");
        const std::string tag = given_tag();
        const Ref<WorldGameObject> destination = WorldMap::GetWorldGameObjectByCustomTag(tag);
        // Checked before anything is changed, so an unknown tag leaves the traveller and the
        // quests as they were.
        if (!destination) return Fail("Can't find destination tag: ", tag);

        LogInfo("Teleporting to target: ", destination->object().name());
        // Only tags that yield a key concern the quests, and they are told before the teleport
        // begins, not on arrival.
        if (const std::string key = DoorTag::QuestKey(tag); !key.empty()) Save().quests->CheckKeyQuests(key);
        // He leaves the point he stood on, so the nodes that ask for it must not find the old one.
        traveller->cur_gd_point.clear();
        CharacterOf(*traveller).TeleportWithFade(destination, middle, finished);
        return true;
    });
}

NODE(Flow_TeleportWGOToGDPoint, MyFlowNode) {
    Do([who = InputWGO("Who"), tag = InputText("GD Point Tag")] {
        const Ref<WorldGameObject> traveller = who();
        (traveller ? traveller : Player())->TeleportToGDPoint(tag());
    });
}

// ---- Animations and control ----

// "Finished" comes after a second at the latest when the animation does not begin.
NODE(Flow_TriggerAnimation, MyFlowNode) {
    auto given = InputWGO();
    auto animation = InputText("Anim");
    auto kept = Output<WorldGameObject>("WGO");
    auto finished = FlowOut("Finished");
    Do([=] {
        // Stored first, so that it can be read after "Finished". Without an object no animation is
        // triggered and "Finished" does not come.
        kept = WGOParamOrSelf(given);
        if (kept()) kept()->TriggerSmartAnimation(animation(), finished);
    });
}

NODE(Flow_DisablePlayerAnimation, MyFlowNode) {
    Do([disable = Input<bool>("disable")] {
        // Read once, so the state that is set and the one that is logged agree. Anything but
        // disabling puts the player into Idle, whatever state he was in before.
        const bool disabled = disable();
        MainGame::me->player_char->SetAnimationState(disabled ? CharAnimState::Disabled
                                                              : CharAnimState::Idle);
        LogInfo("Player anim state: ", disabled ? "Disabled" : "Idle");
    });
}

// While the player has no control, the music of the person before him plays. A script that ends or can't go
// on gives control back.
NODE(Flow_PlayerEnable, MyFlowNode) {
    Do([this, enable = Input<bool>("Enable player"), cinematic = Input<bool>("Affect cinematic")] {
        const bool enabled = enable();
        // The third argument ties the loss of control to the life of this graph.
        GS::SetPlayerEnable(enabled, cinematic(), WhileGraphGoesOn());
        // Giving control back also ends the music of the conversation, and needs no person for
        // that.
        if (enabled) return SmartAudioEngine::me()->OnEndNPCInteraction(nullptr);
        // Without a current person, control is still taken but the music is left alone.
        if (const Def<ObjectDefinition> npc = GUIElements::me->relation->GetCurrentInteractiveNPC()) {
            SmartAudioEngine::me()->OnStartNPCInteraction(npc);
        }
    });
}
