#pragma once

#include "engine/core/shared.h"
#include "engine/paths/cell_areas.h"
#include "engine/paths/free_cells.h"
#include "engine/paths/graph.h"
#include "engine/paths/grid_search.h"

namespace engine {

// Square nodes side by side, from each of which one walks to its eight neighbours. What stands in the world
// blocks the nodes that it comes near to.
class GridGraph : public Graph {
public:
    // The most nodes that a grid has. Where more are asked for, each becomes larger.
    static constexpr int MAX_NODES = 1 << 20;

    // What the next scan goes by.
    glm::vec3 center{0};
    int width = 0;  // nodes from left to right
    int depth = 0;  // nodes from bottom to top
    float node_size = 1;
    float diameter = 1;             // how much room a walker needs around a node, in nodes
    bool collision_testing = true;  // off: all nodes are free
    int mask = 1;                   // the layers that block

    void ScanInternal() override;
    void UpdateArea(const Rect& box) override;
    bool ContinueUpdate() override;
    void NumberAreas() override;

    Node GetNearest(glm::vec2 point, std::uint32_t area) override;
    std::optional<Portal> GetPortal(const Node& from, const Node& to) const override;
    bool Linecast(glm::vec2 from, glm::vec2 to) const override;
    glm::vec3 GetEnd(const Node& node, glm::vec2 wanted) const override;

    void StartSearch(const Node& start, const Node& goal) override;
    bool ContinueSearch() override;
    std::vector<Node> GetWay() override;

private:
    // Nodes from the first up to, and without, the end.
    struct Block {
        glm::ivec2 first{0};
        glm::ivec2 end{0};
        bool empty() const { return first == end; }
    };

    void Test(const Block& block);
    float spacing() const { return static_cast<float>(spacing_) / 1000; }
    // In nodes from the lower left corner of the grid.
    glm::vec2 ToCells(glm::vec2 point) const {
        return (point - glm::vec2(first_) / 1000.f) / spacing() + 0.5f;
    }
    glm::ivec2 CellOf(const Node& node) const {
        return {node.index % cells_.width(), node.index / cells_.width()};
    }
    Node NodeAt(glm::ivec2 cell, std::uint32_t area) const;

    FreeCells cells_;
    CellAreas areas_;
    bool numbered_ = false;  // the areas fit the cells
    // Of the grid as it was scanned, 1000 a world unit:
    glm::ivec3 first_{0};       // where the lower left node lies
    int spacing_ = 1000;        // from one node to the next
    std::vector<Block> noted_;  // nodes to test again, one block for each tile of the grid
    Fresh<GridSearch> search_;

    FIELDS(GridGraph, center, width, depth, node_size, diameter, collision_testing, mask)
};

}  // namespace engine
