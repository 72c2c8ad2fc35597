/*
 * Marks the cells whose boxes a shape touches, one row at a time. Cover picks the way: an upright
 * shape is one span per row, other outlines are filled and then traced along their edges, and a
 * radius turns corners into discs and edges into rectangles. All ways end in CoverSpan, which cuts
 * spans to the grid and only ever sets cells, so shapes add up in any order.
 */
#include "engine/physics/cell_grid.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace engine {

CellGrid::CellGrid(glm::vec2 first, int columns, int rows, float step, float box)
    : first_(first),
      columns_(columns),
      rows_(rows),
      step_(step),
      half_box_(box / 2),
      covered_(size_t(columns) * size_t(rows)) {}

Rect CellGrid::bounds() const {
    glm::vec2 last = first_ + glm::vec2(columns_ - 1, rows_ - 1) * step_;
    return Rect{first_, last}.Grown(half_box_);
}

bool CellGrid::covered(int column, int row) const {
    // The limits come before the lookup, or column -1 would read the last cell of the row below.
    return column >= 0 && row >= 0 && column < columns_ && row < rows_ && covered_[row * columns_ + column];
}

void CellGrid::Cover(const Shape& shape) {
    if (!shape.bounds().Overlaps(bounds())) return;
    const auto& outline = shape.outline();
    if (shape.upright()) {
        auto [first, last] = RowsBetween(shape.bounds().min.y, shape.bounds().max.y);
        for (int row = first; row <= last; row++) CoverSpan(row, shape.bounds().min.x, shape.bounds().max.x);
        return;
    }
    if (outline.size() > 2) CoverInside(outline);
    for (size_t i = 0; i < outline.size(); i++) {
        glm::vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
        if (shape.radius() == 0) {
            CoverSegment(from, to);
            continue;
        }
        CoverDisc(from, shape.radius());
        // Two equal points have no direction to normalize, and the disc has already covered them.
        if (from == to) continue;
        // A thick edge is the rectangle between its two end discs.
        glm::vec2 along = glm::normalize(to - from) * shape.radius();
        glm::vec2 side(-along.y, along.x);
        Cover(Shape({from - side, to - side, to + side, from + side}));
    }
}

/// An edge between two boxes of a row would have covered them, so the centre line decides for a whole box.
void CellGrid::CoverInside(const std::vector<glm::vec2>& outline) {
    Rect bounds;
    for (glm::vec2 point : outline) bounds.Add(point);
    auto [first, last] = RowsBetween(bounds.min.y, bounds.max.y);
    std::vector<float> crossings;
    for (int row = first; row <= last; row++) {
        float y = first_.y + row * step_;
        crossings.clear();
        glm::vec2 from = outline.back();
        for (glm::vec2 to : outline) {
            // A corner exactly on the line counts as below it, so crossings come in pairs, and a
            // level edge never gets to the division. At y = 5 an edge from (0, 0) to (10, 10) is
            // crossed at x = 5.
            if ((from.y > y) != (to.y > y))
                crossings.push_back(from.x + (y - from.y) / (to.y - from.y) * (to.x - from.x));
            from = to;
        }
        std::sort(crossings.begin(), crossings.end());
        for (size_t i = 0; i + 1 < crossings.size(); i += 2) CoverSpan(row, crossings[i], crossings[i + 1]);
    }
}

void CellGrid::CoverSegment(glm::vec2 from, glm::vec2 to) {
    if (from.y > to.y) std::swap(from, to);
    auto [first, last] = RowsBetween(from.y, to.y);
    for (int row = first; row <= last; row++) {
        float y = first_.y + row * step_;
        auto x_at = [&](float height) {
            if (height <= from.y || from.y == to.y) return from.x;
            return height >= to.y ? to.x : from.x + (height - from.y) / (to.y - from.y) * (to.x - from.x);
        };
        // The edge is cut to the height of the row's boxes. From (0, 0) to (20, 20), with a row at
        // 10 and half a box of 4, it runs from x = 6 to 14. A level edge counts with its whole
        // length.
        float a = x_at(y - half_box_), b = from.y == to.y ? to.x : x_at(y + half_box_);
        CoverSpan(row, std::min(a, b), std::max(a, b));
    }
}

void CellGrid::CoverDisc(glm::vec2 center, float radius) {
    auto [first, last] = RowsBetween(center.y - radius, center.y + radius);
    for (int row = first; row <= last; row++) {
        // Measured to the nearest height within the row's boxes, where the disc is widest. With
        // radius 5, a row 7 away and half a box of 4, away is 3 and reach is 4.
        float away = std::max(0.f, std::abs(first_.y + row * step_ - center.y) - half_box_);
        float reach = std::sqrt(std::max(0.f, radius * radius - away * away));
        CoverSpan(row, center.x - reach, center.x + reach);
    }
}

void CellGrid::CoverSpan(int row, float left, float right) {
    // With cells 10 apart from x = 0 and half a box of 4, a span from 12 to 27 gives cells 1 to 3.
    // The limits are applied before the conversion to int, which a huge number would not survive.
    float first = std::ceil((left - half_box_ - first_.x) / step_);
    float last = std::floor((right + half_box_ - first_.x) / step_);
    first = std::max(first, 0.f);
    last = std::min(last, float(columns_ - 1));
    if (first > last) return;
    auto begin = covered_.begin() + row * columns_;
    std::fill(begin + int(first), begin + int(last) + 1, 1);
}

std::pair<int, int> CellGrid::RowsBetween(float bottom, float top) const {
    float first = std::ceil((bottom - half_box_ - first_.y) / step_);
    float last = std::floor((top + half_box_ - first_.y) / step_);
    first = std::max(first, 0.f);
    last = std::min(last, float(rows_ - 1));
    // The pair (0, -1) makes the loops of the callers run not once.
    return first > last ? std::pair(0, -1) : std::pair(int(first), int(last));
}

}
