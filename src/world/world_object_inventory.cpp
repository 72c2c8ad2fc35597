/*
 * Gathers the inventories a world object may draw from, and moves items into, out of and between
 * bags. An object's own bag is `_data`; the wider sources are joined into a MultiInventory from
 * its own bag, its zone, further zones and sometimes the player. Adding an item goes through
 * AddToInventory, which also tells the quests when the object is the player and may use the item
 * up at once. CanInsertItem and RoomFor answer in advance what a bag takes, while the drop methods
 * place items in the world without taking them out of the bag, unless their code says so.
 */
#include "world/world_game_object.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "characters/player_character.h"
#include "characters/worker.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/drops/drop_res_game_object.h"
#include "data/inventory.h"
#include "data/item.h"
#include "data/player_multi_inventory.h"
#include "environment/sound/sounds.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"
#include "gui/gui_elements.h"
#include "gui/hud/hud.h"
#include "map/build_mode_logics.h"
#include "map/world_zone.h"
#include "story/quest_system.h"
#include "world/components_manager.h"
#include "world/dock_point.h"
#include "world/interaction_component.h"

using enum PlayerMultiInventory;

namespace {

constexpr float SHORT_OF_THE_PLAYER = 80;  // pixels

// The stockpiles that take one kind of goods, one unit to a slot.
constexpr std::pair<std::string_view, std::string_view> STOCKPILES[] = {
    {"mf_timber_1", "wood"}, {"mf_stones_1", "stone"}, {"mf_ore_1_complete", "ore_metal"}};

// Appends the zone's inventories to `to` as shared pointers, so whatever is taken through the
// result is taken from the storages themselves.
void AddStorages(MultiInventory& to, const Ref<WorldZone>& zone, const WorldZone::Objects& exceptions,
                 PlayerMultiInventory player_mi, bool include_toolbelt) {
    const auto storages = zone->GetMultiInventory(exceptions, player_mi, include_toolbelt);
    if (!storages) return;
    for (const Shared<Inventory>& storage : *storages) to.AddInventory(storage);
}

// The toolbelt is a separate inventory over the player's data, so it has to be added on its own
// and goes in after the bag.
void AddPlayer(MultiInventory& to, bool include_toolbelt) {
    WorldGameObject& player = *MainGame::me->player;
    to.AddInventory(Shared<Inventory>::Make(player));
    if (include_toolbelt) to.AddInventory(Inventory::OfToolbelt(*player.data()));
}

// An empty list gives false for every item. A caller for whom an empty list means "no restriction"
// must test for that first, as CanInsertItem does.
bool Lists(const ObjectDefinition& definition, const Item& item) {
    return std::ranges::count(definition.can_insert_items, item.id);
}

}  // namespace

// The vendor is dropped because vendor() builds it over data(). Kept, it would go on working with
// the item that was just replaced; the next call to vendor() makes a new one.
void WorldGameObject::RestoreSavedInventory(const ItemPtr& inventory) {
    _data = Own<Item>(inventory);
    *_vendor = nullptr;
}

// ---- All that it can draw from ----

Shared<MultiInventory> WorldGameObject::GetMultiInventoryOfWGOWithoutWorldZone() {
    return Shared<MultiInventory>::Make(Shared<Inventory>::Make(*this));
}

