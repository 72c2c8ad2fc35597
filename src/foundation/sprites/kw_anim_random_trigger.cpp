/*
 * Makes a weighted choice on waking, if asked, and again whenever the period has passed, and hands
 * the trigger drawn to an animator on or below the object.
 */
#include "foundation/sprites/kw_anim_random_trigger.h"

#include <numeric>

#include "engine/core/random.h"
#include "engine/core/time.h"

TYPE(KwAnimRandomTrigger, engine::Component);

void KwAnimRandomTrigger::Awake() {
    if (weights.size() != triggers.size()) {
        LogError(object().name(), ": KwAnimRandomTrigger needs as many triggers as weights");
        // Each index into weights must also be one into triggers, as DoRoll reads both.
        weights.resize(std::min(weights.size(), triggers.size()));
    }
    if (roll_on_awake) DoRoll();
}

void KwAnimRandomTrigger::Start() { FindAnimator(); }

void KwAnimRandomTrigger::FindAnimator() {
    _animator = object().GetComponentInChildren<engine::Animator>(engine::Among::All);
    if (!_animator) LogError("KwAnimRandomTrigger: Animator is null");
}

float KwAnimRandomTrigger::CalculateSum() const {
    return std::accumulate(weights.begin(), weights.end(), 0.0f);
}

void KwAnimRandomTrigger::Update() {
    _update_time_counter += engine::Time::delta();
    if (_update_time_counter >= time_period) DoRoll();
}

void KwAnimRandomTrigger::DoRoll() {
    _update_time_counter = 0;
    // A roll in Awake comes before Start, so the animator may not be known yet.
    if (!_animator) FindAnimator();
    if (!_animator) return;
    const float roll = engine::RandomFloat(0, CalculateSum());
    float sum = 0;
    for (std::size_t i = 0; i < weights.size(); ++i) {
        sum += weights[i];
        // With weights 1 and 3, a roll of 2.5 passes the first sum, 1, and stops at the second, 4.
        if (roll > sum) continue;
        if (!triggers[i].empty()) _animator->SetTrigger(triggers[i]);
        return;
    }
}
