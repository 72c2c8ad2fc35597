#pragma once

#include "engine/core/color.h"
#include "engine/scene/component.h"

namespace engine {

// The light that lies on everything whose material is lit; its channels may exceed 1. There is one for all
// scenes. The component sets it when its object becomes active.
class AmbientLight : public Component {
public:
    static Color color();
    static float intensity();
    static void Set(const Color& color, float intensity = 1);

    void OnEnable() override { Set(color_, intensity_); }

private:
    Color color_;
    float intensity_ = 1;

    FIELDS(AmbientLight, color_, intensity_)
};

}  // namespace engine
