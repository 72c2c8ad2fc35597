#include "world/look/animation_states.h"

#include <cmath>

#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "foundation/extention_tools.h"
#include "world/components_manager.h"
#include "world/look/animator_sync.h"
#include "world/timed_components.h"
#include "world/world_game_object.h"

TYPE(BaseStateMachineBehaviour, engine::StateBehaviour);
TYPE(ItemStateMachineBehaviour, BaseStateMachineBehaviour);
TYPE(DyingAnimationState, engine::StateBehaviour);
TYPE(StateAnimationListener, engine::Component);

bool BaseStateMachineBehaviour::CheckAnimator(engine::Animator& animator) {
    if (behaviour) return true;
    auto* wgo = animator.object().GetComponentInParent<WorldGameObject>();
    if (!wgo) wgo = animator.object().GetComponentInChildren<WorldGameObject>();
    if (wgo) behaviour = &wgo->components().animated_behaviour();
    return wgo;
}

void BaseStateMachineBehaviour::OnStateEnter(engine::Animator&, const engine::AnimatorStateInfo&) {
    _loop_count = 0;
    waiting_first_loop = true;
}

void BaseStateMachineBehaviour::OnStateUpdate(engine::Animator& animator,
                                              const engine::AnimatorStateInfo& info) {
    if (!CheckAnimator(animator)) return;
    // A loop counts from its last frame on.
    const float frame = info.length > 0 ? engine::Time::delta() / info.length : 0;
    const int loops = engine::ToInt(info.normalized_time + frame);
    const bool looped = loops > _loop_count;
    if (looped) {
        _loop_count = loops;
        OnLoop();
    }
    const bool at_start = looped || info.normalized_time < static_cast<float>(_loop_count);
    if (behaviour)
        behaviour->on_update.Fire(at_start ? 0 : info.normalized_time - std::floor(info.normalized_time));
}

void BaseStateMachineBehaviour::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    if (!CheckAnimator(animator)) return;
    behaviour->on_exit.Fire();
    if (waiting_first_loop) OnLoop();
}

void BaseStateMachineBehaviour::OnLoop() {
    behaviour->on_loop.Fire();
    if (std::exchange(waiting_first_loop, false)) behaviour->on_first_loop.Fire();
}

void ItemStateMachineBehaviour::OnLoop() {
    behaviour->on_item_loop.Fire(item_type, failed);
    if (waiting_first_loop) behaviour->on_item_first_loop.Fire(item_type, failed);
    BaseStateMachineBehaviour::OnLoop();
}

void DyingAnimationState::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    if (CustomNetworkAnimatorSync::IsMirror(animator)) return;
    auto* wgo = animator.object().GetComponentInParent<WorldGameObject>();
    if (!wgo) return LogError("Not found WGO for ", animator.object().name());
    wgo->DoZeroHPActivity();
}

void StateAnimationListener::OnEnteredState() {
    LogInfo("OnEnteredState ", object().name());
    on_entered();
    _workaround_timer.AddTime(4);
}

void StateAnimationListener::OnExitedState() {
    LogInfo("OnExitedState ", object().name());
    if (_destroyed) return LogWarning("Already destroyed, skipping. Obj = ", object().name());
    _workaround_timer.Stop();
    if (destroy_after_on_exit) {
        _destroyed = true;
        engine::Destroy(this);
    }
    on_exit();
}

void StateAnimationListener::AddWorkaroundTimer(float time, const std::string& error_message) {
    if (ExtentionTools::EqualsTo(time, 0)) return;
    _error_message = error_message;
    _workaround_timer = KwTimer::AddTimer(time, {this, &StateAnimationListener::OnTimeUp});
}

void StateAnimationListener::OnTimeUp() {
    LogInfo(_error_message);
    OnExitedState();
}
