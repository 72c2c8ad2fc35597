#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/shared.h"

namespace engine {

// A character of a bitmap font: where its picture lies on a page, counted from the top left, and how it
// stands in a line, counted from the pen and the line's upper edge.
struct Glyph {
    char32_t character = 0;
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
    int offset_x = 0;
    int offset_y = 0;
    int advance = 0;
    int page = 0;
};

// A font made of pixels. Its measures come from a BMFont file in text form, its pictures from the pages that
// the file names.
class BitmapFont {
public:
    // Reads a .fnt file. A broken one is one error in the log, with the name and the line, and gives none.
    static Shared<BitmapFont> Read(std::string_view file, const std::string& name);

    const std::string& name() const { return name_; }
    // The size at which one pixel of the font is one pixel of the interface.
    int default_size() const { return default_size_; }
    int line_height() const { return line_height_; }
    // How far below the upper edge of a line the middle of its capital letters lies; icons are centred there.
    float middle() const { return middle_; }
    const std::vector<std::string>& pages() const { return pages_; }

    // The picture of a character; a question mark for one that the font doesn't have, or nullptr without
    // that.
    const Glyph* Find(char32_t character) const;
    // How much closer, or farther, the second character stands after the first.
    int Kerning(char32_t first, char32_t second) const;

private:
    struct Pair {
        char32_t first, second;
        int amount;
    };

    std::string name_;
    int default_size_ = 0;
    int line_height_ = 0;
    float middle_ = 0;
    std::vector<std::string> pages_;
    std::vector<Glyph> glyphs_;   // by character
    std::vector<Pair> kernings_;  // by first, then second
};

}  // namespace engine
