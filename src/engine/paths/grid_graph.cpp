/*
 * Lays a grid of nodes over the world, keeps which of them colliders leave free, and runs searches
 * over them. A scan fixes spacing_, first_ and cells_, and places are reckoned from those, so a
 * new center or width counts only from the next scan. UpdateArea merely notes blocks,
 * ContinueUpdate tests one of them a call, and a changed cell clears numbered_, after which
 * GetNearest numbers the areas anew.
 */
#include "engine/paths/grid_graph.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/physics/cell_grid.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"

namespace engine {
namespace {

constexpr int TILE = 64;            // nodes along the side of a block that is tested at once
// A million units are 1e9 thousandths, which an int still holds.
constexpr double FARTHEST = 1e6;    // world units; nodes have their places in whole numbers
constexpr int PLACES_AT_ONCE = 16;  // how far a search goes before somebody looks at the clock

}  // namespace

TYPE(GridGraph, Graph);

void GridGraph::ScanInternal() {
    const double farthest = std::max(width, depth) * double{node_size} + glm::length(center);
    // The comparisons are negated so that a size or centre that is not a number fails too.
    if (width < 0 || depth < 0 || !(node_size > 0) || !(farthest < FARTHEST)) {
        LogError("Grid graph ", object().name(), " can't have ", width, " x ", depth, " nodes of size ",
                 node_size, " around ", center.x, ", ", center.y);
        width = depth = 0;
        node_size = 1;
    }
    // The diameter counts in nodes, so it halves as node_size doubles and the room in world units
    // stays. 3000 x 1000 nodes of size 1 become 1500 x 500 of size 2.
    while (std::int64_t{width} * depth > MAX_NODES) {
        width = width / 2 + width % 2;
        depth = depth / 2 + depth % 2;
        node_size *= 2;
        diameter /= 2;
    }
    const glm::ivec2 size(width, depth);
    cells_ = FreeCells(width, depth);
    search_->Reserve(std::size_t(width) * depth);
    spacing_ = std::max(RoundToInt(node_size * 1000.0), 1);
    // Half of width - 1 steps left of the centre: 4 nodes 1000 apart around 0 lie at -1500, -500,
    // 500 and 1500.
    first_ = {RoundToInt(center.x * 1000.0 - (width - 1) * 0.5 * spacing_),
              RoundToInt(center.y * 1000.0 - (depth - 1) * 0.5 * spacing_), RoundToInt(center.z * 1000.0)};
    numbered_ = false;
    const glm::ivec2 tiles = (size + TILE - 1) / TILE;
    noted_.assign(std::size_t(tiles.x) * tiles.y, {});
    if (!noted_.empty()) Test({glm::ivec2(0), size});
}

void GridGraph::UpdateArea(const Rect& box) {
    // All nodes for which something in the box can be too near.
    const Rect reach = box.Grown(diameter * spacing() / 2);
    const glm::vec2 size(cells_.width(), cells_.height());
    // A node's middle lies at its number plus a half. A reach from 1.2 to 3.7 gives 1 and 4, so
    // nodes 1 to 3 with middles at 1.5, 2.5 and 3.5. Clamping first keeps a huge box from
    // overflowing the ints.
    const glm::vec2 from = glm::clamp(glm::ceil(ToCells(reach.min) - 0.5f), glm::vec2(0), size);
    const glm::vec2 to = glm::clamp(glm::floor(ToCells(reach.max) + 0.5f), glm::vec2(0), size);
    if (!(from.x < to.x && from.y < to.y)) return;
    const glm::ivec2 first(from), end(to);
    const int across = (cells_.width() + TILE - 1) / TILE;
    for (int y = first.y / TILE; y * TILE < end.y; ++y) {
        for (int x = first.x / TILE; x * TILE < end.x; ++x) {
            const glm::ivec2 tile(x * TILE, y * TILE);
            const Block part{glm::max(first, tile), glm::min(end, tile + TILE)};
            Block& noted = noted_[std::size_t(y) * across + x];
            // The block grows to hold both parts and the nodes between them, but stays inside its
            // tile.
            noted = noted.empty() ? part
                                  : Block{glm::min(noted.first, part.first), glm::max(noted.end, part.end)};
        }
    }
}

bool GridGraph::ContinueUpdate() {
    const auto noted =
        std::find_if(noted_.begin(), noted_.end(), [](const Block& block) { return !block.empty(); });
    if (noted == noted_.end()) return false;
    Test(std::exchange(*noted, {}));
    return true;
}

void GridGraph::Test(const Block& block) {
    const glm::ivec2 size = block.end - block.first;
    const glm::vec2 middle = NodeAt(block.first, 0).point();
    CellGrid covered(middle, size.x, size.y, spacing(), diameter * spacing());
    if (collision_testing) {
        for (const Collider* collider : Physics::Find(Shape::Box(covered.bounds()), mask)) {
            if (!collider->trigger()) covered.Cover(collider->shape());
        }
    }
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x) {
            const glm::ivec2 cell = block.first + glm::ivec2(x, y);
            const bool free = !covered.covered(x, y);
            // Cells that stay the same leave numbered_ alone, so an update that changes nothing
            // costs no new numbering.
            if (free == cells_.IsFree(cell)) continue;
            cells_.Set(cell, free);
            numbered_ = false;
        }
    }
}

