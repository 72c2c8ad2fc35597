/*
 * Breaks a text into lines and places its characters and icons. SetText draws characters from a
 * MarkupReader and passes them to a Setter, which moves a pen, remembers where the line may last
 * end and wraps when something would stick out. Until Finish, x counts from the start of the line
 * and y from its top; Finish adds alignment and line offsets, because these need the widths of all
 * lines. The layout is moved out then, so a Setter serves for one text.
 */
#include "engine/gui/text/text_layout.h"

#include <algorithm>

#include "engine/core/numbers.h"
#include "engine/gui/text/text_markup.h"

namespace engine {
namespace {

// Chinese and Japanese are written without spaces: a line may end before any of their characters.
bool MayStartLine(char32_t character) {
    // Small kana and the long vowel mark lie inside the range below, but no break is offered
    // before them.
    constexpr std::u32string_view never = U"ぁぃぅぇぉっゃゅょァィゥェォッャュョー";
    const bool ideograph = (character >= 0x3040 && character <= 0x9FFF) || character >= 0x20000;
    return ideograph && never.find(character) == never.npos;
}

// Glyphs from line_start() on belong to the open line; lines_ holds the closed ones. Font and
// style are kept by reference and have to outlive the Setter.
class Setter {
public:
    Setter(const BitmapFont& font, const TextStyle& style) : font_(font), style_(style) {
        // A size of 30 in a font of 16 gives 1.875 and so a scale of 2; a size of 0 ends at 1.
        scale_ = std::max(1, RoundToInt(static_cast<double>(style.size) / font.default_size()));
        layout_.scale = scale_;
    }

    void Space() {
        const Glyph* space = font_.Find(' ');
        // Find may answer with the question mark, so the character is checked before its advance
        // is used.
        const int width = space && space->character == ' ' ? space->advance : font_.line_height() / 3;
        pen_ += width * scale_ + style_.spacing.x;
        previous_ = 0;
        ++gaps_;
        // The break lies behind the space, yet the width saved with it leaves the space out, since
        // only placed glyphs widen a line.
        AllowBreak();
    }

    void Character(char32_t character, const Glyph& glyph, PlacedGlyph placed) {
        if (MayStartLine(character)) AllowBreak();
        pen_ += font_.Kerning(previous_, character) * scale_;
        previous_ = character;
        placed.glyph = &glyph;
        Put(placed, glyph.offset_x, glyph.offset_y, glyph.width, glyph.advance);
    }

    void Icon(const TextIcon& icon, PlacedGlyph placed) {
        previous_ = 0;
        placed.icon = icon.sprite;
        // Centres the icon on the capitals: a middle of 9 and a height of 12 give an offset of 3,
        // and a taller icon may start above the line. One font pixel is left free behind it. No
        // break is allowed here, so an icon stays with the word before it.
        Put(placed, 0, RoundToInt(font_.middle() - icon.size.y * 0.5f), icon.size.x, icon.size.x + 1);
    }

    void EndLine() {
        lines_.push_back({layout_.glyphs.size(), widest_in_line_, true});
        pen_ = 0;
        previous_ = 0;
        gaps_ = 0;
        widest_in_line_ = 0;
        break_at_ = 0;
    }

    TextLayout Finish() {
        EndLine();
        const float line_height = font_.line_height() * scale_ + style_.spacing.y;
        for (const Line& line : lines_) layout_.width = std::max(layout_.width, line.width);
        if (style_.fill) layout_.width = style_.width;
        layout_.height = std::max(0, RoundToInt(line_height * lines_.size()));
        std::size_t next = 0;
        for (std::size_t i = 0; i < lines_.size(); ++i) {
            const Line& line = lines_[i];
            const int room = layout_.width - line.width;
            // The last glyph knows how many spaces precede it, so spaces at the end of a line
            // don't count. The check keeps an empty line from reading a glyph of the line before.
            const int gaps = next < line.end ? layout_.glyphs[line.end - 1].gaps : 0;
            const int top = RoundToInt(line_height * i);
            for (; next < line.end; ++next) {
                PlacedGlyph& glyph = layout_.glyphs[next];
                glyph.y += top;
                switch (style_.alignment) {
                    case LabelAlignment::Center:
                        // The shift rounds down for negative room too, when a line is wider than
                        // the layout.
                        glyph.x += room >> 1;
                        break;
                    case LabelAlignment::Right:
                        glyph.x += room;
                        break;
                    case LabelAlignment::Justified:
                        // With 10 pixels of room and 4 gaps, glyphs behind the first space move by
                        // 2 and those behind the fourth by 10. The last line of a paragraph isn't
                        // stretched.
                        if (gaps && !line.paragraph_ends) glyph.x += room * glyph.gaps / gaps;
                        break;
                    default:
                        break;
                }
            }
        }
        return std::move(layout_);
    }

private:
    struct Line {
        std::size_t end;
        int width;
        bool paragraph_ends;
    };

