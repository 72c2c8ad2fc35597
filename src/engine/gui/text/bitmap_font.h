#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/asset.h"

namespace engine {

class Texture;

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

// A font made of pixels, from a BMFont file in text form in content/fonts with its pages beside it.
class BitmapFont final : public Asset {
public:
    // Reads the text of a .fnt file, without its pages. A broken one is one error in the log, with the name
    // and the line, and gives none.
    static Shared<BitmapFont> Read(std::string_view file, const std::string& name);

    // The pictures that the characters are parts of, and the files that they come from.
    std::vector<Shared<Texture>> pages;
    const std::vector<std::string>& page_files() const { return page_files_; }

    // The size at which one pixel of the font is one pixel of the interface.
    int default_size() const { return default_size_; }
    int line_height() const { return line_height_; }
    // How far below the upper edge of a line the middle of its capital letters lies; icons are centred there.
    float middle() const { return middle_; }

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

    int default_size_ = 0;
    int line_height_ = 0;
    float middle_ = 0;
    std::vector<std::string> page_files_;
    std::vector<Glyph> glyphs_;   // by character
    std::vector<Pair> kernings_;  // by first, then second
};

}  // namespace engine
