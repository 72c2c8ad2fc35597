/*
 * Builds a flow graph from JSON: named nodes, the values and wires that go into them, and the
 * nodes they lead to. FlowGraph::Read makes an empty instance as the pattern, and the reader fills
 * it in three passes: nodes, connections, relays. Nodes and ports are handled by their position in
 * the lists of the instance, with NONE for what was not found. A mistake inside the graph is
 * reported with its place and reading goes on, so the graph keeps what could be used.
 */
#include "engine/graphs/flow_graph.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/core/json_reader.h"
#include "engine/core/text.h"
#include "engine/graphs/relay.h"
#include "engine/resources/resources.h"

namespace engine {

class FlowGraphReader : public JsonReader {
public:
    // Keeps a reference, so the instance has to outlive the reader.
    FlowGraphReader(const std::string& file, FlowInstance& graph) : JsonReader(file), graph_(graph) {}

    void ReadGraph(const Json& nodes) {
        if (!nodes.is_object()) return Report("", "named nodes are expected");
        for (const auto& [name, node] : nodes.items()) AddNode(name, node);
        // What can be connected is known when all nodes are there.
        for (const auto& [name, node] : nodes.items()) {
            const std::size_t index = FindNode(name);
            // AddNode has refused this node and reported why, so its connections are passed over.
            if (index == NONE) continue;
            if (node.contains("in")) ReadInputs(index, node["in"], name + "/in");
            if (node.contains("then")) ReadOutputs(index, node["then"], name + "/then");
        }
        // Comes last, so that the search for circles in ConnectValue sees the wires from the JSON
        // too.
        ConnectRelays();
    }

private:
    static constexpr std::size_t NONE = std::string::npos;

    FlowNode& Node(std::size_t index) const { return *graph_.nodes()[index]; }
    std::size_t FindNode(std::string_view name) const {
        for (std::size_t i = 0; i < graph_.nodes().size(); ++i) {
            if (Node(i).name() == name) return i;
        }
        return NONE;
    }

    void AddNode(const std::string& name, const Json& json) {
        if (!json.is_object() || !json.contains("node") || !json["node"].is_string()) {
            return Report(name, "a node needs the name of its class as \"node\"");
        }
        // An unknown part is reported, but does not keep the node out of the graph.
        for (const auto& [part, value] : json.items()) {
            if (part != "node" && part != "in" && part != "then" && part != "fields") {
                Report(name, Join("a node has no \"", part, "\", only node, in, then and fields"));
            }
        }
        const auto& kind = json["node"].get_ref<const std::string&>();
        const RecordType* type = RecordType::Find(kind);
        if (!type || !type->create || !type->copy || !type->Is(FlowNode::Type())) {
            return Report(name, Join("there is no node ", kind));
        }
        void* made = type->create();
        const std::unique_ptr<FlowNode> node(static_cast<FlowNode*>(type->As(made, FlowNode::Type())));
        // Filled in before Add, because this node is destroyed at the end of the function. As
        // `made` is the start of the whole object, it is what the record reader gets, not the
        // FlowNode pointer.
        if (json.contains("fields")) ReadRecord(json["fields"], made, *type, name + "/fields");
        graph_.Add(*node, *type, name);
    }

    void ReadInputs(std::size_t node, const Json& inputs, const std::string& place) {
        if (!inputs.is_object()) return Report(place, "named inputs are expected");
        for (const auto& [key, value] : inputs.items()) {
            const std::string input_place = place + "/" + key;
            const std::size_t input = FindPort(Node(node).inputs_, key, "", input_place);
            if (input == NONE) continue;
            ValueInPort& port = *Node(node).inputs_[input];
            // An object is a connection if "from" is its one entry: {"from": "door"} is a wire,
            // but {"from": 1, "to": 5} is read as a value of the port.
            if (value.is_object() && value.size() == 1 && value.contains("from")) {
                const auto [source, output] = FindTarget(value["from"], &FlowNode::outputs_, "", input_place);
                // FindTarget gives NONE as the port also when the node is missing, so this test
                // covers `source` too.
                if (output != NONE) ConnectValue({source, output, node, input}, input_place);
            } else if (const ValueType* type = port.stored_type()) {
                ReadValue(value, port.stored(), *type, input_place);
            } else {
                Report(input_place, "only a connection can give this: {\"from\": \"node\"}");
            }
        }
    }

    void ConnectValue(const FlowInstance::Link& link, const std::string& place) {
        // A circle is refused if the output is computed. Say B's computed output already feeds A:
        // a wire from a computed output of A to B is then reported, because Reads(A, B) gets from
        // A's input to B. The wire that would close the circle is the one left out.
        if (Node(link.from).outputs_[link.output]->computed && Reads(Node(link.from), Node(link.to))) {
            Report(place, "its value would depend on itself");
        } else if (!graph_.ConnectValue(link)) {
            Report(place, Join("what \"", Node(link.from).name(), "\" gives is of another type"));
        }
    }

    // Whether this node works its values out from those of the other, or is the other.
    static bool Reads(const FlowNode& node, const FlowNode& other) {
        if (&node == &other) return true;
        // Goes backwards along the wires and stops at outputs that are not computed. The recursion
        // ends because ConnectValue lets no circle of computed outputs arise.
        return std::any_of(node.inputs_.begin(), node.inputs_.end(), [&](const auto& input) {
            return input->source && input->source->computed && Reads(*input->source->node, other);
        });
    }

