#pragma once

#include "engine/scene/component.h"

namespace engine {

// The ears of the player, on a camera. There should be one; of several the last one hears.
class Listener : public Component {
public:
    void LateUpdate() override;
    void OnDisable() override;

    FIELDS(Listener)
};

}  // namespace engine
