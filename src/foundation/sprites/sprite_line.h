#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/component.h"

namespace engine {
struct Color;
}

// Stretches and turns the picture on its object into a line between two points of the object above.
class SpriteLine : public engine::Component {
public:
    glm::vec3 pos1{0};
    glm::vec3 pos2{0};

    void Draw(glm::vec3 from, glm::vec3 to);
    // For ends that were changed by hand.
    void Redraw();

    // These go to the picture; its width is the thickness of the line.
    void set_width(int width);
    void SetDepth(int depth);
    void SetColor(const engine::Color& color);

    FIELDS(SpriteLine, pos1, pos2)
};