    std::size_t line_start() const { return lines_.empty() ? 0 : lines_.back().end; }

    void AllowBreak() {
        break_at_ = layout_.glyphs.size();
        break_pen_ = pen_;
        break_gaps_ = gaps_;
        width_before_break_ = widest_in_line_;
    }

    void Put(PlacedGlyph placed, int offset_x, int offset_y, int width, int advance) {
        // One wrap may not be enough, as the word that moved down can fill the new line as well. A
        // line without glyphs is never wrapped, so the loop ends and a glyph wider than the line
        // stands there alone.
        while (style_.width > 0 && pen_ + (offset_x + width) * scale_ > style_.width &&
               layout_.glyphs.size() > line_start()) {
            Wrap();
        }
        // Only the position is rounded. The pen keeps its fractions, so that a spacing of 0.5 adds
        // up to one pixel every two characters.
        placed.x = RoundToInt(pen_) + offset_x * scale_;
        placed.y = offset_y * scale_;
        placed.gaps = gaps_;
        layout_.glyphs.push_back(placed);
        widest_in_line_ = std::max(widest_in_line_, placed.x + width * scale_);
        pen_ += advance * scale_ + style_.spacing.x;
    }

    // Ends the line where it last may end; what stands behind that moves to the next one. A word that is
    // longer than a line is broken where the line is full.
    void Wrap() {
        // A break at or before the start of the line is none; the line then ends right here, in
        // the middle of the word.
        if (break_at_ <= line_start()) AllowBreak();
        lines_.push_back({break_at_, width_before_break_, false});
        // If the break was saved at pen 66, glyphs at 66, 76 and 86 move to 0, 10 and 20, and a
        // pen at 96 goes back to 30.
        const int start = RoundToInt(break_pen_);
        for (std::size_t i = break_at_; i < layout_.glyphs.size(); ++i) {
            layout_.glyphs[i].x -= start;
            layout_.glyphs[i].gaps -= break_gaps_;
        }
        // When nothing moves down, the old width belongs to the closed line alone and must not
        // carry over.
        widest_in_line_ = break_at_ < layout_.glyphs.size() ? widest_in_line_ - start : 0;
        pen_ -= break_pen_;
        gaps_ -= break_gaps_;
        break_at_ = 0;
    }

    const BitmapFont& font_;
    const TextStyle& style_;
    TextLayout layout_;
    std::vector<Line> lines_;
    int scale_;

    // The line that is being set.
    float pen_ = 0;
    int gaps_ = 0;
    int widest_in_line_ = 0;
    char32_t previous_ = 0;

    // Where it may end.
    std::size_t break_at_ = 0;
    float break_pen_ = 0;
    int break_gaps_ = 0;
    int width_before_break_ = 0;
};

}  // namespace

TextLayout SetText(std::string_view text, const BitmapFont& font, const TextStyle& style,
                   FindIcon find_icon) {
    Setter setter(font, style);
    MarkupReader reader(text, style.marks);
    while (reader.Next()) {
        const char32_t character = reader.character();
        const PlacedGlyph placed{.color = reader.color(), .tinted = reader.tinted()};
        const std::string_view word = reader.BracketedWord();
        const TextIcon icon = find_icon && !word.empty() ? find_icon(word) : TextIcon();
        if (icon.sprite) {
            reader.SkipBracketedWord();
            setter.Icon(icon, placed);
        } else if (character == '\n') {
            setter.EndLine();
        } else if (character == ' ') {
            setter.Space();
        } else if (const Glyph* glyph = font.Find(character)) {
            // The glyph may be the question mark for a missing one; breaks and kerning still go by
            // the character in the text.
            setter.Character(character, *glyph, placed);
        }
    }
    return setter.Finish();
}

}  // namespace engine
