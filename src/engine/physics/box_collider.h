#pragma once

#include "engine/physics/collider.h"

namespace engine {

// A box around the offset. Without width or height it covers nothing.
class BoxCollider : public Collider {
public:
    glm::vec2 size() const { return size_; }
    void SetSize(glm::vec2 size) { Set(size_, size); }

protected:
    Shape LocalShape() const override;

private:
    glm::vec2 size_{1};

    FIELDS(BoxCollider, size_)
};

}  // namespace engine
