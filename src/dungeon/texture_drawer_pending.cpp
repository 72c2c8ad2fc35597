// What is declared and not built yet.
// clang-format off
#include "dungeon/texture_drawer.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "dungeon/dungeon.h"
#include "dungeon/dungeon_preset.h"
#include "characters/mob_spawner.h"
#include "world/world_game_object.h"
#include "dungeon/int_vector2.h"
#include "dungeon/saved_dungeons_list.h"
#include "engine/scene/scene_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(TextureDrawer);
auto TextureDrawer::DrawTexture(Shared<DungeonPreset> preset) -> void { PENDING("TextureDrawer::DrawTexture"); }
auto TextureDrawer::DestroyTiles() -> void { PENDING("TextureDrawer::DestroyTiles"); }
// An empty bool is false, so this result doesn't claim that a level has been saved.
auto TextureDrawer::TrySaveDungeon() -> bool { PENDING("TextureDrawer::TrySaveDungeon"); return {}; }
auto TextureDrawer::UpdateDungeonState() -> void { PENDING("TextureDrawer::UpdateDungeonState"); }
// An empty float is 0, which lies below DEAD_MOBS_PERCENT_FOR_DUNGEON_COMPLETING, the 90 of the
// header.
auto TextureDrawer::GetDeadMobsPercent() const -> float { PENDING("TextureDrawer::GetDeadMobsPercent"); return {}; }
// An empty WallType is Unknown, the enumerator at 0, for which Tileset::GetTileTemplate gives a
// tile without a template.
auto TextureDrawer::WallAt(const Dungeon& dungeon, IntVector2 cell) -> Tileset::WallType { PENDING("TextureDrawer::WallAt"); return {}; }
// The result is a reference, which has no empty form to hand back as a bool, a float or a list
// has. The throw ends the body in place of a return.
auto TextureDrawer::PlaceTile(const Tileset::Tile& tile, engine::SceneObject& parent, glm::vec2 place) -> engine::SceneObject& { PENDING("TextureDrawer::PlaceTile"); throw std::logic_error("not built yet"); }
auto TextureDrawer::ArrangeTiles(const Dungeon& dungeon, const Tileset& tileset) -> void { PENDING("TextureDrawer::ArrangeTiles"); }
auto TextureDrawer::PlaceRooms(const Dungeon& dungeon, const Shared<Tileset>& tileset) -> std::vector<Ref<MobSpawner>> { PENDING("TextureDrawer::PlaceRooms"); return {}; }
auto TextureDrawer::ActivateMobSpawners(const std::vector<Ref<MobSpawner>>& spawners) -> void { PENDING("TextureDrawer::ActivateMobSpawners"); }
auto TextureDrawer::InitAllOptimizedColliders() -> void { PENDING("TextureDrawer::InitAllOptimizedColliders"); }
