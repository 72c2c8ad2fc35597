#pragma once

#include "engine/render/material.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"

namespace engine {

class Batch;

// What a camera's picture goes through before it reaches the screen, in the order of the components on the
// camera's object, but gradings last. Each effect is a shader that changes `color`. Those of one camera are
// joined into one that goes over the picture once, so no two of them may declare the same name.
class ImageEffect : public Component {
public:
    // One material that does the work of all active effects of this object; none when they change nothing. It
    // is good until the next call, which may leave another target set.
    static const Material* Joined(const SceneObject& camera, Batch& batch);

protected:
    // Its shader, with the values for this frame; or none.
    virtual const Material* Prepare() { return nullptr; }

    FIELDS(ImageEffect)
};

// Draws the picture through the shader of a material. Derived classes set its values before each use.
class MaterialEffect : public ImageEffect {
public:
    Shared<Material> material;

    virtual void SetValues(Material&) {}

protected:
    const Material* Prepare() override;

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

    FIELDS(ColorGrading, table, blend_table, blend)
};

// Rain between the camera and the world.
class ScreenRain : public ImageEffect {
public:
    float fade = 1;  // 0 is none

protected:
    const Material* Prepare() override;

    FIELDS(ScreenRain, fade)
};

// The grain of a film.
class ScreenGrain : public ImageEffect {
public:
    float strength = 0.06f;

protected:
    const Material* Prepare() override;

    FIELDS(ScreenGrain, strength)
};

}  // namespace engine
