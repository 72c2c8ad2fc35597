/*
 * Runs the recipes of a world object, one run at a time, held in _run. Craft tests whether a
 * recipe is offered, has room and has its supplies; CraftReally then takes the goods and BeginRun
 * sets up the run. End goes on to the next piece or to the queue. Whoever breaks off a run calls
 * GiveUsedItemsBack while _run still holds it, since the record there tells what has to be undone.
 */
#include "crafting/craft_component.h"

#include <algorithm>

#include "characters/base_character_component.h"
#include "characters/worker.h"
#include "crafting/craft_supplies.h"
#include "crafting/give_back.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/inventory.h"
#include "foundation/extention_tools.h"
#include "foundation/lists.h"
#include "foundation/vec_tools.h"
#include "game/main_game.h"
#include "map/world_map.h"
#include "world/components_manager.h"

namespace {

// Each entry is dereferenced before text sees it, so the list must hold pointers and none may be
// null.
template <class List, class Text>
std::string ListOf(const List& list, Text text, std::string_view separator) {
    std::vector<std::string> texts;
    for (const auto& entry : list) texts.push_back(text(*entry));
    return ExtentionTools::JoinToString(texts, separator);
}

// A craft that is no ObjectCraftDefinition gives a null here and so counts as no removal.
bool IsRemoval(const Def<CraftDefinition>& craft) {
    const auto building = craft.As<const ObjectCraftDefinition>();
    return building && building->build_type == ObjectCraftDefinition::BuildType::Remove;
}

// Of a need of any quality, the plainest.
std::vector<ItemPtr> GoodsFor(const std::vector<ItemPtr>& needs, int amount) {
    std::vector<ItemPtr> goods;
    for (const ItemPtr& need : needs) {
        // The first id stands for the need, and the value is for the whole order: a need of 2 with
        // an amount of 3 gives 6.
        if (need->IsNotEmpty()) goods.push_back(Item::Make(need->IdsToCount().front(), need->value * amount));
    }
    return goods;
}

}  // namespace

// ---- As one of the parts of a world object ----

void CraftComponent::StartComponent() {
    WorldGameObjectComponent::StartComponent();
    FillCraftsList();
}

void CraftComponent::UpdateEnableState(ObjectDefinition::ObjType) {
    // An object being removed needs this part even if it has no recipes, because the removal
    // itself runs as a craft.
    set_enabled((wgo()->obj_def && wgo()->obj_def->has_craft) || wgo()->is_removing());
}

void CraftComponent::OnEnabled() {
    WorldGameObjectComponent::OnEnabled();
    Join();
}

void CraftComponent::OnDisabled() {
    WorldGameObjectComponent::OnDisabled();
    Leave();
}

void CraftComponent::FillCraftsList() { crafts = GameBalance::me()->GetCraftsForObject(wgo()->obj_id); }

// Gives -1 when the current craft is not in the list; StartRemovalCraft goes by that to add its
// own.
int CraftComponent::craft_index() const {
    const auto found = std::ranges::find(crafts, current_craft());
    return found == crafts.end() ? -1 : static_cast<int>(found - crafts.begin());
}

bool CraftComponent::HasLinkedWorker() const { return wgo() && wgo()->has_linked_worker(); }

Shared<MultiInventory> CraftComponent::used_multi_inventory() const {
    // Without a crafter the player's goods are used.
    const Ref<WorldGameObject> crafter = other_obj ? other_obj : MainGame::me->player;
    return crafter->is_player() ? crafter->GetMultiInventoryForInteraction() : crafter->GetMultiInventory();
}

bool CraftComponent::HasRoomFor(const CraftDefinition& craft, int amount) const {
    std::vector<ItemPtr> goods;
    for (const ItemPtr& change : craft.output_to_wgo) {
        // Changes below 1 bring nothing into the station and need no room. The others count for
        // the whole order: 3 a piece for 2 pieces must fit as 6.
        if (change->value >= 1) goods.push_back(change->Copy(change->value * amount));
    }
    return wgo()->data()->CanAddItems(goods);
}

glm::vec2 CraftComponent::GetDropBos(Ref<WorldGameObject> target_obj) const {
    if (!target_obj) target_obj = MainGame::me->player;
    const Direction side = VecTools::ClockwiseDir(target_obj->components().character().anim_direction());
    return target_obj->pos() + VecTools::ToVec(side) * DROP_OFFSET;
}

// ---- Starting ----

bool CraftComponent::CraftAsPlayer(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item,
                                   const MultiqualityIds& multiquality_ids,
                                   const OverrideNeeds& override_needs, bool ignore_crafts_list, int amount) {
    other_obj = MainGame::me->player;
    if (!craft) {
        _cur_last_craft_slot = 0;
        _last_craft_id.clear();
        return false;
    }
    (_cur_last_craft_slot == 1 ? _last_craft_id_2 : _last_craft_id) = craft->id;
    _cur_last_craft_slot = craft->store_last_craft_slot;
    // The recipe has been remembered by now, even if it does not start. It starts only when
    // nothing runs, waits in the queue or is due to follow.
    return IsCraftQueueEmpty() && !is_crafting() && _follow_up.empty() &&
           Craft(craft, try_use_particular_item, multiquality_ids, override_needs, ignore_crafts_list,
                 amount);
}

