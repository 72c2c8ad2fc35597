/*
 * Copies the answers of condition lists into booleans of an animator. Start finds the animator,
 * and Update lets each activator count the frame and its time; the conditions are asked only when
 * its period is over, so costly ones can be checked rarely.
 */
#include "expressions/smart_animation_controller_2.h"

#include <stdexcept>

#include "engine/animation/animator.h"
#include "engine/core/time.h"

TYPE(SmartAnimationController2::SmartAnimationActivator);
TYPE(SmartAnimationController2, engine::Component);

bool SmartAnimationController2::SmartAnimationActivator::IsDue(float delta_time) {
    ++_frame_counter;
    _time_counter += delta_time;
    const bool is_due = [&] {
        switch (period) {
            case CheckPeriod::EveryFrame:
                return true;
            case CheckPeriod::Every10Frames:
                return _frame_counter >= 10;
            case CheckPeriod::EverySec:
                return _time_counter >= 1;
            case CheckPeriod::Every10Sec:
                return _time_counter >= 10;
            case CheckPeriod::EveryMin:
                return _time_counter >= 60;
            case CheckPeriod::Manual:
                return false;
        }
        throw std::out_of_range("There is no such check period.");
    }();
    // Both counters start again from zero and time beyond the period is dropped: a check after
    // 1.25 seconds doesn't bring the next one forward.
    if (is_due) {
        _frame_counter = 0;
        _time_counter = 0;
    }
    return is_due;
}

void SmartAnimationController2::Start() {
    _anim = object().GetComponent<engine::Animator>();
    if (_anim) return;
    LogError("Animator not found on ", type().name, ", obj = ", object().name());
    // Without an animator there is nothing to set, so the component turns itself off.
    SetEnabled(false);
}

void SmartAnimationController2::Update() {
    for (SmartAnimationActivator& activator : conditions) {
        if (activator.IsDue(engine::Time::delta()) && _anim) {
            _anim->SetBool(activator.boolean, activator.conditions.CheckCondition());
        }
    }
}
