/*
 * Gathers quads and hands them to the graphics card in as few draw calls as it can. Draw skips
 * what cannot be seen, finds a slot for the texture and appends four vertices; Flush uploads them
 * and Submit sets shader, uniforms and blending. View, material, solidity, clip and textures hold
 * for a whole call, so whatever changes one of them between Begin and End flushes first. Quads
 * thus appear in the order in which they were drawn.
 */
#include "engine/render/batch.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <glm/common.hpp>
#include <map>
#include <utility>

#include "engine/core/text.h"
#include "engine/render/drawing.h"
#include "engine/render/graphics.h"
#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

// Pixels stay sharp at every size: only the seam between two of them is softened, over one pixel of the
// screen. Where they are as large as those of the target, there is none.
constexpr const char* PICTURES = R"(
precision highp float;
uniform mediump sampler2D textures[COUNT];
uniform vec4 soft_area;
uniform vec4 soft_edge;
in vec2 pixel;
in mediump vec4 lit_tint;
flat in mediump vec4 add;
flat in vec2 pixel_size;
flat in int slot;
out mediump vec4 color;
#if WHOLE_PIXELS
#define READ(from) texelFetch(from, ivec2(pixel), 0)
#else
#define READ(from) textureLod(from, at, 0.0)
#endif
mediump vec4 Read(vec2 at) { CASES }
void main() {
    vec2 width = clamp(fwidth(pixel), 0.0001, 1.0);
    vec2 seam = floor(pixel + 0.5);
    mediump vec4 seen = Read((seam + clamp((pixel - seam) / width, -0.5, 0.5)) * pixel_size) * lit_tint;
#if SOFT_EDGES
    vec4 inside = vec4(gl_FragCoord.xy - soft_area.xy, soft_area.zw - gl_FragCoord.xy);
    vec4 edges = clamp(1.0 + inside * soft_edge, 0.0, 1.0);
    seen *= edges.x * edges.y * edges.z * edges.w;
#endif
    color = seen + add * seen.a;
}
)";

// The smallest shader that does the job: some cards read all of its textures for every pixel.
const Shader& PictureShader(std::size_t textures, bool soft_edges, bool whole_pixels) {
    // Rounding up keeps the number of shaders small: three textures use the one for 4. Soft edges
    // are compiled in from 4 upwards, so they need no part in the key, and a single texture with a
    // soft edge also takes the shader for 4.
    int count = textures <= 1 ? 1 : textures <= 2 ? 2 : textures <= 4 ? 4 : 16;
    if (soft_edges) count = std::max(count, 4);
    const bool soft = count >= 4;
    static std::map<std::pair<int, bool>, Shader> shaders;
    const auto known = shaders.find({count, whole_pixels});
    if (known != shaders.end()) return known->second;

    std::string cases;
    // GLSL ES 3.00 lets an array of samplers be indexed only by constants, hence a chain of
    // comparisons. The last case has no condition, so that each path returns: for 2 it reads "if
    // (slot == 0) return READ(textures[0]); return READ(textures[1]);".
    for (int i = 0; i < count; ++i) {
        if (i + 1 < count) cases += Join("if (slot == ", i, ") ");
        cases += Join("return READ(textures[", i, "]); ");
    }
    const std::string source =
        Join("#version 300 es\n#define COUNT ", count, "\n#define CASES ", cases, "\n#define SOFT_EDGES ",
             int(soft), "\n#define WHOLE_PIXELS ", int(whole_pixels), PICTURES);
    return shaders.try_emplace({count, whole_pixels}, Join("pictures ", count), source).first->second;
}

// On a texture the top row comes first, in the window the bottom one.
glm::mat4 Upright(const glm::mat4& view) {
    return Graphics::target() ? glm::mat4(1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1) * view : view;
}

bool IsInvisible(std::span<const Batch::Corner> quad) {
    // Alpha is the top byte; the four joined by OR leave it 0 only if each is 0.
    return (quad[0].color | quad[1].color | quad[2].color | quad[3].color) >> 24 == 0;
}

// Whether all corners lie beyond the same edge of the view.
bool IsOutside(std::span<const Batch::Corner> quad, const glm::mat4& view) {
    Rect box;
    for (const Batch::Corner& corner : quad.first(4)) {
        // The corners are flat, with z = 0 and w = 1, so the third column of the view drops out.
        // The test takes the box around the quad: a slanted one near a corner of the view may pass
        // unseen, which costs only time.
        box.Add(glm::vec2(view[0]) * corner.position.x + glm::vec2(view[1]) * corner.position.y +
                glm::vec2(view[3]));
    }
    return !box.Overlaps({{-1, -1}, {1, 1}});
}

}  // namespace

// Does not flush: quads still waiting would get the new view, so the batch before must have ended.
// The render target has to be set by now, since Upright asks for it.
void Batch::Begin(const glm::mat4& view, const Color& ambient, bool whole_pixels) {
    view_ = Upright(view);
    ambient_ = ambient;
    whole_pixels_ = whole_pixels;
}

