#pragma once

#include <vector>

#include "engine/render/particle_system.h"
#include "engine/render/sprite_renderer.h"
#include "environment/dynamic_lights.h"

// Fades all pictures and particles on its object and below with the time of day: the glow of a lamp, the
// fireflies.
class DynamicSprite : public engine::Component {
public:
    Shared<DynamicSpritePreset> preset;
    bool inside_value_set = false;  // indoors it stays at the value below
    float inside_value = 0;
    float opacity = 1;  // of what it shines on

    // After the animators, which may have set a colour.
    void LateUpdate() override;

private:
    // With the opacity that each had at first.
    std::vector<std::pair<Ref<engine::SpriteRenderer>, float>> _sprs;
    std::vector<std::pair<Ref<engine::ParticleSystem>, float>> _prtcl_systems;
    bool _inited = false;

    FIELDS(DynamicSprite, preset, inside_value_set, inside_value)
};

// Gives the picture beside it the colour that lights have at this hour.
class ChangingLightSprite : public engine::Component {
public:
    void Update() override;

    FIELDS(ChangingLightSprite)
};

// Lets the picture beside it go through a round of opacities.
class SpriteFlicker : public engine::Component {
public:
    struct SpriteFlickerStep {
        int len = 0;   // in ticks
        int len2 = 0;  // unless 0, the length is drawn from `len` to below this
        float a = 0;

        FIELDS(SpriteFlickerStep, len, len2, a)
    };

    int fps = 30;  // ticks in a second
    std::vector<SpriteFlickerStep> steps;
    float trans_time = 0;  // seconds from one opacity to the next

    void Start() override;
    void Update() override;

private:
    void BeginStep();

    Ref<engine::SpriteRenderer> _spr;
    float _dt = 0;
    int _ticks_left = 0;
    std::size_t _cur_step = 0;
    float _trans_t0 = 0;
    float a0 = 0;

    FIELDS(SpriteFlicker, fps, steps, trans_time)
};

// Marks a light that is meant to flicker.
class LightFlicker : public engine::Component {
    FIELDS(LightFlicker)
};

// Marks the sun of a scene, which has no place in the game: it goes as it wakes.
class MainDirectionalLight : public engine::Component {
public:
    void Awake() override { engine::Destroy(&object()); }

    FIELDS(MainDirectionalLight)
};
