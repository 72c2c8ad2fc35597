#pragma once

#include <string>
#include <vector>

#include "dungeon/dungeon_walker.h"
#include "dungeon/tileset.h"
#include "environment/environment_preset.h"

class Dungeon;
struct DungeonStatistics;
struct SavedDungeon;

// A seed, and the count of draws from which its first try succeeds.
struct PredefinedSeed {
    int seed = 0;
    int random_calls_count = 0;
    FIELDS(PredefinedSeed, seed, random_calls_count)
};

// One level of the dungeon as its designer describes it: walkers, their rooms, and the look.
class DungeonPreset : public engine::Asset {
public:
    static constexpr const char* DUNGEON_PRESET_PATH = "Dungeon/DungeonPresets/";
    static constexpr int MAX_ITERATIONS = 50000;

    int room_borders = 2;  // empty rings around a room
    Shared<Tileset> tileset;
    int dungeon_level = 1;
    SerializedWalker main_walker;
    std::vector<SerializedWalker> sub_walkers;
    Shared<EnvironmentPreset> environment_preset;
    bool use_predefined_seeds = true;  // at the first visit
    std::vector<PredefinedSeed> predefined_seeds;

    // None when there is no such level; one that can't be built names its fault in the log and is none too.
    static Shared<DungeonPreset> Load(int level);
    // What keeps it from being built, or nothing.
    std::string FindFault() const;

    // Its own, or the usual one.
    Shared<Tileset> GetTileset() const;
    // Tries until a level comes out, and notes in the record where that try began: the next time it is the
    // first. The dungeon refers to the preset and to the statistics.
    Shared<Dungeon> GenerateDungeon(SavedDungeon& save, DungeonStatistics& statistics) const;
    // A try that has not walked yet, with its rooms drawn from the counted source.
    Shared<Dungeon> PrepareTry(DungeonStatistics& statistics) const;

    FIELDS(DungeonPreset, room_borders, tileset, dungeon_level, main_walker, sub_walkers, environment_preset,
           use_predefined_seeds, predefined_seeds)
};