void Batch::End() {
    Flush();
    ClearClip();
    Use(nullptr);
}

void Batch::Draw(const Texture& texture, std::span<const Corner> corners, const Style& style) {
    if (!Graphics::ready()) return;
    // Takes four corners at a time; a rest of fewer than four is ignored.
    for (; corners.size() >= 4; corners = corners.subspan(4)) {
        // A shader of its own may make anything of the corners' colour.
        if ((!material_ && IsInvisible(corners)) || IsOutside(corners, view_)) continue;
        SetSolid(style.solid);
        // SetSolid and SlotOf may both flush, which empties the slots. The vertices are therefore
        // put in only after both, with the slot that is valid then.
        const std::uint32_t kind = KindOf(SlotOf(texture), style.lit);
        for (const Corner& corner : corners.first(4)) Put(vertices_, corner, style.add, kind);
        if (vertices_.size() == MOST_QUADS * 4) Flush();
    }
}

void Batch::Draw(const Sprite& sprite, glm::vec2 low, glm::vec2 high, const Color& color) {
    const glm::vec4& uv = sprite.uv();
    const std::uint32_t packed = color.Packed();
    // The corners go round the quad, as the indexes in Submit expect. The low ones take uv.w and
    // the high ones uv.y, because the top row of a texture comes first.
    const Corner corners[] = {{low, {uv.x, uv.w}, packed},
                              {{high.x, low.y}, {uv.z, uv.w}, packed},
                              {high, {uv.z, uv.y}, packed},
                              {{low.x, high.y}, {uv.x, uv.y}, packed}};
    Draw(sprite.texture(), corners);
}

void Batch::Fill(const Texture& texture, const Material& material, bool solid) {
    constexpr Corner CORNERS[] = {{{-1, -1}, {0, 1}}, {{1, -1}, {1, 1}}, {{1, 1}, {1, 0}}, {{-1, 1}, {0, 0}}};
    Flush();
    // The corners are already those of the whole target, so the view is set aside. The second
    // Flush must come before it is put back, or the quad would be drawn with the old view.
    // Material and solidity stay in force afterwards.
    const glm::mat4 view = std::exchange(view_, Upright(glm::mat4(1)));
    Use(&material);
    Draw(texture, CORNERS, {.solid = solid});
    Flush();
    view_ = view;
}

void Batch::SetSolid(bool solid) {
    if (solid == solid_) return;
    Flush();
    solid_ = solid;
}

std::uint8_t Batch::SlotOf(const Texture& texture) {
    // Neighbouring quads often share a texture, so the latest slot is tried before the search.
    // Textures are known by address and must live until the next Flush.
    if (used_ && textures_[latest_] == &texture) return latest_;
    for (latest_ = 0; latest_ < used_; ++latest_) {
        if (textures_[latest_] == &texture) return latest_;
    }
    // With a material there is room for one texture only. When the slots are full, Flush sets
    // used_ to 0 and the new texture gets slot 0.
    if (used_ == (material_ ? 1 : SLOTS)) Flush();
    latest_ = used_++;
    textures_[latest_] = &texture;
    return latest_;
}

void Batch::Clip(const Rect& area, glm::vec2 soft_edge) {
    Flush();
    if (!Graphics::ready()) return;
    const glm::vec2 size(Graphics::width(), Graphics::height());
    const auto place = [&](glm::vec2 point) {
        const glm::vec4 at = view_ * glm::vec4(point, 0, 1);
        // From -1..1 to pixels: in a target 800 wide, 0.5 becomes (0.25 + 0.5) * 800 = 600. It
        // uses the view of this moment, so Clip belongs after Begin.
        return (glm::vec2(at) * 0.5f + 0.5f) * size;
    };
    const glm::vec2 a = place(area.min), b = place(area.max);
    // The view may turn the area upside down, so low and high are sorted again.
    const glm::vec2 low = glm::round(glm::min(a, b)), high = glm::round(glm::max(a, b));
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(low.x), int(low.y), std::max(0, int(high.x - low.x)), std::max(0, int(high.y - low.y)));

    // Pixels of the soft edge lie outside of the area within, and lose a share of their opacity for each
    // step.
    const glm::vec2 edge = glm::abs(place(area.min + soft_edge) - a);
    soft_area_ = {low + edge, high - edge};
    // With an edge of 10 pixels the share is 0.1, and a pixel 4 outside keeps 0.6 of its opacity.
    // An edge of 0 gives a share of 0: full opacity up to the scissor.
    const glm::vec2 share(edge.x > 0 ? 1 / edge.x : 0, edge.y > 0 ? 1 / edge.y : 0);
    soft_edge_ = {share, share};
}

void Batch::ClearClip() {
    Flush();
    // Zero also lets Submit choose the smaller shaders again.
    soft_edge_ = {0, 0, 0, 0};
    if (Graphics::ready()) glDisable(GL_SCISSOR_TEST);
}

