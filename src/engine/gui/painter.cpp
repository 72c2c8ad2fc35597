#include "engine/gui/painter.h"

namespace engine {

void Painter::Clear() {
    corners_.clear();
    runs_.clear();
}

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
    if (alpha <= 0) return;
    const std::uint32_t packed = color.WithAlpha(alpha).Packed();
    for (const glm::vec2 corner : corners) {
        corners_.push_back({box_(glm::mix(place.min, place.max, corner)),
                            {glm::mix(part.x, part.z, corner.x), glm::mix(part.w, part.y, corner.y)},
                            packed});
    }
    if (runs_.empty() || runs_.back().texture != &texture) runs_.push_back({&texture, 0});
    runs_.back().end = corners_.size();
}

}  // namespace engine
