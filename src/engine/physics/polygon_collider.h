#pragma once

#include "engine/physics/collider.h"

namespace engine {

// A polygon of any form around the offset. It needs three points or more.
class PolygonCollider : public Collider {
public:
    const std::vector<glm::vec2>& points() const { return points_; }
    void SetPoints(std::vector<glm::vec2> points) { Set(points_, points); }

protected:
    Shape LocalShape() const override;

private:
    std::vector<glm::vec2> points_{{0.5f, 0.5f}, {-0.5f, 0.5f}, {-0.5f, -0.5f}, {0.5f, -0.5f}};

    FIELDS(PolygonCollider, points_)
};

}  // namespace engine
