/*
 * Makes the object's own copy of the shared graph at the first start and passes later calls on to
 * it.
 */
#include "engine/graphs/flow_script_controller.h"

namespace engine {

TYPE(FlowScriptController, GraphOwner);

void FlowScriptController::SetGraph(Shared<FlowGraph> graph) {
    graph_ = std::move(graph);
    // Leave stops the old graph here, but it is freed only once no port is held outside.
    running_->reset();
}

GraphState FlowScriptController::state() const {
    return *running_ ? (*running_)->state() : GraphState::Stopped;
}

void FlowScriptController::StartGraph() {
    if (!graph_) return;
    if (!*running_) *running_ = graph_->MakeFor(object());
    (*running_)->Start();
}

void FlowScriptController::PauseGraph() {
    if (*running_) (*running_)->Pause();
}

void FlowScriptController::StopGraph() {
    if (*running_) (*running_)->Stop();
}

void FlowScriptController::SendEvent(const std::string& event) {
    if (*running_) (*running_)->SendEvent(event);
}

}  // namespace engine
