/*
 * Builds flow graphs, passes control from node to node and frees a graph when nobody needs it. Add
 * copies a node and has it register its ports; Copy repeats nodes and links in the same order for
 * an owner. Control enters through Start, SendEvent, Proceed or an output called from outside, and
 * travels as nested calls through FlowOutput::Run. Port handles and Busy count in held_, and a
 * graph that its Pointer has let go is deleted once only its nodes' own handles remain.
 */
#include "engine/graphs/flow_instance.h"

#include <algorithm>
#include <cstdlib>

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/core/per_run.h"
#include "engine/core/time.h"

namespace engine {
namespace {

// Nodes call each other. A graph that goes in a circle without ever waiting is stopped before the stack ends;
// a thread of a phone has one megabyte.
constexpr std::ptrdiff_t STACK_FOR_FLOWS = 512 * 1024;
// Frame address of the outermost FlowOutput::Run now on the stack, nullptr while there is none.
const char* first_call = nullptr;

PerRun<bool> enabled([] { return true; });

// The output is a handle, so an entry keeps its graph from being deleted until Proceed erases it.
struct Waiting {
    FlowOutput output;
    float left;
    std::int64_t since;
    bool over = false;
};
PerRun<std::vector<Waiting>> waiting;

}  // namespace

TYPE(FlowNode);

FlowNode::Keys FlowNode::keys() const {
    const auto of = [](const auto& ports) {
        std::vector<std::string> keys;
        for (const auto& port : ports) keys.push_back(port->key);
        return keys;
    };
    return {of(inputs_), of(outputs_), of(flow_inputs_), of(flow_outputs_)};
}

// ---- The nodes and their life ----

FlowInstance::Pointer FlowInstance::Make(std::string name) {
    return Pointer(new FlowInstance(std::move(name)));
}

FlowInstance::Pointer FlowInstance::Copy(SceneObject& owner) const {
    Pointer copy = Make(name_);
    copy->owner_ = &owner;
    for (const auto& node : nodes_) {
        const FlowNode& added = copy->Add(*node, *node->type_, node->name_);
        // Goes by place, so the copy must register its inputs as the original did. Stored values
        // replace presets.
        for (std::size_t i = 0; i < node->inputs_.size(); ++i)
            added.inputs_[i]->TakeStored(*node->inputs_[i]);
    }
    for (const Link& link : flow_links_) copy->ConnectFlow(link);
    for (const Link& link : value_links_) copy->ConnectValue(link);
    return copy;
}

FlowNode& FlowInstance::Add(const FlowNode& original, const RecordType& type, std::string name) {
    void* made = type.copy(dynamic_cast<const void*>(&original));
    FlowNode& node = *nodes_.emplace_back(static_cast<FlowNode*>(type.As(made, FlowNode::Type())));
    node.name_ = std::move(name);
    node.type_ = &type;
    // Must be set before RegisterPorts, whose handles count themselves in the graph's held_.
    node.graph_ = this;
    // What RegisterPorts adds to held_ for good sits in the node's own functions. With held_ 5 and
    // inside_ 4, outside is 1; three kept handles then make held_ 8 and inside_ 7.
    const int outside = held_ - inside_;
    node.RegisterPorts();
    inside_ = held_ - outside;
    return node;
}

void FlowInstance::ConnectFlow(const Link& link) {
    nodes_[link.from]->flow_outputs_[link.output]->target = nodes_[link.to]->flow_inputs_[link.input].get();
    flow_links_.push_back(link);
}

bool FlowInstance::ConnectValue(const Link& link) {
    if (!nodes_[link.to]->inputs_[link.input]->Connect(*nodes_[link.from]->outputs_[link.output]))
        return false;
    value_links_.push_back(link);
    return true;
}

void FlowInstance::Leave::operator()(FlowInstance* graph) const {
    graph->Stop();
    graph->left_ = true;
    graph->DeleteIfLeft();
}

// The functions of the nodes hold ports, so they go first.
FlowInstance::~FlowInstance() {
    // Each dropped handle calls DeleteIfLeft, but held_ has then fallen below inside_, so the
    // graph is not deleted twice.
    for (const auto& node : nodes_) {
        node->started_ = nullptr;
        node->event_ = nullptr;
        for (const auto& port : node->flow_inputs_) port->handler = nullptr;
        for (const auto& port : node->outputs_) port->Forget();
    }
}

void FlowInstance::DeleteIfLeft() {
    if (left_ && held_ == inside_) delete this;
}

void HoldGraph(const FlowNode& node) { ++node.graph_->held_; }

void DropGraph(const FlowNode& node) {
    --node.graph_->held_;
    // May delete the graph and the node with it, so nothing may touch either afterwards.
    node.graph_->DeleteIfLeft();
}

SceneObject* OwnerOf(const FlowNode& node) { return node.graph_->owner(); }

Function<bool()> FlowNode::WhileGraphGoesOn() const { return {graph_, &FlowInstance::GoesOn}; }

// ---- Running ----

// Keeps a graph while its nodes run, whatever they do to it.
struct FlowInstance::Busy {
    FlowInstance& graph;

