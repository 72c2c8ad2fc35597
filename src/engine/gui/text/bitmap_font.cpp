/*
 * Reads a BMFont description in text form with the pictures of its pages, and looks up glyphs and
 * kernings in it. ReadFont loads the bytes, has BitmapFont::Read parse them and then makes a
 * texture of each page. Read goes line by line and gives up the whole font at the first bad value
 * in a line it uses. The common and page lines have to come before the chars, whose limits they
 * set. At the end both tables are sorted, which the binary searches in Find and Kerning depend on.
 */
#include "engine/gui/text/bitmap_font.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <tuple>

#include "engine/core/log.h"
#include "engine/render/image.h"
#include "engine/render/texture.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

constexpr int LARGEST_MEASURE = 16384;

// One line of the file: `char id=65 x=10 …`, texts in quotes.
class Line {
public:
    // Keeps only a view, so the text of the file must outlive the line and the texts taken from
    // it.
    explicit Line(std::string_view text) : text_(text) {}

    // Stops at a carriage return too, so that files with Windows line ends are understood.
    std::string_view kind() const { return text_.substr(0, text_.find_first_of(" \r")); }

    std::string_view Text(std::string_view key) const {
        // A key counts only after a space and before an equals sign; otherwise the search goes on.
        // So "x" is not taken from "xoffset", nor "id" from "width".
        for (std::size_t at = text_.find(key); at != text_.npos; at = text_.find(key, at + 1)) {
            const std::size_t equals = at + key.size();
            if (at == 0 || text_[at - 1] != ' ' || equals >= text_.size() || text_[equals] != '=') continue;
            const std::string_view value = text_.substr(equals + 1);
            // Quoted texts may contain spaces, as names of files do. If the closing quote is
            // missing, the rest of the line is taken.
            if (value.starts_with('"')) return value.substr(1, value.find('"', 1) - 1);
            return value.substr(0, value.find_first_of(" \r"));
        }
        // Only noted here: Read fetches all it needs from a line and asks broken() once
        // afterwards.
        broken_ = true;
        return {};
    }
    int Number(std::string_view key, int lowest, int highest = LARGEST_MEASURE) const {
        const std::string_view digits = Text(key);
        int value = 0;
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
        // The number has to fill the whole text, so "12px" and an empty text are refused.
        if (error != std::errc() || end != digits.data() + digits.size() || value < lowest ||
            value > highest) {
            broken_ = true;
            // A value within the range keeps the limits that are worked out from it usable for the
            // rest of the line.
            return lowest;
        }
        return value;
    }
    // A value was missing or made no sense.
    bool broken() const { return broken_; }

private:
    std::string_view text_;
    mutable bool broken_ = false;
};

Shared<Asset> ReadFont(const ContentFile& file, const RecordType*) {
    const std::vector<std::uint8_t> bytes = file.Read();
    auto font = BitmapFont::Read({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, file.path);
    if (!font) return nullptr;
    // "fonts/a.fnt" gives "fonts/". Without a slash, rfind gives npos, which plus 1 is 0, and the
    // folder is empty.
    const std::string folder = file.path.substr(0, file.path.rfind('/') + 1);
    for (const std::string& page : font->page_files()) {
        Image image;
        // Pictures are looked for only beside the font. A name with a slash leaves the image empty
        // and ends in the error below.
        if (page.find_first_of("/\\") == page.npos)
            image = DecodeImage(ContentFile{folder + page, page}.Read());
        if (!image) {
            LogError("font ", file.path, ": no picture ", page);
            return nullptr;
        }
        image.Premultiply();
        // Pages are added in the order of page_files, so the page number of a glyph is an index
        // into both.
        font->pages.push_back(Shared<Texture>::Make(std::move(image)));
    }
    return font;
}

const AssetKind fonts(typeid(BitmapFont), "fonts", ".fnt", ReadFont);

}  // namespace

