/*
 * Searches a grid with A*, but queues only places where a shortest way may turn. Continue takes
 * the most promising place and lets Leave follow the useful directions from it; FindTurn runs
 * along rows and columns, and Reach records a cheaper way. Way then follows the from links back
 * from the goal. visits_ outlives a search, and an entry counts only when it bears the current
 * search's number.
 */
#include "engine/paths/grid_search.h"

#include <algorithm>
#include <cstdlib>
#include <glm/common.hpp>

namespace engine {
namespace {

// In whole numbers, so that ways of the same length cost exactly the same.
constexpr int STRAIGHT = 1000;
constexpr int DIAGONAL = 1414;

// Exact along a straight or diagonal line and never too much otherwise, so it serves both as the
// cost of a stretch and as the estimate to the goal. From (0, 0) to (5, 2): 3 x 1000 + 2 x 1414 =
// 5828.
std::uint32_t Cost(glm::ivec2 from, glm::ivec2 to) {
    const int x = std::abs(to.x - from.x);
    const int y = std::abs(to.y - from.y);
    return std::uint32_t(std::max(x, y) - std::min(x, y)) * STRAIGHT +
           std::uint32_t(std::min(x, y)) * DIAGONAL;
}

}  // namespace

void GridSearch::Start(const FreeCells& cells, glm::ivec2 start, glm::ivec2 goal) {
    cells_ = &cells;
    goal_ = goal;
    open_.clear();
    Reserve(std::size_t(cells.width()) * cells.height());
    // A new number voids the old visits without clearing them. Only when it wraps to 0, the number
    // of untouched entries, are they wiped.
    if (++search_ == 0) {
        std::fill(visits_.begin(), visits_.end(), Visit{});
        search_ = 1;
    }
    const int place = PlaceOf(start);
    visits_[place] = {search_, 0, place};
    open_.push_back({Cost(start, goal), 0, place});
}

bool GridSearch::Continue(int places) {
    while (!open_.empty() && places-- > 0) {
        const Open next = open_.front();
        const glm::ivec2 cell = CellOf(next.place);
        // The goal stays in the queue, which is how Way knows that it was found.
        if (cell == goal_) return true;
        std::pop_heap(open_.begin(), open_.end());
        open_.pop_back();
        const Visit& visit = visits_[next.place];
        // Reach found a cheaper way here after this entry was queued.
        if (next.cost != visit.cost) continue;
        const glm::ivec2 came = glm::sign(cell - CellOf(visit.from));
        if (came.x && came.y) {
            Leave(cell, {came.x, 0});
            Leave(cell, {0, came.y});
            Leave(cell, came);
        } else if (came.x || came.y) {
            // Straight on, and around the ends of walls on both sides.
            Leave(cell, came);
            // Where the cell behind and to the side is free, a way that turned off earlier is no
            // dearer. Going right to (5, 2) with (4, 3) blocked, (5, 3) and (6, 3) must be tried
            // from here.
            for (const glm::ivec2 side : {glm::ivec2(came.y, came.x), -glm::ivec2(came.y, came.x)}) {
                if (cells_->IsFree(cell - came + side)) continue;
                Leave(cell, side);
                Leave(cell, came + side);
            }
        } else {
            for (int y = -1; y <= 1; ++y) {
                for (int x = -1; x <= 1; ++x) {
                    if (x || y) Leave(cell, {x, y});
                }
            }
        }
    }
    return open_.empty();
}

// Follows one direction to the next place where a shortest way may turn.
void GridSearch::Leave(glm::ivec2 cell, glm::ivec2 direction) {
    const glm::ivec2 from = cell;
    if (!direction.x || !direction.y) {
        if (FindTurn(cell, direction)) Reach(cell, from);
        return;
    }
    const glm::ivec2 across(direction.x, 0);
    const glm::ivec2 along(0, direction.y);
    while (cells_->IsFree(cell + across) && cells_->IsFree(cell + along) &&
           cells_->IsFree(cell + direction)) {
        cell += direction;
        // FindTurn moves the cell that it is given, so it gets copies; what is queued is the place
        // on the diagonal.
        glm::ivec2 beside = cell;
        glm::ivec2 above = cell;
        if (cell == goal_ || FindTurn(beside, across) || FindTurn(above, along)) return Reach(cell, from);
    }
}

// Moves the cell to the next turn, or the goal, in a straight direction; false when a wall comes first.
bool GridSearch::FindTurn(glm::ivec2& cell, glm::ivec2 direction) const {
    const glm::ivec2 from = cell;
    const int step = direction.x + direction.y;
    if (direction.x) {
        cell.x = cells_->NextInRow(cell, step);
    } else {
        cell.y = cells_->NextInColumn(cell, step);
    }
    const int way = (cell.x - from.x + cell.y - from.y) * step;
    const int goal = (goal_.x - from.x + goal_.y - from.y) * step;
    // The goal counts only when it lies ahead on this very line and no farther than the run went.
    // Going left from (2, 5) to a goal at (0, 5), goal is 2.
    if (from + direction * goal == goal_ && goal > 0 && goal <= way) {
        cell = goal_;
        return true;
    }
    return cells_->IsFree(cell);
}

void GridSearch::Reach(glm::ivec2 cell, glm::ivec2 from) {
    const int before = PlaceOf(from);
    const int place = PlaceOf(cell);
    const std::uint32_t cost = visits_[before].cost + Cost(from, cell);
    Visit& visit = visits_[place];
    if (visit.search == search_ && visit.cost <= cost) return;
    visit = {search_, cost, before};
    open_.push_back({cost + Cost(cell, goal_), cost, place});
    std::push_heap(open_.begin(), open_.end());
}

std::vector<glm::ivec2> GridSearch::Way() const {
    std::vector<glm::ivec2> way;
    if (open_.empty()) return way;
    glm::ivec2 cell = goal_;
    way.push_back(cell);
    for (;;) {
        // Stretches between places are straight or diagonal, so stepping by sign fills in the
        // cells. The start names itself as from, which ends the walk.
        const glm::ivec2 from = CellOf(visits_[PlaceOf(cell)].from);
        if (from == cell) break;
        while (cell != from) way.push_back(cell += glm::sign(from - cell));
    }
    std::reverse(way.begin(), way.end());
    return way;
}

}  // namespace engine
