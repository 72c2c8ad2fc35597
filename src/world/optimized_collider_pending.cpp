// What is declared and not built yet.
// clang-format off
#include "world/optimized_collider.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives bodies to the collider methods that their header leaves open. Each body passes its own
// name to PENDING and touches no field, so neither a collider nor real bounds come out of it. The
// two that answer a rectangle return one built from empty braces.
TYPE(OptimizedCollider2D);
TYPE(OptimizedBoxCollider2D);
TYPE(OptimizedCircleCollider2D);
TYPE(OptimizedPointCollider2D);
TYPE(OptimizedPolygonCollider2D);
auto OptimizedCollider2D::Init() -> void { PENDING("OptimizedCollider2D::Init"); }
auto OptimizedCollider2D::InitAll(const engine::SceneObject& object) -> void { PENDING("OptimizedCollider2D::InitAll"); }
auto OptimizedCollider2D::local_bounds() const -> engine::Rect { PENDING("OptimizedCollider2D::local_bounds"); return {}; }
// A reference has no empty value to return, so the throw stands in its place: should PENDING come
// back, control must not run off the end of a function that owes a result.
auto OptimizedBoxCollider2D::OnInit() -> engine::Collider& { PENDING("OptimizedBoxCollider2D::OnInit"); throw std::logic_error("not built yet"); }
auto OptimizedCircleCollider2D::OnInit() -> engine::Collider& { PENDING("OptimizedCircleCollider2D::OnInit"); throw std::logic_error("not built yet"); }
auto OptimizedPointCollider2D::OnInit() -> engine::Collider& { PENDING("OptimizedPointCollider2D::OnInit"); throw std::logic_error("not built yet"); }
auto OptimizedPolygonCollider2D::OnInit() -> engine::Collider& { PENDING("OptimizedPolygonCollider2D::OnInit"); throw std::logic_error("not built yet"); }
auto OptimizedPolygonCollider2D::CalculateLocalBounds() const -> engine::Rect { PENDING("OptimizedPolygonCollider2D::CalculateLocalBounds"); return {}; }
