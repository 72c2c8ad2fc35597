#pragma once

#include <string>
#include <vector>

#include "engine/animation/animator.h"
#include "foundation/text/engine_words.h"

// Lets an animator do something by chance now and then: scratch its head, look around, or nothing.
class KwAnimRandomTrigger : public engine::Component {
public:
    float time_period = 10;  // seconds between two rolls
    bool roll_on_awake = true;
    std::vector<float> weights;
    std::vector<std::string> triggers;  // one for each weight; without a name nothing happens

    float CalculateSum() const;
    // Draws one of the triggers by their weights and sets it; the period begins anew.
    void DoRoll();

    void Awake() override;
    void Start() override;
    void Update() override;

private:
    void FindAnimator();

    Ref<engine::Animator> _animator;
    float _update_time_counter = 0;

    FIELDS(KwAnimRandomTrigger, time_period, roll_on_awake, weights, triggers)
};
