/*
 * Counts frames against real time and draws the last result as digits from a bitmap font. Counting
 * goes on while the display is off, so the number is current as soon as it is switched on.
 */
#include "engine/app/frame_rate.h"

#include <string>

#include "engine/core/per_run.h"
#include "engine/core/time.h"
#include "engine/gui/text/bitmap_font.h"
#include "engine/render/batch.h"
#include "engine/render/screen.h"
#include "engine/render/texture.h"
#include "engine/resources/resources.h"

namespace engine {

namespace {

struct CountedFrames {
    double begun = 0;
    int frames = 0;  // since then
    int rate = 0;    // in the second before
};
PerRun<CountedFrames> counted_frames;

}  // namespace

void FrameRate::Draw() {
    constexpr float PIXEL = 3, MARGIN = 12;  // in pixels of the screen
    auto& [begun, frames, rate] = *counted_frames;
    ++frames;
    if (const double passed = Time::real_now() - begun; passed >= 1) {
        // Adding 0.5 rounds to the nearest: 61 frames in 1.01 seconds are 60.4 and show as 60.
        rate = static_cast<int>(frames / passed + 0.5);
        begun = Time::real_now();
        frames = 0;
    }
    const auto font = shown_ ? Resources::Load<BitmapFont>("small") : nullptr;
    if (!font) return;

    static Batch batch;
    // Maps screen pixels, with the origin at the lower left, to the range -1 to 1: on a width of
    // 800, x = 400 becomes 0.
    batch.Begin(glm::mat4(2.0f / Screen::width(), 0, 0, 0, 0, 2.0f / Screen::height(), 0, 0, 0, 0, 1, 0, -1,
                          -1, 0, 1));
    glm::vec2 pen(MARGIN, Screen::height() - MARGIN);
    for (const char digit : std::to_string(rate)) {
        const Glyph* glyph = font->Find(static_cast<char32_t>(digit));
        if (!glyph) continue;
        const Texture& page = *font->pages.at(glyph->page);
        const glm::vec2 size(glyph->width, glyph->height), whole(page.width(), page.height());
        const glm::vec2 from = glm::vec2(glyph->x, glyph->y) / whole, to = from + size / whole;
        // The upper right corner. With an offset of 1 and a width of 5, the glyph spans pen.x + 3
        // to pen.x + 18.
        const glm::vec2 high = pen + glm::vec2(glyph->offset_x + size.x, -glyph->offset_y) * PIXEL;
        const glm::vec2 low = high - size * PIXEL;
        // Rows of the page count downwards, so the lower corners take to.y and the upper ones
        // from.y.
        const Batch::Corner corners[] = {
            {low, {from.x, to.y}}, {{high.x, low.y}, to}, {high, {to.x, from.y}}, {{low.x, high.y}, from}};
        batch.Draw(page, corners);
        pen.x += glyph->advance * PIXEL;
    }
    batch.End();
}

}  // namespace engine
