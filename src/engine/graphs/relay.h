#pragma once

#include <string>

#include "engine/graphs/flow_node.h"

namespace engine {

// A pair of nodes that carries a value across the graph without a connection: the input takes it in, and any
// number of outputs with the same identifier give it out again. RELAY(RelayNumber, int) in a .cpp makes
// RelayNumberInput and RelayNumberOutput.
class Relay : public FlowNode {
public:
    std::string identifier;
    bool is_output = false;

    FIELDS(Relay, identifier)
};

template <class T>
class RelayOf : public Relay {
public:
    void RegisterPorts() override {
        auto value = Input<T>("Value");
        Output<T>("Value", value);
    }
};

#define RELAY(Name, T)                           \
    struct Name##Input : ::engine::RelayOf<T> {  \
        FIELDS(Name##Input)                      \
    };                                           \
    TYPE(Name##Input, ::engine::Relay);          \
    struct Name##Output : ::engine::RelayOf<T> { \
        Name##Output() { is_output = true; }     \
        FIELDS(Name##Output)                     \
    };                                           \
    TYPE(Name##Output, ::engine::Relay)

}  // namespace engine
