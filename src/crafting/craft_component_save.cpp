/*
 * Turns the state of a craft into a save record and back. A run and a follow-up share the field
 * for the craft id, and is_crafting tells which of them it names. Loading first clears what the
 * component held, then restores the queue and either the run or the follow-up, and at last joins
 * the list of updated crafts. The tool and the particular item are saved by id and durability and
 * found again among the used items.
 */
#include <algorithm>

#include "crafting/craft_component.h"
#include "crafting/object_craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/item.h"

namespace {

// The record of a single thing among the used items, other than this one. Where a save lists none, it is made
// anew and joins them.
ItemPtr FindAgain(std::vector<ItemPtr>& used, const std::string& id, float durability, const ItemPtr& other) {
    if (id.empty()) return nullptr;
    ItemPtr found;
    for (const ItemPtr& item : used) {
        // Stacks are passed over, since the durability set below is meant for a single thing. The
        // test against other keeps the tool and the particular item apart when both have the same
        // id.
        if (item->id != id || item->value != 1 || item == other) continue;
        // The first item with the id is kept until one of the exact durability turns up. With 0.5
        // sought among 0.8, 0.5 and 0.5, the second is taken.
        if (!found || (found->durability() != durability && item->durability() == durability)) found = item;
    }
    if (!found) found = used.emplace_back(Item::Make(id));
    found->GetParams().set_durability(durability);
    return found;
}

// Makes new objects, so a later change to an item of the run doesn't reach the record, or the
// other way round. Null and empty items are left out.
std::vector<ItemPtr> ExactCopies(const std::vector<ItemPtr>& items) {
    std::vector<ItemPtr> copies;
    for (const ItemPtr& item : items) {
        if (item && item->IsNotEmpty()) copies.push_back(ItemPtr::Make(*item));
    }
    return copies;
}

}  // namespace

SerializableWGO::SerializableCraft CraftComponent::GetSerializedCraftComponent() const {
    SerializableWGO::SerializableCraft data;
    data.is_crafting = is_crafting();
    // A script may have begun a craft at an object that offers none.
    data.available = enabled() || is_crafting() || !_follow_up.empty();
    // What is named but not in progress is yet to follow.
    data.cur_craft_id = _follow_up;
    if (_run) {
        data.cur_craft_id = _run->craft->id;
        data.craft_amount = _run->amount;
        if (_run->particular_item) {
            data.cur_item_id = _run->particular_item->id;
            data.cur_item_dur = _run->particular_item->durability();
        }
        if (_run->tool) {
            data.dur_item_id = _run->tool->id;
            data.dur_item_dur = _run->tool->durability();
        }
        data.multiquality_item_id = _run->multiquality_item_id;
        data.multiquality_craft_result = _run->multiquality_result.value_or(MultiqualityCraftResult());
    }
    for (const Shared<CraftQueueItem>& entry : craft_queue) {
        if (entry && data.available) data.queue.push_back(*entry);
    }
    data.last_craft_id = _last_craft_id;
    data.last_craft_id_2 = _last_craft_id_2;
    data.cur_last_craft_slot = _cur_last_craft_slot;
    data.cur_craft_items_used = ExactCopies(used_items());
    return data;
}

void CraftComponent::DeserializeCraftComponent(const SerializableWGO::SerializableCraft& data) {
    set_enabled(data.available);
    _cur_last_craft_slot = data.cur_last_craft_slot;
    _last_craft_id = data.last_craft_id;
    _last_craft_id_2 = data.last_craft_id_2;
    _run = nullptr;
    _follow_up.clear();
    _stray_items.clear();
    craft_queue.clear();
    // An unavailable component keeps only its last craft ids and slot, and does not join the
    // update list.
    if (!data.available) return;

    for (const CraftQueueItem& entry : data.queue) craft_queue.push_back(Shared<CraftQueueItem>::Make(entry));
    if (data.is_crafting) {
        RestoreRun(data);
    } else {
        _follow_up = data.cur_craft_id;
    }
    Join();
    wgo()->OnCraftStateChanged();
}

void CraftComponent::RestoreRun(const SerializableWGO::SerializableCraft& data) {
    CraftRun run{.craft = DeserializeCraftDefinition(data.cur_craft_id),
                 .amount = std::max(data.craft_amount, 1),
                 .used_items = ExactCopies(data.cur_craft_items_used),
                 .multiquality_item_id = data.multiquality_item_id};
    // Needs used_items to be filled already, as the result points to an item of that list. The
    // tool is looked up first so that the next search can exclude it.
    run.tool = FindAgain(run.used_items, data.dur_item_id, data.dur_item_dur, nullptr);
    run.particular_item = FindAgain(run.used_items, data.cur_item_id, data.cur_item_dur, run.tool);
    if (!run.craft) {
        // The items of a craft that has no definition any more are kept here, and
        // ReallyUpdateComponent drops them at the station.
        _stray_items = std::move(run.used_items);
        return;
    }
    if (run.craft->IsMultiqualityOutput()) run.multiquality_result = data.multiquality_craft_result;
    _run = Shared<CraftRun>::Make(std::move(run));
}

Def<CraftDefinition> CraftComponent::DeserializeCraftDefinition(const std::string& craft_id) {
    if (craft_id.empty()) return nullptr;
    // An id may name a plain craft or an object craft. The plain ones are asked first, and the
    // second answer stands even if it is null.
    if (auto craft = GameBalance::me()->GetDataOrNull<CraftDefinition>(craft_id)) return craft;
    return GameBalance::me()->GetData<ObjectCraftDefinition>(craft_id);
}
