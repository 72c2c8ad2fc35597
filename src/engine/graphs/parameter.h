#pragma once

#include <string>
#include <utility>

#include "engine/graphs/graph_owner.h"
#include "engine/graphs/port.h"

namespace engine {

class ParameterBase {
public:
    std::string variable;  // read from the blackboard in place of the value
    Ref<GraphOwner> owner;

    FIELDS(ParameterBase, variable)

protected:
    const Blackboard::Value* Find() const;
};

// A setting of a task: `range()` gives a value, or what a variable of the blackboard holds at that moment.
// Content writes 3, or {"variable": "sight"}.
template <class T>
class Parameter : public ParameterBase {
public:
    using Value = Passed<T>;

    Value value;

    Parameter() : value() {}
    Parameter(Value value) : value(std::move(value)) {}

    Value operator()() const {
        Value found = value;
        if (const Blackboard::Value* variable = Find())
            std::visit([&](const auto& v) { Take(found, v); }, *variable);
        return found;
    }

    FIELDS(Parameter, value)

private:
    // What doesn't fit leaves the value as it is.
    template <class From>
    static void Take(Value& to, const From& from) {
        if constexpr (std::is_same_v<Value, From>) {
            to = from;
        } else if constexpr (std::is_arithmetic_v<Value> && std::is_arithmetic_v<From>) {
            to = static_cast<Value>(std::is_integral_v<Value> ? RoundToInt(from) : from);
        } else if constexpr (std::is_enum_v<Value> && std::is_same_v<From, std::int32_t>) {
            to = static_cast<Value>(from);
        } else if constexpr (std::is_enum_v<Value> && std::is_same_v<From, std::string>) {
            if (const EnumValue* known = DescribeEnum(to).Find(from)) to = static_cast<Value>(known->value);
        } else if constexpr (IS_OBJECT<Value> && std::is_same_v<From, Ref<SceneObject>>) {
            to = from ? from->template GetLink<T>() : nullptr;
        }
    }
};

template <class T>
const RecordType& Parameter<T>::Type() {
    static const RecordType type = RecordType::Make<Parameter<T>, ParameterBase>("Parameter");
    return type;
}

}  // namespace engine
