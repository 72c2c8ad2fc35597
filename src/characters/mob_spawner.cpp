/*
 * Picks a mob by weight from a spawner's definition, creates it beside the spawner and ties the
 * two together. Both ways of activation end in SpawnFrom, but the dungeon one first decides
 * whether to spawn at all, by a roll without saved objects and by the saved mob with them. Loading
 * takes two steps: FromSerializable only keeps the ids of the mobs, and DelayedDeserialize turns
 * them into references, so it has to run once the mobs can be found by id.
 */
#include "characters/mob_spawner.h"

#include <algorithm>

#include "characters/base_character_component.h"
#include "data/definitions/game_balance.h"
#include "dungeon/saved_dungeons_list.h"
#include "engine/core/random.h"
#include "foundation/extention_tools.h"
#include "foundation/kw_timer.h"
#include "foundation/unique_id.h"
#include "map/world_map.h"
#include "world/components_manager.h"
#include "world/world_game_object.h"

TYPE(MobSpawner, WorldSimpleObject);

namespace {

// In cells: how far apart mobs begin, and within what a saved one counts as this spawner's.
constexpr float SCATTER = 0.01f, SAME_PLACE = 0.1f;
constexpr float CRAFT_DELAY = 0.01f;  // seconds

Def<SpawnerDefinition> FindDefinition(const std::string& id) {
    return GameBalance::me()->GetDataOrNull<SpawnerDefinition>(id);
}

}  // namespace

// Lays the weights end to end and takes the first mob whose running sum reaches the roll. With
// weights 1 and 3, a roll of 2.5 passes the first sum of 1 and stops at 4, so the second mob is
// taken. The result points into mobs and holds only while that list is unchanged.
const SpawnerDefinition::MobDefinition* SpawnerDefinition::GetMobToSpawn() const {
    if (mobs.empty()) return nullptr;
    float sum = 0;
    for (const MobDefinition& mob : mobs) sum += static_cast<float>(mob.weight);
    const float roll = engine::RandomFloat(0, sum);
    float reached = 0;
    for (const MobDefinition& mob : mobs) {
        if (roll <= (reached += static_cast<float>(mob.weight))) return &mob;
    }
    LogError("No mob of spawner ", id, " fits its weights");
    return nullptr;
}

void MobSpawner::ActivateSpawner() {
    const Def<SpawnerDefinition> definition = FindDefinition(spawner_id);
    if (!definition) return LogError("Can not find data for: [", spawner_id, "]");
    SpawnFrom(*definition);
}

void MobSpawner::ActivateSpawner(int dungeon_level, const std::vector<SavedDungeonObject>& saved_objs) {
    if (!(saved_objs.empty() ? RollChance() : WasSavedAlive(saved_objs))) return LogInfo("NOT Spawning mob");
    // Level 3 tries the ids for 3, 2 and 1 in turn; a level below 1 tries none and ends in the
    // error.
    for (int level = dungeon_level; level >= 1; --level) {
        if (const auto definition = FindDefinition(engine::Join(spawner_id, "_", level)))
            return SpawnFrom(*definition);
    }
    LogError("Can not find data for: [", spawner_id, "_", dungeon_level, "]");
}

bool MobSpawner::RollChance() const {
    const float roll = engine::RandomFloat(0, 1);
    LogInfo("[", roll, roll <= chance_to_spawn ? "<=" : ">", chance_to_spawn, "]");
    return roll <= chance_to_spawn;
}

bool MobSpawner::WasSavedAlive(const std::vector<SavedDungeonObject>& saved_objs) const {
    const auto saved = std::ranges::find_if(saved_objs, [this](const SavedDungeonObject& entry) {
        return entry.type == SavedDungeonObject::SavedDungeonObjectType::Mob &&
               ExtentionTools::EqualsTo(entry.local_position, object().local_position(), SAME_PLACE);
    });
    // With saved objects present, no entry at this place means no mob; the chance is not rolled
    // instead.
    if (saved == saved_objs.end()) return false;
    LogInfo("#dgen# Mob Spawner ", object().name(), "[", spawner_id, "] is ",
            saved->mob_is_alive() ? "" : "NOT ", "activated because of saved_objs");
    return saved->mob_is_alive();
}

