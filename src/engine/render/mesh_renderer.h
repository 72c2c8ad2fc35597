#pragma once

#include "engine/render/renderer.h"

namespace engine {

// Fills a rectangle around its object with a material: an overlay on the ground, or the picture of a camera
// that draws into a texture ("_MainTex").
class MeshRenderer : public Renderer {
public:
    glm::vec2 size{1};  // in units of the object's space

    Rect bounds() const override;

protected:
    void Draw(Batch& batch) const override;

    FIELDS(MeshRenderer, size)
};

}  // namespace engine
