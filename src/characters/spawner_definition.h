#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"

// The mobs that a place brings forth, one kind drawn by weight.
class SpawnerDefinition : public BalanceBaseObject {
public:
    struct MobDefinition {
        Id<Named::Object> mob_name;  // an object id
        int weight = 0;
        int mobs_count = 0;
        Id<Named::Recipe> craft_name;  // begun on each new mob
        FIELDS(MobDefinition, mob_name, weight, mobs_count, craft_name)
    };

    std::string spawner_id;
    int dungeon_level = 0;
    std::vector<MobDefinition> mobs;

    // One of the entries, or nullptr when there is none.
    const MobDefinition* GetMobToSpawn() const;

    FIELDS(SpawnerDefinition, spawner_id, dungeon_level, mobs)
};
