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
    glm::vec2 local_position{0};
    SavedDungeonObjectType type = SavedDungeonObjectType::Unknown;

private:
    bool _mob_is_alive = false;

    FIELDS(SavedDungeonObject, name, local_position, type, _mob_is_alive)
};
ENUM(SavedDungeonObject::SavedDungeonObjectType, Unknown, Mob, WGO);

// A level of the dungeon: the seed that builds it again, and what stands on it.
struct SavedDungeon {
    bool is_empty = false;
    std::string dungeon_preset_name;
    int seed = 0;
    int random_calls_count = 0;
    std::vector<SavedDungeonObject> objects;
    bool is_completed = false;
    FIELDS(SavedDungeon, is_empty, dungeon_preset_name, seed, random_calls_count, objects, is_completed)
};

// The levels that the player has seen.
class SavedDungeonsList {
private:
    std::vector<SavedDungeon> _saved_dungeons;
    int _global_seed = 0;

    FIELDS(SavedDungeonsList, _saved_dungeons, _global_seed)
};