    void ReadOutputs(std::size_t node, const Json& then, const std::string& place) {
        const auto lead = [&](const std::string& key, const Json& target, const std::string& place) {
            // Both ends are looked up before either is tested, so a wrong output and a wrong
            // target are reported in one go.
            const std::size_t output = FindPort(Node(node).flow_outputs_, key, "", place);
            const auto [next, input] = FindTarget(target, &FlowNode::flow_inputs_, "In", place);
            if (output != NONE && input != NONE) graph_.ConnectFlow({node, output, next, input});
        };
        // A bare name leads from the node's single flow output or, if it has several, from the one
        // with an empty key.
        if (!then.is_object()) return lead("", then, place);
        for (const auto& [key, target] : then.items()) lead(key, target, place + "/" + key);
    }

    // A relay output reads from the relay input of its identifier, as if a wire led there.
    void ConnectRelays() {
        const auto relay = [&](std::size_t i) { return dynamic_cast<const Relay*>(&Node(i)); };
        for (std::size_t to = 0; to < graph_.nodes().size(); ++to) {
            if (!relay(to) || !relay(to)->is_output) continue;
            std::size_t from = 0;
            // The first relay input with the same identifier is taken. Several relay outputs may
            // read from one input.
            while (from < graph_.nodes().size() && !(relay(from) && !relay(from)->is_output &&
                                                     relay(from)->identifier == relay(to)->identifier)) {
                ++from;
            }
            if (from < graph_.nodes().size()) {
                // Connected like a wire from the JSON, so circles and differing types are reported
                // here as well. Relays use port 0 at both ends.
                ConnectValue({from, 0, to, 0}, Node(to).name());
            } else {
                Report(Node(to).name(), Join("there is no relay input \"", relay(to)->identifier, "\""));
            }
        }
    }

    // Finds "node.port" or "node".
    template <class P>
    std::pair<std::size_t, std::size_t> FindTarget(const Json& target, FlowNode::Ports<P> FlowNode::*ports,
                                                   std::string_view usual, const std::string& place) {
        if (!target.is_string()) {
            Report(place, "the name of a node is expected");
            return {NONE, NONE};
        }
        const std::string_view text = target.get_ref<const std::string&>();
        // Splits at the first point: "door.Open" gives 4, so the node is "door" and the port
        // "Open". Without a point this is the size of the text, and the second min below keeps
        // substr from starting past the end and throwing; the port key is then empty.
        const std::size_t point = std::min(text.find('.'), text.size());
        const std::size_t node = FindNode(text.substr(0, point));
        if (node == NONE) {
            Report(place, Join("there is no node \"", text.substr(0, point), "\" here"));
            return {NONE, NONE};
        }
        return {node,
                FindPort(Node(node).*ports, text.substr(std::min(point + 1, text.size())), usual, place)};
    }

    // "#1" of "<color=red>#1</color>".
    static std::string_view WithoutColour(std::string_view key) {
        if (!key.starts_with("<color=")) return key;
        // In the example above find gives 10, so 11 characters go and rfind then finds the closing
        // tag at 2, which leaves "#1". Without a ">" npos + 1 wraps to 0 and nothing is removed;
        // without a closing tag substr keeps the whole rest.
        key.remove_prefix(key.find('>') + 1);
        return key.substr(0, key.rfind("</color>"));
    }

    // Without a key: the usual port, or the only one.
    template <class P>
    std::size_t FindPort(const FlowNode::Ports<P>& ports, std::string_view key, std::string_view usual,
                         const std::string& place) {
        // A single port needs no name, whatever its key is. With several, an empty key falls back
        // to `usual`: for a flow target, "door" alone then means its port "In".
        if (key.empty() && ports.size() == 1) return 0;
        std::string known;
        for (std::size_t i = 0; i < ports.size(); ++i) {
            // A coloured key can be written with its tags or without them.
            if (ports[i]->key == (key.empty() ? usual : key) || WithoutColour(ports[i]->key) == key) return i;
            // Gathered for the report, which lists the keys there are to choose from.
            known += (i ? ", " : "") + ports[i]->key;
        }
        Report(place, ports.empty()
                          ? "the node has no such port"
                          : Join(key.empty() ? "say which port" : "there is no such port", ": ", known));
        return NONE;
    }

    FlowInstance& graph_;
};

Shared<FlowGraph> FlowGraph::Read(std::string_view text, const std::string& file) {
    auto graph = Shared<FlowGraph>::Make();
    // Made before the reader, which writes straight into it.
    graph->pattern_ = FlowInstance::Make(file);
    FlowGraphReader reader(file, *graph->pattern_);
    JsonReader::Json json;
    // From here on the graph is returned whatever ReadGraph reports: JSON that is a list instead
    // of named nodes gives a graph without nodes.
    if (!reader.Parse(text, json)) return nullptr;
    reader.ReadGraph(json);
    return graph;
}

static const AssetKind graphs(typeid(FlowGraph), "graphs", ".json",
                              [](const ContentFile& file, const RecordType*) -> Shared<Asset> {
                                  return FlowGraph::Read(file.ReadText(), file.path);
                              });

}  // namespace engine
