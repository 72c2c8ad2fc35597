#pragma once

#include <span>

#include "engine/render/material.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"

namespace engine {

class Batch;

// What a camera's picture goes through before it reaches the screen, in the order of the components on the
// camera's object.
class ImageEffect : public Component {
public:
    // Draws the picture, changed, on the present target.
    virtual void Apply(Batch& batch, const Texture& picture) = 0;

protected:
    static void Fill(Batch& batch, const Texture& picture, const Material& material);

    FIELDS(ImageEffect)
};

// Draws the picture through the shader of a material. Derived classes set its values before each use.
class MaterialEffect : public ImageEffect {
public:
    Shared<Material> material;

    virtual void SetValues(Material&) {}
    void Apply(Batch& batch, const Texture& picture) override;

    FIELDS(MaterialEffect, material)
};

// Colours the picture by tables: strips of 16 or 32 squares that say for each colour what it becomes. Red
// grows to the right in a square, green downwards, blue from square to square;
// content/textures/colors_neutral.png changes nothing. Where there is no table the colours stay. Any number
// of gradings on one camera cost as much as one.
class ColorGrading : public ImageEffect {
public:
    Shared<Texture> table;
    Shared<Texture> blend_table;
    float blend = 0;  // from 0, only `table`, to 1, only `blend_table`

    bool changes_anything() const { return table || (blend_table && blend > 0); }

    void Apply(Batch& batch, const Texture& picture) override;
    // All of them, one after the other, in one go over the picture.
    static void Apply(Batch& batch, const Texture& picture, std::span<ImageEffect* const> gradings);

    FIELDS(ColorGrading, table, blend_table, blend)
};

// Rain between the camera and the world.
class ScreenRain : public ImageEffect {
public:
    float fade = 1;  // 0 is none

    void Apply(Batch& batch, const Texture& picture) override;

    FIELDS(ScreenRain, fade)
};

// The grain of a film.
class ScreenGrain : public ImageEffect {
public:
    float strength = 0.06f;

    void Apply(Batch& batch, const Texture& picture) override;

    FIELDS(ScreenGrain, strength)
};

}  // namespace engine
