/*
 * Hands the world to the main game at start, and swaps the players placed in the scene for a
 * remembered starting place. FindAndRemovePlayerPrefab has to come before player_default_pos,
 * which otherwise logs an error and answers zero.
 */
#include "world/world.h"

#include <optional>

#include "characters/player_component.h"
#include "data/game_map_settings.h"
#include "engine/core/per_run.h"
#include "engine/render/sprite_renderer.h"
#include "engine/render/texture.h"
#include "engine/scene/scene.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "world/world_simple_object.h"

namespace {

// An empty optional means no place was noted yet, which a real place at (0, 0, 0) could not say.
engine::PerRun<std::optional<glm::vec3>> default_pos;

}  // namespace

TYPE(World, engine::Component);
TYPE(EditorGameMap, engine::Component);
TYPE(WorldSimpleObject, engine::Component);

void World::InitWorldOnApplicationStart() {
    LogInfo("InitWorldOnApplicationStart");
    World* world = engine::Scenes::FindComponent<World>(engine::Among::All);
    if (!world) return LogError("Couldn't find the world");
    MainGame::me->world = world;
    MainGame::me->world_root = &world->object();
}

void World::FindAndRemovePlayerPrefab() {
    for (PlayerComponent* player : object().GetComponentsInChildren<PlayerComponent>(engine::Among::All)) {
        if (!*default_pos) {
            const glm::vec3 place = default_pos->emplace(player->object().local_position());
            LogInfo("Player default pos: (", place.x, ", ", place.y, ", ", place.z, ")");
            // The save gets this place only when there is a save and the game was not loaded from
            // the main scene.
            if (!MainGame::loaded_from_scene_main && MainGame::me->save)
                MainGame::me->save->player_position = place;
        }
        LogInfo("Removing player prefab");
        // Each player found goes, not just the one whose place was noted; the place is read before
        // this.
        engine::Destroy(&player->object());
    }
}

glm::vec3 World::player_default_pos() {
    if (!*default_pos) LogError("Player default pos is not set");
    return default_pos->value_or(glm::vec3(0));
}