// Joins, in this order, the object's own bag, the inventories of one main zone and those of the
// additional zones. A forced zone wins over the zone of a zombie's workbench, and that one over
// the object's own zone. A zombie without a workbench gets an empty result, not null.
Shared<MultiInventory> WorldGameObject::GetMultiInventory(const std::vector<Ref<WorldGameObject>>& exceptions,
                                                          const std::string& force_world_zone,
                                                          PlayerMultiInventory player_mi,
                                                          bool include_toolbelt) {
    // A zombie owns nothing, and draws on what its station could.
    const bool is_zombie = IsWorker() && !_is_player;
    const auto all = IsWorker() ? Shared<MultiInventory>::Make() : GetMultiInventoryOfWGOWithoutWorldZone();
    if (is_zombie && !linked_workbench) return all;
    Ref<WorldZone> zone = !force_world_zone.empty() ? WorldZone::GetZoneByID(force_world_zone)
                          : is_zombie               ? linked_workbench->GetMyWorldZone()
                                                    : nullptr;
    // The fallback to the object's own zone is for calls that forced none. A forced id that finds
    // no zone leaves `zone` null, so the goods of another zone aren't offered in its place.
    if (!zone && force_world_zone.empty()) zone = GetMyWorldZone();
    // With a zone, `player_mi` is passed on and the zone deals with the player's inventory.
    // AddPlayer is for the case where no zone is there to do it.
    if (zone) {
        AddStorages(*all, zone, exceptions, player_mi, include_toolbelt);
    } else if (player_mi == IncludePlayer) {
        AddPlayer(*all, include_toolbelt);
    }

    // A zombie whose own definition lists no additional zones uses the list of its workbench; one
    // with a list of its own keeps it.
    const Def<ObjectDefinition>& source =
        is_zombie && obj_def->additional_worldzone_inventories.empty() ? linked_workbench->obj_def : obj_def;
    if (!source) return all;
    for (const std::string& id : source->additional_worldzone_inventories) {
        const Ref<WorldZone> further = WorldZone::GetZoneByID(id);
        // The main zone is skipped, as its storages are already in. For further zones
        // IncludePlayer is turned into DontChange and the toolbelt is left out, or the player's
        // goods would be counted once more for each zone.
        if (further && further != zone)
            AddStorages(*all, further, {}, player_mi == IncludePlayer ? DontChange : player_mi, false);
    }
    return all;
}

// Picks the goods for what the player is about to do. While building, the inventory of build mode
// goes first. Otherwise the nearest object decides: none, or a removed one, gives this object's
// own sources.
Shared<MultiInventory> WorldGameObject::GetMultiInventoryForInteraction(
    const std::vector<Ref<WorldGameObject>>& exceptions) {
    const Shared<BuildModeLogics>& building = MainGame::me->build_mode_logics;
    if (building && building->IsBuilding() && building->multi_inventory()) return building->multi_inventory();
    const Ref<WorldGameObject> target = components().interaction().nearest();
    if (!target || target->is_removed()) return GetMultiInventory(exceptions);
    if (target->GetMyWorldZone()) return target->GetMultiInventory(exceptions, "", IncludePlayer, true);
    // The player's own GetMultiInventory already starts with the bag, so DontChange is passed
    // here, where the call above for a target in a zone needs IncludePlayer.
    return MainGame::me->player->GetMultiInventory(exceptions, "", DontChange, true);
}

// ---- Putting in and using ----

bool WorldGameObject::AddToInventory(const ItemPtr& item) {
    // Runs before the item is tried, so it has been called even when the bag then refuses the item
    // and false is returned.
    OnBeganObjectModifications();
    // The bag may still be smaller than its definition says, and AddItem would then refuse goods
    // that should fit. It is grown but never shrunk here, and the player's bag is left alone.
    if (!_is_player && obj_def && _data->inventory_size() < obj_def->inventory_size)
        _data->SetInventorySize(obj_def->inventory_size);
    if (!_data->AddItem(item)) return false;
    if (_is_player) {
        // The quests are told before CheckItemAutouse, since an item that is used on pickup may be
        // gone from the bag afterwards.
        const Shared<QuestSystem> quests = MainGame::me->save->quests;
        quests->CheckKeyQuests("inventory_change");
        quests->CheckKeyQuests("item_" + item->id);
        if (GUIElements::me && GUIElements::me->hud) GUIElements::me->hud->toolbar->Redraw();
    }
    CheckItemAutouse(item);
    return true;
}

bool WorldGameObject::AddToInventory(const std::string& id, int value) {
    return AddToInventory(Item::Make(id, value));
}

