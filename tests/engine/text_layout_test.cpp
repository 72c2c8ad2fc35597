/*
 * Tests the way from a font file and marked text to placed glyphs: reading BMFont text, following
 * colour marks, breaking and aligning lines. The layout tests share a made-up font with simple
 * measures, so that expected positions can be worked out by hand: n characters in a row take 6 *
 * (n - 1) + 5 pixels. Most checks are tables of cases, with the input printed when a layout or
 * markup case fails.
 */
#include "engine/gui/text/text_layout.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/gui/text/text_markup.h"

namespace engine {
namespace {

// Every character is 5 pixels wide and stands 6 apart; lines are 10 high.
Shared<BitmapFont> Font(const std::string& more = "") {
    std::string file =
        "info face=\"test font\" size=8\n"
        "common lineHeight=10 base=8 scaleW=64 scaleH=64 pages=1\n"
        "page id=0 file=\"test.png\"\n";
    // Covers the printable ASCII characters, 32 to 126. These lines end in "\r\n" and the ones
    // above in "\n", so the reader has to take both.
    for (int id = ' '; id < 127; ++id) {
        file += Join("char id=", id, " x=0 y=0 width=", id == ' ' ? 0 : 5,
                     " height=7 xoffset=0 yoffset=1 xadvance=6 page=0 chnl=15\r\n");
    }
    return BitmapFont::Read(file + more, "test");
}

// The text as it was set: "/" between lines, and where each line begins.
std::string Lines(const TextLayout& layout) {
    std::string lines;
    int y = -1, end = 0;
    for (const PlacedGlyph& glyph : layout.glyphs) {
        // A new height means a new line. Empty lines hold no glyphs and so don't show: "ab\n\nc"
        // reads "0:ab / 0:c", and just the layout's height of 30 gives the middle one away.
        if (glyph.y != y) {
            lines += Join(y < 0 ? "" : " / ", glyph.x, ":");
        } else if (glyph.x > end + 1) {
            lines += ' ';
        }
        y = glyph.y;
        end = glyph.x + 5;
        AppendCharacter(lines, glyph.glyph->character);
    }
    return lines;
}

TEST(TextMarkup, ColorsNestAndUnbalancedMarksDoNoHarm) {
    struct Case {
        const char* text;
        const char* seen;  // character, colour in hexadecimal, "!" without tint
    };
    // A colour holds until its [-], and [c] takes the tint off until [/c]; closing marks without a
    // partner are swallowed. In the hidden case b has six digits, but gets alpha 00 from the
    // colour around it.
    const Case cases[] = {
        {"a[ff0000]b[00ff0080]c[-]d[-]e", "a:ffffffff b:ff0000ff c:00ff0080 d:ff0000ff e:ffffffff "},
        {"[c][F4203F]a[-][/c]b", "a:f4203fff! b:ffffffff "},
        {"[-][/c]a[-]", "a:ffffffff "},
        {"[c]a", "a:ffffffff! "},
        // What is hidden stays hidden, whatever colours follow.
        {"[c][00000000]a[c][bb5c1c]b[-][/c]", "a:00000000! b:bb5c1c00! "},
        // Names of keys, half a mark and a bracket at the end are text.
        {"[C]", "[:ffffffff C:ffffffff ]:ffffffff "},
        {"[ff00", "[:ffffffff f:ffffffff f:ffffffff 0:ffffffff 0:ffffffff "},
        {"[gg0000]",
         "[:ffffffff g:ffffffff g:ffffffff 0:ffffffff 0:ffffffff 0:ffffffff 0:ffffffff ]:ffffffff "},
        {"a[", "a:ffffffff [:ffffffff "},
    };
    for (const Case& c : cases) {
        std::string seen;
        for (MarkupReader reader(c.text); reader.Next();) {
            AppendCharacter(seen, reader.character());
            // Exactly enough: a colon, eight digits, the "!", a space and the final zero.
            char digits[12];
            // The packed value has red in its lowest byte, so the bytes are turned round to print
            // as red, green, blue, alpha.
            const std::uint32_t color = __builtin_bswap32(reader.color().Packed());
            std::snprintf(digits, sizeof digits, ":%08x%s ", color, reader.tinted() ? "" : "!");
            seen += digits;
        }
        EXPECT_EQ(seen, c.seen) << c.text;
    }
}

TEST(TextLayout, BreaksAndAlignsLines) {
    const auto font = Font();
    struct Case {
        const char* text;
        TextStyle style;
        const char* lines;
        glm::ivec2 size;
    };
    // "ab cd" takes 4 * 6 + 5 = 29 pixels, so it fits a width of 29 and breaks at 28. Spaces at a
    // break or at the end don't count. A word too long for a line starts on a new one and is cut
    // there, with at least one character to a line. Centred, "abc" leaves 3 of 20 pixels and
    // begins at 1, rounded down. Size 16 doubles the font: 12 + 1 + 10 = 23 wide, and 20 - 3 = 17
    // high.
    const Case cases[] = {
        {"", {}, "", {0, 10}},
        {"ab", {}, "0:ab", {11, 10}},
        {"ab\n\nc", {}, "0:ab / 0:c", {11, 30}},
        {"ab cd ef", {.width = 29}, "0:ab cd / 0:ef", {29, 20}},
        {"ab cd ef", {.width = 28}, "0:ab / 0:cd / 0:ef", {11, 30}},
        {"ab   cd", {.width = 20}, "0:ab / 0:cd", {11, 20}},
        {"ab   ", {}, "0:ab", {11, 10}},
        {"abcdefg h", {.width = 23}, "0:abcd / 0:efg / 0:h", {23, 30}},
        {"a bcdefgh", {.width = 23}, "0:a / 0:bcde / 0:fgh", {23, 30}},
        {"a", {.width = 2}, "0:a", {5, 10}},
        {"abc d", {.alignment = LabelAlignment::Center, .width = 20, .fill = true}, "1:abc / 7:d", {20, 20}},
        {"abc\nd", {.alignment = LabelAlignment::Right}, "0:abc / 12:d", {17, 20}},
        {"ab", {.size = 16, .spacing = {1, -3}}, "0:a b", {23, 17}},
        {"ab", {.size = 11}, "0:ab", {11, 10}},  // whole steps only
    };
    for (const Case& c : cases) {
        const TextLayout layout = SetText(c.text, *font, c.style);
        EXPECT_EQ(Lines(layout), c.lines) << c.text;
        EXPECT_EQ(layout.width, c.size.x) << c.text;
        EXPECT_EQ(layout.height, c.size.y) << c.text;
    }

    // Justified: the spaces of full lines share what is left.
    const TextStyle style{.alignment = LabelAlignment::Justified, .width = 34, .fill = true};
    // "a b c" takes 29 of 34 pixels. The 5 left over go to two spaces as 2 and 3, which moves b
    // from 12 to 14 and c from 24 to 29. The last g has no space to widen.
    const TextLayout layout = SetText("a b c d e f g", *font, style);
    std::vector<int> x;
    for (const PlacedGlyph& glyph : layout.glyphs) x.push_back(glyph.x);
    EXPECT_EQ(x, std::vector({0, 14, 29, 0, 14, 29, 0}));
}

TEST(BitmapFont, ReadsGlyphsAndKerning) {
    const auto font = Font("kernings count=1\nkerning first=65 second=86 amount=-2\n");
    EXPECT_EQ(font->default_size(), 8);
    EXPECT_EQ(font->page_files(), std::vector<std::string>{"test.png"});
    // A character that the font lacks is shown as a question mark.
    EXPECT_EQ(font->Find(U'Ж')->character, U'?');
    // The pair is drawn 2 closer: 6 - 2 + 5 = 9. Kerning depends on the order, so "VA" keeps 11.
    EXPECT_EQ(SetText("AV", *font, {}).width, 9);
    EXPECT_EQ(SetText("VA", *font, {}).width, 11);
}

TEST(BitmapFont, SaysWhatIsWrongWithAFile) {
    const std::string start =
        "info size=8\ncommon lineHeight=10 scaleW=64 scaleH=64\npage id=0 file=\"a.png\"\n";
    const std::pair<std::string, const char*> cases[] = {
        {"", "font broken: no BMFont file in text form"},
        {"BMF\3 binary", "font broken: no BMFont file in text form"},
        {start, "font broken: no BMFont file in text form"},
        {start + "char id=65 x=60 y=0 width=5 height=7 xoffset=0 yoffset=0 xadvance=6 page=0",
         "font broken, line 4: a value is missing or out of range"},
        {start + "char id=65 x=0 y=0 width=5 height=7 xoffset=0 yoffset=0 xadvance=6 page=1",
         "font broken, line 4: a value is missing or out of range"},
        {start + "char id=65 x=0 y=0 width=5", "font broken, line 4: a value is missing or out of range"},
    };
    for (const auto& [file, message] : cases) {
        // Made anew for each case, so that one line in it means one message for this file.
        Log::Sink log;
        EXPECT_FALSE(BitmapFont::Read(file, "broken"));
        // Has to stop the test on failure, since the next line reads the first entry.
        ASSERT_EQ(log.lines.size(), 1u);
        EXPECT_EQ(log.lines[0].text, message);
    }
}

}  // namespace
}  // namespace engine
