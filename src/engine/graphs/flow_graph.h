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
// docs/motion.md tells what may stand there.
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