// Stops at the first item that doesn't fit and takes nothing back. If the second of three fails,
// the first stays in the bag, the third isn't tried and the result is false.
bool WorldGameObject::AddToInventory(const std::vector<ItemPtr>& items) {
    return std::ranges::all_of(items, [&](const ItemPtr& item) { return AddToInventory(item); });
}

// True means that the item was handed over to be used, not that the use succeeded;
// UseItemFromInventory may still turn it down, for instance during its cooldown.
bool WorldGameObject::CheckItemAutouse(const ItemPtr& item) {
    if (!item->definition() || !item->definition()->can_be_used || !item->definition()->autouse) return false;
    UseItemFromInventory(item);
    return true;
}

// One unit is taken from the bag before the item acts, except for an item that stays on use, which
// isn't looked for in the bag at all. A running cooldown gives an empty result without a logged
// error, unlike the other refusals.
GameRes WorldGameObject::UseItemFromInventory(const ItemPtr& item,
                                              std::optional<glm::vec3> effect_bubble_pos) {
    const ItemPtr used = item;  // its place in the bag may go
    if (!used) {
        LogError("Use item is null");
    } else if (!used->definition() || !used->definition()->can_be_used) {
        LogError("This item can't be used: ", used->ToString());
    } else if (used->GetGrayedCooldownPercent() == 0) {
        if (used->definition()->stay_on_use || _data->RemoveItem(used->id, 1))
            return used->UseItem(this, effect_bubble_pos);
        LogError("Trying to use absent item");
    }
    return {};
}

// ---- What it holds ----

ItemPtr WorldGameObject::GetItemOfType(ItemType item_type) {
    // Placeholders are passed over, so a slot filled with one counts as free for CanInsertItem.
    for (const ItemPtr& item : _data->inventory) {
        const Def<ItemDefinition>& kind = item->definition();
        if (kind && kind->type == item_type && !kind->is_placeholder()) return item;
    }
    return nullptr;
}

ItemPtr WorldGameObject::GetItemById(const std::string& item_id) { return _data->GetItemWithID(item_id); }

ItemPtr WorldGameObject::GetBodyFromInventory(bool first) {
    return _data->GetItemOfType(ItemType::Body, first);
}

int WorldGameObject::GetItemInsertionCoeff(const ItemPtr& item) { return _data->GetItemsCount(item->id); }

bool WorldGameObject::is_autopsy_table() const {
    return obj_id == "autopsi_table" || obj_id.find("mf_preparation") != std::string::npos;
}

bool WorldGameObject::is_body_storage() const {
    return obj_id.starts_with("corpse_bed") || obj_id.starts_with("corpse_fridge");
}

// ---- What it takes ----

bool WorldGameObject::CanInsertItem(const ItemPtr& item) {
    if (!item || !item->definition() || !obj_def || is_removing()) return false;
    // A list in the definition replaces the rules by object id further down. The limit is shared
    // by the units of all listed kinds, and 0 means no limit: with a limit of 10, 4 wood and 5
    // stone make 9 and one more is accepted, while at 10 the answer is no.
    if (!obj_def->can_insert_items.empty()) {
        int held = 0;
        for (const ItemPtr& stack : _data->inventory) held += Lists(*obj_def, *stack) ? stack->value : 0;
        return Lists(*obj_def, *item) &&
               (obj_def->can_insert_items_limit == 0 || held < obj_def->can_insert_items_limit);
    }
    using enum ItemType;
    const ItemType type = item->definition()->type;
    // Accepts an item of a given type while none of that type is held. A grave can therefore take
    // a stone, a fence and a cover, but not a second stone.
    const auto one_of = [&](std::initializer_list<ItemType> types) {
        return std::ranges::count(types, type) && !GetItemOfType(type);
    };
    if (obj_id == "autopsi_table") return one_of({Body, ZombieWorker});
    if (obj_id == "grave_empty") return one_of({Body});
    if (obj_id == "grave_ground") return one_of({GraveStone, GraveFence, GraveCover});
    if (obj_id == "zombie_crafting_table" || obj_id == "mf_pyre") return one_of({Body}) && !item->is_worker();
    if (obj_id == "working_table" || obj_id == "witch_pylon") return item->id == "wood";
    // A slot holds one unit here, so the slot count is the capacity: with 12 slots, 11 units leave
    // room and 12 don't.
    return std::ranges::any_of(STOCKPILES, [&](const auto& pile) {
        return obj_id == pile.first && item->id == pile.second &&
               _data->GetTotalCount(item->id) < _data->inventory_size();
    });
}

