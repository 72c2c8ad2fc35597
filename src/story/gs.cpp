/*
 * Offers scripts their actions on the game: running other scripts, spawning objects, holding the
 * player and steering the camera. Scripts without an owner share one parent object, made on first
 * use and kept in a static reference. DuringPlay ties callbacks to that same object, so
 * DestroyAllScripts ends both by removing it, and the next call for the parent has to look it up
 * or make it anew.
 */
#include "story/gs.h"

#include <utility>

#include "characters/player_holds.h"
#include "engine/graphs/graph_owner.h"
#include "engine/scene/scene.h"
#include "environment/camera_tools.h"
#include "game/main_game.h"
#include "game/vorn_consts.h"
#include "map/world_map.h"
#include "story/custom_flow_script.h"
#include "world/world_game_object.h"

using engine::SceneObject;

Ref<SceneObject> GS::global_scripts() {
    constexpr const char* NAME = "* Global Scripts";
    // Looks in the scenes first, so an object of this name that already exists is used and not
    // doubled.
    if (!_globals_scripts) _globals_scripts = engine::Scenes::FindObject(NAME);
    if (!_globals_scripts) _globals_scripts = &SceneObject::Create(NAME);
    return _globals_scripts;
}

Ref<CustomScript> GS::RunFlowScript(const std::string& uscript_name,
                                    Callback<const std::string&> on_finished) {
    return CustomFlowScript::Create(global_scripts(), uscript_name, true, std::move(on_finished));
}

Callback<> GS::DuringPlay(Callback<> callback) {
    return {global_scripts(), [callback = std::move(callback)](SceneObject& scripts) {
                // The object can still be there while it is being destroyed; the callback is
                // dropped by then.
                if (!scripts.destroying()) callback();
            }};
}

void GS::DestroyAllScripts() {
    for (CustomFlowScript* script : engine::Scenes::FindComponents<CustomFlowScript>(engine::Among::All)) {
        // Not TerminateMe: a callback could start the next script in the middle of the clearing.
        script->Abandon();
    }
    // What the nodes have left with timers belongs to this object and goes with it.
    if (const Ref<SceneObject> parent = std::exchange(_globals_scripts, nullptr)) {
        // The static reference is already null here, so nothing gets the dying parent from it.
        parent->SetActive(false);
        engine::Destroy(parent);
    }
}

Ref<WorldGameObject> GS::Spawn(const std::string& obj_id, Ref<SceneObject> pos,
                               const std::string& custom_tag) {
    const glm::vec3 place = pos ? pos->position() : glm::vec3(0);
    const Ref<WorldGameObject> spawned = WorldMap::SpawnWGO(MainGame::me->world_root, obj_id, place);
    if (!spawned) return nullptr;
    // Set before OnJustSpawned, so that the tag is there when it runs.
    spawned->custom_tag = custom_tag;
    spawned->OnJustSpawned();
    for (engine::GraphOwner* graph : spawned->object().GetComponentsInChildren<engine::GraphOwner>()) {
        LogInfo(graph->object().name());
        graph->StartGraph();
    }
    // World position in cells, for the log alone.
    const glm::vec3 cell = spawned->object().position() / float{VornConsts::GRID_SIZE};
    LogInfo("Spawned ", obj_id, " (", spawned->obj_id, ") at: (", cell.x, ", ", cell.y, ", ", cell.z, ")");
    return spawned;
}

void GS::SetPlayerEnable(bool player_enabled, bool affect_cinematic, Function<bool()> as_long_as) {
    LogInfo("Set player ", player_enabled ? "enabled" : "disabled",
            ", affect_cinematic = ", affect_cinematic);
    // The question goes on as it came, even empty; the default below is for taking only.
    if (player_enabled) return PlayerHolds::LetGo(affect_cinematic, as_long_as);
    // Without a question the answer is always yes, so such a hold doesn't end by itself and has to
    // be given back.
    if (!as_long_as) as_long_as = [] { return true; };
    PlayerHolds::Take(affect_cinematic, std::move(as_long_as));
}

void GS::AddCameraTarget(Ref<SceneObject> target) { CameraTools::AddToCameraTargets(target); }

void GS::RemoveCameraTarget(Ref<SceneObject> target) { CameraTools::RemoveFromCameraTargets(target, 0.7f); }
