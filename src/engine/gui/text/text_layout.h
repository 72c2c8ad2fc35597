#pragma once

#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/color.h"
#include "engine/gui/text/bitmap_font.h"

namespace engine {

class Sprite;

enum class LabelAlignment { Automatic, Left, Center, Right, Justified };
ENUM(LabelAlignment, Automatic, Left, Center, Right, Justified);

// How a text is set. All measures are pixels of the interface.
struct TextStyle {
    int size = 0;  // the font's own size when 0; glyphs grow in whole steps only, so that they stay crisp
    glm::vec2 spacing{0};  // added after every character and below every line
    LabelAlignment alignment = LabelAlignment::Left;
    int width = 0;      // lines end here at the latest; 0: only where the text says so
    bool fill = false;  // lines are aligned within that width, not within the widest of them
    bool marks = true;  // colours and icons; without them the text stands as it is written
};

// A character or an icon in its place, counted from the top left of the text, y downwards.
struct PlacedGlyph {
    const Glyph* glyph;
    const Sprite* icon;  // set in place of `glyph`
    int x;
    int y;
    Color color;
    bool tinted;  // the tint of the label counts
    int gaps;     // spaces before it in its line
};

struct TextLayout {
    std::vector<PlacedGlyph> glyphs;  // in the order of the text, spaces left out
    int width = 0;
    int height = 0;
    int scale = 1;  // pixels of the interface for one of the font
};

// The picture of an icon and its size. Without a picture, the brackets stay text.
struct TextIcon {
    const Sprite* sprite = nullptr;
    glm::ivec2 size{0};
};
// Finds it by the name that stands in brackets.
using FindIcon = TextIcon (*)(std::string_view name);

// Sets a text. An empty one is as high as a line.
TextLayout SetText(std::string_view text, const BitmapFont& font, const TextStyle& style,
                   FindIcon find_icon = nullptr);

}  // namespace engine
