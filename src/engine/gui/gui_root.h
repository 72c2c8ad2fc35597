#pragma once

#include "engine/core/rect.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"

namespace engine {

// The topmost object of an interface. Its scale follows the screen in such a way that the size of the camera
// says how large the interface appears: at 0.5 each of its pixels covers two of the screen, at a third three.
class GuiRoot final : public Component {
public:
    // Shows the interface. Left out, it is the camera that draws last.
    Ref<Camera> camera;
    // The height that the game has worked out for the interface. It is kept here and changes nothing.
    int manual_height = 0;

    // What the camera sees of the interface, in whole pixels of this object.
    Rect screen() const;

    // Whether a camera shows an interface.
    static bool IsSeen();
    // The point of the world that the interface shows at a point of the screen.
    static glm::vec2 ToWorld(glm::vec2 screen_point);

    // For the layout: all follow the screen and their cameras.
    static void AdjustAll();

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Adjust();
    void Draw(Batch& batch);

    Ref<Camera> drawn_by_;
    Rect last_screen_;

    FIELDS(GuiRoot, camera, manual_height)
};

}  // namespace engine
