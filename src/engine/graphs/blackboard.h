#pragma once

#include <map>
#include <string>
#include <variant>

#include "engine/scene/scene_object.h"

namespace engine {

// Named variables that the graphs of an object share.
class Blackboard : public Component {
public:
    using Value = std::variant<bool, std::int32_t, float, std::string, Ref<SceneObject>>;

    void Set(const std::string& name, Value value) { variables_[name] = std::move(value); }
    // The variable of this name, or nullptr.
    const Value* Find(const std::string& name) const {
        const auto found = variables_.find(name);
        return found == variables_.end() ? nullptr : &found->second;
    }

private:
    std::map<std::string, Value> variables_;

    FIELDS(Blackboard)
};

}  // namespace engine
