#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graphs/flow_node.h"
#include "engine/graphs/graph_owner.h"

namespace engine {

// A flow graph with nodes of its own, as one owner runs it. It stays for as long as anybody outside holds one
// of its ports: so a node may end its own script, and a callback that comes too late still finds its values.
class FlowInstance : public Tracked {
public:
    struct Leave {
        void operator()(FlowInstance* graph) const;
    };
    using Pointer = std::unique_ptr<FlowInstance, Leave>;

    static Pointer Make(std::string name);
    // The same graph, fresh, for this owner.
    Pointer Copy(SceneObject& owner) const;

    // Adds a copy of a node, as yet without ports, and has it register them.
    FlowNode& Add(const FlowNode& node, const RecordType& type, std::string name);
    // Leads from a port of one node to one of another, each by its place in its list.
    struct Link {
        std::size_t from, output, to, input;
    };
    void ConnectFlow(const Link& link);
    bool ConnectValue(const Link& link);  // false when the types don't fit

    // Stopping ends what waits in the graph, pausing holds it. A graph that was stopped can start again.
    void Start();
    void Pause();
    void Stop();
    void SendEvent(const std::string& event);
    GraphState state() const { return state_; }
    // Whether anything can still happen in it: it hears events, waits, or somebody is to call it back.
    bool GoesOn() const;

    const std::string& name() const { return name_; }
    SceneObject* owner() const { return owner_.get(); }
    const std::vector<std::unique_ptr<FlowNode>>& nodes() const { return nodes_; }

private:
    friend class FlowOutput;
    friend void HoldGraph(const FlowNode& node);
    friend void DropGraph(const FlowNode& node);

    struct Busy;

    explicit FlowInstance(std::string name) : name_(std::move(name)) {}
    ~FlowInstance();
    void DeleteIfLeft();

    std::string name_;
    Ref<SceneObject> owner_;
    GraphState state_ = GraphState::Stopped;
    int held_ = 0;    // handles of ports, wherever they are
    int inside_ = 0;  // those of the nodes themselves
    bool left_ = false;
    std::vector<std::unique_ptr<FlowNode>> nodes_;
    std::vector<Link> flow_links_, value_links_;
};

// What all flow graphs have in common.
class Flows {
public:
    // While this is off, no control passes from node to node, in any graph.
    static bool enabled();
    static void SetEnabled(bool enabled);

    // Calls the output after this many scaled seconds, one frame later at the earliest. The time stands still
    // while the graph is paused; when it stops, nothing comes any more.
    static void After(float seconds, FlowOutput output);

    // For the frame: goes on where the time is up.
    static void Proceed();
};

}  // namespace engine
