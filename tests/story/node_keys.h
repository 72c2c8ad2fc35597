#pragma once

#include <string>

#include "engine/graphs/flow_graph.h"

// Makes a node of this kind by its name, and answers the keys of its ports.
inline engine::FlowNode::Keys KeysOf(const std::string& kind) {
    const auto graph = engine::FlowGraph::Read(R"({"it": {"node": ")" + kind + R"("}})", kind);
    engine::SceneObject& owner = engine::SceneObject::Create(kind);
    return graph->MakeFor(owner)->nodes().at(0)->keys();
}
