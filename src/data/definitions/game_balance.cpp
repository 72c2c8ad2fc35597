/*
 * Keeps all definitions in one shared instance, which me() loads on first use, and answers
 * questions about them. The constructor ties each list to the names of its tables. CreateCaches
 * then goes through the items and recipes and builds three indexes: by base name, by station and
 * by product. Some questions are answered from these and others by searching the lists, so an
 * index that isn't rebuilt after a change disagrees with its list.
 */
#include "data/definitions/game_balance.h"

#include <algorithm>

#include "characters/projectile_definition.h"
#include "characters/spawner_definition.h"
#include "characters/worker_definition.h"
#include "crafting/buff_definition.h"
#include "crafting/object_craft_definition.h"
#include "crafting/pray_event_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/body_definition.h"
#include "data/definitions/grave_requirement.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/job_definitions.h"
#include "data/definitions/level_grades.h"
#include "data/definitions/logic_definition.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/object_group_definition.h"
#include "data/definitions/perk_definition.h"
#include "data/definitions/small_definitions.h"
#include "data/definitions/vendor_definition.h"
#include "data/item.h"
#include "engine/core/per_run.h"
#include "fishing/fish_definition.h"
#include "foundation/lists.h"
#include "map/aura_definition.h"
#include "map/world_zone_definition.h"
#include "platform/achievement_definition.h"
#include "world/tools/tool_type_definition.h"

namespace {

engine::PerRun<Shared<GameBalance>> instance;

// What a table of lists says for an id that it doesn't have.
template <class Cache>
const auto& FindOrNothing(const Cache& cache, std::string_view id) {
    // Static, so that the returned reference stays valid after the call. There is one such empty
    // value for each type of table.
    static const typename Cache::mapped_type nothing;
    const auto found = cache.find(id);
    return found == cache.end() ? nothing : found->second;
}

}  // namespace

// A new kind of definition needs its list in the header and a line here that names its tables.
GameBalance::GameBalance() {
    Register(items_data, {"items"});
    Register(objs_data, {"objects"});
    Register(craft_data, {"craft", "survey", "mix_craft", "alchemy_ingr", "sermon"});
    Register(craft_obj_data, {"put_remove"});
    Register(product_types_data, {"product_types"});
    Register(perks_data, {"perks"});
    Register(buffs_data, {"buffs"});
    Register(vendors_data, {"vendors"});
    Register(tools_data, {"tool_types"});
    Register(auras_data, {"auras"});
    Register(object_groups, {"object_groups"});
    Register(quests_data, {"quests"});
    Register(bodies_data, {"bodies"});
    Register(spawners_data, {"spawners"});
    Register(projectiles_data, {"projectiles"});
    Register(works_data, {"works"});
    Register(logics_data, {"logics"});
    Register(techs_data, {"techs"});
    Register(world_zones_data, {"world_zones"});
    Register(reservoirs_data, {"reservoirs"});
    Register(fishes_data, {"fishes"});
    Register(pray_events_data, {"pray_events"});
    Register(achievements_data, {"achievements"});
    Register(workers_data, {"workers"});
    Register(grave_requirement_data, {"grave_requirements"});
    Register(grade_levels, {"grade_levels"});
    Register(jobs_data, {"jobs"});
    Register(chars_data, {"chars"});
    Register(jobs_atom_data, {"job_atoms"});
}

// What items remember leads back to them, and would keep them alive.
GameBalance::~GameBalance() {
    for (const auto& item : items_data) item->ResetLanguageCache();
}

// This refers to the shared slot itself, which Unload empties. Copy the pointer to hold on to the
// definitions for longer. After a failed load the slot is empty, so the next call tries again.
const Shared<GameBalance>& GameBalance::me() {
    if (!*instance) LoadGameBalance();
    return *instance;
}

void GameBalance::LoadGameBalance() {
    // A second call changes nothing; to read the files again, call Unload first.
    if (*instance) return;
    const auto loaded = Shared<GameBalance>::Make();
    *instance = loaded;  // the definitions are asked for each other while they are read
    if (loaded->ReadFiles()) return;
    *instance = nullptr;
    LogError("Game data load failed");
}

void GameBalance::Unload() { *instance = nullptr; }

