#pragma once

#include <cstdint>
#include <map>

#include "engine/animation/state_behaviour.h"
#include "engine/core/callback.h"
#include "engine/core/per_run.h"

// On a state of an animator: tells the listeners on its object and above when the state begins and ends.
class OnMimicAnimState : public engine::StateBehaviour {
public:
    void OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;
    void OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

    FIELDS(OnMimicAnimState)
};

// The list of those who wait for such a state, by an id of their own.
class MimicAnimationController {
public:
    // Empties it, when play begins.
    static void Init() { _listeners_in_progress->clear(); }

private:
    static inline engine::PerRun<std::map<std::int64_t, engine::Callback<>>> _listeners_in_progress;
};
