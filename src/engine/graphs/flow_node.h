#pragma once

#include <memory>
#include <string>
#include <tuple>
#include <vector>

#include "engine/graphs/port.h"

// A kind of node says which ports it has, and what happens when control comes in:
//
//     NODE(Dice, FlowNode) {
//         auto sides = Input<int>("sides").Preset(6);
//         auto number = Output<int>("number");
//         auto out = FlowOut("Out");
//         FlowIn("In", [=] {
//             number = RandomInt(1, sides() + 1);
//             out();
//         });
//     }
//
// The functions of a node take its ports by value, and `this` where they need it. What they hand on to others
// may take ports along, but not `this`: the ports stay readable, even when the graph has ended meanwhile.
//
// Where something takes its time, an output serves as its callback, and the graph goes on from there:
//
//     NODE(Walk, FlowNode) {
//         auto walker = Input<Walker>("walker");
//         auto target = Input<glm::vec2>("target");
//         auto out = FlowOut("Out");
//         auto arrived = FlowOut("Arrived");
//         FlowIn("In", [=] {
//             walker.OrOwner()->GoTo(target(), arrived);
//             out();
//         });
//     }
//
// A value that is worked out at each reading, from parameters that are the inputs:
//
//     NODE(Distance, FlowNode) {
//         PureFunction({"from", "to"}, [](glm::vec2 from, glm::vec2 to) { return glm::distance(from, to); });
//     }
//
// Graph files know a port by its key: the second text if there is one, or else the name. A node with stored
// fields of its own writes out what NODE writes for it, with the fields, and may build its ports from them.

namespace engine {

class FlowInstance;

// Base of all nodes of flow graphs. Each running graph has nodes of its own.
class FlowNode : public Tracked {
public:
    virtual ~FlowNode() = default;

    // Declares the ports, in the order in which they are shown. Stored fields have their values already.
    virtual void RegisterPorts() = 0;

    // Its name in the graph.
    const std::string& name() const { return name_; }

    // By which graph files know its ports.
    struct Keys {
        std::vector<std::string> inputs, outputs, flow_inputs, flow_outputs;
    };
    Keys keys() const;

protected:
    FlowNode() = default;
    FlowNode(const FlowNode& other) : Tracked(other) {}  // a copy registers its own ports

    template <class T>
    ValueInput<T> Input(std::string name, std::string id = {}) {
        return ValueInput<T>(Add<InPortOf<Passed<T>>>(inputs_, name, id));
    }
    template <class T>
    ValueOutput<T> Output(std::string name, std::string id = {}) {
        return ValueOutput<T>(Add<OutPortOf<Passed<T>>>(outputs_, name, id));
    }
    // An output whose value is worked out at each reading.
    template <class T, std::invocable F>
    void Output(std::string name, F compute, std::string id = {}) {
        auto& port = Add<OutPortOf<Passed<T>>>(outputs_, name, id);
        port.compute = std::move(compute);
        port.computed = true;
    }
    FlowOutput FlowOut(std::string name, std::string id = {}) {
        return FlowOutput(Add<FlowOutPort>(flow_outputs_, name, id));
    }
    void FlowIn(std::string name, Callback<> handler, std::string id = {}) {
        Add<FlowInPort>(flow_inputs_, name, id).handler = std::move(handler);
    }

    // Makes the parameters of a function inputs with these names, and its result the output "Value".
    template <class F>
    void PureFunction(const std::vector<std::string>& names, F function) {
        AddFunction(names, std::move(function), &F::operator());
    }

    // Called whenever the graph starts, and for each named event that it is sent.
    void WhenStarted(Callback<> handler) { started_ = std::move(handler); }
    void WhenEvent(Callback<const std::string&> handler) { event_ = std::move(handler); }

    // For what is to last no longer than the script: answers no once nothing more can happen in this graph.
    Function<bool()> WhileGraphGoesOn() const;

private:
    friend class FlowGraphReader;
    friend class FlowInstance;
    friend class FlowOutput;
    friend SceneObject* OwnerOf(const FlowNode& node);
    friend void HoldGraph(const FlowNode& node);
    friend void DropGraph(const FlowNode& node);

    // Calls code of this node; what it throws is logged and ends there.
    template <class F>
    void Call(F&& function) const;

    template <class P>
    using Ports = std::vector<std::unique_ptr<P>>;

    template <class P, class Any>
    P& Add(Ports<Any>& ports, std::string& name, std::string& id) {
        auto port = std::make_unique<P>(Port{std::move(id.empty() ? name : id), this});
        P& added = *port;
        ports.push_back(std::move(port));
        return added;
    }

    template <class F, class Result, class... Parameters>
    void AddFunction(const std::vector<std::string>& names, F function, Result (F::*)(Parameters...) const) {
        const std::tuple inputs = [&]<std::size_t... I>(std::index_sequence<I...>) {
            return std::tuple{Input<std::remove_cvref_t<Parameters>>(names.at(I))...};
        }
        (std::index_sequence_for<Parameters...>());
        Output<std::remove_pointer_t<Result>>("Value", [=] {
            return std::apply([&](const auto&... input) { return function(input()...); }, inputs);
        });
    }

    std::string name_;
    const RecordType* type_ = nullptr;
    FlowInstance* graph_ = nullptr;
    Ports<ValueInPort> inputs_;
    Ports<ValueOutPort> outputs_;
    Ports<FlowInPort> flow_inputs_;
    Ports<FlowOutPort> flow_outputs_;
    Callback<> started_;
    Callback<const std::string&> event_;

    FIELDS(FlowNode)
};

#define NODE(Name, Base)               \
    struct Name : Base {               \
        void RegisterPorts() override; \
        FIELDS(Name)                   \
    };                                 \
    TYPE(Name, Base);                  \
    void Name::RegisterPorts()

}  // namespace engine
