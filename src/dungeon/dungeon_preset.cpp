/*
 * Checks a level's preset and builds dungeons from it, try after try, until one succeeds. Load
 * returns only presets that pass FindFault, and PrepareTry relies on those checks when it takes
 * each room's value. All tries draw from one seeded source, so the seed and the number of draws
 * before a try are enough to repeat it. GenerateDungeon writes that number back to the save.
 */
#include "dungeon/dungeon_preset.h"

#include <algorithm>

#include "dungeon/dungeon.h"
#include "dungeon/dungeon_random.h"
#include "dungeon/saved_dungeons_list.h"
#include "dungeon/tileset.h"
#include "engine/core/random.h"
#include "environment/environment_preset.h"
#include "foundation/lists.h"

namespace {

// Whatever is drawn for it is an interior that exists.
bool AlwaysResolves(const SerializedRoom& room) {
    if (room.is_exact()) return static_cast<bool>(DungeonRoomInterior::GetRoomInterior(room));
    const auto choices = DungeonRoomsContainer::me()->GetChoices(room);
    // An empty list has to be refused separately, since all_of is true for it.
    return !choices.empty() &&
           std::ranges::all_of(choices, [](const auto& entry) { return entry.interior() != nullptr; });
}

}  // namespace

TYPE(PredefinedSeed);
TYPE(DungeonPreset, engine::Asset);

Shared<DungeonPreset> DungeonPreset::Load(int level) {
    const auto preset = engine::Resources::Load<DungeonPreset>(engine::Join(DUNGEON_PRESET_PATH, level));
    // A preset that doesn't exist has no fault text, so it is returned as null without an error in
    // the log.
    const std::string fault = preset ? preset->FindFault() : "";
    if (fault.empty()) return preset;
    LogError("The dungeon preset ", level, " can't be built: ", fault);
    return nullptr;
}

std::string DungeonPreset::FindFault() const {
    if (dungeon_level < 1) return "levels count from 1";
    if (main_walker.thickness < 2 || main_walker.thickness > DungeonRoomInterior::WIDEST)
        return "corridors are 2 to 7 cells wide";
    const Shared<Tileset> tiles = GetTileset();
    const Shared<WSOList> floor = tiles ? tiles->floor : nullptr;
    if (!floor || !floor->IsCorrectWSOList() || floor->wso_list.empty() ||
        Contains(floor->wso_list, Shared<engine::Template>())) {
        return "its tileset has no floor";
    }
    if (!DungeonRoomsContainer::me()) return "there is no catalogue of rooms";
    // The catalogue has to be filled before the room checks further down, which look up its
    // choices.
    if (DungeonRoomsContainer::NeedFillDictionary()) DungeonRoomsContainer::FillRoomsDict();
    if (main_walker.rooms.size() < 2) return "its main walker needs two rooms or more";
    const auto resolves = [](const SerializedWalker& walker) {
        return std::ranges::all_of(walker.rooms, AlwaysResolves);
    };
    if (!resolves(main_walker) || !std::ranges::all_of(sub_walkers, resolves))
        return "one of its rooms has no interior";
    return "";
}

Shared<Tileset> DungeonPreset::GetTileset() const { return tileset ? tileset : Tileset::LoadDefault(); }

Shared<Dungeon> DungeonPreset::PrepareTry(DungeonStatistics& statistics) const {
    const auto dungeon =
        Shared<Dungeon>::Make(Dungeon::SIZE, Dungeon::SIZE, std::nullopt, room_borders, statistics);
    // The settings must be passed by reference: the main walker is recognised by its address, and
    // a copy would be taken for a sub walker. Sub walkers get the main walker's thickness too.
    const auto add = [&](const SerializedWalker& settings) {
        std::vector<DungeonRoom> rooms;
        rooms.reserve(settings.rooms.size());
        for (const SerializedRoom& room : settings.rooms) rooms.push_back(room.GetRoom().value());
        dungeon->walkers.emplace_back(&settings == &main_walker, *dungeon, std::move(rooms),
                                      main_walker.thickness, settings);
    };
    dungeon->walkers.reserve(1 + sub_walkers.size());
    // Rooms are drawn as walkers are added, so this order is part of what a seed means. Changing
    // it would give other dungeons for saved seeds.
    add(main_walker);
    std::ranges::for_each(sub_walkers, add);
    return dungeon;
}

Shared<Dungeon> DungeonPreset::GenerateDungeon(SavedDungeon& save, DungeonStatistics& statistics) const {
    // Only an empty save takes a predefined seed; otherwise its own seed and count are kept so the
    // same level comes back. The choice uses the general random source, as the dungeon's own is
    // seeded only afterwards.
    if (save.is_empty && use_predefined_seeds && !predefined_seeds.empty()) {
        const PredefinedSeed& chosen = engine::RandomOf(predefined_seeds);
        save.seed = chosen.seed;
        save.random_calls_count = chosen.random_calls_count;
    }
    DungeonRandom::SetRandomSeed(save.seed, save.random_calls_count);
    LogInfo("#dgen# Started generating dungeon with {preset=", name, "; seed=", save.seed,
            "; random_calls_count=", save.random_calls_count, "}");
    for (int tries = 1;; ++tries) {
        // Has to be read before PrepareTry, which already draws the rooms. If the first try uses
        // 120 draws and fails, the second begins at 120; with that saved, the next visit skips 120
        // and succeeds at once.
        const int begun_at = DungeonRandom::GetRandomCallsCount();
        const Shared<Dungeon> dungeon = PrepareTry(statistics);
        if (dungeon->TryGenerateDungeon()) {
            // A brush is an odd number of cells wide, 3 for thickness 2, so an even corridor needs
            // one row and one column trimmed.
            if (main_walker.thickness % 2 == 0) {
                LogInfo("#dgen# Seems like I need postproduction.");
                dungeon->MakePostproduction();
            }
            save.random_calls_count = begun_at;
            LogInfo("#dgen# Finished Dungeon Generator. Iterations = ", tries);
            return dungeon;
        }
        // After the last try the failed dungeon itself is returned, not null, and the save keeps
        // its old count.
        if (tries > MAX_ITERATIONS) {
            LogError("Stopped Dungeon Generation By Iterator! (iterations: ", tries, ")");
            return dungeon;
        }
    }
}
