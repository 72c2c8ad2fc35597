#pragma once

#include "engine/physics/collider.h"

namespace engine {

// A disc around the offset; it stays round, whatever the scale.
class CircleCollider : public Collider {
public:
    float radius() const { return radius_; }
    void SetRadius(float radius) { Set(radius_, radius); }

protected:
    Shape LocalShape() const override;

private:
    float radius_ = 0.5f;

    FIELDS(CircleCollider, radius_)
};

}  // namespace engine
