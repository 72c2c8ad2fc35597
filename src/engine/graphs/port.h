#pragma once

#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/numbers.h"
#include "engine/core/shared.h"
#include "engine/scene/scene_object.h"

// The ports of flow nodes. A node declares them in RegisterPorts and uses them through the three handles at
// the end of this file; flow_node.h shows how.

namespace engine {

class Asset;
class FlowInstance;
class FlowNode;

// Lists of objects are shared: who fills one fills it for all nodes that were given it.
template <class T>
using ObjectList = Shared<std::vector<Ref<T>>>;

// Calls `call(T&)` for each object of the list that is still there, whatever the calls do to the list.
template <class T, class F>
void ForEachLive(const ObjectList<T>& list, F&& call) {
    if (!list) return;
    const std::vector<Ref<T>> entries = *list;
    for (const Ref<T>& entry : entries) {
        if (T* object = entry.get()) call(*object);
    }
}

// How ports pass a T: what can go away as a Ref, everything else by value.
template <class T>
struct PassedBy {
    using type = T;
};
template <std::derived_from<Tracked> T>
struct PassedBy<T> {
    using type = Ref<T>;
};
template <class T>
using Passed = typename PassedBy<T>::type;

// Numbers change into each other on a connection, and so do an object and its components.
template <class V>
constexpr bool IS_NUMBER = std::is_same_v<V, std::int32_t> || std::is_same_v<V, float>;
template <class V>
constexpr bool IS_OBJECT = false;
template <class T>
constexpr bool IS_OBJECT<Ref<T>> = std::is_same_v<SceneObject, T> || std::derived_from<T, Component>;

// An id is a text that says what it names.
template <class V>
constexpr bool IS_ID = std::derived_from<V, std::string> && !std::is_same_v<V, std::string>;

// Whether a graph file can hold such a value.
template <class V>
constexpr bool IS_STORED = requires {
    Describe<V>::type;
};
template <class T>
constexpr bool IS_STORED<Ref<T>> = false;
template <class T>
constexpr bool IS_STORED<Shared<T>> = requires {
    typename T::FieldsOf;
};

// A record that stands in a graph may be changed by the nodes, so each running graph gets a copy of it.
// Assets and definitions stay shared.
template <class V>
V OwnCopy(const V& value) {
    return value;
}
template <class T>
requires(IS_STORED<Shared<T>> && !std::is_const_v<T> &&
         !std::derived_from<T, Asset>) Shared<T> OwnCopy(const Shared<T>& record) {
    return record ? Shared<T>::Make(*record) : nullptr;
}

struct Port {
    std::string key;
    FlowNode* node;
};

struct FlowInPort : Port {
    Callback<> handler;
};

struct FlowOutPort : Port {
    FlowInPort* target = nullptr;
};

struct ValueOutPort : Port {
    const std::type_info& type;
    bool number, object;
    bool computed = false;  // each reading works it out from the node's inputs

    virtual ~ValueOutPort() = default;
    virtual double ReadNumber() const { return 0; }
    virtual SceneObject* ReadObject() const { return nullptr; }
    virtual void Forget() = 0;  // its function

protected:
    ValueOutPort(Port port, const std::type_info& type, bool number, bool object)
        : Port(std::move(port)), type(type), number(number), object(object) {}
};

template <class V>
struct OutPortOf final : ValueOutPort {
    V value{};
    Function<V()> compute;

    explicit OutPortOf(Port port) : ValueOutPort(std::move(port), typeid(V), IS_NUMBER<V>, IS_OBJECT<V>) {}

    V Read() const { return computed ? compute() : value; }
    double ReadNumber() const override {
        if constexpr (IS_NUMBER<V>) return Read();
        return 0;
    }
    SceneObject* ReadObject() const override {
        if constexpr (std::is_same_v<V, Ref<SceneObject>>) {
            return Read().get();
        } else if constexpr (IS_OBJECT<V>) {
            const V component = Read();
            return component ? &component->object() : nullptr;
        }
        return nullptr;
    }
    void Forget() override { compute = nullptr; }
};

struct ValueInPort : Port {
    const ValueOutPort* source = nullptr;

    explicit ValueInPort(Port port) : Port(std::move(port)) {}
    virtual ~ValueInPort() = default;
    // Reads from this output from now on. False when what it gives does not fit.
    virtual bool Connect(const ValueOutPort& output) = 0;
    virtual void TakeStored(const ValueInPort& same) = 0;

    // The value that stands in the graph, and its type; none for what no file can hold.
    virtual const ValueType* stored_type() const = 0;
    virtual void* stored() = 0;
};

template <class V>
struct InPortOf final : ValueInPort {
    V value{};
    V (*read)(const ValueOutPort& output) = nullptr;

    using ValueInPort::ValueInPort;

