#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "characters/serializable_spawner.h"
#include "characters/spawner_definition.h"
#include "world/world_simple_object.h"

class SavedDungeonObject;
class WorldGameObject;

// A place that mobs come from, when a dungeon level is built or the story asks for it. It knows those of them
// that live, also after loading, and they know it as their home.
class MobSpawner : public WorldSimpleObject {
public:
    using SerializableSpawner = ::SerializableSpawner;

    std::string spawner_id;     // of its definition; in the dungeon "_" and the level are added
    float chance_to_spawn = 1;  // on a new level
    std::vector<Ref<WorldGameObject>> spawned_mobs;
    std::string custom_tag;  // by which scripts find it

    void ActivateSpawner();
    // By the definition of this level or the nearest above it. On a level that was saved, only if its mob
    // lived then.
    void ActivateSpawner(int dungeon_level, const std::vector<SavedDungeonObject>& saved_objs);
    void SpawnMob(const SpawnerDefinition::MobDefinition& mob_to_spawn);

    SerializableSpawner ToSerializable();
    void FromSerializable(const SerializableSpawner& data);
    // Finds its saved mobs, once all objects are back.
    void DelayedDeserialize();

private:
    bool WasSavedAlive(const std::vector<SavedDungeonObject>& saved_objs) const;
    bool RollChance() const;
    void SpawnFrom(const SpawnerDefinition& definition);
    void Adopt(WorldGameObject& mob);

    std::optional<std::vector<std::int64_t>> _delayed_list;

    FIELDS(MobSpawner, spawner_id, chance_to_spawn, custom_tag)
};
