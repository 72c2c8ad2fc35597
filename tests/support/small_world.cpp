/*
 * Puts together by hand the globals and scene objects that map code works with, in place of the
 * game's own loading. The constructor makes the camera object, the save and the scaled world root,
 * then spawns the player under that root and marks the game as started last. The helpers add to
 * the same root unless they are given another parent.
 */
#include "support/small_world.h"

#include "characters/player_character.h"
#include "data/drops/drop_res_game_object.h"
#include "engine/camera/camera_rig.h"
#include "engine/physics/box_collider.h"
#include "engine/render/camera.h"
#include "foundation/prefabs.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "game/vorn_consts.h"
#include "map/build_mode_logics.h"
#include "map/world_map.h"
#include "map/world_zone.h"
#include "world/components_manager.h"
#include "world/world.h"
#include "world/world_game_object.h"

using engine::SceneObject;

SmallWorld::SmallWorld() {
    // Asleep, so that it does not begin to load the real game.
    SceneObject& camera = SceneObject::Create("camera");
    // Has to come before MainGame is added, or the component would join an active object.
    camera.SetActive(false);
    MainGame::me = main = &camera.AddComponent<MainGame>();
    main->world_cam = &camera.AddComponent<engine::Camera>();
    camera.AddComponent<engine::CameraRig>();
    main->save = Shared<GameSave>::Make();
    main->build_mode_logics = Shared<BuildModeLogics>::Make();
    main->world_root = root = &SceneObject::Create("world");
    root->SetLocalScale(glm::vec3(VornConsts::GRID_SIZE));
    main->world = &root->AddComponent<World>();
    SceneObject::Create("prefabs").AddComponent<Prefabs>().drop_res_game_object =
        engine::Resources::LoadComponent<DropResGameObject>("drop");

    main->player = player = Spawn("player", {-500, -500});
    player->set_is_player(true);
    main->player_char = &player->components().player_character();
    MainGame::game_started = true;
}

Ref<WorldGameObject> SmallWorld::Spawn(const std::string& obj_id, glm::vec2 at, const std::string& tag) {
    return WorldMap::SpawnWGO(root, obj_id, at, tag);
}

SceneObject& SmallWorld::AddBox(const engine::Rect& area, int layer, SceneObject* parent) {
    SceneObject& object = SceneObject::Create("box", parent ? parent : root.get());
    object.SetLayer(layer);
    object.SetXY(area.center());
    auto& box = object.AddComponent<engine::BoxCollider>();
    // The root is scaled by the grid size, so the size is divided by it: with a grid of 96, an
    // area 192 wide gets a box of 2. A parent with a scale of its own would stretch the box
    // further.
    box.SetSize(area.size() / VornConsts::GRID_SIZE_VECTOR2);
    box.SetTrigger(layer != VornConsts::DEFAULT_LAYER);
    return object;
}

Ref<WorldZone> SmallWorld::AddZone(const std::string& id, const engine::Rect& area, SceneObject* parent) {
    auto& zone = AddBox(area, VornConsts::ZONES_LAYER, parent).AddComponent<WorldZone>();
    zone.id = id;
    // Runs after the id is set, since the new zone has to be complete when the zones are set up.
    WorldZone::InitZonesSystem();
    return &zone;
}

void SmallWorld::MoveCamera(glm::vec2 to) { main->object().SetXY(to); }
