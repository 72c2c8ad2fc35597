#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/fields.h"

// A mob or an object on a saved level of the dungeon.
class SavedDungeonObject {
public:
    enum class SavedDungeonObjectType : int { Unknown = -1, Mob, WGO };

    std::string name;
    glm::vec2 local_position{-1};
    SavedDungeonObjectType type = SavedDungeonObjectType::Unknown;

    // Only a mob is alive or not; anything else logs an error and is not.
    bool mob_is_alive() const;
    void set_mob_is_alive(bool alive);

private:
    bool IsMob() const;

    bool _mob_is_alive = true;

    FIELDS(SavedDungeonObject, name, local_position, type, _mob_is_alive)
};
ENUM(SavedDungeonObject::SavedDungeonObjectType, Unknown, Mob, WGO);

// A level of the dungeon: the seed that builds it again, and what stands on it.
struct SavedDungeon {
    bool is_empty = true;  // until the level has been saved once
    std::string dungeon_preset_name;
    int seed = -1;               // -1: not chosen yet
    int random_calls_count = 0;  // the draws before the try that succeeded
    std::vector<SavedDungeonObject> objects;
    bool is_completed = false;
    FIELDS(SavedDungeon, is_empty, dungeon_preset_name, seed, random_calls_count, objects, is_completed)
};

// The levels that the player has seen.
class SavedDungeonsList {
public:
    // A negative one is ignored.
    void SetGlobalSeed(int new_global_seed);
    // The same all through a game; -1 for a level below 1.
    int GetDungeonSeed(int dungeon_level) const;
    // The record of a level from 1 on, made when it is first asked for.
    engine::Shared<SavedDungeon> GetSavedDungeon(int dungeon_level);

private:
    std::vector<engine::Shared<SavedDungeon>> _saved_dungeons;
    int _global_seed = -1;

    FIELDS(SavedDungeonsList, _saved_dungeons, _global_seed)
};
