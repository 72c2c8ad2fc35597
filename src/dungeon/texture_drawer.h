#pragma once

#include <vector>

#include "dungeon/dungeon_statistics.h"
#include "dungeon/tileset.h"
#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

class Dungeon;
class DungeonPreset;
class MobSpawner;
class WorldGameObject;
struct IntVector2;
struct SavedDungeon;

// The root of the dungeon. It builds one level at a time below its object, one unit to a cell, from the
// level's preset and record, and writes into that record what is left when the player goes.
class TextureDrawer : public engine::Component {
public:
    static constexpr float DEAD_MOBS_PERCENT_FOR_DUNGEON_COMPLETING = 90;

    Ref<engine::SceneObject> enter_to_dunge;  // a child that marks where the player arrives
    glm::vec3 way_in{0};  // where he came from, and where what he has laid down on a level comes to
    bool dungeon_is_loaded_now = false;
    Shared<DungeonPreset> cur_dungeon_preset;
    Shared<Dungeon> cur_dungeon;
    std::vector<Ref<WorldGameObject>> spawned_mobs;  // the dead ones too
    DungeonStatistics statistics;

    const Shared<SavedDungeon>& cur_saved_dungeon() const { return _cur_saved_dungeon; }

    // Builds that level in place of the present one.
    void DrawTexture(Shared<DungeonPreset> preset);
    // Takes the level away, unsaved, with all that lies in it.
    void DestroyTiles();
    // Notes in the level's record which mobs and things are left.
    bool TrySaveDungeon();
    // Completes the level when it is cleared.
    void UpdateDungeonState();
    // Whether nearly all its mobs are dead, now or at an earlier visit.
    bool IsCleared() const;
    float GetDeadMobsPercent() const;

    // The wall that a corridor's cell needs; Unknown for none.
    static Tileset::WallType WallAt(const Dungeon& dungeon, IntVector2 cell);

private:
    void ArrangeTiles(const Dungeon& dungeon, const Tileset& tileset);
    std::vector<Ref<MobSpawner>> PlaceRooms(const Dungeon& dungeon, const Shared<Tileset>& tileset);
    void ActivateMobSpawners(const std::vector<Ref<MobSpawner>>& spawners);
    void NoteSurvivors(SavedDungeon& record);

    Shared<SavedDungeon> _cur_saved_dungeon;

    FIELDS(TextureDrawer, enter_to_dunge)
};
