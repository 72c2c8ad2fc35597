/*
 * Paints a sprite into the box of its widget, with the origin at the bottom left and y pointing
 * up. Tiled and radial drawing have their own methods; the rest goes through PaintBordered, which
 * cuts the sprite into nine pieces and clips them to the part to be shown. A bar that is partly
 * filled therefore uncovers its picture instead of squeezing it.
 */
#include "engine/gui/sprite_widget.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <numbers>

#include "engine/gui/painter.h"
#include "engine/render/texture.h"

namespace engine {
namespace {

// The part of a texture that lies between two points of a sprite, given as shares of its width and height
// from the bottom left.
glm::vec4 PartOf(const Sprite& sprite, glm::vec2 from, glm::vec2 to) {
    const glm::vec4& uv = sprite.uv();
    // The bottom of the sprite is at uv.w and its top at uv.y, so to.y gives the second number and
    // from.y the fourth.
    return {glm::mix(uv.x, uv.z, from.x), glm::mix(uv.w, uv.y, to.y), glm::mix(uv.x, uv.z, to.x),
            glm::mix(uv.w, uv.y, from.y)};
}

}  // namespace

TYPE(SpriteWidget, Widget);

void SpriteWidget::FitSprite() {
    if (sprite_) SetSize(sprite_->size());
}

void SpriteWidget::Paint(Painter& painter) const {
    if (!sprite_) return;
    if (draw_ == SpriteDraw::Tiled) return PaintTiled(painter);
    if (draw_ == SpriteDraw::Filled && fill_direction_ == FillDirection::Radial) return PaintRadial(painter);

    const glm::vec2 size = this->size();
    Rect shown{{0, 0}, size};
    if (draw_ == SpriteDraw::Filled) {
        const int axis = fill_direction_ == FillDirection::Up || fill_direction_ == FillDirection::Down;
        // Rounded to whole pixels: a third of 200 shows 67. A fill of NaN or below 0 shows
        // nothing.
        const float filled = std::round(size[axis] * (fill_ > 0 ? std::min(fill_, 1.0f) : 0));
        if (fill_direction_ == FillDirection::Right || fill_direction_ == FillDirection::Up) {
            shown.max[axis] = filled;
        } else {
            // Left and Down keep the far end: 50 of 200 shows from 150 to 200.
            shown.min[axis] = size[axis] - filled;
        }
    }
    PaintBordered(painter, shown);
}

void SpriteWidget::PaintBordered(Painter& painter, const Rect& shown) const {
    // Where the borders end in the box and in the sprite, along each axis.
    glm::vec2 places[4], shares[4];
    // The border holds the low ends of x and y at 0 and 1, and their high ends at 2 and 3.
    for (int axis : {0, 1}) {
        const float length = size()[axis];
        const auto whole = static_cast<float>(sprite_->size()[axis]);
        const auto low = static_cast<float>(sprite_->border[axis]);
        const auto high = static_cast<float>(sprite_->border[axis + 2]);
        // Borders that don't fit shrink together: 10 and 30 in a length of 20 become 5 and 15,
        // with nothing left for the middle.
        const float shrink = low + high > length ? length / (low + high) : 1;
        const float in_box[] = {0, std::round(low * shrink), length - std::round(high * shrink), length};
        const float in_sprite[] = {0, low / whole, 1 - high / whole, 1};
        for (int i = 0; i < 4; ++i) {
            places[i][axis] = in_box[i];
            shares[i][axis] = in_sprite[i];
        }
    }
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 3; ++x) {
            const glm::vec2 low(places[x].x, places[y].y), high(places[x + 1].x, places[y + 1].y);
            const Rect place{glm::max(low, shown.min), glm::min(high, shown.max)};
            // Besides pieces outside the shown part, this skips those without width or height,
            // which would divide by zero below.
            if (place.min.x >= place.max.x || place.min.y >= place.max.y) continue;
            const glm::vec2 from(shares[x].x, shares[y].y), to(shares[x + 1].x, shares[y + 1].y);
            // A clipped piece takes the same share of its texture: one from 10 to 90 that is cut
            // off at 50 uses the first half.
            const glm::vec4 part = PartOf(*sprite_, glm::mix(from, to, (place.min - low) / (high - low)),
                                          glm::mix(from, to, (place.max - low) / (high - low)));
            painter.Picture(sprite_->texture(), part, place, color_.WithAlpha(1));
        }
    }
}

void SpriteWidget::PaintTiled(Painter& painter) const {
    const glm::vec2 size = this->size();
    glm::vec2 tile = sprite_->size();
    // A line of one pixel looks the same when it is stretched.
    if (tile.x == 1) tile.x = size.x;
    if (tile.y == 1) tile.y = size.y;
    // Rows go down from the top, so the bottom row and the rightmost column are the ones cut
    // short.
    for (float top = size.y; top > 0; top -= tile.y) {
        for (float left = 0; left < size.x; left += tile.x) {
            const Rect place{{left, std::max(0.0f, top - tile.y)}, {std::min(size.x, left + tile.x), top}};
            // With tiles of 30 in a width of 100, the fourth shows 10 pixels, the left third of
            // the sprite. A cut row keeps the upper part of the sprite.
            const glm::vec2 shown = place.size() / tile;
            painter.Picture(sprite_->texture(), PartOf(*sprite_, {0, 1 - shown.y}, {shown.x, 1}), place,
                            color_.WithAlpha(1));
        }
    }
}

void SpriteWidget::PaintRadial(Painter& painter) const {
    const auto edge = [](float turn) {
        const float angle = turn * 2 * std::numbers::pi_v<float>;
        const glm::vec2 way(std::sin(angle), std::cos(angle));
        // Dividing by the longer side stretches the direction until it meets the edge of a square.
        // A turn of 0.125 ends in the top right corner (1, 1), and 0.25 at the middle of the right
        // side (1, 0.5).
        return way / std::max(std::abs(way.x), std::abs(way.y)) * 0.5f + 0.5f;
    };
    const float end = std::clamp(fill_, 0.0f, 1.0f);
    constexpr float stops[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1};  // at the top and in the corners
    // Between two neighbouring stops the edge of the box is straight, so one triangle covers each
    // section. A fill of 0.5 takes three, ending at 0.125, 0.375 and 0.5.
    for (int i = 0; i < 5 && stops[i] < end; ++i) {
        const glm::vec2 center(0.5f);
        // The centre is given as both the first and the last of the four points, which makes a
        // triangle of them.
        painter.Shape(sprite_->texture(), sprite_->uv(), {{0, 0}, size()}, color_.WithAlpha(1),
                      {center, edge(stops[i]), edge(std::min(stops[i + 1], end)), center});
    }
}

}  // namespace engine