void Batch::Use(const Material* material) {
    // Read before a material without shader is dropped: such a one still decides the blending,
    // while the picture shader draws.
    const bool light = material && material->blend == Blend::Light;
    if (material && !material->shader) material = nullptr;
    if (material == material_ && light == light_) return;
    Flush();
    // Only the address is kept, and Submit reads the values. The material must outlive its waiting
    // quads, and a value changed before the flush applies to them too.
    material_ = material;
    light_ = light;
}

void Batch::Draw(const Drawing& drawing, const glm::mat4& place) {
    // What waits lies below the drawing and has to go first.
    Flush();
    SetSolid(false);
    if (!Graphics::ready()) return;
    for (const Drawing::Part& part : drawing.parts_) {
        Submit(drawing.Buffer(), part.first, part.count, part.textures, view_ * place);
    }
}

void Batch::Flush() {
    if (vertices_.empty()) return;
    // Buffers belong to one session; in another one they are made anew.
    if (buffer_session_ != Graphics::session()) {
        buffer_session_ = Graphics::session();
        glGenBuffers(1, &buffer_);
    }
    glBindBuffer(GL_ARRAY_BUFFER, buffer_);
    glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(Vertex), vertices_.data(), GL_STREAM_DRAW);
    Submit(buffer_, 0, vertices_.size(), {textures_, used_}, view_);
    vertices_.clear();
    used_ = latest_ = 0;
}

void Batch::Submit(unsigned buffer, std::size_t first, std::size_t count,
                   std::span<const Texture* const> textures, const glm::mat4& view) {
    if (session_ != Graphics::session()) {
        session_ = Graphics::session();
        glGenVertexArrays(1, &layout_);
        // The vertex array remembers the index buffer bound while it is active, so binding layout_
        // later brings the indexes along.
        glBindVertexArray(layout_);
        for (GLuint place = 0; place < 5; ++place) glEnableVertexAttribArray(place);
        std::vector<std::uint16_t> indexes;
        indexes.reserve(MOST_QUADS * 6);
        for (std::size_t quad = 0; quad < MOST_QUADS; ++quad) {
            // Two triangles for each quad: quad 1 gets 4, 5, 6 and 4, 6, 7. As the numbers have 16
            // bits, MOST_QUADS * 4 must not exceed 65536.
            for (int corner : {0, 1, 2, 0, 2, 3}) indexes.push_back(quad * 4 + corner);
        }
        glGenBuffers(1, &indexes_);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexes_);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, indexes.size() * 2, indexes.data(), GL_STATIC_DRAW);
    }
    const Shader& shader = material_
                               ? *material_->shader
                               : PictureShader(textures.size(), soft_edge_ != glm::vec4(0), whole_pixels_);
    // Without a usable shader the quads are dropped, as Flush clears them all the same.
    if (!shader.Use()) return;

    glm::vec4 sizes[SLOTS]{};
    for (std::size_t i = 0; i < textures.size(); ++i) {
        const glm::vec2 size(textures[i]->width(), textures[i]->height());
        sizes[i] = {size, 1.0f / size};
    }
    shader.Set("view", view);
    shader.Set("sizes", std::span<const glm::vec4>(sizes));
    shader.Set("ambient", {ambient_.r, ambient_.g, ambient_.b, ambient_.a});
    shader.Set(material_ ? "picture" : "textures", textures);
    if (material_) {
        shader.Set("time", Graphics::time);
        shader.Set(*material_);
    } else {
        shader.Set("soft_area", soft_area_);
        shader.Set("soft_edge", soft_edge_);
    }
    solid_ ? glDisable(GL_BLEND) : glEnable(GL_BLEND);
    if (light_) {
        // Light multiplies what is there by 1 + source: 0.4 under a light of 0.5 becomes 0.6, and
        // black changes nothing.
        glBlendFunc(GL_DST_COLOR, GL_ONE);
    } else {
        // The colours are premultiplied, so the source is added as it is.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }

    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    const auto attribute = [&](int place, int size, GLenum type, bool normal, std::size_t offset) {
        // The start goes into the offset, so the indexes begin at 0 for each part. The call refers
        // to the buffer bound just before.
        glVertexAttribPointer(place, size, type, normal, sizeof(Vertex),
                              reinterpret_cast<void*>(first * sizeof(Vertex) + offset));
    };
    attribute(0, 2, GL_FLOAT, false, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, false, offsetof(Vertex, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
    attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, add));
    // Not normalised, unlike the colours: the shader gets the whole numbers 0 to 255.
    attribute(4, 4, GL_UNSIGNED_BYTE, false, offsetof(Vertex, kind));
    glDrawElements(GL_TRIANGLES, count / 4 * 6, GL_UNSIGNED_SHORT, nullptr);
    ++Graphics::figures.draw_calls;
    Graphics::figures.quads += count / 4;
}

}  // namespace engine