// How many units the object could take. A big item needs to be on the list even where the list is
// empty, so it gets no room in an object that lists nothing. The limit is compared with the count
// of this one id, not with the sum over all listed kinds as in CanInsertItem.
int WorldGameObject::RoomFor(const ItemPtr& item) {
    if (!obj_def) return 0;
    if (!obj_def->can_insert_items.empty() || (item->definition() && item->definition()->is_big())) {
        const int limit = obj_def->can_insert_items_limit;
        if (!Lists(*obj_def, *item) || (limit != 0 && GetItemInsertionCoeff(item) >= limit)) return 0;
    }
    return _data->CanAddCount(item->id, true);
}

// A trial run that moves nothing. What remains in `can_not_put` are copies with the count that
// found no room, and an empty input gives true.
bool WorldGameObject::CanPutToAllPossibleInventories(const std::vector<ItemPtr>& items_to_put,
                                                     std::vector<ItemPtr>& can_not_put) {
    std::vector<ItemPtr> left;
    // Copies are needed because the loop below counts their values down; the caller's items must
    // keep theirs.
    for (const ItemPtr& item : items_to_put) left.push_back(item->Copy());
    const Ref<WorldZone> zone = left.empty() ? nullptr : GetMyWorldZone();
    for (const Ref<WorldGameObject>& member : zone ? zone->GetZoneWGOs() : WorldZone::Objects()) {
        if (!member) continue;
        if (!member->obj_def) {
            LogError("Not found object definition for WGO \"", member->object().name(),
                     "\", obj_def=", member->obj_id);
        } else if (member->obj_def->open_in_multiinventory) {
            // Each open member takes its room off the count. For 10 units and rooms of 4 and 8,
            // the count goes from 10 to 6 to -2, and the item is struck off as placed.
            std::erase_if(left,
                          [&](const ItemPtr& item) { return (item->value -= member->RoomFor(item)) <= 0; });
        }
    }
    can_not_put = std::move(left);
    return std::ranges::all_of(can_not_put, [](const ItemPtr& item) { return item->IsEmpty(); });
}

void WorldGameObject::PutToAllPossibleInventories(const std::vector<ItemPtr>& drop_list,
                                                  std::vector<ItemPtr>& cant_insert) {
    // Copies the list, not the items in it, so the caller's list keeps its entries whatever the
    // zone does with this one. Without a zone everything comes back as not inserted.
    std::vector<ItemPtr> items = drop_list;
    const Ref<WorldZone> zone = GetMyWorldZone();
    if (zone) return zone->PutToAllPossibleInventoriesSmart(items, cant_insert);
    cant_insert = std::move(items);
}

// Puts in what fits and leaves the rest in both lists, which then share the same items. An object
// other than the player must have its `obj_def` and takes listed kinds only.
void WorldGameObject::TryPutToInventory(std::vector<ItemPtr>& items_to_insert,
                                        std::vector<ItemPtr>& cant_insert) {
    // True strikes the entry off the list: it was null, empty, or has gone in whole. With 5 units
    // and room for 3, a copy of 3 goes in and the entry stays with 2. The count is lowered after
    // AddItem succeeded, so a refusal loses nothing.
    std::erase_if(items_to_insert, [&](const ItemPtr& item) {
        if (!item || item->IsEmpty()) return true;
        const int room = _is_player               ? _data->CanAddCount(item->id, true)
                         : Lists(*obj_def, *item) ? RoomFor(item)
                                                  : 0;
        if (room >= item->value) return _data->AddItem(item);
        if (room > 0 && _data->AddItem(item->Copy(room))) item->value -= room;
        return false;
    });
    cant_insert = items_to_insert;
}

