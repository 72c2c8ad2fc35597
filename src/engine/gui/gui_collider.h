#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/rect.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Panel;

// The area in which an object of the interface feels pointers: a box, or a shape of any points. One that was
// given neither takes the box of the widget on its object.
class GuiCollider final : public Component {
public:
    glm::vec2 center() const { return shape().center(); }
    glm::vec2 size() const { return shape().size(); }
    void SetBox(glm::vec2 center, glm::vec2 size);
    const std::vector<glm::vec2>& points() const { return points_; }
    void SetPoints(std::vector<glm::vec2> points);

    // The upright rectangle around it in the world.
    Rect bounds() const;
    // Whether a point of the world lies in it, and within the clips of its panels. It counts as at least this
    // large, in its own pixels.
    bool Contains(glm::vec2 point, float least_size = 0) const;

    // All active ones under a point of the world, front to back.
    static std::vector<GuiCollider*> AllAt(glm::vec2 point, float least_size = 0);

    void OnEnable() override;
    void OnDisable() override;

private:
    Rect shape() const;

    glm::vec2 center_{0};
    glm::vec2 size_{0};
    std::vector<glm::vec2> points_;

    FIELDS(GuiCollider, center_, size_, points_)
};

}  // namespace engine
