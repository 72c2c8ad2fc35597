/*
 * Answers questions about free and blocked cells by scanning bits, 64 at a time. Each cell is kept
 * twice, in rows_ and in columns_, and Set changes both, so a scan along a column is as direct as
 * one along a row. In Lines a cell `at` is bit at + 1, and the zero bits around the grid stop the
 * scans of Next without a test for the edge.
 */
#include "engine/paths/free_cells.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace engine {

FreeCells::FreeCells(int width, int height)
    : width_(width), height_(height), rows_(height, width), columns_(width, height) {}

void FreeCells::Set(glm::ivec2 cell, bool free) {
    rows_.Set(cell.y, cell.x, free);
    columns_.Set(cell.x, cell.y, free);
}

bool FreeCells::IsLineFree(glm::vec2 from, glm::vec2 to) const {
    const glm::vec2 size(width_, height_);
    for (const glm::vec2 end : {from, to}) {
        // Written as a negation so that NaN is refused too. A point on the grid's outer border
        // passes, but the loop below then meets the blocked margin.
        if (!(end.x >= 0 && end.y >= 0 && end.x <= size.x && end.y <= size.y)) return false;
    }
    if (from.x > to.x) std::swap(from, to);
    const float slope = to.x > from.x ? (to.y - from.y) / (to.x - from.x) : 0;
    // A border belongs to the cells on both of its sides: nobody squeezes between two corners.
    for (int x = int(std::ceil(from.x)) - 1; x <= int(to.x); ++x) {
        // The heights at which the line enters and leaves column x; in the first and last column
        // the end points themselves count. From x = 2.0 the loop begins at column 1, as that
        // border is shared, and from 2.3 at column 2.
        const float enter = float(x) <= from.x ? from.y : from.y + slope * (float(x) - from.x);
        const float leave = float(x + 1) >= to.x ? to.y : from.y + slope * (float(x + 1) - from.x);
        const int top = std::min(int(std::max(enter, leave)), height_);
        for (int y = std::max(int(std::ceil(std::min(enter, leave))) - 1, -1); y <= top; ++y) {
            if (!IsFree({x, y})) return false;
        }
    }
    return true;
}

// Two bits of margin are added before rounding up to words: a length of 62 takes one word, 63
// takes two.
FreeCells::Lines::Lines(int lines, int length)
    : words_((length + 2 + 63) / 64), bits_(std::size_t(lines + 2) * words_) {
    // Without lines, `first` would be the margin on the far side, which must stay zero.
    if (lines == 0) return;
    const auto first = bits_.begin() + words_;
    for (int at = 0; at < length; ++at) first[(at + 1) / 64] |= std::uint64_t{1} << ((at + 1) % 64);
    for (int line = 1; line < lines; ++line) std::copy_n(first, words_, first + std::size_t(line) * words_);
}

void FreeCells::Lines::Set(int line, int at, bool value) {
    std::uint64_t& word = bits_[std::size_t(line + 1) * words_ + (at + 1) / 64];
    const std::uint64_t bit = std::uint64_t{1} << ((at + 1) % 64);
    word = value ? word | bit : word & ~bit;
}

// Starts beside `at`, which must lie in the grid. A cell also counts when a cell beside it in a
// neighbouring line is free and the one before that, in walking direction, is blocked. With cells
// 3 and 4 blocked in the next line, going right from 0 finds 5, and going left from 9 finds 2.
int FreeCells::Lines::Next(int line, int at, int step) const {
    const std::uint64_t* way = Line(line);
    const std::uint64_t* sides[] = {way - words_, way + words_};
    const int first = at + 1 + step;
    if (step > 0) {
        std::uint64_t wanted = ~std::uint64_t{0} << (first % 64);
        for (int word = first / 64;; ++word, wanted = ~std::uint64_t{0}) {
            std::uint64_t found = ~way[word];
            for (const std::uint64_t* side : sides) {
                // The shift sets each side cell against the one before it, and the top bit of the
                // previous word is carried in so that walls ending at a word's edge are seen.
                found |= side[word] & ~(side[word] << 1 | (word > 0 ? side[word - 1] >> 63 : 0));
            }
            if (found &= wanted) return word * 64 + std::countr_zero(found) - 1;
        }
    }
    std::uint64_t wanted = ~std::uint64_t{0} >> (63 - first % 64);
    for (int word = first / 64;; --word, wanted = ~std::uint64_t{0}) {
        std::uint64_t found = ~way[word];
        for (const std::uint64_t* side : sides) {
            found |= side[word] & ~(side[word] >> 1 | (word + 1 < words_ ? side[word + 1] << 63 : 0));
        }
        if (found &= wanted) return word * 64 + 63 - std::countl_zero(found) - 1;
    }
}

int FreeCells::Lines::FirstEqual(int line, int at, bool value) const {
    const std::uint64_t* bits = Line(line);
    // Flipping the bits turns a search for a blocked cell into one for a set bit.
    const std::uint64_t flip = value ? 0 : ~std::uint64_t{0};
    std::uint64_t wanted = ~std::uint64_t{0} << ((at + 1) % 64);
    for (int word = (at + 1) / 64; word < words_; ++word, wanted = ~std::uint64_t{0}) {
        if (const std::uint64_t found = (bits[word] ^ flip) & wanted) {
            return word * 64 + std::countr_zero(found) - 1;
        }
    }
    // This lies past the line's end, so a caller's test against the width ends its loop: for a
    // width of 10 it is 64.
    return words_ * 64;
}

}  // namespace engine
