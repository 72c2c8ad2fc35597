#pragma once

#include "engine/gui/widget.h"
#include "engine/render/sprite.h"
#include "engine/resources/resources.h"

namespace engine {

enum class SpriteDraw {
    Simple,  // stretched over the box; the borders of the sprite keep their size
    Tiled,   // repeated from the top left corner on
    Filled,  // only a share of it, for bars and cooldowns
};
ENUM(SpriteDraw, Simple, Tiled, Filled);

enum class FillDirection { Right, Left, Up, Down, Radial };
ENUM(FillDirection, Right, Left, Up, Down, Radial);

// Shows a sprite in its box.
class SpriteWidget final : public Widget {
public:
    const Shared<Sprite>& sprite() const { return sprite_; }
    void SetSprite(Shared<Sprite> sprite) { SetLook(sprite_, std::move(sprite)); }
    // By its name; an unknown one gives none.
    void SetSprite(std::string_view name) { SetSprite(Resources::Load<Sprite>(name)); }

    SpriteDraw draw() const { return draw_; }
    void SetDraw(SpriteDraw draw) { SetLook(draw_, draw); }
    // How much of it shows while it is Filled, 0 to 1. Radial filling begins at the top and goes clockwise.
    float fill() const { return fill_; }
    void SetFill(float share) { SetLook(fill_, share); }
    FillDirection fill_direction() const { return fill_direction_; }
    void SetFillDirection(FillDirection direction) { SetLook(fill_direction_, direction); }

    // Takes the size of the sprite's pixels.
    void FitSprite();

    void Paint(Painter& painter) const override;

private:
    void PaintBordered(Painter& painter, const Rect& shown) const;
    void PaintTiled(Painter& painter) const;
    void PaintRadial(Painter& painter) const;

    Shared<Sprite> sprite_;
    SpriteDraw draw_ = SpriteDraw::Simple;
    float fill_ = 1;
    FillDirection fill_direction_ = FillDirection::Right;

    FIELDS(SpriteWidget, sprite_, draw_, fill_, fill_direction_)
};

}  // namespace engine
