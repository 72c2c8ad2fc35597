#pragma once

#include "engine/graphs/flow_graph.h"
#include "engine/graphs/graph_owner.h"

namespace engine {

// Runs a flow graph for its object, with nodes that nobody else uses.
class FlowScriptController final : public GraphOwner {
public:
    const Shared<FlowGraph>& graph() const { return graph_; }
    // Takes another graph, or none, and ends the present one. The new one waits for StartGraph, or for the
    // start of this component.
    void SetGraph(Shared<FlowGraph> graph);

    GraphState state() const override;
    void StartGraph() override;
    void PauseGraph() override;
    void StopGraph() override;
    void SendEvent(const std::string& event) override;
    void OnDestroy() override { SetGraph(nullptr); }

private:
    Shared<FlowGraph> graph_;
    Fresh<FlowInstance::Pointer> running_;  // once it has been started

    FIELDS(FlowScriptController, graph_)
};

}  // namespace engine
