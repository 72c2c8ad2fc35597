/*
 * Sets the opacity and colour of glowing pictures frame by frame. DynamicSprite scales remembered
 * alphas by the hour or by a fixed indoor value, ChangingLightSprite copies a colour kept in
 * TimeOfDay, and SpriteFlicker walks a ring of steps with its own tick counter. They share no
 * state with one another.
 */
#include "environment/light_sprites.h"

#include <cmath>

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "environment/environment_engine.h"
#include "environment/time_of_day.h"
#include "game/main_game.h"

using engine::Among;
using engine::Time;

TYPE(DynamicSprite, engine::Component);
TYPE(ChangingLightSprite, engine::Component);
TYPE(SpriteFlicker::SpriteFlickerStep);
TYPE(SpriteFlicker, engine::Component);
TYPE(LightFlicker, engine::Component);
TYPE(MainDirectionalLight, engine::Component);

void DynamicSprite::LateUpdate() {
    // Title and intro have no clock, and their lamps burn.
    if (!MainGame::game_started) return;
    // Gathered once, in the first frame of a started game; pictures added below later are not
    // picked up.
    if (!std::exchange(_inited, true)) {
        for (auto* picture : object().GetComponentsInChildren<engine::SpriteRenderer>(Among::All)) {
            _sprs.emplace_back(picture, picture->color.a);
        }
        for (auto* particles : object().GetComponentsInChildren<engine::ParticleSystem>(Among::All)) {
            _prtcl_systems.emplace_back(particles, particles->start_color.a);
        }
    }
    const auto& environment = EnvironmentEngine::me;
    const bool is_inside = environment && environment->data->state == EnvironmentEngine::State::Inside;
    // The share multiplies the first alpha, not the current one, so fading doesn't build up: alpha
    // 0.8, opacity 0.5 and a preset at 0.5 give 0.2.
    const float share = opacity * (inside_value_set && is_inside ? inside_value : preset->EvaluateAlpha());
    for (const auto& [picture, alpha] : _sprs) {
        if (picture) picture->color.a = alpha * share;
    }
    for (const auto& [particles, alpha] : _prtcl_systems) {
        if (particles) particles->start_color.a = alpha * share;
    }
}

void ChangingLightSprite::Update() {
    if (auto* picture = object().GetComponent<engine::SpriteRenderer>())
        picture->color = TimeOfDay::light_sprites_color;
}

void SpriteFlicker::Start() {
    _spr = object().GetComponent<engine::SpriteRenderer>();
    if (steps.empty()) return;
    _spr->color.a = steps[0].a;
    BeginStep();
}

// The fade counts as extra ticks: a len of 10 with half a second of fade at 30 fps lasts 25.
void SpriteFlicker::BeginStep() {
    const SpriteFlickerStep& step = steps.at(_cur_step);
    _ticks_left = (step.len2 ? engine::RandomInt(step.len, step.len2) : step.len) +
                  RoundToInt(trans_time * static_cast<float>(fps));
    _trans_t0 = 0;
    a0 = _spr->color.a;
}

void SpriteFlicker::Update() {
    if (steps.empty()) return;
    _trans_t0 += Time::delta();
    // With a trans_time of 0 the comparison fails first, so nothing is divided by zero.
    _spr->color.a = std::lerp(a0, steps.at(_cur_step).a, _trans_t0 < trans_time ? _trans_t0 / trans_time : 1);

    const float tick = 1 / static_cast<float>(fps);
    _dt += Time::unscaled_delta();
    if (_dt <= tick) return;
    _dt -= tick;
    if (--_ticks_left > 0) return;
    _cur_step = (_cur_step + 1) % steps.size();
    BeginStep();
}
