/*
 * Shakes grass on demand and lets objects drift around at random. StartAnimation starts a tween
 * that writes _shake_target, CustomUpdate passes its x on to the sprites as skew, and OnShaken
 * sets them upright again.
 */
#include "environment/grass.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/tween.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "game/custom_update_manager.h"

TYPE(GrassDeformSprite, MaterialPropertyModifier);
TYPE(GrassAnimation, engine::Component);
TYPE(RandomCoordinate, engine::Component);
TYPE(RotationLink, engine::Component);

// A phase of its own keeps each sprite from swaying in step with the rest.
void GrassDeformSprite::Awake() { _wind_phase = engine::RandomFloat(0, 3); }

void GrassDeformSprite::UpdateRenderer() {
    DoUpdateRenderer(object().GetComponent<engine::SpriteRenderer>(),
                     {this, [](GrassDeformSprite& self, engine::Parameters& values) {
                          values.SetFloat("_Skew", self.skew);
                          values.SetFloat("_WindPhase", self._wind_phase);
                          values.SetFloat("_WindK", self.wind_coef);
                      }});
}

void GrassAnimation::StartAnimation() {
    // A call during a running shake changes nothing, so there is one tween and one list entry at a
    // time.
    if (std::exchange(*_animated, true)) return;
    if (sprs.empty()) {
        for (auto* grass : object().GetComponentsInChildren<GrassDeformSprite>()) sprs.emplace_back(grass);
    }
    _shake_target = glm::vec3(0);
    CustomUpdateManager::regular_updates->AddToList(this, nullptr);
    engine::Tween::Shake({this, [](GrassAnimation& self) { return self._shake_target; }},
                         {this, [](GrassAnimation& self, glm::vec3 value) { self._shake_target = value; }},
                         {{strength, strength, 0}, duration, vibrato, rnd})
        .OnDone({this, &GrassAnimation::OnShaken});
}

// The order matters: CustomUpdate does nothing once _animated is false, so the zero skew has to
// reach the sprites before the flag is cleared.
void GrassAnimation::OnShaken() {
    _shake_target.x = 0;
    CustomUpdate();
    *_animated = false;
    CustomUpdateManager::regular_updates->RemoveFromList(this, nullptr);
}

void GrassAnimation::CustomUpdate() {
    if (!*_animated || !object().active()) return;
    for (const auto& grass : sprs) {
        if (!grass || !grass->object().active()) continue;
        grass->skew = _shake_target.x;
        grass->UpdateRenderer();
    }
}

// The object may go in the middle of a shake, before OnShaken has taken it off the list.
void GrassAnimation::OnDestroy() { CustomUpdateManager::regular_updates->RemoveFromList(this, nullptr); }

void RandomCoordinate::Update() {
    constexpr float LONGEST_FRAME = 0.05f, ASTRAY = 10000;
    // A frame of 0.2 seconds counts as 0.05, so a hitch causes no jump.
    const float dt = std::min(engine::Time::delta(), LONGEST_FRAME);
    _time += dt;
    if (_time > roll_period_sec) {
        // The remainder carries over: with a period of 2, a time of 2.03 becomes 0.03. A period of
        // 0 must not reach fmod, which would give NaN.
        _time = roll_period_sec > 0 ? std::fmod(_time, roll_period_sec) : 0;
        for (int axis = 0; axis < 3; ++axis)
            _cur_target[axis] = engine::RandomFloat(-random[axis], random[axis]);
    }
    glm::vec3 way = _cur_target - object().local_position();
    if (!animate_z) way = {way.x > ASTRAY ? 0 : way.x, way.y > ASTRAY ? 0 : way.y, 0};
    // Covers a share of the remaining way, 0.2 of it at speed 4 and 0.05 seconds, so it slows near
    // the target. The limit of 1 prevents overshooting.
    object().SetLocalPosition(object().local_position() + way * std::min(1.0f, dt * speed));
}
