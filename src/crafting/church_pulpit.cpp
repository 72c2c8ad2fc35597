/*
 * Passes the moments of the pulpit's animation on to the sermon window. When the animator leaves a
 * state, OnStateExit finds the pulpit and calls its method for the middle or the end, according to
 * the moment set for that state.
 */
#include "crafting/church_pulpit.h"

#include "characters/player_character.h"
#include "characters/player_component.h"
#include "crafting/pray_logics.h"
#include "engine/animation/animator.h"
#include "engine/render/sprite_renderer.h"
#include "game/main_game.h"
#include "gui/gui_elements.h"
#include "screens/crafting/pray_craft_gui.h"

void ChurchPulpit::Awake() { animator = object().GetComponent<engine::Animator>(); }

void ChurchPulpit::DoBuffSuccessAnimation() {
    const glm::vec2 position = buff_spr->object().position();
    MainGame::me->player_component()->CreatePrayBuffFlyingObject({position, 0});
    PrayLogics::DropPrayItems();
}

void ChurchPulpit::OnMiddleAnimation() { GUIElements::me->pray_craft->OnMiddlePrayBuffAnimation(); }

void ChurchPulpit::OnPrayAnimationDone() {
    // The player is set to idle before the window hears of the end, so a state set in answer is
    // not overwritten here.
    MainGame::me->player_char->SetAnimationState(CharAnimState::Idle);
    GUIElements::me->pray_craft->OnFinishedPrayBuffAnimation();
}

void OnPulpitPrayAnimationState::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    // Looks only at the animator's own object, so the ChurchPulpit has to sit beside the animator.
    auto* pulpit = animator.object().GetComponent<ChurchPulpit>();
    if (!pulpit) return LogError("Not found ChurchPulpit for ", animator.object().name());
    if (moment == Moment::MiddleOfAnimation) {
        pulpit->OnMiddleAnimation();
    } else {
        pulpit->OnPrayAnimationDone();
    }
}
