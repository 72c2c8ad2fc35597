/*
 * Starts, stops and signals the graphs found below its object. Awake collects them once and
 * publishes the instance that the static methods work on, so it has to run before them; until then
 * they log an error and do nothing to the graphs.
 */
#include "story/flow_script_engine.h"

#include "engine/graphs/flow_script_controller.h"
#include "story/gs.h"

using engine::FlowScriptController;

TYPE(FlowScriptEngine, engine::Component);

void FlowScriptEngine::Awake() {
    _me = this;
    for (FlowScriptController* script :
         object().GetComponentsInChildren<FlowScriptController>(engine::Among::All)) {
        // Leaves the start to StartAllBehaviours.
        script->starts_by_itself = false;
        _scripts.push_back(script);
    }
}

bool FlowScriptEngine::Assert() {
    if (!_me) LogError("FlowScriptEngine has not been initialized");
    return !_me;
}

void FlowScriptEngine::StartAllBehaviours() {
    if (Assert()) return;
    for (const auto& script : _me->_scripts) {
        // A graph's object may be gone since Awake collected it.
        if (!script) continue;
        script->SetGraph(script->graph());  // forgets the game before
        script->StartGraph();
    }
}

void FlowScriptEngine::StopAllBehaviours() {
    // Comes before the check, so running scripts are destroyed even without an instance.
    GS::DestroyAllScripts();
    if (Assert()) return;
    for (const auto& script : _me->_scripts) {
        if (script) script->StopGraph();
    }
}

void FlowScriptEngine::SendEvent(const std::string& event_name) {
    if (Assert()) return;
    LogInfo("FlowScriptEngine.SendEvent: ", event_name);
    for (const auto& script : _me->_scripts) {
        if (script) script->SendEvent(event_name);
    }
}
