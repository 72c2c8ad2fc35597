#pragma once

#include <string>
#include <vector>

#include "expressions/smart_conditions.h"

namespace engine {
class Animator;
}

// Sets truth values of the animator on the same object by conditions, each as often as it needs.
class SmartAnimationController2 : public engine::Component {
public:
    enum class CheckPeriod : int {
        EveryFrame = 1,
        Every10Frames = 2,
        EverySec = 3,
        Every10Sec = 4,
        EveryMin = 5,
        Manual = 200,  // never by itself
    };

    struct SmartAnimationActivator {
        std::string boolean;  // the animator's parameter
        CheckPeriod period = CheckPeriod::EveryFrame;
        SmartConditionsList conditions;

        // Counts one more frame and answers whether it is time to check.
        bool IsDue(float delta_time);

        FIELDS(SmartAnimationActivator, boolean, period, conditions)

    private:
        int _frame_counter = 0;   // since the last check
        float _time_counter = 0;  // seconds since the last check
    };

    std::vector<SmartAnimationActivator> conditions;

    void Start() override;
    void Update() override;

private:
    Ref<engine::Animator> _anim;

    FIELDS(SmartAnimationController2, conditions)
};
ENUM(SmartAnimationController2::CheckPeriod, EveryFrame, Every10Frames, EverySec, Every10Sec, EveryMin,
     Manual);
