#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/scene/scene_object.h"

namespace engine {

// A method that content calls by its name (see METHODS), on the first component that has it: on the target,
// or on the nearest object above the one that calls.
struct MethodCall {
    std::string method;
    Ref<SceneObject> target;
    std::string text;
    std::int32_t number = 0;
    float real = 0;

    void FromText(const std::string& name) { method = name; }
    void operator()(const SceneObject& caller) const;

    FIELDS(MethodCall, method, target, text, number, real)
};

// What happens in the interface, and who is told: callbacks that code adds, and calls that stand in content:
// `"on_click": "OnClosePressed"`.
class GuiEvent {
public:
    void Add(Callback<> handler) { handlers_.Add(std::move(handler)); }
    void Remove(const Tracked* owner) { handlers_.Remove(owner); }
    void Clear();
    // Calls all of them, those from content first.
    void Fire(const SceneObject& caller);

    void FromText(const std::string& method);

private:
    std::vector<MethodCall> calls_;
    Event<> handlers_;

    FIELDS(GuiEvent, calls_)
};

}  // namespace engine
