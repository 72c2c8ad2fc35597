#pragma once

#include <string_view>

#include "engine/graphs/behaviour_task.h"
#include "engine/resources/asset.h"

namespace engine {

// A behaviour tree, read from content/trees:
//
//     {"task": "Selector", "children": [
//         {"task": "Sequence", "children": [
//             {"task": "PlayerIsNear", "range": 3},
//             {"task": "Flee", "speed": {"variable": "fear"}}
//         ]},
//         {"task": "Wander"}
//     ]}
class BehaviourTree : public Asset {
public:
    // Mistakes are logged with their place. A task that can't be read is left out.
    static Shared<BehaviourTree> Read(std::string_view text, const std::string& file);

    // The tree with tasks of its own for this owner.
    std::unique_ptr<BehaviourTask> MakeFor(GraphOwner& owner) const;

private:
    std::unique_ptr<BehaviourTask> root_;
};

}  // namespace engine
