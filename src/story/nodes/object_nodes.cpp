// Nodes that change, hurt and destroy world objects, and give them scripts and events.

#include <algorithm>
#include <utility>

#include "characters/base_character_component.h"
#include "characters/mob_spawner.h"
#include "foundation/direction.h"
#include "foundation/kw_timer.h"
#include "foundation/lists.h"
#include "map/world_map.h"
#include "story/gs.h"
#include "story/my_flow_node.h"
#include "world/components_manager.h"
#include "world/hp_action_component.h"

namespace {

// Replaces, damages, destroys and reskins world objects, restarts mob spawners, and attaches
// scripts or interaction events. Input ports are registered when a node is built and read inside
// its action, so a value is the one current when the flow arrives. The nodes that change one
// object and a whole list share one helper, which checks that the object outlived its replacement.
// Spawners are restarted by timers, each one period after the one before.
constexpr double SPAWNER_ACTIVATION_PERIOD = 0.1;

// The replacement may end the object, as the id "0" does, so it is tested again before the redraw.
void Change(const Ref<WorldGameObject>& object, const std::string& obj_id) {
    object->ReplaceWithObject(obj_id, false);
    if (MyFlowNode::IsLive(object)) object->Redraw();
}

// Degrees, counted counter-clockwise from the right. Whatever is not Right, Up or Left gets -90.
float AngleOf(Direction side) {
    switch (side) {
        case Direction::Right:
            return 0;
        case Direction::Up:
            return 90;
        case Direction::Left:
            return 180;
        default:
            return -90;
    }
}

// Its new mob takes the place of those before.
void Restart(MobSpawner& spawner) {
    // The exchange empties the spawner's list before the first mob goes, so the loop walks its own
    // copy and nothing done to spawned_mobs meanwhile can disturb it.
    for (const Ref<WorldGameObject>& mob : std::exchange(spawner.spawned_mobs, {})) {
        if (MyFlowNode::IsLive(mob)) mob->DestroyMe();
    }
    spawner.ActivateSpawner();
}

}  // namespace

// The id "0" destroys it.
NODE(Flow_ChangeWGO, MyFlowNode) {
    DoWithWGO(
        [obj_id = InputId<Named::Object>("obj_id")](WorldGameObject& object) { Change(&object, obj_id()); });
}

NODE(Flow_ChangeWGOsList, MyFlowNode) {
    DoIf([given = Input<WGOList>("WGOs List"), obj_id = InputId<Named::Object>("obj_id")] {
        const WGOList list = given();
        // A null list gives false, while an empty one passes through the loop untouched and gives
        // true.
        if (!list) return false;
        // Walks a copy, because replacing a member may alter the list it came from.
        for (const Ref<WorldGameObject>& member : std::vector(*list)) {
            // A member that is gone costs an error but does not stop the rest from being changed.
            IsLive(member) ? Change(member, obj_id()) : LogError("Null WGO found!");
        }
        return true;
    });
}

NODE(Flow_DestroyWGO, MyFlowNode) {
    DoWithWGO([](WorldGameObject& object) { object.DestroyMe(); });
}

NODE(Flow_DestroyWGOIfNotNull, MyFlowNode) {
    Do([given = InputWGO()] {
        if (const Ref<WorldGameObject> object = given()) object->DestroyMe();
    });
}

NODE(Flow_DestroyWGOsListIfNotNull, MyFlowNode) {
    DoWithWGOsList([](WorldGameObject& member) { member.DestroyMe(); });
}

NODE(Flow_SetSkinToWGO, MyFlowNode) {
    DoWithWGO([skin = InputText("skin_name")](WorldGameObject& object) { object.ApplySkin(skin()); });
}

// Without an object it hurts the player.
NODE(Flow_DoDamageToWGO, MyFlowNode) {
    auto given = InputWGO();
    auto damage = Input<float>("damage");
    auto side = Input<Direction>("damaged from");
    DoIf([=] {
        const float points = damage();
        // 0.5 or a negative number is refused, while exactly 1 passes.
        if (points < 1) return Fail("Wrong damage!");
        Ref<WorldGameObject> target = given();
        if (!target) target = Player();
        ComponentsManager& parts = target->components();
        // Something dead or without enabled hit points takes no damage, and this is no error.
        if (target->is_dead() || !parts.hp().enabled()) return false;
        parts.hp().DecHP(points);
        // The side matters only to a target with an enabled character; damage from Up reaches it
        // as 90.
        if (parts.character().enabled()) parts.character().OnWasDamaged(AngleOf(side()));
        return true;
    });
}

// One after the other, so that no frame has to make all the mobs.
NODE(Flow_ActivateSpawners, MyFlowNode) {
    Do([tag = InputText("Custom tag")] {
        double delay = 0;
        for (const Ref<MobSpawner>& spawner : WorldMap::GetMobSpawnersByCustomTag(tag())) {
            KwTimer::AddTimer(delay, GS::DuringPlay({spawner, &Restart}));
            // Three spawners start after 0, 0.1 and 0.2.
            delay += SPAWNER_ACTIVATION_PERIOD;
        }
    });
}

// The object's graph is sent this event in place of the next "interaction".
NODE(Flow_AddInteractionEvent, MyFlowNode) {
    DoWithWGO([event = InputText("Event")](WorldGameObject& object) { object.AddInteractionEvent(event()); },
              "Flow_AddInteractionEvent: WGO is null");
}

NODE(Flow_RemoveInteractionEvent, MyFlowNode) {
    DoWithWGO([event = InputText("Event")](WorldGameObject& object) {
        EraseFirst(object.custom_interaction_events, event());
        object.RedrawBubble();
    });
}

NODE(Flow_AddScriptToWGO, MyFlowNode) {
    DoWithGivenWGO([script = InputId<Named::Script>("Script")](
                       WorldGameObject& object) { object.AttachFlowScript(script()); },
                   NO_WGO);
}

NODE(Flow_AddScriptToWGOsList, MyFlowNode) {
    DoWithWGOsList([script = InputId<Named::Script>("Script")](
                       WorldGameObject& member) { member.AttachFlowScript(script()); },
                   NO_WGO);
}
