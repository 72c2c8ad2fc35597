#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/rect.h"
#include "engine/scene/component.h"

namespace engine {

// A place of a graph that a path can lead through, as it was when somebody asked for it.
struct Node {
    int graph = -1;          // the index of its graph; -1: no node
    int index = -1;          // its place in the graph, valid until the next scan
    glm::ivec3 position{0};  // 1000 a world unit
    std::uint32_t area = 0;  // shared by nodes that ways connect; 0: nobody can walk here

    explicit operator bool() const { return graph >= 0; }

    glm::vec3 point() const { return glm::vec3(position) / 1000.f; }
};

// Where one may cross from one node to the next: anywhere between the two ends, seen in walking direction.
struct Portal {
    glm::vec3 left;
    glm::vec3 right;
};

// One of the graphs in which paths are found. It lies on the object of Paths or below.
class Graph : public Component {
public:
    // Builds all nodes anew.
    virtual void ScanInternal() = 0;
    // Notes that something has changed within a box. A graph that doesn't depend on the world does nothing.
    virtual void UpdateArea(const Rect&) {}
    // Does a small part of what was noted; false when nothing was left to do.
    virtual bool ContinueUpdate() { return false; }
    // Brings the areas up to date now. Otherwise it happens when they are needed.
    virtual void NumberAreas() = 0;

    // The walkable node nearest to a point, of one area or of any (0).
    virtual Node GetNearest(glm::vec2 point, std::uint32_t area = 0) = 0;
    virtual std::optional<Portal> GetPortal(const Node& from, const Node& to) const;
    // Whether something blocks the straight way between two points.
    virtual bool Linecast(glm::vec2 from, glm::vec2 to) const;
    // Where a path that ends in this node ends, when it was to end at a point.
    virtual glm::vec3 GetEnd(const Node& node, glm::vec2 wanted) const;

    // A search runs in parts, and the graph may not change before it is over.
    virtual void StartSearch(const Node& start, const Node& goal) = 0;
    virtual bool ContinueSearch() = 0;       // true when it is over
    virtual std::vector<Node> GetWay() = 0;  // from start to goal; empty when there is none

    // Its place among the graphs of Paths.
    int index() const { return index_; }

private:
    friend class Paths;

    int index_ = -1;
    bool areas_due_ = false;  // to be numbered after the updates

    FIELDS(Graph)
};

}  // namespace engine
