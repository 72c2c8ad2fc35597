#include <algorithm>

#include "engine/graphs/flow_instance.h"
#include "engine/graphs/relay.h"

// The nodes that graphs of every game need.

namespace engine {

TYPE(Relay, FlowNode);

// Begins the graph, each time it is started.
NODE(OnStart, FlowNode) { WhenStarted(FlowOut("Out")); }

// Fires one frame after the first start, once in the life of a running graph.
NODE(StartDelayedEvent, FlowNode) {
    auto once = FlowOut("Once");
    WhenStarted([=, called = std::make_shared<bool>()] {
        if (!std::exchange(*called, true)) Flows::After(0, once);
    });
}

// Fires when the graph is sent the event of this name.
NODE(OnEvent, FlowNode) {
    auto event = Input<std::string>("Event");
    auto out = FlowOut("Out");
    WhenEvent([=](const std::string& sent) {
        if (sent == event()) out();
    });
}

NODE(Branch, FlowNode) {
    auto condition = Input<bool>("Condition");
    auto yes = FlowOut("True");
    auto no = FlowOut("False");
    FlowIn("In", [=] { condition() ? yes() : no(); });
}

// A text with another ending of the same length: "door_a" with "b" is "door_b".
NODE(ReplaceEnding, FlowNode) {
    PureFunction({"Text", "Ending"}, [](const std::string& text, const std::string& ending) {
        return text.substr(0, text.size() - std::min(text.size(), ending.size())) + ending;
    });
}

// Goes on after some seconds of the game's time.
NODE(Wait, FlowNode) {
    auto seconds = Input<float>("Seconds");
    auto out = FlowOut("Out");
    FlowIn("In", [=] { Flows::After(seconds(), out); });
}

}  // namespace engine
