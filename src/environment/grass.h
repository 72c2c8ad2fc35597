#pragma once

#include <vector>

#include "engine/physics/trigger_listener.h"
#include "environment/sprite_properties.h"
#include "game/custom_update_behaviour.h"

// A picture of grass that sways in the wind, each at its own time, and leans when it is told to.
class GrassDeformSprite : public MaterialPropertyModifier {
public:
    float skew = 0;
    float wind_coef = 1;

    void UpdateRenderer() override;
    void Awake() override;

private:
    float _wind_phase = 0;

    FIELDS(GrassDeformSprite, skew, wind_coef)
};

// Shakes its grass when something steps into the trigger beside it.
class GrassAnimation : public engine::Component,
                       public engine::TriggerListener,
                       public ICustomUpdateBehaviour {
public:
    std::vector<Ref<GrassDeformSprite>> sprs;  // left out, those on its object and below
    float duration = 2.5f;
    float strength = 0.3f;
    int vibrato = 5;
    float rnd = 10;

    // Nothing happens while it still shakes.
    void StartAnimation();

    void CustomUpdate() override;
    void OnTriggerEnter(engine::Collider&) override { StartAnimation(); }
    void OnDestroy() override;

private:
    void OnShaken();

    Fresh<bool> _animated;
    glm::vec3 _shake_target{0};

    FIELDS(GrassAnimation, sprs, duration, strength, vibrato, rnd)
};

// Lets its object tremble around the origin of its parent.
class RandomCoordinate : public engine::Component {
public:
    glm::vec3 random{0};  // how far, on each axis
    float speed = 1;
    float roll_period_sec = 0.05f;  // after which it heads for another place
    bool animate_z = false;

    void Update() override;

private:
    glm::vec3 _cur_target{0};
    float _time = 0;

    FIELDS(RandomCoordinate, random, speed, roll_period_sec, animate_z)
};

// Notes that its object turns with another one.
class RotationLink : public engine::Component {
public:
    Ref<engine::SceneObject> linked_obj;
    float k = 1;

    FIELDS(RotationLink, linked_obj, k)
};
