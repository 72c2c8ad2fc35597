/*
 * Turns a generated dungeon into scene objects and takes them down again. Building clears the old
 * level, fetches the level's record and seed, generates the grid, lays the corridor tiles, draws
 * the rooms and activates their spawners, whose mobs are gathered in spawned_mobs. Saving writes
 * what is still alive into the same record and checks whether enough mobs are dead to complete the
 * level. It has to come before DestroyTiles, which lets go of the preset, the record and the list
 * of mobs.
 */
#include "dungeon/texture_drawer.h"

#include <algorithm>
#include <chrono>
#include <ranges>

#include "characters/base_character_component.h"
#include "characters/combat/projectile_object.h"
#include "characters/mob_spawner.h"
#include "crafting/tech_points.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "dungeon/dungeon.h"
#include "dungeon/dungeon_preset.h"
#include "dungeon/saved_dungeons_list.h"
#include "engine/physics/collider.h"
#include "foundation/kw_timer.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "map/chunk_manager.h"
#include "map/chunked_game_object.h"
#include "platform/stats.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/look/round_and_sort_component.h"
#include "world/optimized_collider.h"
#include "world/world_game_object.h"

using engine::Among;
using engine::SceneObject;
using WallType = Tileset::WallType;
using SavedType = SavedDungeonObject::SavedDungeonObjectType;

TYPE(TextureDrawer, engine::Component);

namespace {

constexpr double UNTIL_ALL_IS_DESTROYED = 0.05;

// A wall stands where just these sides of its cell have nothing beyond them.
enum Closed { LEFT = 1, UP = 2, RIGHT = 4, DOWN = 8 };
constexpr std::pair<int, WallType> WALLS[] = {
    {UP, WallType::Up},
    {DOWN, WallType::Down},
    {LEFT, WallType::Left},
    {RIGHT, WallType::Right},
    {UP | LEFT, WallType::CornerOutUpLeft},
    {UP | RIGHT, WallType::CornerOutUpRight},
    {DOWN | LEFT, WallType::CornerOutDownLeft},
    {DOWN | RIGHT, WallType::CornerOutDownRight},
};
// With all sides open, the first of these neighbours that is missing makes an inner corner.
constexpr std::pair<IntVector2, WallType> INNER_CORNERS[] = {
    {{1, 1}, WallType::CornerInDownLeft},
    {{1, -1}, WallType::CornerInUpLeft},
    {{-1, 1}, WallType::CornerInDownRight},
    {{-1, -1}, WallType::CornerInUpRight},
};

SavedDungeonsList& Records() { return *MainGame::me->save->dungeons; }

void ChooseSeed(SavedDungeon& record, int level) {
    // A seed that is already set stays, even if the global seed changes later, so the level can be
    // built again.
    if (record.seed == -1) record.seed = Records().GetDungeonSeed(level);
}

bool IsMob(const WorldGameObject& wgo) {
    // A world object without a definition is no mob.
    return wgo.obj_def && wgo.obj_def->type != ObjectDefinition::ObjType::Default;
}

bool IsWall(const SceneObject& part) {
    return part.GetComponent<WorldSimpleObject>() &&
           std::ranges::any_of(part.GetComponentsInChildren<engine::Collider>(),
                               [](const engine::Collider* collider) { return !collider->trigger(); });
}

// Walls never move: they get their depth once, and stay out of the lists of every frame.
void SortOnce(const SceneObject& root) {
    for (SceneObject* child : root.live_children()) {
        auto* sorter = child->GetComponent<RoundAndSortComponent>();
        if (!sorter) continue;
        sorter->DoUpdateStuff(true);
        // Sorters of other objects stay enabled, since those may move.
        if (child->GetComponent<WorldSimpleObject>()) sorter->SetEnabled(false);
    }
}

// Tech points, shots and what the player lays down hang below the world's root wherever they are. They would
// turn up in the next level.
void ClearAway(const SceneObject& root, Dungeon& dungeon, glm::vec3 way_in) {
    for (SceneObject* thing : MainGame::me->world_root->children()) {
        // A thing at {3.4, 6.6} in the root's space belongs to cell {3, 7}.
        const IntVector2 cell = IntVector2::Nearest(root.ToLocal(thing->position()));
        Dungeon::CellType type;
        // When the first test fails, `type` is not read; it has no initial value. Things over
        // empty cells are left alone, as they don't lie in the level.
        if (!dungeon.TryGetCellType(cell, type) || type == Dungeon::CellType::Nothing) continue;
        if (auto* orb = thing->GetComponent<TechPointDrop>()) {
            orb->DestroyMe();
        } else if (thing->GetComponent<TechPointsSpawner>() || thing->GetComponent<ProjectileObject>()) {
            engine::Destroy(thing);
        } else if (auto* drop = thing->GetComponent<DropResGameObject>()) {
            drop->LayAt(way_in);
        }
    }
}

}  // namespace

// ---- Building ----

