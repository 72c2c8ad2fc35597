#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

namespace engine {

// Which cells of a grid are free to walk on: one bit each, kept by rows and by columns, so that a search
// looks along either 64 cells at a time. What lies outside counts as blocked.
class FreeCells {
public:
    FreeCells() : FreeCells(0, 0) {}
    // All cells are free.
    FreeCells(int width, int height);

    int width() const { return width_; }
    int height() const { return height_; }

    // Cells of the grid, and those next to it.
    bool IsFree(glm::ivec2 cell) const { return rows_.Get(cell.y, cell.x); }
    // Cells of the grid only.
    void Set(glm::ivec2 cell, bool free);

    // The first cell after this one, going right (1) or left (-1), that is blocked or has the end of a wall
    // beside it, where a shortest way may turn. In a column: up (1) or down (-1).
    int NextInRow(glm::ivec2 cell, int step) const { return rows_.Next(cell.y, cell.x, step); }
    int NextInColumn(glm::ivec2 cell, int step) const { return columns_.Next(cell.x, cell.y, step); }

    // The first free or blocked cell of a row from `x` on. Beyond the last one all are blocked.
    int FirstInRow(int row, int x, bool free) const { return rows_.FirstEqual(row, x, free); }

    // Whether a straight line between two points, in cells, touches free cells only.
    bool IsLineFree(glm::vec2 from, glm::vec2 to) const;

private:
    // Lines of bits with a margin of zeros all around, so that nothing asks whether it is still inside.
    class Lines {
    public:
        Lines(int lines, int length);
        bool Get(int line, int at) const { return Line(line)[(at + 1) / 64] >> ((at + 1) % 64) & 1; }
        void Set(int line, int at, bool value);
        int Next(int line, int at, int step) const;
        int FirstEqual(int line, int at, bool value) const;

    private:
        const std::uint64_t* Line(int line) const { return &bits_[std::size_t(line + 1) * words_]; }

        int words_;
        std::vector<std::uint64_t> bits_;
    };

    int width_;
    int height_;
    Lines rows_;
    Lines columns_;
};

}  // namespace engine
