#pragma once

#include <vector>

#include "engine/physics/shape.h"

namespace engine {

/// Tells which cells of a grid are covered by colliders. Instead of asking the world cell by cell, collect
/// the colliders of bounds() once, leave out those that don't count, and let the others cover their cells.
/// A cell is covered when a shape overlaps its box, which may be smaller than the distance of two cells.
class CellGrid {
public:
    /// The cell (0, 0) is centred on first; columns go right, rows go up.
    CellGrid(glm::vec2 first, int columns, int rows, float step, float box);

    int columns() const { return columns_; }
    int rows() const { return rows_; }
    /// The rectangle around the boxes of all cells.
    Rect bounds() const;

    void Cover(const Shape& shape);
    /// Cells outside the grid are never covered.
    bool covered(int column, int row) const;

private:
    void CoverInside(const std::vector<glm::vec2>& outline);
    void CoverSegment(glm::vec2 from, glm::vec2 to);
    void CoverDisc(glm::vec2 center, float radius);
    /// Marks the cells of a row whose boxes meet the span from left to right.
    void CoverSpan(int row, float left, float right);
    /// The first and last row whose boxes meet the span from bottom to top.
    std::pair<int, int> RowsBetween(float bottom, float top) const;

    glm::vec2 first_;
    int columns_;
    int rows_;
    float step_;
    float half_box_;
    std::vector<char> covered_;
};

}
