/*
 * Keeps a graph of placed nodes with one-way links, and finds the cheapest way in it with
 * Dijkstra's algorithm. A node's index_ is its place in nodes_, and Clear sets it to -1, so links
 * to nodes that were cleared away are passed over. NumberAreas has to run after nodes and links
 * are in place, or the area numbers don't fit them. StartSearch does the whole search and leaves
 * the result in way_.
 */
#include "engine/paths/point_graph.h"

#include <algorithm>
#include <cfloat>
#include <glm/geometric.hpp>
#include <limits>
#include <queue>

#include "engine/paths/groups.h"

namespace engine {

TYPE(PointGraph, Graph);

void PointNode::Connect(const Ref<PointNode>& to, std::uint32_t cost) {
    const auto known =
        std::find_if(links_.begin(), links_.end(), [&](const Link& link) { return link.to == to; });
    if (known == links_.end()) {
        links_.push_back({to, cost});
    } else {
        known->cost = cost;
    }
}

void PointGraph::Clear() {
    for (const Shared<PointNode>& node : nodes_) node->index_ = -1;
    nodes_.clear();
}

void PointGraph::AddNode(Shared<PointNode> node, const glm::ivec3& position) {
    node->position_ = position;
    node->index_ = node_count();
    nodes_.push_back(std::move(node));
}

void PointGraph::NumberAreas() {
    Groups areas;
    for (int i = 0; i < node_count(); ++i) areas.Add();
    for (const Shared<PointNode>& node : nodes_) {
        for (const PointNode::Link& link : node->links_) {
            // Direction is ignored: with links 0 to 1 and 2 to 1 all three share an area, though
            // no way leads from 0 to 2.
            if (link.to && link.to->index_ >= 0) areas.Join(node->index_, link.to->index_);
        }
    }
    areas.Number();
    for (const Shared<PointNode>& node : nodes_) node->area_ = areas[node->index_];
}

Node PointGraph::GetNearest(glm::vec2 point, std::uint32_t area) {
    int nearest = -1;
    float least = FLT_MAX;
    for (const Shared<PointNode>& node : nodes_) {
        // Area numbers begin at 1, so 0 stands for any area.
        if (area && node->area_ != area) continue;
        const float distance = glm::distance(glm::vec2(node->position_) / 1000.f, point);
        if (!(distance < least)) continue;
        least = distance;
        nearest = node->index_;
    }
    return nearest < 0 ? Node{} : NodeAt(nearest);
}

// Some hundred nodes are searched at once. Costs are free, so no distance tells which way is the shorter one.
void PointGraph::StartSearch(const Node& start, const Node& goal) {
    struct Visit {
        std::uint64_t cost = std::numeric_limits<std::uint64_t>::max();
        int from = -1;
    };
    using Open = std::pair<std::uint64_t, int>;
    std::vector<Visit> visits(nodes_.size());
    std::priority_queue<Open, std::vector<Open>, std::greater<>> open;
    visits.at(start.index).cost = 0;
    open.emplace(0, start.index);
    // Once the goal is the cheapest entry, nothing can reach it for less. With 0 to 1 for 10, 0 to
    // 2 for 3 and 2 to 1 for 4, node 1 is queued at 10 and then at 7, and the way is 0, 2, 1.
    while (!open.empty() && open.top().second != goal.index) {
        const auto [cost, index] = open.top();
        open.pop();
        if (cost != visits[index].cost) continue;
        for (const PointNode::Link& link : nodes_[index]->links_) {
            if (!link.to || link.to->index_ < 0) continue;
            Visit& visit = visits[link.to->index_];
            if (cost + link.cost >= visit.cost) continue;
            visit = {cost + link.cost, index};
            open.emplace(visit.cost, link.to->index_);
        }
    }
    // Cleared before the check, so a failed search leaves no older way behind.
    way_.clear();
    if (open.empty()) return;
    // The start keeps -1 as its from, which ends the walk.
    for (int index = goal.index; index >= 0; index = visits[index].from) way_.push_back(NodeAt(index));
    std::reverse(way_.begin(), way_.end());
}

Node PointGraph::NodeAt(int index) const {
    const PointNode& node = *nodes_[index];
    return {.graph = this->index(), .index = index, .position = node.position(), .area = node.area()};
}

}  // namespace engine
