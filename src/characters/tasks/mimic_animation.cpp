/*
 * Passes the beginning and end of an animator state to the listeners on the animator's object and
 * then on each object above it. Both events share one walk and differ only in the method that it
 * calls.
 */
#include "characters/tasks/mimic_animation.h"

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"
#include "world/look/animation_states.h"

TYPE(OnMimicAnimState, engine::StateBehaviour);

namespace {

void TellListeners(engine::Animator& animator, void (StateAnimationListener::*tell)()) {
    for (engine::SceneObject* object = &animator.object(); object; object = object->parent()) {
        const auto found = object->GetComponents<StateAnimationListener>();
        // Walks over a copy, since a listener may add or remove components while it is told; one
        // that has gone by its turn is skipped.
        for (const auto& listener : std::vector<Ref<StateAnimationListener>>(found.begin(), found.end())) {
            if (listener) ((*listener).*tell)();
        }
    }
}

}  // namespace

void OnMimicAnimState::OnStateEnter(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    TellListeners(animator, &StateAnimationListener::OnEnteredState);
}

void OnMimicAnimState::OnStateExit(engine::Animator& animator, const engine::AnimatorStateInfo&) {
    TellListeners(animator, &StateAnimationListener::OnExitedState);
}
