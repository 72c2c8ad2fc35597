/*
 * Turns one number into many visible effects. On each Update a SmartController hands its value to
 * its parameters in list order, and each picks a target by its action: it switches an object or
 * component by a condition, or sets numbers read from its curve. The curve gets the value as it
 * is; only the ranges built on v1 and v2 turn it into a share first. Nothing is remembered between
 * updates, so targets are written again even when the value stands still.
 */
#include "environment/smart_controller.h"

#include <algorithm>
#include <cmath>

TYPE(AbstractControllerComponent, engine::Component);
TYPE(RainControllerComponent, AbstractControllerComponent);
TYPE(SmartControllerParameter);
TYPE(SmartController, engine::Component);

namespace {

// The clamp holds the result between the two ends, since std::lerp alone runs past them:
// Between(2, 6, 1.5) gives 6, not 8.
float Between(float from, float to, float share) {
    return std::lerp(from, to, std::clamp(share, 0.0f, 1.0f));
}

}  // namespace

void RainControllerComponent::SetRain(const Ref<engine::ScreenRain>& rain, float a) {
    // An amount of 0 or less disables the effect, but the fade is written either way. `rain` has
    // to be set by then.
    rain->SetEnabled(a > 0);
    rain->fade = a;
}

void SmartControllerParameter::Evaluate(float value) const {
    switch (action) {
        case Action::None:
            return;
        case Action::GameObjectActivate:
        case Action::GameObjectDeactivate:
            // One comparison serves both actions. For GameObjectDeactivate the right side is
            // false, so a condition that holds switches the object off and one that fails switches
            // it back on.
            if (go) go->SetActive(EvaluateBoolean(value) == (action == Action::GameObjectActivate));
            return;
        case Action::ComponentActivate:
        case Action::ComponentDeactivate:
            if (cmp) cmp->SetEnabled(EvaluateBoolean(value) == (action == Action::ComponentActivate));
            return;
        case Action::Action:
            return action_delegate(p_curve.Evaluate(value));
        case Action::AbstractControllerCmp:
            if (abs_cmp) abs_cmp->Set(p_curve.Evaluate(value));
            return;
        case Action::MaterialFloatParam:
            if (mat) mat->SetFloat(s, p_curve.Evaluate(value));
            return;
        case Action::ParticleSystem:
            if (particle_system) SetParticles(value);
            return;
    }
    // Every named action returns inside the switch, so only a number outside the enum gets here.
    LogError("Action is not supported: ", action);
}

void SmartControllerParameter::SetParticles(float value) const {
    engine::ParticleSystem& particles = *particle_system;
    // The range settings share this path: the curve gives the middle and GetRange the spread
    // around it.
    const auto set = [&](engine::Range& range) { range = EvaluateAnimationCurve(value); };
    switch (action_particle) {
        case SubActionParticle::None:
            return;
        case SubActionParticle::MaxParticles:
            // A single whole number has no spread, so range_min and range_max play no part here.
            particles.max_particles = engine::ToInt(p_curve.Evaluate(value));
            return;
        case SubActionParticle::VelocityX:
            return set(particles.velocity_x);
        case SubActionParticle::VelocityY:
            return set(particles.velocity_y);
        case SubActionParticle::VelocityZ:
            return set(particles.velocity_z);
        case SubActionParticle::LifetimeRange:
            return set(particles.start_lifetime);
        case SubActionParticle::EmissionRate:
            return set(particles.emission_rate);
    }
    LogError("SubActionParticle is not supported: ", action_particle);
}

bool SmartControllerParameter::EvaluateBoolean(float value) const {
    switch (condition) {
        case Condition::More:
            return value > v1;
        case Condition::Less:
            return value < v1;
        case Condition::InRange:
            // Both bounds are left out: with v1 = 2 and v2 = 5, 3 passes but 2 and 5 don't.
            return value > v1 && value < v2;
        default:
            // True and False don't look at the value, and an unknown condition counts as false.
            return condition == Condition::True;
    }
}

bool SmartControllerParameter::IsBooleanEvaluation() const {
    return action == Action::GameObjectActivate || action == Action::GameObjectDeactivate ||
           action == Action::ComponentActivate || action == Action::ComponentDeactivate;
}

float SmartControllerParameter::NormalizeValue(float value) const {
    // Equal bounds would divide by zero, so they make a step instead: 0 up to and at the bound, 1
    // above it.
    if (v1 == v2) return value > v1 ? 1 : 0;
    // Not held to 0..1: with bounds 10 and 20, 25 gives 1.5, and Between clamps it later. With v1
    // above v2 the share simply runs the other way.
    return (value - v1) / (v2 - v1);
}

float SmartControllerParameter::GetRange(float value) const {
    return Between(range_min, range_max, NormalizeValue(value));
}

float SmartControllerParameter::EvaluateFloatRange(float value) const {
    return Between(p1, p2, NormalizeValue(value));
}

float SmartControllerParameter::EvaluateFloatRangeX(float value) const {
    return Between(x1, x2, NormalizeValue(value));
}

engine::Range SmartControllerParameter::EvaluateAnimationCurve(float value, bool inverse) const {
    const float middle = p_curve.Evaluate(value);
    const float spread = inverse ? -GetRange(value) : GetRange(value);
    return {middle + spread, middle - spread};
}

engine::Range SmartControllerParameter::EvaluateCurve(float value, bool inverse) const {
    // Both ends use the same share: at 0.5, p from 0 to 4 and x from 10 to 20 give a range from 2
    // to 15.
    engine::Range range(EvaluateFloatRange(value), EvaluateFloatRangeX(value));
    if (inverse) std::swap(range.min, range.max);
    return range;
}

SmartControllerParameter* SmartController::FindParameterOfType(SmartControllerParameter::Action action) {
    const auto found = std::ranges::find(parameters, action, &SmartControllerParameter::action);
    // This points into the vector, so it is good only until `parameters` is resized or replaced.
    if (found != parameters.end()) return &*found;
    LogError("Couldn't find parameter with action = ", action);
    return nullptr;
}

void SmartController::Update() {
    for (const SmartControllerParameter& parameter : parameters) parameter.Evaluate(value);
}
