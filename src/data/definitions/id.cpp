#include "data/definitions/id.h"

#include "crafting/buff_definition.h"
#include "crafting/object_craft_definition.h"
#include "crafting/pray_event_definition.h"
#include "crafting/tech_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/definitions/object_group_definition.h"
#include "data/definitions/perk_definition.h"
#include "data/definitions/small_definitions.h"
#include "engine/audio/sound_bank.h"
#include "engine/graphs/flow_graph.h"
#include "engine/resources/resources.h"
#include "foundation/sprites/easy_sprites_collection.h"
#include "foundation/text/kwl.h"
#include "map/world_zone_definition.h"
#include "story/quest_definition.h"

namespace {

// Whether one of these tables has it. Where there is no table at all, nobody hears of each id.
template <class... T>
bool IsIn(std::string_view id, const GameBalance::Definitions<T>&... tables) {
    return (tables.empty() && ...) || (GameBalance::me()->GetDataOrNull<T>(id) || ...);
}

bool Exists(Named kind, const std::string& id) {
    const GameBalance& all = *GameBalance::me();
    switch (kind) {
        case Named::Object:
            return id == "0" || IsIn(id, all.objs_data);  // "0" removes the object that becomes it
        case Named::Group:
            return IsIn(id, all.object_groups);
        case Named::Item:  // or all its qualities
            return IsIn(id, all.items_data) || !all.GetItemsOfBaseName(id).empty();
        case Named::Goods:
            return IsIn(id, all.product_types_data);
        case Named::Recipe:
            return IsIn(id, all.craft_data, all.craft_obj_data);
        case Named::Work:
            return IsIn(id, all.works_data);
        case Named::Tech:
            return IsIn(id, all.techs_data);
        case Named::Perk:
            return IsIn(id, all.perks_data);
        case Named::Buff:
            return IsIn(id, all.buffs_data);
        case Named::Quest:
            return IsIn(id, all.quests_data);
        case Named::Zone:
            return IsIn(id, all.world_zones_data);
        case Named::Reservoir:
            return IsIn(id, all.reservoirs_data);
        case Named::Sermon:
            return IsIn(id, all.pray_events_data);
        case Named::Script:
            return engine::Resources::Exists<engine::FlowGraph>(engine::Join("FlowScripts/", id)) ||
                   engine::Resources::Exists<engine::FlowGraph>(engine::Join("FlowScripts/WGO Scripts/", id));
        case Named::Picture:
            return EasySpritesCollection::GetSprite(id, true) != nullptr;
        case Named::Sound:
            return engine::SoundGroup::Exists(id);
        case Named::Text:
            return KwL::Has(id);
    }
    return false;
}

}  // namespace

std::string WhatIsMissing(Named kind, const std::string& id) {
    // What stands here is a formula or an event, a simple object, the mark between two scripts, or an id that
    // depends on a parameter.
    constexpr std::string_view OTHER_THINGS = ":*>";
    if (id.empty() || OTHER_THINGS.find(id[0]) != std::string_view::npos || id.find('{') != std::string::npos)
        return {};
    std::string name = id;
    if (name.starts_with("g:")) name.erase(0, 2);  // a global script
    // A technology unlocks it without a word. The texts of locked answers begin so themselves.
    if (name.starts_with('@') && kind != Named::Text) name.erase(0, 1);
    return Exists(kind, name) ? "" : engine::ToLower(engine::EnumName(kind));
}
