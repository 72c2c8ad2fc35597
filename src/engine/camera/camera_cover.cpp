/*
 * Draws black bands over a camera's picture: DrawAll goes through the active covers on the
 * camera's object, and their Draw uses Cover to turn shares of the height into a quad in the
 * coordinates of the view.
 */
#include "engine/camera/camera_cover.h"

#include <glm/common.hpp>

#include "engine/render/batch.h"
#include "engine/render/camera.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(CameraCover, Component);

void CameraCover::DrawAll(const SceneObject& camera, Batch& batch) {
    for (CameraCover* cover : camera.GetComponents<CameraCover>()) {
        if (cover->active()) cover->Draw(batch);
    }
}

void CameraCover::Cover(Batch& batch, float from, float to, float opacity) const {
    const Rect view = object().GetComponent<Camera>()->view();
    // For a view from -50 to 50, the shares 0 and 0.1 give -50 and -40.
    const float low = glm::mix(view.min.y, view.max.y, from), high = glm::mix(view.min.y, view.max.y, to);
    const std::uint32_t black = Color(0, 0, 0, opacity).Packed();
    const Batch::Corner corners[] = {{{view.min.x, low}, {0, 0}, black},
                                     {{view.max.x, low}, {0, 0}, black},
                                     {{view.max.x, high}, {0, 0}, black},
                                     {{view.min.x, high}, {0, 0}, black}};
    batch.Draw(Texture::White(), corners);
}

}  // namespace engine
