#pragma once

#include <string_view>

#include "engine/graphs/flow_instance.h"
#include "engine/resources/asset.h"

namespace engine {

// A flow graph, read from content/graphs:
//
//     {
//         "start": {"node": "OnStart", "then": "roll"},
//         "roll": {"node": "Dice", "in": {"sides": 20}, "then": "tell"},
//         "tell": {"node": "Say", "in": {"text": "The dice fall.", "number": {"from": "roll.number"}}}
//     }
//
// Each node has a name and its class. "in" gives its inputs a value or connects them, "then" leads its flow
// outputs to other nodes, "fields" sets what the node is stored with. A port is named behind a point,
// "roll.number", and may be left out where a node has only one to offer; control goes to "In" by itself.
class FlowGraph : public Asset {
public:
    // Mistakes are logged with the node and the port. What they concern is left out, all else works.
    static Shared<FlowGraph> Read(std::string_view text, const std::string& file);

    // The graph with nodes of its own for this object.
    FlowInstance::Pointer MakeFor(SceneObject& owner) const { return pattern_->Copy(owner); }

private:
    FlowInstance::Pointer pattern_;
};

}  // namespace engine
