#pragma once

#include "engine/scene/component.h"

namespace engine {

class Batch;

// Something black that covers parts of the picture that the camera of its object shows.
class CameraCover : public Component {
public:
    // Lays those of this camera over its finished picture, so that no effect shows on them.
    static void DrawAll(const SceneObject& camera, Batch& batch);

protected:
    virtual void Draw(Batch& batch) = 0;

    // Covers the picture from one height to another, 0 being the bottom and 1 the top.
    void Cover(Batch& batch, float from, float to, float opacity = 1) const;

    FIELDS(CameraCover)
};

}  // namespace engine
