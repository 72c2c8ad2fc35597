#include "story/gs.h"

#include <utility>

#include "engine/scene/scene.h"
#include "story/custom_flow_script.h"

using engine::SceneObject;

Ref<SceneObject> GS::global_scripts() {
    constexpr const char* NAME = "* Global Scripts";
    if (!_globals_scripts) _globals_scripts = engine::Scenes::FindObject(NAME);
    if (!_globals_scripts) _globals_scripts = &SceneObject::Create(NAME);
    return _globals_scripts;
}

Ref<CustomScript> GS::RunFlowScript(const std::string& uscript_name,
                                    Callback<const std::string&> on_finished) {
    return CustomFlowScript::Create(global_scripts(), uscript_name, true, std::move(on_finished));
}

void GS::DestroyAllScripts() {
    for (CustomFlowScript* script : engine::Scenes::FindComponents<CustomFlowScript>(engine::Among::All)) {
        script->Abandon();
    }
    // What the nodes have left with timers belongs to this object and goes with it.
    if (const Ref<SceneObject> parent = std::exchange(_globals_scripts, nullptr)) {
        parent->SetActive(false);
        engine::Destroy(parent);
    }
}