void MobSpawner::SpawnFrom(const SpawnerDefinition& definition) {
    const SpawnerDefinition::MobDefinition* mob = definition.GetMobToSpawn();
    if (!mob) return LogInfo("Mob to spawn is null!");
    LogInfo("Spawning mob: ", mob->mob_name);
    SpawnMob(*mob);
}

void MobSpawner::SpawnMob(const SpawnerDefinition::MobDefinition& mob_to_spawn) {
    // A negative count means one mob, while 0 means none.
    for (int left = mob_to_spawn.mobs_count < 0 ? 1 : mob_to_spawn.mobs_count; left > 0; --left) {
        const glm::vec2 place = glm::vec2(object().local_position()) + engine::RandomInCircle() * SCATTER;
        const Ref<WorldGameObject> mob = WorldMap::SpawnWGO(object().parent(), mob_to_spawn.mob_name);
        if (!mob) return;
        mob->object().SetLocalPosition({place, 0});
        mob->RefreshPositionCache();
        Adopt(*mob);
        WorldMap::OnUsedSpawner(this);
        if (mob_to_spawn.craft_name.empty()) continue;
        // The callback runs after this loop has moved on, so it holds its own copy of the craft's
        // name.
        KwTimer::AddTimer(CRAFT_DELAY, {mob, [craft = mob_to_spawn.craft_name](WorldGameObject& self) {
                                            self.TryStartCraft(craft);
                                        }});
    }
}

void MobSpawner::Adopt(WorldGameObject& mob) {
    BaseCharacterComponent& character = mob.components().character();
    character.spawner = this;
    // The spawner's own place, not the scattered one, so its mobs all share one home.
    character.spawner_coords = object().local_position();
    spawned_mobs.push_back(&mob);
}

SerializableSpawner MobSpawner::ToSerializable() {
    // An id of -1 means none yet; it is drawn at the first save and kept from then on.
    if (unique_id == -1) unique_id = UniqueID::GetUniqueID();
    SerializableSpawner data;
    data.unique_id = unique_id;
    data.custom_tag = custom_tag;
    data.spawner_id = spawner_id;
    data.chance_to_spawn = chance_to_spawn;
    data.coords = {RoundToInt(object().position().x), RoundToInt(object().position().y)};
    // Ids not yet looked up by DelayedDeserialize go in too, so a save between the two steps of
    // loading loses no mob.
    if (_delayed_list) data.mobs = *_delayed_list;
    for (const Ref<WorldGameObject>& mob : spawned_mobs) {
        if (!mob || mob->is_removed()) continue;
        if (mob->unique_id == -1) {
            LogError("Mob doesn't have a unique ID (has to be created before spawner serialize)");
        } else {
            data.mobs.push_back(mob->unique_id);
        }
    }
    return data;
}

void MobSpawner::FromSerializable(const SerializableSpawner& data) {
    unique_id = data.unique_id;
    custom_tag = data.custom_tag;
    spawner_id = data.spawner_id;
    chance_to_spawn = data.chance_to_spawn;
    spawned_mobs.clear();
    _delayed_list = data.mobs;
}

void MobSpawner::DelayedDeserialize() {
    // Emptied as it is taken, so a second call returns early and leaves spawned_mobs alone.
    const auto ids = std::exchange(_delayed_list, std::nullopt);
    if (!ids) return;
    spawned_mobs.clear();
    for (const std::int64_t id : *ids) {
        if (const Ref<WorldGameObject> mob = WorldMap::GetWorldGameObjectByUniqueId(id)) Adopt(*mob);
    }
}
