#pragma once

#include <string>
#include <vector>

#include "engine/core/curve.h"
#include "engine/render/image_effect.h"
#include "engine/render/material.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene_object.h"
#include "foundation/text/engine_words.h"

// Something that a SmartController can turn up and down.
class AbstractControllerComponent : public engine::Component {
public:
    virtual void Set(float a) = 0;

    FIELDS(AbstractControllerComponent)
};

// The rain on the screen.
class RainControllerComponent : public AbstractControllerComponent {
public:
    Ref<engine::ScreenRain> rain;

    void Set(float a) override { SetRain(rain, a); }
    // At 0 it is switched off.
    static void SetRain(const Ref<engine::ScreenRain>& rain, float a);

    FIELDS(RainControllerComponent, rain)
};

// One thing that the value of a SmartController does: it switches by a condition, or sets a number by a
// curve.
struct SmartControllerParameter {
    enum class Action : int {
        None,
        GameObjectActivate,
        GameObjectDeactivate,
        Action,
        ComponentActivate,
        ComponentDeactivate,
        AbstractControllerCmp,
        MaterialFloatParam = 90,
        ParticleSystem = 100
    };
    enum class SubActionParticle : int {
        None,
        MaxParticles,
        VelocityX,
        VelocityY,
        VelocityZ,
        LifetimeRange,
        EmissionRate
    };
    enum class Condition : int { False, True, More, Less, InRange };

    Action action = Action::None;
    Condition condition = Condition::False;
    SubActionParticle action_particle = SubActionParticle::None;
    Ref<engine::SceneObject> go;
    Ref<engine::Component> cmp;
    Ref<AbstractControllerComponent> abs_cmp;
    Ref<engine::ParticleSystem> particle_system;
    float v1 = 0, v2 = 0;                // the bounds of the condition, and of the three ranges below
    float p1 = 0, p2 = 0;                // what they become as a least number,
    float x1 = 0, x2 = 0;                // as a greatest one,
    float range_min = 0, range_max = 0;  // and as the spread around the curve
    engine::Curve p_curve;
    Shared<engine::Material> mat;
    std::string s;  // the name of the material's number
    Callback<float> action_delegate;

    // Does its one thing for this value; nothing while its target is missing.
    void Evaluate(float value) const;
    bool EvaluateBoolean(float value) const;
    bool IsBooleanEvaluation() const;
    // 0 at v1 and 1 at v2.
    float NormalizeValue(float value) const;
    // The spread, the least and the greatest number at this value.
    float GetRange(float value) const;
    float EvaluateFloatRange(float value) const;
    float EvaluateFloatRangeX(float value) const;
    // The curve with the spread around it.
    engine::Range EvaluateAnimationCurve(float value, bool inverse = false) const;
    // From the least number to the greatest.
    engine::Range EvaluateCurve(float value, bool inverse = false) const;

private:
    void SetParticles(float value) const;

    FIELDS(SmartControllerParameter, action, condition, action_particle, go, cmp, abs_cmp, particle_system,
           v1, v2, p1, p2, x1, x2, range_min, range_max, p_curve, mat, s)
};
ENUM(SmartControllerParameter::Action, None, GameObjectActivate, GameObjectDeactivate, Action,
     ComponentActivate, ComponentDeactivate, AbstractControllerCmp, MaterialFloatParam, ParticleSystem);
ENUM(SmartControllerParameter::SubActionParticle, None, MaxParticles, VelocityX, VelocityY, VelocityZ,
     LifetimeRange, EmissionRate);
ENUM(SmartControllerParameter::Condition, False, True, More, Less, InRange);

// Turns one number, such as the strength of the rain, into all that shows it.
class SmartController : public engine::Component {
public:
    float value = 1;
    std::vector<SmartControllerParameter> parameters;

    // The first one; none, with an error, when there is none.
    SmartControllerParameter* FindParameterOfType(SmartControllerParameter::Action action);

    void Update() override;

    FIELDS(SmartController, value, parameters)
};