// Returns how many units may be picked up: the full value when the bag takes the drop whole.
// Failing that, a small item of a kind already held may still top up what is there.
int WorldGameObject::CanCollectDrop(Ref<DropResGameObject> drop) {
    const ItemPtr& item = drop->res;
    if (item->is_tech_point() || _data->CanCollectItemAsDrop(item)) return item->value;
    const bool tops_up =
        item->definition() && item->definition()->is_small() && _data->HasItemInInventory(item->id);
    return tops_up ? _data->CanAddCount(item->id, true) : 0;
}

// ---- Letting go ----

glm::vec3 WorldGameObject::GetDropPos() {
    // An empty reference in the list means a dock point has gone, so the list is built anew before
    // its entries are dereferenced below.
    if (std::ranges::count(_dock_points, Ref<DockPoint>())) RefindDockPoints();
    if (!obj_def || obj_def->drop_point == ObjectDefinition::DropPoint::Center || !has_dock_points())
        return object().position();
    const auto distance = [](const Ref<DockPoint>& point) {
        return glm::distance(point->object().position(), MainGame::me->player_pos);
    };
    return (*std::ranges::min_element(_dock_points, {}, distance))->GetDropPos();
}

void WorldGameObject::DropItem(const ItemPtr& item, Direction direction, glm::vec3 pos, float force,
                               bool check_walls) {
    // A position at the origin stands for "none given" and is replaced by the object's own drop
    // place.
    if (glm::length(pos) < 0.00001f) pos = GetDropPos();
    if (direction == Direction::ToPlayer) {
        // The direction has to be worked out from the old `pos` before that is overwritten. With
        // `pos` at x 100 and the player at x 500 on the same level, a unit direction along x puts
        // the drop at x 420, on the near side of the player.
        const glm::vec3 player = MainGame::me->player->object().position();
        direction = VecTools::ToDirection(glm::vec2(player - pos));
        pos = player - VecTools::ToVec3(direction) * SHORT_OF_THE_PLAYER;
        force = 1;
    }
    DropResGameObject::Drop(pos, item,
                            _is_marked_removable && _stored_parent_tf ? _stored_parent_tf : object().parent(),
                            direction, force, -1, check_walls);
}

void WorldGameObject::DropItemIfDoesntFitInventory(const ItemPtr& item) {
    if (std::ssize(_data->inventory) <= _data->inventory_size()) return;
    // The argument may refer to a slot in the bag itself, so the pointer is copied before the
    // removal empties that slot. The item is dropped only if it really was removed, or it would
    // exist twice.
    const ItemPtr dropped = item;
    if (_data->RemoveThisItem(dropped)) DropItem(dropped);
}

void WorldGameObject::DropItemAndFly(const ItemPtr& item, glm::vec2 dest_point) {
    DropResGameObject::DropAndFly(GetDropPos(), item, object().parent(), dest_point);
}

void WorldGameObject::GiveItemToPlayersHands(const ItemPtr& item) {
    const ItemPtr given = item;
    OnBeganObjectModifications();
    // Tries this very item first, and falls back to removing by description when the bag holds no
    // such entry.
    if (!_data->RemoveThisItem(given)) _data->RemoveItem(given);
    PlayerCharacter& hands = *MainGame::me->player_char;
    // Whatever the player already carries overhead is put down first; otherwise the new item would
    // take its place.
    if (hands.has_overhead()) hands.DropOverheadItem();
    hands.SetOverheadItem(given);
    Redraw();
    ForceRedrawInSmartDrawer();
    if (const Shared<Worker> zombie = given->is_worker() ? given->worker() : nullptr)
        zombie->UpdateWorkerInventoryFromItem(given);
    Sounds::PlaySound("item_2h_drop");
}
