#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "data/definitions/game_balance_base.h"

namespace engine {
class JsonReader;
}

class AchievementDefinition;
class AuraDefinition;
class BodyDefinition;
class BuffDefinition;
class CharDefinition;
class CraftDefinition;
class FishDefinition;
class GameRes;
class GraveRequirement;
class ItemDefinition;
class JobAtomDefinition;
class JobDefinition;
class LevelGrades;
class LogicDefinition;
class ObjectCraftDefinition;
class ObjectDefinition;
class ObjectGroupDefinition;
class PerkDefinition;
class PrayEventDefinition;
class ProductTypeDefinition;
class ProjectileDefinition;
class QuestDefinition;
class ReservoirsDefinition;
class SpawnerDefinition;
class TechDefinition;
class ToolTypeDefinition;
class VendorDefinition;
class WorkDefinition;
class WorkerDefinition;
class WorldZoneDefinition;

// The definitions of the game: what every item, object, recipe, technology and quest is like. They are read
// from content/definitions when somebody first asks for one:
//
//     GameBalance::me()->GetData<ItemDefinition>("wood")
//
// Definitions refer to each other by id. Those of the five tables of recipes are one list.
class GameBalance : public GameBalanceBase {
public:
    using Ids = std::vector<std::string>;
    template <class T>
    using Definitions = std::vector<Def<T>>;

    // None when there are no definitions at all.
    static const Shared<GameBalance>& me();
    static void LoadGameBalance();
    // The next one who asks has them read again.
    static void Unload();
    // Lets the definitions forget the texts that they have put together.
    static void ResetLanguageCache();

    // In the order of their files.
    Definitions<ObjectDefinition> objs_data;
    Definitions<ItemDefinition> items_data;
    Definitions<VendorDefinition> vendors_data;
    Definitions<CraftDefinition> craft_data;
    Definitions<ObjectCraftDefinition> craft_obj_data;  // building and taking away
    Definitions<ToolTypeDefinition> tools_data;
    Definitions<AuraDefinition> auras_data;
    Definitions<ObjectGroupDefinition> object_groups;
    Definitions<QuestDefinition> quests_data;
    Definitions<SpawnerDefinition> spawners_data;
    Definitions<ProjectileDefinition> projectiles_data;
    Definitions<BodyDefinition> bodies_data;
    Definitions<GraveRequirement> grave_requirement_data;
    Definitions<TechDefinition> techs_data;
    Definitions<WorkDefinition> works_data;
    Definitions<LogicDefinition> logics_data;
    Definitions<ProductTypeDefinition> product_types_data;
    Definitions<WorldZoneDefinition> world_zones_data;
    Definitions<PerkDefinition> perks_data;
    Definitions<ReservoirsDefinition> reservoirs_data;
    Definitions<FishDefinition> fishes_data;
    Definitions<BuffDefinition> buffs_data;
    Definitions<PrayEventDefinition> pray_events_data;
    Definitions<AchievementDefinition> achievements_data;
    Definitions<WorkerDefinition> workers_data;
    Definitions<LevelGrades> grade_levels;
    Definitions<JobDefinition> jobs_data;
    Definitions<CharDefinition> chars_data;
    Definitions<JobAtomDefinition> jobs_atom_data;

    GameBalance();
    ~GameBalance();

    // Builds what the questions below are answered from. Call it after adding definitions.
    void CreateCaches();

    Def<LevelGrades> GetLevelGradeById(std::string_view id) const;
    // The parameters of a kind of object; an empty set for an unknown one.
    GameRes GetObjectRes(std::string_view obj_id) const;
    const Definitions<CraftDefinition>& GetCraftsForObject(std::string_view obj_id) const;
    // The recipe that repairs an item, or none.
    Def<CraftDefinition> GetFixCraftForItem(std::string_view item_id) const;
    // The recipe that takes an item out of such an object.
    Def<CraftDefinition> GetRemoveCraftForItem(std::string_view obj_id, std::string_view item_id) const;
    // The ids of all qualities of a thing.
    const Ids& GetItemsOfBaseName(std::string_view base_name) const;
    int GetToolEfficiencyPercent(const ItemDefinition& tool_item) const;
    // The stations that make an item, as far as the player is told. A quality of a thing is made where the
    // thing is.
    const Definitions<ObjectDefinition>& GetItemCraftsIn(std::string_view item_id) const;

private:
    // False when there are no files.
    bool ReadFiles();
    void ReadRecords(engine::JsonReader& reader, const std::vector<std::uint8_t>& bytes, Table& table);

    // Found without making a text of the id.
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    template <class T>
    using ById = std::unordered_map<std::string, T, Hash, std::equal_to<>>;

    ById<Ids> _items_basename_cache;
    ById<Definitions<CraftDefinition>> _craft_obj_hash;
    ById<Definitions<ObjectDefinition>> _craft_item_obj_hash;
};
