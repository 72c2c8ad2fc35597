/*
 * Carries out the calls that content names and the handlers that code adds. A call climbs from its
 * target, or from the caller, until a component accepts the method.
 */
#include "engine/gui/gui_event.h"

#include "engine/core/log.h"
#include "engine/gui/event_trigger.h"

namespace engine {

TYPE(MethodCall);
TYPE(GuiEvent);
TYPE(EventTrigger, Component);

void MethodCall::operator()(const SceneObject& caller) const {
    for (const SceneObject* object = target ? target.get() : &caller; object; object = object->parent()) {
        for (Component* component : object->components()) {
            if (component->CallMethod(method, {text, number, real})) return;
        }
    }
    LogError(caller.name(), " calls ", method, ", and no component above has it");
}

void GuiEvent::Clear() {
    calls_.clear();
    handlers_.Clear();
}

void GuiEvent::Fire(const SceneObject& caller) {
    const Ref<const SceneObject> from(&caller);
    // A copy, since a call may change the list.
    for (const MethodCall& call : std::vector(calls_)) {
        // An earlier call may have destroyed the caller; the remaining ones from content are then
        // skipped, while the handlers still fire.
        if (from) Guarded(caller.name(), [&] { call(caller); });
    }
    handlers_.Fire();
}

void GuiEvent::FromText(const std::string& method) {
    calls_.clear();
    calls_.emplace_back().method = method;
}

}  // namespace engine
