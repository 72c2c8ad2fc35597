/*
 * Fires animator triggers in three ways: a random one from each group at the start, chance rolls
 * in Update, and requests by id, which one controller may pass on to a linked one. Rolls and
 * requests both go through IsAnimationCanBeTriggered and set the animation's waiting time back to
 * zero when they fire, so a request also puts off the next play by chance.
 */
#include "world/look/smart_animation_controller.h"

#include <array>

#include "characters/player_character.h"
#include "engine/animation/animator.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

namespace {

// Seconds between rolls, and also what each roll adds to the waiting time. The chance is per roll,
// so at 0.5 an `est_period` of 30 would come up about every 15 seconds.
constexpr float REROLL_PERIOD = 1;

}  // namespace

TYPE(SmartAnimationController::Animation);
TYPE(SmartAnimationController::TriggerDefine);
TYPE(SmartAnimationController::TriggerGroup);
TYPE(SmartAnimationController, engine::Component);
METHODS(SmartAnimationController, TriggerOtherAnimation0, TriggerOtherAnimation1, TriggerOtherAnimation2,
        TriggerOtherAnimation3, TriggerOtherAnimation4);

void SmartAnimationController::Fire(const std::string& trigger) const {
    if (auto* animator = object().GetComponentInChildren<engine::Animator>()) animator->SetTrigger(trigger);
}

void SmartAnimationController::Start() {
    for (const TriggerGroup& group : trigger_groups) {
        if (!group.triggers.empty()) Fire(engine::RandomOf(group.triggers).trigger);
    }
}

void SmartAnimationController::Update() {
    _t += engine::Time::delta();
    if (_t < REROLL_PERIOD) return;
    _t = 0;
    const Ref<BaseCharacterComponent> player = MainGame::me ? MainGame::me->player_char : nullptr;
    // Without a game or a player, characters play nothing by themselves, while objects still do.
    const bool may_play = object_type == ObjectType::Object || (player && player->control_enabled());
    for (Animation& animation : animations) {
        if (animation.executed_with_trigger) continue;
        animation.cur_period += REROLL_PERIOD;
        // With `min_period` 10 the first roll comes on the tenth pass. A lost or refused roll
        // keeps the waiting time, so the next pass rolls again.
        if (animation.cur_period < static_cast<float>(animation.min_period)) continue;
        if (!engine::Chance(1 / static_cast<float>(animation.est_period)) || !may_play ||
            !IsAnimationCanBeTriggered(animation))
            continue;
        animation.cur_period = 0;
        Fire(animation.trigger);
    }
}

bool SmartAnimationController::IsAnimationCanBeTriggered(const Animation& a) const {
    if (object_type == ObjectType::Object) return true;
    auto* wgo = object().GetComponentInParent<WorldGameObject>(engine::Among::All);
    if (!wgo) {
        LogError("BaseCharacterComponent not found");
        return false;
    }
    const BaseCharacterComponent& character = wgo->components().character();
    if (character.anim_state() != CharAnimState::Idle && character.anim_state() != CharAnimState::Disabled)
        return false;
    constexpr std::array FACINGS{Direction::Down, Direction::Left, Direction::Right, Direction::Up};
    // Any is 0, and 0 - 1 wraps to the largest value, past the end of FACINGS, so every facing
    // will do. Down is 1 and gives index 0, so FACINGS must keep the order of the enum.
    const std::size_t limit = static_cast<std::size_t>(a.dir) - 1;
    return limit >= FACINGS.size() || VecTools::ToDirection(character.direction) == FACINGS[limit];
}

void SmartAnimationController::TriggerAimation(const std::string& smart_trigger_id) {
    bool known = false;
    for (Animation& animation : animations) {
        if (animation.id != smart_trigger_id) continue;
        known = true;
        if (!IsAnimationCanBeTriggered(animation)) continue;
        animation.cur_period = 0;
        Fire(animation.trigger);
    }
    // An id whose animations are all refused just now is known, and passes without a warning.
    if (!known) LogWarning("Smart trigger not found = ", smart_trigger_id);
}

void SmartAnimationController::TriggerOtherAnimation(int index, const std::string& triggers) {
    if (index < 0 || index >= std::ssize(linked_animators)) {
        return LogError("TriggerOtherAnimation: Can't trigger animator #", index, " because there's only ",
                        linked_animators.size(), " in the list");
    }
    for (const std::string& id : engine::SplitNonEmpty(triggers, ','))
        linked_animators[static_cast<std::size_t>(index)]->TriggerAimation(id);
}
