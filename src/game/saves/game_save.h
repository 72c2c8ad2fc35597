#pragma once

#include <array>
#include <cstdint>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "data/item_ptr.h"
#include "engine/core/fields.h"
#include "foundation/text/engine_words.h"

class AchievementsSystem;
class CraftDefinition;
class CraftsInventory;
class EnvironmentEngineData;
class GameLogics;
class ItemDefinition;
class KnownNPCList;
class ObjectDefinition;
class QuestSystem;
class SavedDungeonsList;
class SavedWorkersList;
class SerializableGameMap;
class WorldZone;
struct PlayerBuff;
struct SerializedTimeOfDay;
enum class CraftSubType : int;
enum class ItemType : int;
enum class NPCTaskState : int;
enum class SinType : int;

// One saved game, and the one that is being played: `MainGame::me->save`. Everything the player has reached
// is here. The order and the names of the fields are the save format: a new one goes to the end, and one that
// an old save lacks keeps the value that a new game gives it.
class GameSave {
public:
    // A thing that lies on the ground.
    struct SavedDropItem {
        ItemPtr res;
        glm::vec3 pos{0};
        std::string zone_id;

        // Throws when nobody could have dropped so many.
        void OnSmartPostDeserialize() const;
        FIELDS(SavedDropItem, res, pos, zone_id)
    };

    // Whether a designer's point is switched on.
    struct SavedGDPoint {
        std::string gd_tag;
        bool enabled = false;
        FIELDS(SavedGDPoint, gd_tag, enabled)
    };

    ItemPtr _inventory;  // the player's own item while a game is on
    Shared<QuestSystem> quests;
    Shared<AchievementsSystem> achievements;
    int day = 1;
    Shared<SerializableGameMap> map;
    Shared<CraftsInventory> crafts;
    Shared<CraftsInventory> obj_crafts;  // what the player can build
    Shared<SavedDungeonsList> dungeons;
    Shared<SavedWorkersList> workers;
    std::vector<std::string> unlocked_techs;
    std::vector<std::string> unlocked_crafts;
    std::vector<std::string> unlocked_works;
    std::vector<std::string> unlocked_phrases;
    std::vector<std::string> unlocked_perks;
    std::vector<std::string> black_list_of_phrases;      // never offered again
    std::vector<std::string> completed_one_time_crafts;  // also "surv:" and the id of a surveyed item
    std::vector<std::string> known_world_zones;
    std::vector<std::string> known_fishes;  // reservoir:distance:fish
    std::vector<std::string> known_fishes_clear;
    std::vector<std::string> last_bait_reservoirs;
    std::vector<std::string> last_bait_baits;  // the last bait at each of those
    std::vector<std::string> revealed_techs;
    std::array<std::string, 4> equipped_items;  // the toolbar
    Shared<GameLogics> game_logics;
    int max_hp = 100;
    int max_energy = 100;
    int max_sanity = 100;
    glm::vec3 player_position{0};
    int dungeon_seed = 0;
    std::int64_t unique_id_iterator = 1;
    Shared<EnvironmentEngineData> _environment_engine_data;
    Shared<SerializedTimeOfDay> _serialized_time_of_day;
    std::vector<SavedDropItem> drops;
    std::string _environment_preset;
    std::vector<Shared<PlayerBuff>> buffs;
    Shared<KnownNPCList> known_npcs;
    std::vector<SavedGDPoint> gd_points;
    float game_version;
    float max_version;

    GameSave();
    ~GameSave();

    // ---- From a new game to a file and back (game_save.cpp) ----

    // Starts a new game's record and calls back when the world is as new.
    static void CreateNewSave(Callback<> on_complete);
    void InitPlayersInventory();
    // Takes over what the running game holds.
    void PrepareForSave();
    std::string ToBinary();
    // Throws a std::runtime_error when the bytes are no save.
    static Shared<GameSave> FromBinary(std::string_view bytes);
    std::string ToJSON();
    static Shared<GameSave> FromJSON(const std::string& text);
    // Hands its contents to the running game.
    void PrepareAfterLoad();
    ItemPtr GetSavedPlayerInventory();
    // Mends what older versions left behind.
    void LateSaveFixer();
    // Begins and ends the feasts of the calendar.
    void GlobalEventsCheck();
    void QuickSave();

    int cur_time() const;
    int day_of_week() const { return day % 6; }
    float GetHPPercentage() const;
    bool GetSinState(SinType sin) const;
    bool IsInTutorial() const;
    bool IsTechBranchVisible(int branch_id) const { return branch_id != 0; }
    Def<ItemDefinition> GetToolForAction(ItemType item_type) const;
    void SetEnvironmentPreset(const std::vector<std::string>& parts);
    void ApplyCurrentEnvironmentPreset();
    // A random body of these tiers, or none.
    ItemPtr GenerateBody(int tier_min, int tier_max);

    // ---- Progress (game_save_progress.cpp) ----

    void UnlockTech(const std::string& tech_id);
    void RevealHiddenTech(const std::string& tech_id);
    bool CanBuyTech(const std::string& tech_id) const;
    bool BuyTech(const std::string& tech_id);
    void UnlockAllTechsForTest();
    // Adds what is missing; an "@" before an id is dropped.
    static void CopyLists(const std::vector<std::string>& from, std::vector<std::string>& to);
    void UnlockPerk(const std::string& perk_id);
    void UnlockPhrase(const std::string& phrase);
    void AddPhraseToBlackList(const std::string& phrase);
    void UnlockCraft(const std::string& craft_id);
    void LockCraft(const std::string& craft_id);
    bool IsCraftVisible(const CraftDefinition& craft) const;
    bool IsWorkAvailible(const ObjectDefinition& work_obj) const;
    bool IsSurveyComplete(const std::string& item_id) const;
    bool IsSurveyComplete(CraftSubType sub_type, const std::string& item_id) const;
    void OnFinishedCraft(const CraftDefinition& craft);
    void OnMetNPC(const std::string& npc_id);
    void OnEnteredWorldZone(const WorldZone& zone);
    // Changes a task and lets its mark fly to the list.
    void SetTaskState(const std::string& npc_id, const std::string& task_id, NPCTaskState state,
                      Callback<> on_finished = nullptr);

    // The toolbar: slots 0 to 3 hold item ids.
    void SetToolbarEquipped(const std::string& item_id, int index);
    void UnEquip(const std::string& item_id);
    void UnEquip(int index);
    int GetEquippedIndex(const std::string& item_id) const;
    std::string GetEquippedItem(int index) const;

private:
    // Older saves know only where each fish was caught.
    void ListCaughtFishes();

    FIELDS(GameSave, _inventory, quests, achievements, day, map, crafts, obj_crafts, dungeons, workers,
           unlocked_techs, unlocked_crafts, unlocked_works, unlocked_phrases, unlocked_perks,
           black_list_of_phrases, completed_one_time_crafts, known_world_zones, known_fishes,
           known_fishes_clear, last_bait_reservoirs, last_bait_baits, revealed_techs, equipped_items,
           game_logics, max_hp, max_energy, max_sanity, player_position, dungeon_seed, unique_id_iterator,
           _environment_engine_data, _serialized_time_of_day, drops, _environment_preset, buffs, known_npcs,
           gd_points, game_version, max_version)
};
