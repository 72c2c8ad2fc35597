/*
 * Finds navigation graphs by index in Paths and has them scanned, moved or partly updated. GridAt
 * is the lookup for code that needs a grid: it gives null for an index out of range, an empty slot
 * or another kind of graph. RefreshGraph changes the layout of one grid and then scans that graph
 * alone, while the bounds calls keep the layout and pass a box on to the world's and the player's
 * graphs.
 */
#include "characters/paths/astar_tools.h"

#include <glm/common.hpp>

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/paths/grid_graph.h"
#include "engine/paths/paths.h"
#include "game/vorn_consts.h"

namespace {

using engine::GridGraph;
using engine::Paths;

constexpr float PLAYER_GRAPH_MARGIN = 25;  // nodes, both sides together

int GraphCount() { return Paths::me ? static_cast<int>(Paths::me->graphs().size()) : 0; }

GridGraph* GridAt(int index) {
    if (index < 0 || index >= GraphCount()) return nullptr;
    const engine::Ref<engine::Graph>& graph = Paths::me->graphs()[index];
    return graph ? graph->As<GridGraph>() : nullptr;
}

engine::Rect Around(glm::vec2 center, glm::vec2 size) { return {center - size / 2.f, center + size / 2.f}; }

}  // namespace

void AStarTools::InitialAstarScan() {
    GridGraph* world = GridAt(WORLD_GRAPH_N);
    if (!world) return engine::LogError("The first graph is no grid graph, total graphs = ", GraphCount());
    // Off for the scans alone, so that obstacles block no node yet; it must be on again before
    // later updates, or these would find none either.
    world->collision_testing = false;
    for (int i = 0; i < GraphCount(); ++i) Paths::me->Scan(i);
    world->collision_testing = true;
}

void AStarTools::Rescan() { Paths::me->Scan(); }

void AStarTools::RefreshGraph(int graph_n, glm::vec2 from, glm::vec2 to) {
    // A negative number passes this check and is caught by GridAt below.
    if (graph_n >= GraphCount()) {
        return engine::LogWarning("Can't refresh graph #", graph_n,
                                  " because current graphs length = ", GraphCount());
    }
    GridGraph* grid = GridAt(graph_n);
    if (!grid) return engine::LogWarning("Can't refresh graph #", graph_n, " because it is no grid graph");

    // Nodes come in pairs, so that they lie on the same spots of the world for every walk.
    constexpr float PAIR = 2 * SMALL_ASTAR_NODE_SIZE;
    // For a walk from (0, 0) to (160, 0) a pair is 16 wide: the middle is 5 pairs, so the center
    // lies at x = 80. The width is ceil((160 + 200) / 16) = 23 pairs or 46 nodes, the depth
    // ceil(200 / 16) = 13 pairs or 26 nodes.
    const glm::vec2 middle = (from + to) / 2.f / PAIR;
    const glm::vec2 pairs =
        glm::ceil((glm::abs(from - to) + PLAYER_GRAPH_MARGIN * SMALL_ASTAR_NODE_SIZE) / PAIR);
    grid->center = glm::vec3(engine::RoundEven(middle.x), engine::RoundEven(middle.y), 0) * PAIR;
    grid->width = engine::ToInt(2 * pairs.x);
    grid->depth = engine::ToInt(2 * pairs.y);
    grid->node_size = SMALL_ASTAR_NODE_SIZE;
    grid->diameter = SMALL_ASTAR_PLAYER_DIAMETER;
    Paths::me->Scan(graph_n);
}

void AStarTools::UpdateAstarBounds(const engine::Rect& bounds) {
    if (!Paths::me) return;
    for (const int graph : {WORLD_GRAPH_N, PLAYER_GRAPH_N}) Paths::me->UpdateArea(bounds, graph);
}

void AStarTools::UpdateAstarBounds(glm::vec2 coord1, glm::vec2 coord2) {
    // Two cells more in size make one on each side, so even a way along an axis gives a box with
    // an area.
    UpdateAstarBounds(
        Around((coord1 + coord2) / 2.f, glm::abs(coord1 - coord2) + 2.f * VornConsts::GRID_SIZE_VECTOR2));
}

void AStarTools::RescanTile(glm::vec2 pos, float size) {
    UpdateAstarBounds(Around(pos, size * VornConsts::GRID_SIZE_VECTOR2));
}
