/*
 * Builds each form around (0, 0) in the coordinates of the object; Collider::shape() adds the
 * offset and carries it into the world.
 */
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/circle_collider.h"
#include "engine/physics/polygon_collider.h"

namespace engine {

TYPE(BoxCollider, Collider);
TYPE(CircleCollider, Collider);
TYPE(CapsuleCollider, Collider);
TYPE(PolygonCollider, Collider);

Shape BoxCollider::LocalShape() const {
    return size_.x > 0 && size_.y > 0 ? Shape::Box(glm::vec2(0), size_) : Shape();
}

Shape CircleCollider::LocalShape() const { return Shape::Circle(glm::vec2(0), radius_); }

Shape CapsuleCollider::LocalShape() const {
    // A size of 4 by 2 gives radius 1 and a line from (-1, 0) to (1, 0).
    const float radius = std::min(size_.x, size_.y) / 2;
    const glm::vec2 end = size_ * 0.5f - radius;
    return Shape::Line(-end, end, radius);
}

Shape PolygonCollider::LocalShape() const { return points_.size() > 2 ? Shape(points_) : Shape(); }

}  // namespace engine