void GridGraph::NumberAreas() {
    if (!numbered_) areas_.Number(cells_);
    numbered_ = true;
}

Node GridGraph::GetNearest(glm::vec2 point, std::uint32_t area) {
    NumberAreas();
    const std::optional<glm::ivec2> cell = areas_.Nearest(ToCells(point), area);
    return cell ? NodeAt(*cell, areas_.At(*cell)) : Node{};
}

std::optional<Portal> GridGraph::GetPortal(const Node& from, const Node& to) const {
    const glm::vec3 step = to.point() - from.point();
    const glm::vec3 middle = from.point() + step / 2.f;
    // Half the step, turned left. From (0, 0) to (1, 0) the portal runs from (0.5, 0.5) to (0.5,
    // -0.5); from (0, 0) to (1, 1), it runs from (0, 1) to (1, 0).
    const glm::vec3 left = glm::vec3(-step.y, step.x, 0) / 2.f;
    return Portal{middle + left, middle - left};
}

bool GridGraph::Linecast(glm::vec2 from, glm::vec2 to) const {
    return !cells_.IsLineFree(ToCells(from), ToCells(to));
}

glm::vec3 GridGraph::GetEnd(const Node& node, glm::vec2 wanted) const {
    const glm::vec3 middle = node.point();
    const glm::vec2 away = glm::abs(wanted - glm::vec2(middle));
    // Inside the node's square the path ends at the wanted point itself, outside it at the node's
    // middle.
    return std::max(away.x, away.y) <= spacing() / 2 ? glm::vec3(wanted, middle.z) : middle;
}

void GridGraph::StartSearch(const Node& start, const Node& goal) {
    search_->Start(cells_, CellOf(start), CellOf(goal));
}

bool GridGraph::ContinueSearch() { return search_->Continue(PLACES_AT_ONCE); }

std::vector<Node> GridGraph::GetWay() {
    const std::vector<glm::ivec2> cells = search_->Way();
    const std::uint32_t area = cells.empty() ? 0 : areas_.At(cells[0]);
    std::vector<Node> way;
    way.reserve(cells.size());
    for (const glm::ivec2 cell : cells) way.push_back(NodeAt(cell, area));
    return way;
}

// CellOf undoes the index: in a grid 10 wide, cell (3, 2) has index 23.
Node GridGraph::NodeAt(glm::ivec2 cell, std::uint32_t area) const {
    return {.graph = index(),
            .index = cell.y * cells_.width() + cell.x,
            .position = first_ + glm::ivec3(cell * spacing_, 0),
            .area = area};
}

}  // namespace engine
