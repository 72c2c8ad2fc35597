#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/rect.h"

// Keeps the three graphs of the world up to date: the coarse grid over all of it, the designer's roads, and
// the fine grid that is laid around each walk of the player.
class AStarTools {
public:
    static constexpr int WORLD_GRAPH_N = 0;
    static constexpr int GD_GRAPH_N = 1;
    static constexpr int PLAYER_GRAPH_N = 2;
    static constexpr int SMALL_ASTAR_NODE_SIZE = 8;
    static constexpr float SMALL_ASTAR_PLAYER_DIAMETER = 3.4f;

    // When play begins. The world's grid starts empty; obstacles enter it as they come into sight.
    static void InitialAstarScan();
    static void Rescan();
    // Lays a grid over the way between two points, with room around it, and scans it.
    static void RefreshGraph(int graph_n, glm::vec2 from, glm::vec2 to);
    static void RefreshPlayerGraph(glm::vec2 from, glm::vec2 to) { RefreshGraph(PLAYER_GRAPH_N, from, to); }

    // Has the grids look again at a box, at the way between two points with a cell around it, or at a square
    // of so many cells.
    static void UpdateAstarBounds(const engine::Rect& bounds);
    static void UpdateAstarBounds(glm::vec2 coord1, glm::vec2 coord2);
    static void RescanTile(glm::vec2 pos, float size);

    // The place of a node in pixels.
    static glm::vec2 ToVector2(glm::ivec3 value) { return glm::vec2(value) / 1000.f; }
};
