#include "engine/render/sprite_renderer.h"

#include <cmath>
#include <numbers>

#include "engine/core/time.h"
#include "engine/render/batch.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// How far the wind bends something over at this place. Gusts travel across the world from the left.
float WindAt(float x, float phase) {
    const auto time = static_cast<float>(std::fmod(Time::now(), 3600.0));
    const float gust = 0.55f + 0.45f * std::sin(time * 0.55f - x * 0.002f);
    return 0.045f * gust *
           (std::sin(time * 1.7f - x * 0.006f + phase) + 0.35f * std::sin(time * 4.1f + phase * 2));
}

}  // namespace

TYPE(SpriteRenderer, Renderer);

void SpriteRenderer::Corners(glm::vec2 (&corners)[4]) const {
    constexpr float UNITS = 1 / Sprite::PIXELS_PER_UNIT;
    glm::vec2 low = -sprite->pivot * UNITS;
    glm::vec2 high = low + glm::vec2(sprite->size()) * UNITS;
    if (flip_x) {
        low.x = -low.x;
        high.x = -high.x;
    }
    corners[0] = low;
    corners[1] = {high.x, low.y};
    corners[2] = high;
    corners[3] = {low.x, high.y};

    const glm::vec3 position = object().position();
    const Parameters::Shape bend = shape();
    if (!bend.plain) {
        const float lean = bend.skew + (bend.wind != 0 ? bend.wind * WindAt(position.x, bend.wind_phase) : 0);
        const float turn = bend.rotation * std::numbers::pi_v<float>;
        const float c = std::cos(turn), s = std::sin(turn);
        for (glm::vec2& corner : corners) {
            corner.x += lean * corner.y;
            corner = {corner.x * c - corner.y * s, corner.x * s + corner.y * c};
        }
    }
    const glm::mat3& axes = object().axes();
    const glm::vec2 across(axes[0]), up(axes[1]);
    for (glm::vec2& corner : corners) corner = glm::vec2(position) + across * corner.x + up * corner.y;
}

Rect SpriteRenderer::bounds() const {
    Rect bounds;
    if (!sprite) return bounds;
    glm::vec2 corners[4];
    Corners(corners);
    for (const glm::vec2& corner : corners) bounds.Add(corner);
    return bounds;
}

void SpriteRenderer::Draw(Batch& batch) const {
    glm::vec2 corners[4];
    Corners(corners);
    const Material& look = shown_material();
    const Parameters::Shape bend = shape();
    const std::uint32_t packed = color.WithAlpha(color.a * bend.multiply).Packed();
    const glm::vec4& uv = sprite->uv();
    const Batch::Corner picture[] = {{corners[0], {uv.x, uv.w}, packed},
                                     {corners[1], {uv.z, uv.w}, packed},
                                     {corners[2], {uv.z, uv.y}, packed},
                                     {corners[3], {uv.x, uv.y}, packed}};
    const std::uint32_t add =
        Color{bend.add.r, bend.add.g, bend.add.b, look.blend == Blend::Glow ? 1.0f : 0.0f}.Packed();
    const Shared<Texture> other = properties().GetTexture("_MainTex");
    batch.Use(&look);
    batch.Draw(other ? *other : sprite->texture(), picture, {add, look.lit});
}

}  // namespace engine
