#pragma once

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

class BaseItemCellGUI;
class DropResGameObject;
class ProjectileObject;
class TechPointsDrop;
class WGOMark;
class WorldGameObject;

// The templates that code copies from: some stand in the scene below this component, the others are read from
// content/templates at their first use. They are switched off, and so are fresh copies of them.
class Prefabs : public engine::Component {
public:
    static Ref<Prefabs> me;

    Ref<DropResGameObject> drop_res_game_object;  // a thing on the ground
    Ref<WorldGameObject> test_place_obj_prefab;   // tries out places
    Ref<engine::SceneObject> movement_and_seeker_setup;
    Ref<engine::SceneObject> dock_point;
    Ref<engine::SceneObject> debug_teleport;

    // An object without an id yet.
    static Ref<WorldGameObject> wgo_prefab();
    static Ref<ProjectileObject> projectile_prefab();
    static Ref<WGOMark> mark_prefab();
    static Ref<BaseItemCellGUI> item_cell();
    static Ref<TechPointsDrop> tech_points_drop();

    void Awake() override;
    void Start() override;

private:
    FIELDS(Prefabs, drop_res_game_object, test_place_obj_prefab, movement_and_seeker_setup, dock_point,
           debug_teleport)
};
