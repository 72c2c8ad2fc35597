/*
 * Runs a flow graph as a component on a scene object of its own, and ends it again. Creating by
 * name loads the graph and hands it to the other Create, which builds the object, its blackboard
 * and its controller. Ending goes through TerminateMe, which halts the graph, lets the base class
 * destroy the object and then calls back; Abandon takes the same path with the callback removed.
 */
#include "story/custom_flow_script.h"

#include <utility>

#include "engine/graphs/flow_script_controller.h"
#include "foundation/smart_resource_helper.h"
#include "platform/stats.h"

using engine::FlowGraph;
using engine::SceneObject;

TYPE(CustomScript, engine::Component);
TYPE(CustomFlowScript, CustomScript);

void CustomScript::TerminateMe() {
    SetEnabled(false);
    // Takes it out of the parent's children before it is destroyed.
    object().SetParent(nullptr);
    engine::Destroy(&object());
    LogInfo("<color=orange>Terminating Script:</color> ", script_name, ", is_global = ", is_global);
}

Shared<FlowGraph> CustomFlowScript::GetGraph(const std::string& name) {
    const auto graph = SmartResourceHelper::GetResourceAs<FlowGraph>("FlowScripts/" + name);
    if (!graph) LogError("No flow script: ", name);
    return graph;
}

Ref<CustomFlowScript> CustomFlowScript::Create(Ref<SceneObject> parent, const std::string& name,
                                               bool is_global, OnFinishedDelegate on_finished) {
    const Shared<FlowGraph> graph = GetGraph(name);
    if (graph) return Create(parent, graph, is_global, std::move(on_finished), name);
    LogError("Error loading graph: ", name);
    return nullptr;
}

Ref<CustomFlowScript> CustomFlowScript::Create(Ref<SceneObject> parent, const Shared<FlowGraph>& graph,
                                               bool is_global, OnFinishedDelegate on_finished,
                                               std::string custom_script_name) {
    // The graph is dereferenced here, so this overload must not be given a null one.
    const std::string name = custom_script_name.empty() ? graph->name : std::move(custom_script_name);
    LogInfo("<color=yellow>Run FlowScript:</color> ", name, ", parent_go: ", parent ? parent->name() : "null",
            ", is_global = ", is_global);
    Stats::DesignEvent("FlowScript:" + name);

    SceneObject& object = SceneObject::Create("[FS] " + name, parent.get());
    auto& script = object.AddComponent<CustomFlowScript>();
    script.is_global = is_global;
    script.script_name = name;
    script._on_finished = std::move(on_finished);
    script._fsc = &object.AddComponent<engine::FlowScriptController>();
    script._bb = &object.AddComponent<engine::Blackboard>();
    script._fsc->when_disabled = engine::WhenDisabled::DoNothing;
    // The blackboard is in place before the graph is set.
    script._fsc->blackboard = script._bb;
    script._fsc->SetGraph(graph);
    script.started = true;
    return &script;
}

void CustomFlowScript::TerminateMe() {
    // The base class disables the component, so a second call stops here and the callback can't
    // run twice.
    if (!enabled()) return;
    _fsc->PauseGraph();
    _fsc->SetGraph(nullptr);
    CustomScript::TerminateMe();
    // Emptied before it is called. After Abandon it is already empty, so Callback has to accept a
    // call in that state.
    std::exchange(_on_finished, nullptr)(script_name);
}

void CustomFlowScript::Abandon() {
    _on_finished = nullptr;
    TerminateMe();
}
