#pragma once

#include <glm/vec4.hpp>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/rect.h"
#include "engine/gui/placement.h"
#include "engine/render/batch.h"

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

    // The corners of all pictures, back to front, and the texture of each stretch of them.
    struct Run {
        const Texture* texture;
        std::size_t end;
    };
    const std::vector<Batch::Corner>& corners() const { return corners_; }
    const std::vector<Run>& runs() const { return runs_; }

    void Clear();
    // What comes next belongs to a widget whose box begins here and has this opacity in all.
    void Begin(const Placement& box, float alpha);

private:
    std::vector<Batch::Corner> corners_;
    std::vector<Run> runs_;
    Placement box_;
    float alpha_ = 1;
};

}  // namespace engine
