#pragma once

#include "engine/core/rect.h"
#include "engine/scene/component.h"

namespace engine {

// A source of light as the game reckons with it: how far it reaches and how strong it is. It draws nothing;
// what one sees of a lamp are its sprites.
class PointLight : public Component {
public:
    float range = 100;  // world units
    float intensity = 1;

    // The part of the world that it reaches.
    Rect bounds() const;

    FIELDS(PointLight, range, intensity)
};

}  // namespace engine
