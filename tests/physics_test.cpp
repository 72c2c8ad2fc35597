/*
 * Tests Shape and CellGrid. A table of pairs with known answers checks Shape::Overlaps first, then
 * random shapes are laid over a grid and CellGrid::Cover must mark the same cells as Overlaps
 * finds box by box. The second test thus takes Overlaps as its measure.
 */
#include <gtest/gtest.h>

#include <random>

#include "engine/physics/cell_grid.h"
#include "engine/physics/shape.h"

using namespace engine;

namespace {

// Not convex: an arm along y 0 to 10 and another along x 20 to 30, with a hollow above the first.
const Shape kHook({{0, 0}, {30, 0}, {30, 30}, {20, 30}, {20, 10}, {0, 10}});

// Borders that touch count as overlap. The disc at (8,8) is 3 times the root of 2, about 4.24,
// from the corner (5,5), so radius 4.2 misses and 4.3 hits. The thick line runs 4 above the wall,
// so 3.9 misses and 4 touches.
TEST(Shapes, OverlapExactly) {
    struct {
        const char* what;
        Shape a, b;
        bool overlap;
    } cases[] = {
        {"boxes that share a border", Shape::Box({0, 0}, {10, 10}), Shape::Box({10, 0}, {10, 10}), true},
        {"boxes with a gap", Shape::Box({0, 0}, {10, 10}), Shape::Box({10.1f, 0}, {10, 10}), false},
        {"the same turned box twice", Shape::Box({5, 5}, {10, 4}, 30), Shape::Box({5, 5}, {10, 4}, 30), true},
        {"a turned box whose bounds reach further", Shape::Box({0, 0}, {10, 10}, 45),
         Shape::Box({6, 6}, {4, 4}), false},
        {"a small box deep in a large turned one", Shape::Box({0, 0}, {90, 90}, 45),
         Shape::Box({5, 5}, {1, 1}), true},
        {"a disc beyond a corner", Shape::Box({0, 0}, {10, 10}), Shape::Circle({8, 8}, 4.2f), false},
        {"a disc over a corner", Shape::Box({0, 0}, {10, 10}), Shape::Circle({8, 8}, 4.3f), true},
        {"a box in the hollow of a hook", kHook, Shape::Box({10, 20}, {18, 18}), false},
        {"a box in the arm of a hook", kHook, Shape::Box({25, 20}, {4, 4}), true},
        {"a line through a gap", kHook, Shape::Line({10, 40}, {10, 11}), false},
        {"a line through an arm", kHook, Shape::Line({10, 20}, {40, 20}), true},
        {"a thick line beside a wall", Shape::Box({0, 0}, {10, 10}), Shape::Line({-9, 9}, {9, 9}, 3.9f),
         false},
        {"a thick line along a wall", Shape::Box({0, 0}, {10, 10}), Shape::Line({-9, 9}, {9, 9}, 4), true},
        {"a point on a border", Shape::Box({0, 0}, {10, 10}), Shape::Point({5, 0}), true},
        {"a shape without points", Shape::Box({0, 0}, {10, 10}), Shape(), false},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.a.Overlaps(c.b), c.overlap) << c.what;
        EXPECT_EQ(c.b.Overlaps(c.a), c.overlap) << c.what << ", the other way round";
        // Only a single point without a radius can be put to Contains as well.
        if (c.b.outline().size() == 1 && c.b.radius() == 0) {
            EXPECT_EQ(c.a.Contains(c.b.outline()[0]), c.overlap) << c.what;
        }
    }
}

TEST(CellGrid, CoversWhatBoxesCellByCellWouldFind) {
    std::mt19937 random(7);
    // Both ends can be drawn: the remainder runs from 0 to 10006 and is divided by 10006.
    auto pick = [&](float low, float high) { return low + (high - low) * float(random() % 10007) / 10006.f; };
    for (int round = 0; round < 400; round++) {
        glm::vec2 center(pick(-50, 700), pick(-50, 500));
        std::vector<glm::vec2> star;
        for (int i = 0; i < 9; i++) {
            // 0.698 is about 40 degrees in radians, so nine points go once round the center.
            float angle = i * 0.698f, length = pick(10, 250);
            star.push_back(center + length * glm::vec2(std::cos(angle), std::sin(angle)));
        }
        Shape shapes[] = {Shape::Box(center, {pick(1, 200), pick(1, 200)}),
                          Shape::Circle(center, pick(1, 150)),
                          Shape::Box(center, {pick(1, 200), pick(1, 200)}, pick(0, 360)),
                          Shape::Line(center, star[0], pick(1, 60)), Shape(star)};
        // All five shapes are built in every round and used in turn, 80 rounds for each kind.
        const Shape& shape = shapes[round % 5];

        // Boxes of 28.8 at a distance of 32 leave gaps of 3.2, where a thin shape may cover
        // nothing.
        CellGrid grid({16, 48}, 20, 12, 32, 28.8f);
        grid.Cover(shape);
        // Goes one cell beyond each edge, where nothing may count as covered even if the shape
        // reaches there.
        for (int column = -1; column <= 20; column++) {
            for (int row = -1; row <= 12; row++) {
                bool in_grid = column >= 0 && row >= 0 && column < 20 && row < 12;
                Shape box = Shape::Box({16 + 32 * column, 48 + 32 * row}, {28.8f, 28.8f});
                EXPECT_EQ(grid.covered(column, row), in_grid && shape.Overlaps(box))
                    << "round " << round << ", cell " << column << ", " << row;
            }
        }
    }
}

}
