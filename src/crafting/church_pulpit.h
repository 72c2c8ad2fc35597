#pragma once

#include "engine/animation/state_behaviour.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class SpriteRenderer;
}

// The pulpit's part in a sermon. Its animator plays a success or a failure, by its truth value "success", and
// tells the sermon window when the middle and the end have come.
class ChurchPulpit : public engine::Component {
public:
    Ref<engine::SpriteRenderer> buff_spr;  // the picture of the sermon, while it is preached
    Ref<engine::Animator> animator;        // the one beside it

    // An event of the animation of a success: the buff flies to the HUD, and the gifts drop.
    void DoBuffSuccessAnimation();
    void OnMiddleAnimation();
    void OnPrayAnimationDone();

    void Awake() override;

    FIELDS(ChurchPulpit, buff_spr)
};

// Tells the pulpit when its animator leaves a state.
class OnPulpitPrayAnimationState : public engine::StateBehaviour {
public:
    enum class Moment : int { EndOfAnimation, MiddleOfAnimation };

    Moment moment = Moment::EndOfAnimation;

    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(OnPulpitPrayAnimationState, moment)
};
ENUM(OnPulpitPrayAnimationState::Moment, EndOfAnimation, MiddleOfAnimation);
