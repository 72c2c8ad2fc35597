/*
 * Draws a line of text glyph by glyph, each as a picture from a page of the font. Write() is the
 * one walk over the characters: LineBox uses it to measure and Draw() to place, so both agree on
 * the width. Places stay in pixels of the font until ToWorld brings them to the object.
 */
#include "engine/render/text_renderer.h"

#include <cmath>

#include "engine/core/text.h"
#include "engine/render/batch.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

// Hands each character to the function, with the distance of the pen from the start. Answers the width.
template <class Visit>
int Write(const BitmapFont& font, std::string_view text, Visit visit) {
    int pen = 0;
    char32_t before = 0;
    while (!text.empty()) {
        // NextCharacter takes what it reads off the front of text. A character that the font lacks
        // takes no width, and kerning then pairs its neighbours.
        const Glyph* glyph = font.Find(NextCharacter(text));
        if (!glyph) continue;
        pen += font.Kerning(before, glyph->character);
        visit(*glyph, pen);
        pen += glyph->advance;
        before = glyph->character;
    }
    return pen;
}

// The line around its middle, in pixels of the font.
Rect LineBox(const BitmapFont& font, std::string_view text) {
    const int width = Write(font, text, [](const Glyph&, int) {});
    // Whole numbers keep the glyphs on whole pixels: a width of 7 starts at -3.
    const glm::vec2 top_left(-width / 2, std::floor(font.middle()));
    return {top_left - glm::vec2(0, font.line_height()), top_left + glm::vec2(width, 0)};
}

glm::vec2 ToWorld(const SceneObject& object, glm::vec2 pixel) {
    return object.ToWorld(glm::vec3(pixel / Sprite::PIXELS_PER_UNIT, 0));
}

}  // namespace

TYPE(TextRenderer, Renderer);

Rect TextRenderer::bounds() const {
    Rect bounds;
    if (!font || text.empty()) return bounds;
    // The extra pixel makes room for the outline.
    const Rect box = LineBox(*font, text).Grown(1);
    bounds.Add(ToWorld(object(), box.min));
    bounds.Add(ToWorld(object(), box.max));
    return bounds;
}

void TextRenderer::Draw(Batch& batch) const {
    const Material& look = shown_material();
    const Rect box = LineBox(*font, text);
    const auto draw_line = [&](glm::vec2 shift, const Color& ink) {
        Write(*font, text, [&](const Glyph& glyph, int pen) {
            const Texture& page = *font->pages.at(glyph.page);
            // right and down count from the top left of the glyph. Down lowers y in the world but
            // raises it on the page, hence the two signs.
            const auto corner = [&](int right, int down) {
                const glm::vec2 place(box.min.x + pen + glyph.offset_x + right,
                                      box.max.y - glyph.offset_y - down);
                const glm::vec2 uv =
                    glm::vec2(glyph.x + right, glyph.y + down) / glm::vec2(page.width(), page.height());
                return Batch::Corner{ToWorld(object(), place + shift), uv, ink.Packed()};
            };
            const Batch::Corner corners[] = {corner(0, glyph.height), corner(glyph.width, glyph.height),
                                             corner(glyph.width, 0), corner(0, 0)};
            batch.Draw(page, corners, {0, look.lit});
        });
    };
    batch.Use(&look);
    if (outline.a > 0) {
        // The whole outline goes first, one pixel to each of four sides, so that no letter's
        // outline covers the letter before it.
        for (const glm::vec2 shift : {glm::vec2(1, 0), {-1, 0}, {0, 1}, {0, -1}}) draw_line(shift, outline);
    }
    draw_line({0, 0}, color);
}

}  // namespace engine