void GameBalance::ResetLanguageCache() {
    // Looks at the slot and not through me(), so that a change of language doesn't load the game
    // data just to clear it.
    if (!*instance) return;
    for (const auto& item : (*instance)->items_data) item->ResetLanguageCache();
    for (const auto& tech : (*instance)->techs_data) tech->ResetLanguageCache();
}

// The indexes are emptied first, so this can be called again without listing anything twice.
void GameBalance::CreateCaches() {
    _items_basename_cache.clear();
    for (const auto& item : items_data) {
        item->ResetLanguageCache();
        // Only ids with a ':' are qualities. A thing without them has no entry, and
        // GetItemsOfBaseName answers with an empty list for it.
        if (item->id.find(':') == std::string::npos) continue;
        _items_basename_cache[item->GetNameWithoutQualitySuffix()].push_back(item->id);
    }

    _craft_obj_hash.clear();
    _craft_item_obj_hash.clear();
    for (const auto& craft : craft_data) {
        for (const std::string& station : craft->craft_in) {
            // A recipe is entered under each of its stations, and this happens before the check
            // below: hidden recipes still work at their station and are only kept out of the
            // hints.
            _craft_obj_hash[station].push_back(craft);
            if (station == "grave_ground" || craft->hidden || craft->dont_show_in_hint) continue;
            for (const ItemPtr& output : craft->output) {
                auto& made_in = _craft_item_obj_hash[output->id];
                const auto object = GetDataOrNull<ObjectDefinition>(station);
                // Two recipes of one station may make the same thing, but the station is to be
                // named once. A station without an object definition is left out.
                if (object && !Contains(made_in, object)) made_in.push_back(object);
            }
        }
    }
}

Def<LevelGrades> GameBalance::GetLevelGradeById(std::string_view id) const {
    return GetDataOrNull<LevelGrades>(id);
}

GameRes GameBalance::GetObjectRes(std::string_view obj_id) const {
    const auto object = GetDataOrNull<ObjectDefinition>(obj_id);
    return object ? object->res : GameRes();
}

const GameBalance::Definitions<CraftDefinition>& GameBalance::GetCraftsForObject(
    std::string_view obj_id) const {
    return FindOrNothing(_craft_obj_hash, obj_id);
}

Def<CraftDefinition> GameBalance::GetFixCraftForItem(std::string_view item_id) const {
    // Only the first output is compared, and of several matching recipes the first in craft_data
    // wins. The check for an empty output has to stay before output[0].
    const auto found = std::ranges::find_if(craft_data, [&](const Def<CraftDefinition>& craft) {
        return craft->craft_type == CraftType::Fixing && !craft->output.empty() &&
               craft->output[0]->id == item_id;
    });
    return found == craft_data.end() ? nullptr : *found;
}

Def<CraftDefinition> GameBalance::GetRemoveCraftForItem(std::string_view obj_id,
                                                        std::string_view item_id) const {
    // Searches only the recipes of this station, so an unknown object ends in the error below just
    // like an unknown item.
    for (const auto& craft : GetCraftsForObject(obj_id)) {
        if (craft->set_out_wgo_params_on_start && !craft->output.empty() && craft->output[0]->id == item_id) {
            return craft;
        }
    }
    LogError("Couldn't find a removal craft for item: ", item_id);
    return nullptr;
}

const GameBalance::Ids& GameBalance::GetItemsOfBaseName(std::string_view base_name) const {
    return FindOrNothing(_items_basename_cache, base_name);
}

int GameBalance::GetToolEfficiencyPercent(const ItemDefinition& tool_item) const {
    // An efficiency of 1.25 gives 125; a definition without an item type counts as no tool and
    // gives 0.
    return tool_item.type == ItemType::None ? 0 : RoundToInt(tool_item.efficiency * 100);
}

const GameBalance::Definitions<ObjectDefinition>& GameBalance::GetItemCraftsIn(
    std::string_view item_id) const {
    // Drops one suffix at a time until an entry is found or no ':' is left: "plank:2:1", then
    // "plank:2", then "plank". An entry for the full id goes first, and cutting the view copies no
    // text.
    while (!_craft_item_obj_hash.contains(item_id) && item_id.find(':') != std::string_view::npos) {
        item_id = item_id.substr(0, item_id.rfind(':'));
    }
    return FindOrNothing(_craft_item_obj_hash, item_id);
}
