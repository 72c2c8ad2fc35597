#pragma once

#include "engine/core/color.h"
#include "engine/render/renderer.h"
#include "engine/render/sprite.h"

namespace engine {

// Shows a sprite at the place of its object, with the sprite's pivot on it. One unit of the object's space is
// as long as Sprite::PIXELS_PER_UNIT pixels of the picture.
class SpriteRenderer : public Renderer {
public:
    Shared<Sprite> sprite;
    Color color;
    bool flip_x = false;

    Rect bounds() const override;
    bool MayCover(const Rect& area) const override;
    // With the sprite's texture as "_MainTex"; setting another one replaces the picture's pixels.
    Parameters GetProperties() const override;
    void SetProperties(Parameters properties) override;

protected:
    void Draw(Batch& batch) const override;

private:
    mutable glm::vec2 corners_[4];  // in the world, as bounds() found them last

    FIELDS(SpriteRenderer, sprite, color, flip_x)
};

}  // namespace engine
