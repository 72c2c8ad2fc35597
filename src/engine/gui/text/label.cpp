/*
 * Sets a label's text into placed glyphs and paints them. The setters of text and style only clear
 * set_; layout() does the work when size() or Paint next asks and keeps the result, so several
 * changes in a row cost one layout. The effect, the colours and the number of shown glyphs are
 * applied while painting and leave the layout as it is.
 */
#include "engine/gui/text/label.h"

#include "engine/core/numbers.h"
#include "engine/gui/painter.h"
#include "engine/gui/text/text_icon.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"

namespace engine {

TYPE(Label, Widget);

void Label::SetText(std::string text) { SetStyle(text_, std::move(text)); }

void Label::SetSize(glm::ivec2 size) {
    // The height plays no part in breaking or aligning lines, so only another width calls for a
    // new layout.
    if (size.x != width_) set_ = false;
    Widget::SetSize(size);
}

glm::ivec2 Label::size() const {
    if (overflow_ == LabelOverflow::Fixed || !font_) return {width_, height_};
    const TextLayout& text = layout();
    return {overflow_ == LabelOverflow::Free ? text.width : width_, text.height};
}

const TextLayout& Label::layout() const {
    // The pivot is set in Widget, past SetStyle, so it is compared here; Automatic alignment
    // depends on it.
    if ((set_ && set_for_ == pivot_) || !font_) return layout_;
    const bool free = overflow_ == LabelOverflow::Free;
    TextStyle style{.size = font_size_, .spacing = spacing_, .alignment = alignment_, .marks = !plain_};
    style.width = free ? overflow_width_ : width_;
    // A free box has no width of its own to align in, so its lines align within the widest of
    // them.
    style.fill = !free;
    if (!float_spacing_) style.spacing = glm::trunc(spacing_);
    if (alignment_ == LabelAlignment::Automatic) {
        const float side = PivotPoint(pivot_).x;
        style.alignment = side == 0   ? LabelAlignment::Left
                          : side == 1 ? LabelAlignment::Right
                                      : LabelAlignment::Center;
    }
    layout_ = engine::SetText(text_, *font_, style, FindTextIcon);
    set_ = true;
    set_for_ = pivot_;
    return layout_;
}

void Label::Paint(Painter& painter) const {
    if (!font_ || font_->pages.empty()) return;
    const TextLayout& text = layout();
    // In a fixed box the text hangs from the top, stands on the bottom or keeps to the middle, like the
    // pivot.
    const int top = size().y - RoundToInt((size().y - text.height) * (1 - PivotPoint(pivot_).y));
    const std::size_t count =
        shown_ < 0 ? text.glyphs.size() : std::min<std::size_t>(shown_, text.glyphs.size());

    // A sign keeps its own colours, unless a colour was named for it alone.
    const auto color_of_sign = [&](std::size_t i) {
        const PlacedGlyph& sign = text.glyphs[i];
        const auto shares = [&](std::size_t k) {
            // For the first glyph, i - 1 wraps round to the largest size_t, which this bound
            // rejects. It also goes by the whole layout, not the shown part, so an icon keeps its
            // colour while the text is still being written out.
            return k < text.glyphs.size() && text.glyphs[k].color == sign.color;
        };
        return sign.tinted || shares(i - 1) || shares(i + 1) ? Color().WithAlpha(sign.color.a) : sign.color;
    };
    const auto paint = [&](glm::vec2 offset, const Color& tint, bool effect) {
        for (std::size_t i = 0; i < count; ++i) {
            const PlacedGlyph& placed = text.glyphs[i];
            const Sprite* icon = placed.icon;
            // Icons cast no shadow and get no outline.
            if (icon && effect) continue;
            const Glyph* glyph = placed.glyph;
            const glm::vec2 size = glm::vec2(icon ? icon->size() : glm::ivec2(glyph->width, glyph->height)) *
                                   static_cast<float>(text.scale);
            // The layout counts y downwards and the painter upwards, so the lower edge is found by
            // subtracting: with top 40, placed.y 4 and a height of 10 it lies at 26.
            const glm::vec2 corner = glm::vec2(placed.x, top - placed.y - size.y) + offset;
            const Rect place{corner, corner + size};
            if (icon) {
                painter.Picture(icon->texture(), icon->uv(), place, color_of_sign(i));
                continue;
            }
            // at() throws for a page that isn't there, so the font needs a page for each number
            // its glyphs use.
            const Texture& page = *font_->pages.at(glyph->page);
            const glm::vec2 pixel = 1.0f / glm::vec2(page.width(), page.height());
            const glm::vec4 part(glyph->x * pixel.x, glyph->y * pixel.y, (glyph->x + glyph->width) * pixel.x,
                                 (glyph->y + glyph->height) * pixel.y);
            // An effect takes only the transparency of the character's colour: a shadow with alpha
            // 0.8 under a character with 0.5 is painted at 0.4.
            painter.Picture(page, part, place,
                            effect          ? tint.WithAlpha(tint.a * placed.color.a)
                            : placed.tinted ? placed.color * tint
                                            : placed.color);
        }
    };
    const auto [x, y] = std::pair(effect_distance_.x, effect_distance_.y);
    // Effects are painted before the text so that it covers them. The negative y puts the shadow
    // below.
    if (effect_ == LabelEffect::Shadow) paint({x, -y}, effect_color_, true);
    if (effect_ == LabelEffect::Outline) {
        for (const glm::vec2 offset : {glm::vec2(-x, 0), {x, 0}, {0, -y}, {0, y}})
            paint(offset, effect_color_, true);
    }
    paint({0, 0}, color_.WithAlpha(1), false);
}

}  // namespace engine
