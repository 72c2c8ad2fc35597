#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/color.h"
#include "engine/core/rect.h"
#include "engine/core/shared.h"
#include "engine/render/texture.h"
#include "engine/scene/component.h"

namespace engine {

class Batch;
class Renderer;

// Looks at the scene from its object's place, along z and without perspective. All active cameras draw in
// each frame, lower `order` first, each what lies on its layers. Points on the screen are in pixels, (0, 0)
// is the bottom left corner.
class Camera : public Component {
public:
    // Half the height of what it sees, in units of the world.
    float orthographic_size = 360;
    // Depths between which it sees, counted from its own z.
    float near_plane = -10000;
    float far_plane = 10000;
    std::int32_t order = 0;
    // The object layers that it shows, one bit each.
    std::int32_t layers = -1;
    // What it fills the screen with before it draws; with no opacity it draws over what is there.
    Color background{0, 0, 0, 0};
    // The camera that `main` gives.
    bool is_main = false;
    // Draws into this texture in place of the screen.
    Shared<Texture> target;

    // Called while it draws, after its sprites: others add what they have to show to this camera's picture,
    // in the same coordinates.
    Event<Batch&> drawing;

    // The active main camera, or nullptr.
    static Camera* main();

    // What it sees of the world now.
    Rect view() const;
    // The size of what it draws on.
    glm::vec2 pixels() const;

    // x and y on the screen; z is the distance from the camera.
    glm::vec3 WorldToScreen(const glm::vec3& point) const;
    // The point of the world under a point of the screen; z is the distance from the camera.
    glm::vec3 ScreenToWorld(const glm::vec3& point) const;
    glm::vec2 ScreenToWorld(glm::vec2 point) const { return ScreenToWorld(glm::vec3(point, 0)); }

    void OnEnable() override;
    void OnDisable() override;

    // For the frame: tells renderers whether they are seen, and draws what all cameras see.
    static void DrawAll();

private:
    glm::mat4 Projection() const;
    // The renderers in its view, what covers others last.
    std::vector<Renderer*> Look() const;
    void Draw(Batch& batch, const std::vector<Renderer*>& visible);
    // Renderers with coarse materials that follow each other, drawn ahead on a small texture.
    struct Veil;
    std::vector<Veil> DrawVeils(Batch& batch, const std::vector<Renderer*>& visible) const;
    void Begin(Batch& batch) const;
    // Whether nothing remains of what was drawn on this picture before.
    bool Fills(const Shared<Texture>& picture) const {
        return active() && target == picture && background.a >= 1;
    }

    FIELDS(Camera, orthographic_size, near_plane, far_plane, order, layers, background, is_main)
};

}  // namespace engine
