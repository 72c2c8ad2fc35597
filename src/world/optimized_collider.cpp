/*
 * Keeps collider shapes as plain data and builds the engine's colliders from them when Init is
 * called. Each kind creates its own shape in OnInit, and the base then applies the offset and the
 * trigger flag that they share. Apart from these, ColliderSizeFixer enlarges a GUI collider until
 * it can be hit at its object's position.
 */
#include "world/optimized_collider.h"

#include <algorithm>

#include "engine/gui/gui_collider.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/circle_collider.h"
#include "engine/physics/polygon_collider.h"

TYPE(OptimizedCollider2D, engine::Component);
TYPE(OptimizedBoxCollider2D, OptimizedCollider2D);
TYPE(OptimizedCircleCollider2D, OptimizedCollider2D);
TYPE(OptimizedPointCollider2D, OptimizedCollider2D);
TYPE(OptimizedPolygonCollider2D, OptimizedCollider2D);
TYPE(ColliderSizeFixer, engine::Component);

void OptimizedCollider2D::Init() {
    // Sets the flag and reads its old value in one step, so repeated calls, also through InitAll,
    // never add a second collider.
    if (std::exchange(_initialized, true)) return;
    engine::Collider& collider = OnInit();
    collider.SetOffset(offset);
    collider.SetTrigger(is_trigger);
}

void OptimizedCollider2D::InitAll(const engine::SceneObject& object) {
    for (auto* described : object.GetComponentsInChildren<OptimizedCollider2D>(engine::Among::All))
        described->Init();
}

engine::Rect OptimizedCollider2D::local_bounds() const {
    const engine::Rect around = CalculateLocalBounds();
    // An empty box has no place to shift. Otherwise both corners move: (-1, -1) to (1, 1) with
    // offset (0, 2) becomes (-1, 1) to (1, 3).
    return around.empty() ? around : engine::Rect{around.min + offset, around.max + offset};
}

engine::Collider& OptimizedBoxCollider2D::OnInit() {
    auto& box = object().AddComponent<engine::BoxCollider>();
    box.SetSize(size);
    return box;
}

engine::Collider& OptimizedCircleCollider2D::OnInit() {
    auto& circle = object().AddComponent<engine::CircleCollider>();
    circle.SetRadius(radius);
    return circle;
}

engine::Collider& OptimizedPointCollider2D::OnInit() {
    auto& circle = object().AddComponent<engine::CircleCollider>();
    // A point is made as a tiny circle.
    circle.SetRadius(0.01f);
    return circle;
}

engine::Collider& OptimizedPolygonCollider2D::OnInit() {
    auto& polygon = object().AddComponent<engine::PolygonCollider>();
    polygon.SetPoints(points);
    return polygon;
}

engine::Rect OptimizedPolygonCollider2D::CalculateLocalBounds() const {
    engine::Rect bounds;
    for (const glm::vec2 point : points) bounds.Add(point);
    // The small margin keeps points on one level or upright line from giving a box without height
    // or width.
    return bounds.Grown(0.0005f);
}

// Asks for the GUI colliders at the object's position and looks for its own among them.
bool ColliderSizeFixer::CheckIfFixed() const {
    return std::ranges::count(engine::GuiCollider::AllAt(glm::vec2(object().position())),
                              object().GetComponent<engine::GuiCollider>());
}

void ColliderSizeFixer::Update() {
    auto* collider = _fixed ? nullptr : object().GetComponent<engine::GuiCollider>();
    if (!collider || !collider->enabled()) return;
    _fixed = CheckIfFixed();
    // One step for each Update, about the same centre: a size of 10 becomes 12, then 14, until the
    // check succeeds and `_fixed` ends the work.
    if (!_fixed) collider->SetBox(collider->center(), collider->size() + 2.0f);
}