    V Read() const { return source ? read(*source) : value; }
    bool Connect(const ValueOutPort& output) override {
        read = ReaderOf(output);
        source = read ? &output : nullptr;
        return source;
    }
    void TakeStored(const ValueInPort& same) override {
        value = OwnCopy(static_cast<const InPortOf&>(same).value);
    }
    const ValueType* stored_type() const override {
        if constexpr (IS_STORED<V>) return &TypeOf<V>();
        return nullptr;
    }
    void* stored() override { return &value; }

private:
    using Reader = V (*)(const ValueOutPort&);
    static Reader ReaderOf(const ValueOutPort& output) {
        if (output.type == typeid(V)) {
            return [](const ValueOutPort& from) { return static_cast<const OutPortOf<V>&>(from).Read(); };
        }
        if constexpr (IS_NUMBER<V>) {
            if (output.number) {
                return [](const ValueOutPort& from) {
                    const double number = from.ReadNumber();
                    return std::is_same_v<V, float> ? static_cast<V>(number)
                                                    : static_cast<V>(RoundToInt(number));
                };
            }
        }
        if constexpr (IS_ID<V>) {
            if (output.type == typeid(std::string)) {
                return [](const ValueOutPort& from) -> V {
                    return static_cast<const OutPortOf<std::string>&>(from).Read();
                };
            }
        }
        if constexpr (IS_OBJECT<V>) {
            if (output.object) {
                return [](const ValueOutPort& from) {
                    V found;
                    TypeOf<V>().link(&found, from.ReadObject());
                    return found;
                };
            }
        }
        return nullptr;
    }
};

// The object that runs the graph of a node; nullptr once that is gone.
SceneObject* OwnerOf(const FlowNode& node);

// The T that a node's graph belongs to: on the object that runs it, or else on the parent of that.
template <class T>
Ref<T> FindOwner(const FlowNode& node) {
    const SceneObject* owner = OwnerOf(node);
    if (!owner) return nullptr;
    if (Ref<T> found = owner->GetLink<T>()) return found;
    return owner->parent() ? owner->parent()->GetLink<T>() : nullptr;
}

// While somebody outside a graph holds one of its ports, the graph can be read, even when it has ended.
void HoldGraph(const FlowNode& node);
void DropGraph(const FlowNode& node);

template <class P>
class PortHandle {
public:
    explicit PortHandle(P& port) : port_(&port) { HoldGraph(*port_->node); }
    PortHandle(const PortHandle& other) : port_(other.port_) { HoldGraph(*port_->node); }
    PortHandle(PortHandle&& other) noexcept : port_(std::exchange(other.port_, nullptr)) {}
    PortHandle& operator=(PortHandle&& other) noexcept {
        std::swap(port_, other.port_);
        return *this;
    }
    ~PortHandle() {
        if (port_) DropGraph(*port_->node);
    }

    const FlowNode& node() const { return *port_->node; }

protected:
    P* port_;
};

// A value that a node takes. `input()` gives it as it is now: from the output it is connected to, or else the
// one that stands in the graph.
template <class T>
class ValueInput : public PortHandle<InPortOf<Passed<T>>> {
public:
    using Value = Passed<T>;
    using PortHandle<InPortOf<Value>>::PortHandle;

    Value operator()() const { return this->port_->Read(); }
    // The object it gives, or else the T that the graph belongs to.
    Value OrOwner() const {
        Value given = (*this)();
        return given ? given : FindOwner<T>(*this->port_->node);
    }

    // Gives it a value to start with, for graphs that say nothing else.
    ValueInput Preset(Value value) const {
        this->port_->value = std::move(value);
        return *this;
    }

    // Whether somebody has set it. An object has to come through a connection; anything else may also stand
    // in the graph, as long as it is not the default of its type.
    bool HasValue() const {
        if constexpr (IS_OBJECT<Value>) {
            return connected() && (*this)();
        } else {
            return connected() || !IsDefault();
        }
    }
    // Whether the default of its type stands in the graph. Connections do not count.
    bool IsDefault() const { return this->port_->value == Value{}; }
    bool connected() const { return this->port_->source; }
};

// A value that a node gives: the last one it was assigned, or one that is worked out at each reading.
template <class T>
class ValueOutput : public PortHandle<OutPortOf<Passed<T>>> {
public:
    using Value = Passed<T>;
    using PortHandle<OutPortOf<Value>>::PortHandle;

    void operator=(Value value) const { this->port_->value = std::move(value); }
    Value operator()() const { return this->port_->Read(); }
};

// A way on. `out()` runs the node that it leads to and comes back when that is done. It may be called at any
// later time, and serves as a callback of any kind. While the graph is paused, and once it has ended, it does
// nothing.
class FlowOutput : public PortHandle<FlowOutPort> {
public:
    using PortHandle::PortHandle;

    template <class... Ignored>
    void operator()(const Ignored&...) const {
        Run();
    }

    FlowInstance& graph() const;

private:
    void Run() const;
};

}  // namespace engine
