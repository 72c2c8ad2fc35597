/*
 * Plays the movements of world objects that are worked on or felled. When a tree goes,
 * TreeDisappearAnimation counts its falling pieces and starts them; each piece turns and drops,
 * lands, and reports back, which lowers the count. Update waits for the count to reach 0 and then
 * tells whoever started the animation. A landed piece has by then left the tree, so it can fade
 * after the tree is gone.
 */
#include "world/look/part_animations.h"

#include "engine/animation/tween.h"
#include "engine/audio/audio.h"
#include "engine/core/random.h"
#include "engine/render/sprite_renderer.h"
#include "environment/puff_fx.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "world/world_game_object.h"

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
    // With 1 and 0.15 a fall takes 1 to 1.15 seconds. Turn and drop share the value, so they end
    // together.
    const float seconds = preset->duration + engine::RandomFloat(0, preset->duration_random);
    const bool is_left_of_him = object().position().x < MainGame::me->player_pos.x;
    Tween::Turn(object(), is_left_of_him ? preset->rotation_a : -preset->rotation_a, seconds)
        .With(engine::Ease::InCubic);
    Tween::MoveY(object(), target_point->position().y, seconds)
        .OnStep({this,
                 [](FallingPart& self, float share) {
                     auto* picture = self.object().GetComponent<engine::SpriteRenderer>();
                     // A curve without keys leaves the picture's alpha untouched.
                     if (picture && !self.preset->alpha_curve.keys.empty())
                         picture->color.a = self.preset->alpha_curve.Evaluate(share);
                 }})
        .OnDone({this, [on_complete](FallingPart& self) {
                     // Landing comes first: it needs the tree as parent, and the callback may lead
                     // to the tree's end.
                     self.Land();
                     on_complete();
                 }});
}

void FallingPart::Land() {
    constexpr float SECONDS_ON_THE_GROUND = 0.35f, FADING_SECONDS = 0.6f;
    auto* picture = object().GetComponent<engine::SpriteRenderer>();
    auto* tree = object().GetComponentInParent<WorldGameObject>();
    if (!picture || !tree) return;
    const glm::vec2 foot(object().position());
    const engine::Rect trunk = picture->bounds();
    // The far end of the trunk lies on the side to which the picture's middle has moved from the
    // foot.
    const float top = trunk.center().x < foot.x ? trunk.min.x : trunk.max.x;
    // With the foot at 0 and the top at 100, dust rises at 15, 50 and 85, at the height of the
    // foot.
    for (const float share : {0.15f, 0.5f, 0.85f}) {
        const glm::vec2 place(std::lerp(foot.x, top, share), foot.y);
        PuffFX::Create(tree, engine::Rect::Around(place, glm::vec2(VornConsts::GRID_SIZE / 2)));
    }
    // Under its old parent the piece would be destroyed together with the tree.
    object().SetParent(MainGame::me->world_root.get(), engine::Keep::WorldPlace);
    // Fading to the alpha it already has is a wait of 0.35 seconds. The real fade takes 0.6 more,
    // and the object goes after 0.95.
    Tween::Fade(*picture, picture->color.a, SECONDS_ON_THE_GROUND)
        .Then(Tween::Fade(*picture, 0, FADING_SECONDS));
    engine::Destroy(&object(), SECONDS_ON_THE_GROUND + FADING_SECONDS);
}

void TreeDisappearAnimation::StartAnimation(Callback<> on_complete) {
    _on_complete = std::move(on_complete);
    const std::vector<FallingPart*> parts =
        object().GetComponentsInChildren<FallingPart>(engine::Among::Shown);
    // The count must stand before the first piece starts, since one without target or preset
    // reports back at once. With no pieces it is 0 and the next Update ends the animation.
    _falling = static_cast<int>(parts.size());
    for (FallingPart* part : parts)
        part->StartAnimation({this, [](TreeDisappearAnimation& self) { --self._falling; }});
    engine::Audio::PlayAt(glm::vec2(object().position()), "tree_fall");
}

// The callback is taken out before it is called, so Update doesn't call it again when the
// remaining pieces land.
void TreeDisappearAnimation::Skip() { std::exchange(_on_complete, nullptr)(); }

void TreeDisappearAnimation::Update() {
    if (_on_complete && _falling == 0) Skip();
}