Shared<BitmapFont> BitmapFont::Read(std::string_view file, const std::string& name) {
    auto font = Shared<BitmapFont>::Make();
    font->name = name;
    int page_width = 0;
    int page_height = 0;
    int number = 0;
    for (std::string_view rest = file; !rest.empty();) {
        ++number;
        const std::size_t end = std::min(rest.find('\n'), rest.size());
        const Line line(rest.substr(0, end));
        // The last line may lack a line break; then end + 1 would be past the end of the text.
        rest.remove_prefix(std::min(end + 1, rest.size()));

        if (line.kind() == "info") {
            // The size is negative when it was measured by the height of the letters.
            font->default_size_ = std::abs(line.Number("size", -1000, 1000));
        } else if (line.kind() == "common") {
            font->line_height_ = line.Number("lineHeight", 1, 1000);
            page_width = line.Number("scaleW", 1);
            page_height = line.Number("scaleH", 1);
        } else if (line.kind() == "page") {
            font->page_files_.emplace_back(line.Text("file"));
        } else if (line.kind() == "char") {
            Glyph glyph;
            glyph.character = static_cast<char32_t>(line.Number("id", 0, 0x10FFFF));
            glyph.x = line.Number("x", 0, page_width);
            glyph.y = line.Number("y", 0, page_height);
            // The glyph has to stay on its page: with x at 250 on a page 256 wide, the width may
            // be 6 at most.
            glyph.width = line.Number("width", 0, page_width - glyph.x);
            glyph.height = line.Number("height", 0, page_height - glyph.y);
            glyph.offset_x = line.Number("xoffset", -1000, 1000);
            glyph.offset_y = line.Number("yoffset", -1000, 1000);
            glyph.advance = line.Number("xadvance", -1000, 1000);
            // Before the first page line the highest number is -1, below the lowest, so each char
            // there counts as broken.
            glyph.page = line.Number("page", 0, static_cast<int>(font->page_files_.size()) - 1);
            font->glyphs_.push_back(glyph);
        } else if (line.kind() == "kerning") {
            font->kernings_.push_back({static_cast<char32_t>(line.Number("first", 0, 0x10FFFF)),
                                       static_cast<char32_t>(line.Number("second", 0, 0x10FFFF)),
                                       line.Number("amount", -1000, 1000)});
        }
        if (line.broken()) {
            LogError("font ", name, ", line ", number, ": a value is missing or out of range");
            return nullptr;
        }
    }
    if (!font->default_size_ || !font->line_height_ || font->glyphs_.empty()) {
        LogError("font ", name, ": no BMFont file in text form");
        return nullptr;
    }
    std::ranges::sort(font->glyphs_, {}, &Glyph::character);
    // The order must match the one Kerning searches by: first character, then second.
    std::ranges::sort(font->kernings_, {},
                      [](const Pair& pair) { return std::tuple(pair.first, pair.second); });

    const Glyph* capital = font->Find('H');
    // Half the height of a capital: an H that starts at 4 and is 20 high gives 14. Find may answer
    // with the question mark when there is no H; half the line height serves if that is missing
    // too.
    font->middle_ = capital ? capital->offset_y + capital->height * 0.5f : font->line_height_ * 0.5f;
    return font;
}

const Glyph* BitmapFont::Find(char32_t character) const {
    const auto found = std::ranges::lower_bound(glyphs_, character, {}, &Glyph::character);
    if (found != glyphs_.end() && found->character == character) return &*found;
    // An unknown character is shown as a question mark. The check ends the recursion, so nullptr
    // comes back only from a font without one.
    return character == '?' ? nullptr : Find('?');
}

int BitmapFont::Kerning(char32_t first, char32_t second) const {
    if (kernings_.empty()) return 0;
    const auto found =
        std::ranges::lower_bound(kernings_, std::tuple(first, second), {},
                                 [](const Pair& pair) { return std::tuple(pair.first, pair.second); });
    // lower_bound gives the first pair that is not smaller, which may be a different one, so both
    // characters are compared. A pair that isn't listed has no kerning.
    return found != kernings_.end() && found->first == first && found->second == second ? found->amount : 0;
}

}  // namespace engine
