/*
 * Lays the object midway between both ends, turns it along them and gives its picture their
 * distance as height. The SpriteWidget has to be on the same object.
 */
#include "foundation/sprites/sprite_line.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/gui/sprite_widget.h"

TYPE(SpriteLine, engine::Component);

namespace {
engine::SpriteWidget& PictureOf(const SpriteLine& line) {
    return *engine::Ref<engine::SpriteWidget>(line.object().GetComponent<engine::SpriteWidget>());
}
}  // namespace

void SpriteLine::Draw(glm::vec3 from, glm::vec3 to) {
    pos1 = from;
    pos2 = to;
    Redraw();
}

void SpriteLine::Redraw() {
    // The picture's height runs along the line, hence the 90 degrees: from (0, 0) to (0, 10) atan2
    // gives -90 and the angle becomes 0.
    object().SetLocalAngles({0, 0, glm::degrees(std::atan2(pos1.y - pos2.y, pos1.x - pos2.x)) + 90});
    object().SetLocalPosition((pos1 + pos2) / 2.0f);
    PictureOf(*this).SetHeight(static_cast<int>(glm::distance(pos1, pos2)));
}

void SpriteLine::set_width(int width) { PictureOf(*this).SetWidth(width); }
void SpriteLine::SetDepth(int depth) { PictureOf(*this).SetDepth(depth); }
void SpriteLine::SetColor(const engine::Color& color) { PictureOf(*this).SetColor(color); }
