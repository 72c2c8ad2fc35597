/*
 * Draws a sprite as one picture with four corners, bent and turned by the shape values of its
 * parameters. bounds() works out the corners in the world and leaves them in corners_, and Draw()
 * hands these on as they are, so bounds() must run again after a change and before drawing.
 * MayCover() is a cheaper, wider test that does not touch corners_.
 */
#include "engine/render/sprite_renderer.h"

#include <cmath>
#include <glm/mat2x2.hpp>
#include <numbers>

#include "engine/render/batch.h"
#include "engine/render/graphics.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// How far the wind bends something over at this place. Gusts travel across the world from the left.
float WindAt(float x, float phase) {
    const float time = Graphics::time;
    // Runs from 0.1 to 1. As x is taken off the time, the gust moves towards larger x.
    const float gust = 0.55f + 0.45f * std::sin(time * 0.55f - x * 0.002f);
    return 0.045f * gust *
           (std::sin(time * 1.7f - x * 0.006f + phase) + 0.35f * std::sin(time * 4.1f + phase * 2));
}

}  // namespace

TYPE(SpriteRenderer, Renderer);

Rect SpriteRenderer::bounds() const {
    Rect bounds;
    if (!sprite) return bounds;
    constexpr float UNITS = 1 / Sprite::PIXELS_PER_UNIT;
    // A picture of 64 by 32 pixels with its pivot at (32, 0) reaches from (-1, 0) to (1, 1).
    glm::vec2 low = -sprite->pivot * UNITS;
    glm::vec2 high = low + glm::vec2(sprite->size()) * UNITS;
    // Mirrors about the pivot. Corner 0 stays the picture's own bottom left, now on the right, so
    // Draw needs no other uv.
    if (flip_x) {
        low.x = -low.x;
        high.x = -high.x;
    }
    corners_[0] = low;
    corners_[1] = {high.x, low.y};
    corners_[2] = high;
    corners_[3] = {low.x, high.y};

    const glm::vec3 position = object().position();
    if (const Parameters::Shape bend = shape(); !bend.plain) {
        const float lean = bend.skew + (bend.wind != 0 ? bend.wind * WindAt(position.x, bend.wind_phase) : 0);
        // The shift grows with the height above the pivot, so the foot stands still: a lean of 0.1
        // moves a corner at height 2 by 0.2. It comes before the turn, so that it follows the
        // picture's own upright.
        for (glm::vec2& corner : corners_) corner.x += lean * corner.y;
        if (bend.rotation != 0) {
            // The rotation counts in half turns: 0.5 is a quarter turn anticlockwise.
            const float turn = bend.rotation * std::numbers::pi_v<float>;
            const glm::mat2 turned(std::cos(turn), std::sin(turn), -std::sin(turn), std::cos(turn));
            for (glm::vec2& corner : corners_) corner = turned * corner;
        }
    }
    const glm::mat3& axes = object().axes();
    const glm::vec2 across(axes[0]), up(axes[1]);
    for (glm::vec2& corner : corners_) {
        corner = glm::vec2(position) + across * corner.x + up * corner.y;
        bounds.Add(corner);
    }
    return bounds;
}

// Most pictures are far away, so their corners need not be found.
bool SpriteRenderer::MayCover(const Rect& area) const {
    if (!sprite) return false;
    const glm::vec2 farthest =
        glm::max(glm::abs(sprite->pivot), glm::abs(glm::vec2(sprite->size()) - sprite->pivot));
    const glm::mat3& axes = object().axes();
    const glm::vec2 scale = glm::abs(glm::vec2(axes[0])) + glm::abs(glm::vec2(axes[1]));
    // Width plus height is never shorter than the line to the farthest corner, so this holds at
    // any rotation; most_lean() adds what leaning moves sideways. The picture of 64 by 32 above,
    // unscaled and without lean, gives (32 + 32) / 32 = 2 units.
    const float reach =
        (farthest.x + farthest.y * (1 + most_lean())) * std::max(scale.x, scale.y) / Sprite::PIXELS_PER_UNIT;
    return Rect::Around(glm::vec2(object().position()), glm::vec2(2 * reach)).Overlaps(area);
}

void SpriteRenderer::Draw(Batch& batch) const {
    const Material& look = shown_material();
    const Parameters::Shape bend = shape();
    const std::uint32_t packed = color.WithAlpha(color.a * bend.multiply).Packed();
    const glm::vec4& uv = sprite->uv();
    // uv counts down from the top, so the bottom corners take uv.w. The sprite must be set here,
    // as it is read without a check.
    const Batch::Corner picture[] = {{corners_[0], {uv.x, uv.w}, packed},
                                     {corners_[1], {uv.z, uv.w}, packed},
                                     {corners_[2], {uv.z, uv.y}, packed},
                                     {corners_[3], {uv.x, uv.y}, packed}};
    const std::uint32_t add =
        Color{bend.add.r, bend.add.g, bend.add.b, look.blend == Blend::Glow ? 1.0f : 0.0f}.Packed();
    batch.Use(&look);
    batch.Draw(bend.texture ? *bend.texture : sprite->texture(), picture,
               {add, look.lit, look.blend == Blend::Replace});
}

Parameters SpriteRenderer::GetProperties() const {
    Parameters properties = Renderer::GetProperties();
    if (sprite && !properties.GetTexture("_MainTex"))
        properties.SetTexture("_MainTex", sprite->shared_texture());
    return properties;
}

// Takes out what GetProperties put in. Otherwise reading the properties and writing them back
// would pin this texture, and it would stay after a change of sprite.
void SpriteRenderer::SetProperties(Parameters properties) {
    // The sprite's own texture goes with the sprite.
    if (sprite && properties.GetTexture("_MainTex") == sprite->shared_texture()) {
        properties.SetTexture("_MainTex", nullptr);
    }
    Renderer::SetProperties(std::move(properties));
}

}  // namespace engine
