#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/core/rect.h"
#include "engine/scene/scene_object.h"

namespace engine {
class Collider;
}

// Describes a collider that is only made when it is needed; until then the physics knows nothing of it.
class OptimizedCollider2D : public engine::Component {
public:
    bool is_trigger = true;
    glm::vec2 offset{0};

    // Makes the collider, once.
    void Init();
    // Makes all on and below this object, active or not.
    static void InitAll(const engine::SceneObject& object);
    engine::Rect local_bounds() const;

protected:
    virtual engine::Collider& OnInit() = 0;
    // Around the offset.
    virtual engine::Rect CalculateLocalBounds() const = 0;

private:
    bool _initialized = false;

    FIELDS(OptimizedCollider2D, is_trigger, offset)
};

class OptimizedBoxCollider2D : public OptimizedCollider2D {
public:
    glm::vec2 size{1};

protected:
    engine::Collider& OnInit() override;
    engine::Rect CalculateLocalBounds() const override { return {-size / 2.0f, size / 2.0f}; }

    FIELDS(OptimizedBoxCollider2D, size)
};

class OptimizedCircleCollider2D : public OptimizedCollider2D {
public:
    float radius = 1;

protected:
    engine::Collider& OnInit() override;
    engine::Rect CalculateLocalBounds() const override { return {glm::vec2(-radius), glm::vec2(radius)}; }

    FIELDS(OptimizedCircleCollider2D, radius)
};

class OptimizedPointCollider2D : public OptimizedCollider2D {
protected:
    engine::Collider& OnInit() override;
    engine::Rect CalculateLocalBounds() const override { return {glm::vec2(-0.005f), glm::vec2(0.005f)}; }

    FIELDS(OptimizedPointCollider2D)
};

class OptimizedPolygonCollider2D : public OptimizedCollider2D {
public:
    std::vector<glm::vec2> points;

protected:
    engine::Collider& OnInit() override;
    engine::Rect CalculateLocalBounds() const override;

    FIELDS(OptimizedPolygonCollider2D, points)
};

// Lets the collider of a piece of the interface grow until the piece's own place lies in it.
class ColliderSizeFixer : public engine::Component {
public:
    bool CheckIfFixed() const;

    void OnEnable() override { _fixed = false; }
    void Update() override;

private:
    bool _fixed = false;

    FIELDS(ColliderSizeFixer)
};
