#pragma once

#include <string>

#include "data/item_types.h"
#include "engine/animation/state_behaviour.h"
#include "engine/scene/component.h"
#include "foundation/kw_timer.h"
#include "foundation/text/engine_words.h"

class AnimatedBehaviour;

// On a state of a world object's animator: tells the object's AnimatedBehaviour how far the state is, and
// each time it has come round. One that is left before that still counts once, after its exit.
class BaseStateMachineBehaviour : public engine::StateBehaviour {
public:
    void OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;
    void OnStateUpdate(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

protected:
    virtual void OnLoop();

    Ref<AnimatedBehaviour> behaviour;
    bool waiting_first_loop = false;

private:
    bool CheckAnimator(engine::Animator& animator);

    int _loop_count = 0;

    FIELDS(BaseStateMachineBehaviour)
};

// The same on the swing of a tool.
class ItemStateMachineBehaviour : public BaseStateMachineBehaviour {
public:
    ItemType item_type = ItemType::None;
    bool failed = false;  // the swing is a miss

protected:
    void OnLoop() override;

    FIELDS(ItemStateMachineBehaviour, item_type, failed)
};

// When this state is left, the object's death is complete.
class DyingAnimationState : public engine::StateBehaviour {
public:
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(DyingAnimationState)
};

// Waits on a world object for one animation to begin and end; a timer stands in when the end never comes.
class StateAnimationListener : public engine::Component {
public:
    Callback<> on_entered;
    Callback<> on_exit;
    bool destroy_after_on_exit = true;

    void OnEnteredState();
    void OnExitedState();
    // After so many seconds, four more once the animation has begun, it logs the message and goes on.
    void AddWorkaroundTimer(float time, const std::string& error_message);

private:
    void OnTimeUp();

    bool _destroyed = false;
    KwTimer _workaround_timer;
    std::string _error_message;

    FIELDS(StateAnimationListener, destroy_after_on_exit)
};
