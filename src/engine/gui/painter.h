#pragma once

#include <glm/vec4.hpp>

#include "engine/core/color.h"
#include "engine/core/rect.h"
#include "engine/gui/placement.h"
#include "engine/render/drawing.h"

namespace engine {

// What a panel shows, ready to be drawn in every frame until something changes. Widgets paint in whole pixels
// of their own box: (0, 0) is its bottom left corner.
class Painter {
public:
    // A part of a texture (its left, top, right and bottom, 0 to 1) in a rectangle of the box.
    void Picture(const Texture& texture, const glm::vec4& part, const Rect& place, const Color& color);
    // The same in a shape of four corners, given in a circle as shares of that rectangle.
    void Shape(const Texture& texture, const glm::vec4& part, const Rect& place, const Color& color,
               const glm::vec2 (&corners)[4]);

    const Drawing& drawing() const { return drawing_; }

    void Clear() { drawing_.Clear(); }
    // What comes next belongs to a widget whose box begins here and has this opacity in all.
    void Begin(const Placement& box, float alpha);

private:
    Drawing drawing_;
    Placement box_;
    float alpha_ = 1;
};

}  // namespace engine
