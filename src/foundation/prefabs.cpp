#include "foundation/prefabs.h"

#include "characters/combat/projectile_object.h"
#include "crafting/tech_points.h"
#include "data/drop_res_game_object.h"
#include "engine/resources/resources.h"
#include "foundation/extention_tools.h"
#include "foundation/smart_pooler.h"
#include "gui/item_cell.h"
#include "world/wgo_mark.h"
#include "world/world_game_object.h"

TYPE(Prefabs, engine::Component);

Ref<Prefabs> Prefabs::me;

Ref<WorldGameObject> Prefabs::wgo_prefab() {
    const Ref<WorldGameObject> prefab = engine::Resources::LoadComponent<WorldGameObject>("wgo prefab");
    if (!prefab) LogError("cannot load wgo prefab");
    ExtentionTools::Deactivate(prefab);
    return prefab;
}

Ref<ProjectileObject> Prefabs::projectile_prefab() {
    return engine::Resources::LoadComponent<ProjectileObject>("projectile prefab");
}

Ref<WGOMark> Prefabs::mark_prefab() { return engine::Resources::LoadComponent<WGOMark>("wgo mark"); }

Ref<BaseItemCellGUI> Prefabs::item_cell() {
    return engine::Resources::LoadComponent<BaseItemCellGUI>("Base Item Cell");
}

Ref<TechPointsDrop> Prefabs::tech_points_drop() {
    const Ref<TechPointsDrop> prefab = engine::Resources::LoadComponent<TechPointsDrop>("tech points drop");
    ExtentionTools::Deactivate(prefab);
    return prefab;
}

void Prefabs::Awake() { me = this; }

void Prefabs::Start() {
    for (const auto& prefab : {movement_and_seeker_setup, dock_point, debug_teleport}) {
        ExtentionTools::Deactivate(prefab);
    }
    ExtentionTools::Deactivate(test_place_obj_prefab);
    ExtentionTools::Deactivate(drop_res_game_object);
    const Ref<WorldGameObject> prefab = wgo_prefab();
    Pool* pool = prefab ? SmartPooler::CreatePool(*prefab) : nullptr;
    if (pool) pool->ConfigurePool(40, false);
}
