#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "dungeon/int_vector2.h"

// A place where mobs come from, as saves keep it. It is found again by its coordinates.
struct SerializableSpawner {
    std::int64_t unique_id = -1;
    std::string custom_tag;
    std::string spawner_id;
    float chance_to_spawn = 0;
    std::vector<std::int64_t> mobs;  // the ids of those that live
    IntVector2 coords;               // its position in whole pixels
    FIELDS(SerializableSpawner, unique_id, custom_tag, spawner_id, chance_to_spawn, mobs, coords)
};
