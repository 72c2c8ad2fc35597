/*
 * Derives a widget's box from its size and pivot, and fits size and position to a given box.
 */
#include "engine/gui/widget.h"

#include <algorithm>

#include "engine/core/numbers.h"

namespace engine {

TYPE(Widget, GuiRect);

void Widget::SetSize(glm::ivec2 size) {
    SetArea(width_, std::max(size.x, 0));
    SetArea(height_, std::max(size.y, 0));
}

Rect Widget::box() const {
    const glm::vec2 size = this->size();
    const glm::vec2 min = -PivotPoint(pivot_) * size;
    return {min, min + size};
}

void Widget::SetBox(const Rect& box) {
    const glm::vec2 scale = glm::abs(glm::vec2(object().local_scale()));
    const glm::vec2 size = box.size();
    // A scale of zero can't be divided by, so the size then stays and only the position follows. A
    // box from 10 to 110 with a pivot of 0.5 puts the object at 60.
    if (scale.x > 0 && scale.y > 0) SetSize({RoundToInt(size.x / scale.x), RoundToInt(size.y / scale.y)});
    object().SetLocalPosition({box.min + PivotPoint(pivot_) * size, object().local_position().z});
}

}  // namespace engine
