#pragma once

#include <string>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"
#include "foundation/universal_storage.h"

namespace engine {
class Blackboard;
class FlowGraph;
class FlowScriptController;
}  // namespace engine

class WorldGameObject;

// A running script, on a scene object of its own. It goes with the parent of that object, and is never saved.
class CustomScript : public engine::Component {
public:
    bool started = false;
    std::string script_name;
    bool is_global = false;                    // false: it runs on a world object
    Ref<WorldGameObject> current_interractor;  // who used that object

    void ForceStart() { started = true; }
    // Ends it and destroys its object.
    virtual void TerminateMe();

protected:
    CustomScript() = default;

    FIELDS(CustomScript, started, script_name, is_global)
};

// A script that is a flow graph of content/graphs/FlowScripts. The graph begins in the next frame, or when
// its parent is active again, and runs until it comes to a Flow_EndScript. Any number of the same may run at
// once.
class CustomFlowScript final : public CustomScript {
public:
    using OnFinishedDelegate = Callback<const std::string&>;  // is given the script's name

    UniversalStorage storage;  // its variables

    // None, with an error, when there is no such script.
    static Shared<engine::FlowGraph> GetGraph(const std::string& name);

    // None when there is no such script; nobody is called back then.
    static Ref<CustomFlowScript> Create(Ref<engine::SceneObject> parent, const std::string& name,
                                        bool is_global, OnFinishedDelegate on_finished = nullptr);
    // Without a name of its own it is called like the graph.
    static Ref<CustomFlowScript> Create(Ref<engine::SceneObject> parent,
                                        const Shared<engine::FlowGraph>& graph, bool is_global,
                                        OnFinishedDelegate on_finished = nullptr,
                                        std::string custom_script_name = {});

    // The callback comes last, and once.
    void TerminateMe() override;
    // Ends it without the callback.
    void Abandon();

private:
    Ref<engine::FlowScriptController> _fsc;
    Ref<engine::Blackboard> _bb;
    OnFinishedDelegate _on_finished;

    FIELDS(CustomFlowScript)
};
