/*
 * Turns the pictures of widgets into textured four-cornered shapes in a Drawing, placed and faded
 * by what the last Begin set.
 */
#include "engine/gui/painter.h"

namespace engine {

void Painter::Begin(const Placement& box, float alpha) {
    box_ = box;
    alpha_ = alpha;
}

void Painter::Picture(const Texture& texture, const glm::vec4& part, const Rect& place, const Color& color) {
    Shape(texture, part, place, color, {{0, 0}, {1, 0}, {1, 1}, {0, 1}});
}

void Painter::Shape(const Texture& texture, const glm::vec4& part, const Rect& place, const Color& color,
                    const glm::vec2 (&corners)[4]) {
    const float alpha = color.a * alpha_;
    // What cannot be seen adds nothing to the drawing.
    if (alpha <= 0) return;
    const std::uint32_t packed = color.WithAlpha(alpha).Packed();
    Batch::Corner drawn[4];
    for (int i = 0; i < 4; ++i) {
        const glm::vec2 corner = corners[i];
        // Corners count y from the bottom, the texture part from the top, hence w before y: corner
        // (0, 0) reads the texture at (part.x, part.w).
        drawn[i] = {box_(glm::mix(place.min, place.max, corner)),
                    {glm::mix(part.x, part.z, corner.x), glm::mix(part.w, part.y, corner.y)},
                    packed};
    }
    drawing_.Draw(texture, drawn);
}

}  // namespace engine
