#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/shared.h"
#include "engine/paths/graph.h"

namespace engine {

// What a search has found: the nodes, and the points to walk along. The points begin at the start and end at
// the destination, or at the nearest place that can be reached.
struct Path {
    std::vector<Node> nodes;
    std::vector<glm::vec3> points;
    std::string error_text;

    bool error() const { return !error_text.empty(); }
};

// Changes each path that the Seeker on the same object or above finds, while it is enabled. Those with a
// smaller order come first.
class PathModifier : public Component {
public:
    virtual int Order() const = 0;
    virtual void Apply(Path& p) = 0;

    FIELDS(PathModifier)
};

// Asks for paths on behalf of its object, one at a time.
class Seeker : public Component {
public:
    // Looks for a path in the graphs of a mask (bit i: graph i) and reports it in a later step of Paths,
    // never within this call. A search that is still running is forgotten and reports nothing.
    void StartPath(glm::vec2 start, glm::vec2 end, int graph_mask, Callback<Path&> on_complete);
    bool searching() const { return request_->has_value(); }

private:
    friend class Paths;

    struct Request {
        glm::vec2 start;
        glm::vec2 end;
        int graph_mask;
        Callback<Path&> on_complete;
    };

    void Report(Path path);

    Fresh<std::optional<Request>> request_;

    FIELDS(Seeker)
};

}  // namespace engine
