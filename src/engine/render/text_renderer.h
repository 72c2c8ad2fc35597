#pragma once

#include <string>

#include "engine/core/color.h"
#include "engine/gui/text/bitmap_font.h"
#include "engine/render/renderer.h"

namespace engine {

// One plain line of text in the world, sorted like a sprite and with pixels as large as a sprite's. It is
// centred on its object.
class TextRenderer : public Renderer {
public:
    std::string text;
    Shared<BitmapFont> font;
    Color color;
    Color outline{0, 0, 0, 0};

    Rect bounds() const override;

protected:
    void Draw(Batch& batch) const override;

    FIELDS(TextRenderer, text, font, color, outline)
};

}  // namespace engine
