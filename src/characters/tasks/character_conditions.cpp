// What behaviour trees ask. Ranges count cells; what is exactly that far away is out of range.

#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/combat/character_attack.h"
#include "characters/combat/kick_component.h"
#include "characters/mob_spawner.h"
#include "characters/tasks/character_task.h"
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

using engine::Parameter;

// ---- Who is near ----

class RangeCondition : public WGOBehaviourCondition {
public:
    Parameter<float> range = 1;

protected:
    // Stands before IsInRange in the tests on the player, so that the range is not measured
    // without one.
    static bool PlayerLives() { return player_wgo() && !player_wgo()->is_dead(); }

    FIELDS(RangeCondition, range)
};
TYPE(RangeCondition, WGOBehaviourCondition);

class Condition_PlayerInRange : public RangeCondition {
    bool OnCheck() override { return PlayerLives() && self_wgo()->IsInRange(player_wgo(), range()); }

    FIELDS(Condition_PlayerInRange)
};
TYPE(Condition_PlayerInRange, RangeCondition);

// Whether the player is near the place that the mob came from.
class Condition_PlayerInSpawnerRange : public RangeCondition {
    bool OnCheck() override {
        // A tree on no world object ends up as a missing spawner here, and the log tells the two
        // cases apart.
        const Ref<MobSpawner> spawner = self_wgo() ? self_ch().spawner : nullptr;
        if (!spawner) LogError(self_wgo() ? "Spawner of " : "Character of ", self_name(), " is null!");
        // Measured from the player to the spawner; where the mob itself has wandered doesn't
        // matter.
        return spawner && PlayerLives() && player_wgo()->IsInRange(&spawner->object(), range());
    }

    FIELDS(Condition_PlayerInSpawnerRange)
};
TYPE(Condition_PlayerInSpawnerRange, RangeCondition);

class Condition_AnchorInRange : public RangeCondition {
    bool OnCheck() override {
        // Answered with false here, since self_ch would throw.
        if (!self_wgo()) {
            LogError("self_wgo is null");
            return false;
        }
        const Ref<engine::SceneObject> anchor = self_ch().anchor_obj();
        if (!anchor) LogWarning("Anchor is null");
        return anchor && self_wgo()->IsInRange(anchor, range());
    }

    FIELDS(Condition_AnchorInRange)
};
TYPE(Condition_AnchorInRange, RangeCondition);

class Condition_WGOInRange : public RangeCondition {
    Parameter<WorldGameObject> target_wgo;

    // No target is simply false, without a word in the log.
    bool OnCheck() override { return target_wgo() && self_wgo()->IsInRange(target_wgo(), range()); }

    FIELDS(Condition_WGOInRange, target_wgo)
};
TYPE(Condition_WGOInRange, RangeCondition);

// True while fewer than `count` objects with the tag are near.
class Condition_WGOsInRangeCount : public RangeCondition {
    Parameter<int> count = 1;
    Parameter<std::string> custom_tag;

    bool OnCheck() override {
        // With no tag there is nothing to limit, so the check passes without counting.
        if (custom_tag().empty()) return true;
        const auto is_near = [this](const Ref<WorldGameObject>& other) {
            return other && self_wgo()->IsInRange(other, range());
        };
        // With a count of 2, one near object gives true and two give false. The object itself is
        // not left out here, should it bear the tag.
        return std::ranges::count_if(WorldMap::GetWorldGameObjectsByCustomTag(custom_tag()), is_near) <
               count();
    }

    FIELDS(Condition_WGOsInRangeCount, count, custom_tag)
};
TYPE(Condition_WGOsInRangeCount, RangeCondition);

// ---- Being hit ----

class Condition_WasDamaged : public WGOBehaviourCondition {
    // Passing false asks without using the hit up, unlike the condition below.
    bool OnCheck() override { return self_ch().WasDamaged(false); }

    FIELDS(Condition_WasDamaged)
};
TYPE(Condition_WasDamaged, WGOBehaviourCondition);

// True once for each hit.
class Condition_WasDamagedFlag : public WGOBehaviourCondition {
    // Condition_DamageKickBack takes hits in the same way, so of several such checks on one
    // character the first to ask gets the hit.
    bool OnCheck() override { return self_ch().WasDamaged(true); }

    FIELDS(Condition_WasDamagedFlag)
};
TYPE(Condition_WasDamagedFlag, WGOBehaviourCondition);

// Throws a character that was hit away from the player, and is true until it has come to its senses.
class Condition_DamageKickBack : public WGOBehaviourCondition {
    Parameter<float> speed = 4;
    Parameter<float> friction = 0.9f;
    Parameter<float> sleep_time = 0;  // seconds for which it lies dazed afterwards

    bool OnCheck() override {
        BaseCharacterComponent& character = self_ch();
        KickComponent& kick = self_wgo()->components().kick();
        // Walking and any attack under way end before the kick is given, so that neither works
        // against it. A new hit during the flight or the daze comes through here again and starts
        // both afresh.
        if (character.WasDamaged(true)) {
            character.StopMovement();
            if (character.attack()->performing_attack()) character.InterruptAttack();
            kick.KickFrom(player_wgo()->pos()).SetSpeed(speed()).SetFriction(friction());
            _left_sleep_time = sleep_time();
            return true;
        }
        // The daze doesn't run down while the kick still carries the character.
        if (kick.in_process()) return true;
        if (_left_sleep_time < 0) return false;
        // Time passes only when the condition is asked. With 1 second left and steps of 0.4 it
        // goes to 0.6, 0.2 and -0.2, true each time, and the fourth question gives false.
        _left_sleep_time -= engine::Time::delta();
        return true;
    }

    float _left_sleep_time = 0;

    FIELDS(Condition_DamageKickBack, speed, friction, sleep_time)
};
TYPE(Condition_DamageKickBack, WGOBehaviourCondition);

}  // namespace
