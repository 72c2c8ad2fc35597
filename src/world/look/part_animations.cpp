#include "world/look/part_animations.h"

#include "engine/animation/tween.h"
#include "engine/audio/audio.h"
#include "engine/core/random.h"
#include "engine/render/sprite_renderer.h"

using engine::Tween;

TYPE(InteractionAnimation, engine::Component);
TYPE(TreeChopAnimation, InteractionAnimation);
TYPE(InteractionAnimationPreset, engine::Asset);
TYPE(FallingPart, engine::Component);
TYPE(DisappearAnimation, engine::Component);
TYPE(TreeDisappearAnimation, DisappearAnimation);

void TreeChopAnimation::DoAction() {
    // A shake that began within another would end askew.
    Tween::CompleteAll(object());
    Tween::ShakeAngles(object(), {{0, 0, z_rotation}, duration});
}

void FallingPart::StartAnimation(Callback<> on_complete) {
    if (!target_point || !preset) return on_complete();
    const float seconds = preset->duration + engine::RandomFloat(0, preset->duration_random);
    Tween::Turn(object(), engine::RandomFloat(-preset->rotation_a, preset->rotation_a), seconds);
    Tween::MoveY(object(), target_point->position().y, seconds)
        .OnStep({this,
                 [](FallingPart& self, float share) {
                     auto* picture = self.object().GetComponent<engine::SpriteRenderer>();
                     if (picture && !self.preset->alpha_curve.keys.empty())
                         picture->color.a = self.preset->alpha_curve.Evaluate(share);
                 }})
        .OnDone(std::move(on_complete));
}

void TreeDisappearAnimation::StartAnimation(Callback<> on_complete) {
    _on_complete = std::move(on_complete);
    const std::vector<FallingPart*> parts =
        object().GetComponentsInChildren<FallingPart>(engine::Among::Shown);
    _falling = static_cast<int>(parts.size());
    for (FallingPart* part : parts)
        part->StartAnimation({this, [](TreeDisappearAnimation& self) { --self._falling; }});
    engine::Audio::PlayAt(glm::vec2(object().position()), "tree_fall");
}

void TreeDisappearAnimation::Skip() { std::exchange(_on_complete, nullptr)(); }

void TreeDisappearAnimation::Update() {
    if (_on_complete && _falling == 0) Skip();
}