bool CraftComponent::Craft(const Def<CraftDefinition>& craft, const ItemPtr& try_use_particular_item,
                           const MultiqualityIds& multiquality_ids, const OverrideNeeds& override_needs,
                           bool ignore_crafts_list, int amount) {
    LogInfo("Craft ", craft->id);
    // A station that has never been in sight has not looked at its recipes yet.
    if (!started && crafts.empty()) FillCraftsList();
    if (!ignore_crafts_list && !Contains(crafts, craft)) {
        ReportNotOffered(craft->id);
        return false;
    }
    // Room for the output is tested before the supplies are looked for, and they are taken only
    // once all tests have passed.
    if (!HasRoomFor(*craft, amount)) return false;
    const auto supplies =
        CraftSupplies::Find({craft, try_use_particular_item, multiquality_ids, override_needs, amount},
                            *used_multi_inventory(), *wgo()->data());
    if (supplies) CraftReally(*supplies);
    return supplies.has_value();
}

void CraftComponent::ReportNotOffered(const std::string& craft_id) const {
    LogError("craft ", craft_id, " not found in the wgo's crafts inventory");
    const std::string offered = ListOf(
        crafts, [](const CraftDefinition& recipe) { return recipe.id; }, ", ");
    LogInfo("Available crafts: ", offered.empty() ? "[none]" : offered);
}

void CraftComponent::CraftReally(const CraftSupplies& supplies) {
    const CraftOrder& order = supplies.order();
    const CraftDefinition& craft = *order.craft;
    if (!other_obj) other_obj = MainGame::me->player;
    CraftSupplies::Taken taken = supplies.Take(*wgo()->data());
    // _run is still the former run here, so its goods come back before BeginRun replaces it. Take
    // goes first because giving back changes the contents of the station in which the supplies
    // were found.
    GiveUsedItemsBack();
    BeginRun({.craft = order.craft,
              .amount = order.amount,
              .used_items = std::move(taken.items),
              .particular_item = taken.particular_item,
              .tool = taken.tool,
              .multiquality_item_id = order.multiquality_ids.empty() ? "" : order.multiquality_ids[0],
              .multiquality_result = craft.GetMultiqualityResult(order.multiquality_ids)});
    _run->WearTool(craft.dur_needs_item);
    StockStation();

    wgo()->OnCraftStateChanged();
    if (craft.transfer_needs_to_wgo || !craft.needs_from_wgo.empty()) wgo()->Redraw();
    // An automatic craft that takes no time is finished within this call, after its start has been
    // announced. Callers may therefore find the run already over.
    if (craft.is_auto && ExtentionTools::EqualsTo(craft.craft_time.EvaluateFloat(wgo()), 0)) {
        FinishCurrentCraft();
    }
}

// Progress and the time spent are kept on the object and not in the run, so they must be reset
// here or a new run would begin with those of the last.
void CraftComponent::BeginRun(CraftRun run) {
    _run = Shared<CraftRun>::Make(std::move(run));
    wgo()->set_progress(0);
    wgo()->auto_craft_time_spent = 0;
    Join();
}

void CraftComponent::StockStation() {
    const CraftDefinition& craft = *_run->craft;
    Item& station = *wgo()->data();
    if (craft.transfer_needs_to_wgo) {
        for (const ItemPtr& item : _run->used_items) {
            // The tool is not stored with the goods; GiveUsedItemsBack counts on that and does not
            // search the station for it.
            if (item == _run->tool) continue;
            // Rather one slot too many than goods that are lost.
            if (item == _run->particular_item || !station.AddItem(item))
                station.inventory.push_back(item->Copy());
        }
    }
    if (craft.set_out_wgo_params_on_start) wgo()->SetParam(craft.output_set_res_wgo);
    PutIntoStation(craft.output_to_wgo_on_start);
}

// The sign of the value decides: 3 puts three into the station, -2 removes two.
void CraftComponent::PutIntoStation(const std::vector<ItemPtr>& changes) {
    for (const ItemPtr& change : changes) {
        if (change->value >= 1) {
            // A copy goes in, so that the recipe's own item is not shared with the station.
            GiveBack::ToBag(change->Copy(), *wgo(), *wgo());
        } else {
            wgo()->data()->RemoveItem(change->id, -change->value);
        }
    }
}

// Needs a current run. What is added here belongs to it and is handed back with the rest if the
// run is broken off. Null and empty items are passed over.
void CraftComponent::AddUsedItems(const std::vector<ItemPtr>& items) {
    for (const ItemPtr& item : items) {
        if (item && item->IsNotEmpty()) _run->used_items.push_back(item);
    }
}

