/*
 * Hands out the templates that other code copies, and readies those that stand in the scene.
 * Templates read by path go through LoadPrefab, and SwitchedOff then turns off those that must not
 * run themselves. Awake makes the component known; Start switches off the scene's templates and
 * creates the pool of world objects, which has to exist before anybody takes one from it.
 */
#include "foundation/prefabs.h"

#include "characters/combat/projectile_object.h"
#include "crafting/tech_points.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/resources/resources.h"
#include "foundation/extention_tools.h"
#include "foundation/smart_pooler.h"
#include "gui/item_cell.h"
#include "world/look/wgo_mark.h"
#include "world/world_game_object.h"

TYPE(Prefabs, engine::Component);

Ref<Prefabs> Prefabs::me;

namespace {

template <class T>
Ref<T> LoadPrefab(const char* path, const char* name) {
    const Ref<T> prefab = engine::Resources::LoadComponent<T>(path);
    // The empty result is still returned, so a caller has to test it, as Start does before it
    // makes the pool.
    if (!prefab) LogError("cannot load ", name, " prefab");
    return prefab;
}

template <class T>
Ref<T> SwitchedOff(Ref<T> prefab) {
    ExtentionTools::Deactivate(prefab);
    return prefab;
}

}  // namespace

Ref<WorldGameObject> Prefabs::wgo_prefab() {
    return SwitchedOff(LoadPrefab<WorldGameObject>("wgo prefab", "wgo"));
}

Ref<ProjectileObject> Prefabs::projectile_prefab() {
    return SwitchedOff(LoadPrefab<ProjectileObject>("projectile prefab", "projectile"));
}

Ref<WGOMark> Prefabs::mark_prefab() { return LoadPrefab<WGOMark>("wgo mark", "wgo mark"); }

// It stays on, since the layouts of windows are made from it too.
Ref<BaseItemCellGUI> Prefabs::item_cell() {
    return LoadPrefab<BaseItemCellGUI>("Base Item Cell", "item cell");
}

Ref<TechPointsDrop> Prefabs::tech_points_drop() {
    return SwitchedOff(LoadPrefab<TechPointsDrop>("tech points drop", "tech_points_drop"));
}

void Prefabs::Awake() { me = this; }

void Prefabs::Start() {
    // A template set in the content wins; the search below this object only fills an empty field.
    if (!drop_res_game_object)
        drop_res_game_object = object().GetComponentInChildren<DropResGameObject>(engine::Among::All);
    for (const auto& prefab : {movement_and_seeker_setup, dock_point, debug_teleport}) {
        ExtentionTools::Deactivate(prefab);
    }
    ExtentionTools::Deactivate(test_place_obj_prefab);
    ExtentionTools::Deactivate(drop_res_game_object);
    const Ref<WorldGameObject> prefab = wgo_prefab();
    Pool* pool = prefab ? SmartPooler::CreatePool(*prefab) : nullptr;
    // There is no pool when the template is missing or the class already has one, as pools outlast
    // scenes. With `false` an object taken from the pool is not switched on for the taker.
    if (pool) pool->ConfigurePool(40, false);
}