void TextureDrawer::DrawTexture(Shared<DungeonPreset> preset) {
    // Comes first because it needs the old cur_dungeon to find what lies in it, and because it
    // resets the fields set below. `preset` is passed by value, so it outlasts that reset even
    // when it is the current one. With a null preset the old level is gone all the same.
    DestroyTiles();
    if (!preset) return LogError("Can not generate dungeon: dungeon preset is null!");
    _cur_saved_dungeon = Records().GetSavedDungeon(preset->dungeon_level);
    if (!_cur_saved_dungeon) return LogError("Dungeon save is null!");
    cur_dungeon_preset = preset;
    ChooseSeed(*_cur_saved_dungeon, preset->dungeon_level);

    statistics.SetDefault();
    const auto begun = std::chrono::steady_clock::now();
    cur_dungeon = preset->GenerateDungeon(*_cur_saved_dungeon, statistics);
    LogInfo("#dgen# Dungeon generation time = ",
            std::chrono::duration<float>(std::chrono::steady_clock::now() - begun).count());
    LogInfo(statistics.ToString());

    if (const Shared<Tileset> tileset = preset->GetTileset()) {
        ArrangeTiles(*cur_dungeon, *tileset);
        // PlaceRooms returns when every room is drawn, so no spawner is activated in a half-built
        // level.
        ActivateMobSpawners(PlaceRooms(*cur_dungeon, tileset));
    }
    OptimizedCollider2D::InitAll(object());
    SortOnce(object());
    for (auto* part : object().GetComponentsInChildren<ChunkedGameObject>(Among::All)) {
        part->is_temp = true;
        // Or a mob at the edge of what is awake would stroll out of the level.
        if (IsWall(part->object())) part->always_active = true;
    }
    dungeon_is_loaded_now = true;
}

WallType TextureDrawer::WallAt(const Dungeon& dungeon, IntVector2 cell) {
    const auto missing = [&](IntVector2 way) {
        // A Room neighbour counts as present, so a corridor stays open towards a room.
        return dungeon.GetCellType(cell + way) == Dungeon::CellType::Nothing;
    };
    int closed = 0;
    // Bit n stands for the side numbered n, so LEFT, UP, RIGHT and DOWN have to follow the order
    // of DungeonSide. Nothing to the left and above gives 1 | 2 = 3, which is UP | LEFT, hence
    // CornerOutUpLeft.
    for (const DungeonSide side : DUNGEON_SIDES) closed |= missing(Ahead(side)) << static_cast<int>(side);
    for (const auto& [sides, wall] : WALLS) {
        if (closed == sides) return wall;
    }
    for (const auto& [way, corner] : INNER_CORNERS) {
        if (!closed && missing(way)) return corner;
    }
    // Reached by a cell with neighbours all around, and by one whose closed sides have no entry in
    // WALLS, such as LEFT | RIGHT = 5.
    return WallType::Unknown;
}

// The tiles are drawn from the counted source, so their order is part of every saved level.
void TextureDrawer::ArrangeTiles(const Dungeon& dungeon, const Tileset& tileset) {
    LogInfo("#dgen# Started arranging tiles.");
    // The outermost cells are skipped, so the neighbours that WallAt reads lie within the grid.
    for (int x = 1; x < dungeon.dungeon_width - 1; ++x) {
        for (int y = 1; y < dungeon.dungeon_height - 1; ++y) {
            if (dungeon.GetCellType({x, y}) != Dungeon::CellType::Corridor) continue;
            for (const WallType type : {WallAt(dungeon, {x, y}), WallType::Floor})
                tileset.GetTileTemplate(type).PlaceAt(object(), {x, y});
        }
    }
}

std::vector<Ref<MobSpawner>> TextureDrawer::PlaceRooms(const Dungeon& dungeon,
                                                       const Shared<Tileset>& tileset) {
    std::vector<Ref<MobSpawner>> spawners;
    for (const DungeonWalker& walker : dungeon.walkers) {
        // `room` has to be a reference: is_first_room compares its address with that of the
        // walker's first room, and a copy would not match. Each walker has such a first room, sub
        // walkers included.
        for (const DungeonRoom& room : walker.placed_rooms()) {
            const auto own = room.room_interior->DrawRoom(
                object(), {
                              .offset = room.coords.ToVector2(),
                              .enters_coords = room.enters_coords,
                              .enter_thickness = walker.real_thickness,
                              .tileset = tileset,
                              .saved_objs = &_cur_saved_dungeon->objects,
                              .is_first_room = &room == walker.placed_rooms().data(),
                              .enter_to_dunge = enter_to_dunge,
                          });
            spawners.insert(spawners.end(), own.begin(), own.end());
        }
    }
    return spawners;
}

void TextureDrawer::ActivateMobSpawners(const std::vector<Ref<MobSpawner>>& spawners) {
    for (const Ref<MobSpawner>& spawner : spawners) {
        spawner->ActivateSpawner(cur_dungeon_preset->dungeon_level, _cur_saved_dungeon->objects);
        // GetDeadMobsPercent measures against this list, so a mob missing from it has no say in
        // completing the level.
        spawned_mobs.insert(spawned_mobs.end(), spawner->spawned_mobs.begin(), spawner->spawned_mobs.end());
    }
}

