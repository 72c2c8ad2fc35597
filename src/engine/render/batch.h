#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/core/color.h"
#include "engine/core/rect.h"

namespace engine {

class Drawing;
class Material;
class Sprite;
class Texture;

// Collects pictures and hands them to the card in as few calls as possible. All that differs from one picture
// to the next (colour, added light, shape) travels in its corners, and sixteen textures serve at a time, so
// neighbours of different atlases still go out together. What is drawn later covers what was drawn before.
class Batch {
public:
    // One corner of a picture: where it stands and what it shows there, (0, 0) being the top left of the
    // texture. The colour comes from Color::Packed.
    struct Corner {
        glm::vec2 position;
        glm::vec2 uv;
        std::uint32_t color = 0xffffffff;
    };

    // What is the same for all corners.
    struct Style {
        std::uint32_t add = 0;  // packed light to add; its alpha says how much the picture itself glows,
                                // adding to what is behind it instead of covering it
        bool lit = false;       // takes on the ambient colour
        bool solid = false;     // no pixel lets anything through, so the card need not look at what is behind
    };

    // Starts drawing on the present target, in the coordinates of this view. With whole pixels no colours mix
    // where a pixel of a picture lies between two of the target.
    void Begin(const glm::mat4& view, const Color& ambient = {}, bool whole_pixels = false);
    void End();

    // Draws pictures of a texture: four corners each, in a circle. Those without any opacity are left out.
    void Draw(const Texture& texture, std::span<const Corner> corners, const Style& style);
    void Draw(const Texture& texture, std::span<const Corner> corners) { Draw(texture, corners, Style()); }

    // Draws a whole sprite into an upright rectangle.
    void Draw(const Sprite& sprite, glm::vec2 low, glm::vec2 high, const Color& color = {});

    // Stretches a texture over the whole target, through a material.
    void Fill(const Texture& texture, const Material& material, bool solid);

    // Draws what was drawn into a Drawing before, moved and stretched to this place.
    void Draw(const Drawing& drawing, const glm::mat4& place);

    // Only what is inside of this rectangle shows, until ClearClip. Over the width of the soft edge it fades
    // out.
    void Clip(const Rect& area, glm::vec2 soft_edge = {0, 0});
    void ClearClip();

    // Draws with the shader and the kind of light of this material until another is used; nullptr is the
    // ordinary one.
    void Use(const Material* material);

private:
    friend class Drawing;

    struct Vertex {
        glm::vec2 position;
        glm::vec2 uv;
        std::uint32_t color;
        std::uint32_t add;
        std::uint32_t kind;  // one byte each: the place of its texture, lit
    };
    static std::uint32_t KindOf(std::uint8_t slot, bool lit) { return slot | lit << 8; }
    static void Put(std::vector<Vertex>& vertices, const Corner& corner, std::uint32_t add,
                    std::uint32_t kind) {
        // Field by field: a finished vertex that is copied makes the processor wait for its parts.
        Vertex& vertex = vertices.emplace_back();
        vertex.position = corner.position;
        vertex.uv = corner.uv;
        vertex.color = corner.color;
        vertex.add = add;
        vertex.kind = kind;
    }
    static constexpr std::size_t SLOTS = 16;
    static constexpr std::size_t MOST_QUADS = 16384;

    void SetSolid(bool solid);
    std::uint8_t SlotOf(const Texture& texture);
    void Flush();
    // Draws so many corners from a place in the card's buffer.
    void Submit(unsigned buffer, std::size_t first, std::size_t count,
                std::span<const Texture* const> textures, const glm::mat4& view);

    std::vector<Vertex> vertices_;
    const Texture* textures_[SLOTS] = {};
    std::size_t used_ = 0;
    std::size_t latest_ = 0;
    const Material* material_ = nullptr;  // only one with a shader of its own
    bool light_ = false;                  // lights up what is behind
    bool solid_ = false;
    glm::mat4 view_{1};
    Color ambient_;
    bool whole_pixels_ = false;
    glm::vec4 soft_area_{0};  // what the soft edge of the clip surrounds, in pixels
    glm::vec4 soft_edge_{0};

    unsigned session_ = 0;         // of the card that knows the two below
    unsigned buffer_session_ = 0;  // and this one
    unsigned buffer_ = 0;
    unsigned indexes_ = 0;
    unsigned layout_ = 0;
};

}  // namespace engine
