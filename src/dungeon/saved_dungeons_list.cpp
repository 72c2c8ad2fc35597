/*
 * Keeps a record for each dungeon level and hands out the levels' seeds. Levels count from 1:
 * level n has its record at index n - 1 and, once a global seed is set, takes its seed from the
 * nth draw, whatever the order of asking.
 */
#include "dungeon/saved_dungeons_list.h"

#include "engine/core/random.h"
#include "foundation/text/engine_words.h"

TYPE(SavedDungeonObject);
TYPE(SavedDungeon);
TYPE(SavedDungeonsList);

bool SavedDungeonObject::IsMob() const {
    if (type == SavedDungeonObjectType::Mob) return true;
    LogError(" [(", local_position.x, ", ", local_position.y, ")] ", name, "Only Mob can be alive!");
    return false;
}

bool SavedDungeonObject::mob_is_alive() const { return IsMob() && _mob_is_alive; }

void SavedDungeonObject::set_mob_is_alive(bool alive) {
    if (IsMob()) _mob_is_alive = alive;
}

void SavedDungeonsList::SetGlobalSeed(int new_global_seed) {
    if (new_global_seed < 0) return;
    LogInfo("Dungeon Generation: Changed global seed [", _global_seed, " => ", new_global_seed, "]");
    _global_seed = new_global_seed;
}

int SavedDungeonsList::GetDungeonSeed(int dungeon_level) const {
    if (dungeon_level < 1) return -1;
    // Without a global seed two calls may differ, so the caller has to store the answer.
    if (_global_seed == -1) return engine::RandomInt(0, 10000);
    engine::SeededRandom random(_global_seed);
    random.Skip(static_cast<std::uint64_t>(dungeon_level - 1));
    return random.NextInt(0, 100000);
}

Shared<SavedDungeon> SavedDungeonsList::GetSavedDungeon(int dungeon_level) {
    if (dungeon_level < 1) return nullptr;
    // Fills the gap as well: asked for level 4 with one record present, it adds three.
    while (std::ssize(_saved_dungeons) < dungeon_level)
        _saved_dungeons.push_back(Shared<SavedDungeon>::Make());
    Shared<SavedDungeon>& record = _saved_dungeons[static_cast<std::size_t>(dungeon_level - 1)];
    if (!record) record = Shared<SavedDungeon>::Make();
    return record;
}