// ---- Leaving ----

void TextureDrawer::DestroyTiles() {
    for (auto* wgo : object().GetComponentsInChildren<WorldGameObject>(Among::All)) wgo->DestroyMe();
    for (auto* drop : object().GetComponentsInChildren<DropResGameObject>(Among::All))
        drop->RemoveFromWorld();
    // Reads the cells of the outgoing dungeon, so it has to run before cur_dungeon is reset below.
    if (cur_dungeon) ClearAway(object(), *cur_dungeon, way_in);
    // What is destroyed lives to the end of the frame, in which the next level may be built already.
    const std::vector<SceneObject*> children = object().children();
    // Walks a copy, since SetParent takes children away from the root during the loop.
    for (SceneObject* child : std::views::reverse(children)) {
        if (child->GetComponent<WorldSimpleObject>() || child->GetComponent<ProjectileObject>())
            engine::Destroy(child);
        // A child that isn't being destroyed stays under the root.
        if (!child->destroying()) continue;
        child->SetActive(false);
        child->SetParent(nullptr, engine::Keep::WorldPlace);
    }
    dungeon_is_loaded_now = false;
    cur_dungeon = nullptr;
    cur_dungeon_preset = nullptr;
    _cur_saved_dungeon = nullptr;
    spawned_mobs.clear();
    // The chunk manager's cleanup is put off until the destroyed objects are really gone.
    KwTimer::AddTimer(UNTIL_ALL_IS_DESTROYED, &ChunkManager::RemovePedingTempObjects);
}

bool TextureDrawer::TrySaveDungeon() {
    // DrawTexture sets the record before the preset, and DestroyTiles resets both, so a preset
    // here goes with a record.
    if (!cur_dungeon_preset) {
        LogError("Current dungeon preset is null!");
        return false;
    }
    SavedDungeon& record = *_cur_saved_dungeon;
    record.dungeon_preset_name = cur_dungeon_preset->name;
    record.is_empty = false;
    NoteSurvivors(record);
    UpdateDungeonState();
    // Has to follow UpdateDungeonState, which still counts the dead in this list.
    spawned_mobs.clear();
    return true;
}

void TextureDrawer::NoteSurvivors(SavedDungeon& record) {
    record.objects.clear();
    const auto note = [&](SavedType type, const std::string& name, glm::vec2 place) {
        SavedDungeonObject& saved = record.objects.emplace_back();
        saved.type = type;
        saved.name = name;
        saved.local_position = place;
    };
    auto living = object().GetComponentsInChildren<WorldGameObject>(Among::All);
    // The dead get no entry at all, so the mobs noted below can keep the default _mob_is_alive of
    // true.
    std::erase_if(living, [](const WorldGameObject* wgo) { return wgo->is_dead(); });
    for (WorldGameObject* wgo : living) {
        // A mob is noted with its spawner's coordinates, not with the place it has wandered to.
        if (IsMob(*wgo))
            note(SavedType::Mob, wgo->object().name(), wgo->components().character().spawner_coords);
    }
    // This test belongs between the two loops: up to here the record holds nothing but mobs.
    if (record.objects.empty()) LogInfo("Not found any alive mob in dungeon.");
    for (const WorldGameObject* wgo : living) {
        if (!IsMob(*wgo)) note(SavedType::WGO, wgo->obj_id, wgo->object().local_position());
    }
}

void TextureDrawer::UpdateDungeonState() {
    // The loaded flag is tested first, because DestroyTiles lowers it and resets the record.
    // is_completed keeps the event and the quest check to one time per record.
    if (!dungeon_is_loaded_now || _cur_saved_dungeon->is_completed || !IsCleared()) return;
    _cur_saved_dungeon->is_completed = true;
    const int level = cur_dungeon_preset->dungeon_level;
    Stats::DesignEvent(engine::Join("Dungeon:", level, ":Complete"));
    MainGame::me->save->quests->CheckKeyQuests(engine::Join("dungeon_completed_", level));
}

bool TextureDrawer::IsCleared() const {
    // A completed level stays cleared when it is visited again. Otherwise the share of dead mobs
    // has to exceed the limit; reaching it is not enough.
    return _cur_saved_dungeon->is_completed ||
           GetDeadMobsPercent() > DEAD_MOBS_PERCENT_FOR_DUNGEON_COMPLETING;
}

float TextureDrawer::GetDeadMobsPercent() const {
    // Avoids a division by zero: a level that spawned no mobs counts as all dead.
    if (spawned_mobs.empty()) return 100;
    const auto dead = std::ranges::count_if(
        spawned_mobs, [](const Ref<WorldGameObject>& mob) { return !mob || mob->is_dead(); });
    return static_cast<float>(100 * dead) / static_cast<float>(spawned_mobs.size());
}
