#include "engine/render/mesh_renderer.h"

#include "engine/render/batch.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"

namespace engine {

TYPE(MeshRenderer, Renderer);

Rect MeshRenderer::bounds() const {
    Rect bounds;
    for (const float x : {-0.5f, 0.5f}) {
        for (const float y : {-0.5f, 0.5f}) {
            bounds.Add(glm::vec2(object().ToWorld(glm::vec3(size * glm::vec2(x, y), 0))));
        }
    }
    return bounds;
}

void MeshRenderer::Draw(Batch& batch) const {
    const Material& look = shown_material();
    const Parameters::Shape bend = shape();
    const glm::vec2 middle(object().position());
    const glm::vec2 across = glm::vec2(object().axes()[0]) * size.x * 0.5f;
    const glm::vec2 up = glm::vec2(object().axes()[1]) * size.y * 0.5f;
    const std::uint32_t color = Color{1, 1, 1, bend.multiply}.Packed();
    const Batch::Corner corners[] = {{middle - across - up, {0, 1}, color},
                                     {middle + across - up, {1, 1}, color},
                                     {middle + across + up, {1, 0}, color},
                                     {middle - across + up, {0, 0}, color}};
    batch.Use(&look);
    batch.Draw(bend.texture ? *bend.texture : Texture::White(), corners, {0, look.lit});
}

}  // namespace engine
