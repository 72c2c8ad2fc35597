#pragma once

#include "engine/physics/collider.h"

namespace engine {

// A box around the offset whose two shorter sides are half discs.
class CapsuleCollider : public Collider {
public:
    glm::vec2 size() const { return size_; }
    void SetSize(glm::vec2 size) { Set(size_, size); }

protected:
    Shape LocalShape() const override;

private:
    glm::vec2 size_{1};

    FIELDS(CapsuleCollider, size_)
};

}  // namespace engine