// ---- Ending ----

void CraftComponent::End() {
    if (destroyed()) return;
    // Kept in a local Ref, which is tested again at the end, after the next craft may have been
    // started.
    const Ref<WorldGameObject> station = wgo();
    station->set_progress(0);
    station->data()->RemoveZeroParams();
    LogInfo("Craft end, other_obj = ", other_obj ? other_obj->object().name() : "", ", n = ", craft_amount(),
            ", q = ", craft_queue.size());
    // While more than one piece is ordered, the next run follows at once. After the last, _run is
    // cleared before the queue is asked, so the queue finds the station free.
    if (craft_amount() > 1) {
        _run->StrikeOff();
        _run = Shared<CraftRun>::Make(_run->Next());
    } else {
        _run = nullptr;
        TryStartCraftFromQueue(other_obj && other_obj->is_player());
    }
    if (station) station->OnCraftStateChanged();
}

// Undoes what the start of a run did to the tool, the station and the goods; without a run it does
// nothing. _run itself stays, so the caller has to replace or end it.
void CraftComponent::GiveUsedItemsBack() {
    const Shared<CraftRun> run = _run;
    if (!run) return;
    const CraftDefinition& craft = *run->craft;
    // The list is emptied as it is read, so a second call for the same run has no goods to hand
    // out again.
    std::vector<ItemPtr> goods = std::exchange(run->used_items, {});
    auto& station = wgo()->data()->inventory.entries();
    // CraftReally wore the tool by this amount at the start, and the minus reverses it: 0.1 then,
    // -0.1 now. Once the output has been given, the wear stands.
    if (!run->output_given) run->WearTool(-craft.dur_needs_item);
    if (!run->output_given || run->amount > 1) {
        for (const ItemPtr& added : craft.output_to_wgo_on_start) {
            CraftSupplies::TakeUnits(station, added->id, added->value);
        }
    }
    if (craft.transfer_needs_to_wgo) {
        // These lie in the station, and only what still does comes back.
        for (const ItemPtr& item : std::exchange(goods, {})) {
            // The tool was never put into the station and comes back as it is. Other goods are
            // taken from the station's entries, so units that are no longer there are not made up.
            const auto stored = item == run->tool ? std::vector{item}
                                                  : CraftSupplies::TakeUnits(station, item->id, item->value);
            goods.insert(goods.end(), stored.begin(), stored.end());
        }
        wgo()->Redraw();
    }
    if (goods.empty()) return;
    LogInfo("Canceling craft, dropping items: ",
            ListOf(
                goods, [](const Item& item) { return item.ToString(); }, ","));
    wgo()->DropItems(goods);
}

// Stops the whole order and not just the piece in work, but leaves the queue alone, so End may go
// on with the next craft there.
void CraftComponent::Cancel() {
    if (const Shared<CraftRun> run = _run) {
        GiveUsedItemsBack();
        wgo()->SetParam(run->craft->set_when_cancelled);
        // With an amount of 1, End clears the run; with 3 it would start the next piece.
        run->amount = 1;
    } else {
        LogError("Trying to cancel craft when current_craft is null at wgo: ", wgo()->object().name());
    }
    End();
}

// ---- Removal ----

void CraftComponent::StartRemovalCraft(const Def<CraftDefinition>& craft) {
    if (const Ref<WorldGameObject> zombie = wgo()->linked_worker()) {
        // The item is made while the worker is still at the bench, but dropped only if it reached
        // the stock, so no body lies here for a worker that stayed.
        const ItemPtr body = zombie->worker()->GetOnGroundItem();
        const std::string problem = WorldMap::RemoveZombieWorkerToStock(zombie);
        if (!problem.empty()) LogError(problem);
        if (problem.empty() && body) wgo()->DropItem(body);
    }
    const bool is_paid = _run && !_run->output_given && !IsRemoval(_run->craft);
    // A run may have no goods on record although its output is still due; they are then worked out
    // from the recipe so that something can be given back.
    if (is_paid && _run->used_items.empty()) _run->used_items = GoodsFor(_run->craft->needs, _run->amount);
    // Must come before BeginRun, which replaces the run that is being undone.
    GiveUsedItemsBack();

    set_enabled(true);
    // With the queue left as it was, End would start the next craft from it after the removal run.
    craft_queue.clear();
    _follow_up.clear();
    BeginRun({.craft = craft});
    // Puts the removal among the recipes if it isn't there yet, so that craft_index finds it while
    // it runs.
    if (craft_index() < 0) crafts.push_back(craft);
    wgo()->RedrawBubble();
}

// A removal run begins without used items, so it is ended directly, with no goods to give back.
void CraftComponent::CancelRemovalCraft() {
    LogInfo("Canceling removal craft...");
    End();
}
