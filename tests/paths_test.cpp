/*
 * Compares GridSearch with an exhaustive search on a thousand random maps from a fixed seed. Each
 * way found is walked step by step: its ends, its steps and its cost must hold against CanStep and
 * PlainSearch. CellAreas is checked on the same maps, for start and goal must share an area
 * exactly when there is a way.
 */
#include <gtest/gtest.h>

#include <glm/common.hpp>
#include <queue>
#include <random>

#include "engine/paths/cell_areas.h"
#include "engine/paths/grid_search.h"

using namespace engine;

namespace {

constexpr int STRAIGHT = 1000;
constexpr int DIAGONAL = 1414;

// A diagonal step may not cut a corner: from (0,0) to (1,1) both (1,0) and (0,1) must be free. For
// a straight step these two are just its own ends.
bool CanStep(const FreeCells& cells, glm::ivec2 from, glm::ivec2 to) {
    return cells.IsFree(to) && cells.IsFree({to.x, from.y}) && cells.IsFree({from.x, to.y});
}

// What the shortest way costs, found by looking at every cell; -1 when there is none.
int PlainSearch(const FreeCells& cells, glm::ivec2 start, glm::ivec2 goal) {
    const auto place = [&](glm::ivec2 cell) { return cell.y * cells.width() + cell.x; };
    std::vector<int> costs(std::size_t(cells.width()) * cells.height(), -1);
    // The queue gives out its greatest entry, so costs go in negated and the cheapest cell comes
    // first.
    std::priority_queue<std::tuple<int, int, int>> open;
    open.emplace(0, start.x, start.y);
    while (!open.empty()) {
        const auto [cost, x, y] = open.top();
        open.pop();
        const glm::ivec2 cell(x, y);
        if (cell == goal) return -cost;
        // A cell may be queued several times; the first time it comes out is the cheapest. This
        // also drops the step with i = 4, which stays in place.
        if (costs[place(cell)] >= 0) continue;
        costs[place(cell)] = -cost;
        for (int i = 0; i < 9; ++i) {
            const glm::ivec2 step(i % 3 - 1, i / 3 - 1);
            if (!CanStep(cells, cell, cell + step)) continue;
            open.emplace(cost - (step.x && step.y ? DIAGONAL : STRAIGHT), x + step.x, y + step.y);
        }
    }
    return -1;
}

}  // namespace

// The search skips nearly all cells; it must find ways as short as one that skips none.
TEST(GridSearch, FindsTheShortestWayOnRandomMaps) {
    std::mt19937 random(7);
    GridSearch search;
    CellAreas areas;
    for (int map = 0; map < 1000; ++map) {
        SCOPED_TRACE(map);
        const glm::ivec2 size = map % 2 ? glm::ivec2(1 + random() % 140, 1 + random() % 12)
                                        : glm::ivec2(1 + random() % 12, 1 + random() % 140);
        const auto any_cell = [&] { return glm::ivec2(random() % size.x, random() % size.y); };
        FreeCells cells(size.x, size.y);
        for (int blocked = random() % (size.x * size.y); blocked > 0; blocked -= 2)
            cells.Set(any_cell(), false);
        const glm::ivec2 start = any_cell();
        const glm::ivec2 goal = any_cell();
        cells.Set(start, true);
        cells.Set(goal, true);

        search.Start(cells, start, goal);
        // Small portions make the search stop and resume many times on the way.
        while (!search.Continue(3)) {
        }
        const std::vector<glm::ivec2> way = search.Way();
        ASSERT_TRUE(way.empty() || (way.front() == start && way.back() == goal));
        // A way of one cell, when start and goal coincide, costs 0 and so differs from none at
        // all.
        int cost = way.empty() ? -1 : 0;
        for (std::size_t i = 1; i < way.size(); ++i) {
            const glm::ivec2 step = glm::abs(way[i] - way[i - 1]);
            ASSERT_TRUE(std::max(step.x, step.y) == 1 && CanStep(cells, way[i - 1], way[i]));
            cost += step.x && step.y ? DIAGONAL : STRAIGHT;
        }
        ASSERT_EQ(cost, PlainSearch(cells, start, goal));

        areas.Number(cells);
        ASSERT_EQ(areas.At(start) == areas.At(goal), !way.empty());
    }
}