    explicit Busy(FlowInstance& graph) : graph(graph) { ++graph.held_; }
    ~Busy() {
        --graph.held_;
        graph.DeleteIfLeft();
    }
};

void FlowInstance::Start() {
    const bool resumed = state_ != GraphState::Stopped;
    // Set before the nodes are called, since FlowOutput::Run passes nothing on in another state.
    state_ = GraphState::Running;
    if (resumed) return;
    const Busy busy(*this);
    for (const auto& node : nodes_) node->Call([&] { node->started_(); });
}

void FlowInstance::Pause() {
    if (state_ == GraphState::Running) state_ = GraphState::Paused;
}

void FlowInstance::Stop() {
    state_ = GraphState::Stopped;
    for (Waiting& next : *waiting) {
        // Only marked, not erased, since Proceed may be walking the list when a node stops its
        // graph.
        if (&next.output.graph() == this) next.over = true;
    }
}

bool FlowInstance::GoesOn() const {
    return state_ != GraphState::Stopped &&
           (held_ > inside_ ||
            std::ranges::any_of(nodes_, [](const auto& node) { return static_cast<bool>(node->event_); }));
}

void FlowInstance::SendEvent(const std::string& event) {
    const Busy busy(*this);
    for (const auto& node : nodes_) node->Call([&] { node->event_(event); });
}

template <class F>
void FlowNode::Call(F&& function) const {
    try {
        function();
    } catch (...) {
        LogFailure(Join(graph_->name(), ", node ", name_));
    }
}

FlowInstance& FlowOutput::graph() const { return *port_->node->graph_; }

void FlowOutput::Run() const {
    const FlowInPort* target = port_->target;
    if (!target || graph().state() != GraphState::Running || !*enabled) return;

    const char* here = static_cast<const char*>(__builtin_frame_address(0));
    const char* outermost = std::exchange(first_call, first_call ? first_call : here);
    // Compares the bytes between this frame and the outermost one, whichever way the stack grows:
    // 600 KB apart is over the limit of 512 KB.
    if (std::abs(first_call - here) > STACK_FOR_FLOWS) {
        LogError(graph().name(), ", node ", port_->node->name(),
                 ": the graph goes in a circle without a wait");
    } else {
        const FlowInstance::Busy busy(graph());
        target->node->Call([&] { target->handler(); });
    }
    // Back to nullptr for the outermost call. The graph may have gone with Busy, so it is not used
    // here.
    first_call = outermost;
}

// ---- What all graphs share ----

bool Flows::enabled() { return *engine::enabled; }
void Flows::SetEnabled(bool on) { engine::enabled = on; }

void Flows::After(float seconds, FlowOutput output) {
    if (output.graph().state() == GraphState::Stopped) return;
    waiting->push_back({std::move(output), seconds, Time::frame()});
}

void Flows::Proceed() {
    // Outputs may begin new waits, which come at the end of the list.
    const std::size_t count = waiting->size();
    for (std::size_t i = 0; i < count; ++i) {
        Waiting& next = (*waiting)[i];
        if (next.over || next.since == Time::frame()) continue;
        if (next.output.graph().state() != GraphState::Running || !*engine::enabled) continue;
        next.left -= Time::delta();
        // A wait of 0.05 with frames of 0.02 leaves 0.03, 0.01, then -0.01, and fires in the third
        // frame.
        if (next.left > 0) continue;
        next.over = true;
        // Copied because a new wait may move the entries of the list and leave next dangling.
        const FlowOutput output = next.output;
        output();
    }
    std::erase_if(*waiting, [](const Waiting& next) { return next.over; });
}

}  // namespace engine
