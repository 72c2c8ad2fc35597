#pragma once

#include "engine/core/shared.h"
#include "engine/paths/graph.h"

namespace engine {

// A node that somebody placed, with one-way links to others. Classes derived from it say what it stands for.
class PointNode : public Tracked {
public:
    virtual ~PointNode() = default;

    // Links this node to another one. A second link to the same node changes the cost of the first.
    void Connect(const Ref<PointNode>& to, std::uint32_t cost);

    const glm::ivec3& position() const { return position_; }  // 1000 a world unit
    // Shared by nodes that links join, in whatever direction; 0 before the scan is over.
    std::uint32_t area() const { return area_; }

private:
    friend class PointGraph;

    struct Link {
        Ref<PointNode> to;
        std::uint32_t cost;
    };

    std::vector<Link> links_;
    glm::ivec3 position_{0};
    std::uint32_t area_ = 0;
    int index_ = -1;  // in its graph
};

// A graph of placed nodes, in which obstacles don't matter. A derived class builds it in ScanInternal: it
// clears the graph and adds a node for each thing that it finds in the world.
class PointGraph : public Graph {
public:
    void Clear();
    void AddNode(Shared<PointNode> node, const glm::ivec3& position);
    int node_count() const { return static_cast<int>(nodes_.size()); }

    void NumberAreas() override;
    Node GetNearest(glm::vec2 point, std::uint32_t area) override;

    void StartSearch(const Node& start, const Node& goal) override;
    bool ContinueSearch() override { return true; }
    std::vector<Node> GetWay() override { return way_; }

private:
    Node NodeAt(int index) const;

    std::vector<Shared<PointNode>> nodes_;
    std::vector<Node> way_;

    FIELDS(PointGraph)
};

}  // namespace engine
