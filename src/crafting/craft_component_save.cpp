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
        if (item->id != id || item->value != 1 || item == other) continue;
        if (!found || (found->durability() != durability && item->durability() == durability)) found = item;
    }
    if (!found) found = used.emplace_back(Item::Make(id));
    found->GetParams().set_durability(durability);
    return found;
}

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
    data.is_crafting = is_crafting && current_craft;
    // A script may have begun a craft at an object that offers none.
    data.available = enabled() || data.is_crafting;
    if (data.is_crafting) {
        data.cur_craft_id = current_craft->id;
        data.craft_amount = craft_amount;
    }
    if (_current_item) {
        data.cur_item_id = _current_item->id;
        data.cur_item_dur = _current_item->durability();
    }
    if (_dur_item) {
        data.dur_item_id = _dur_item->id;
        data.dur_item_dur = _dur_item->durability();
    }
    for (const Shared<CraftQueueItem>& entry : craft_queue) {
        if (entry && data.available) data.queue.push_back(*entry);
    }
    data.multiquality_item_id = _multiquality_craft_item_id;
    data.multiquality_craft_result = _multiquality_craft_result.value_or(MultiqualityCraftResult());
    data.last_craft_id = _last_craft_id;
    data.last_craft_id_2 = _last_craft_id_2;
    data.cur_last_craft_slot = _cur_last_craft_slot;
    data.cur_craft_items_used = ExactCopies(_cur_craft_items_used);
    return data;
}

void CraftComponent::DeserializeCraftComponent(const SerializableWGO::SerializableCraft& data) {
    set_enabled(data.available);
    _cur_last_craft_slot = data.cur_last_craft_slot;
    _last_craft_id = data.last_craft_id;
    _last_craft_id_2 = data.last_craft_id_2;
    ForgetRun();
    craft_queue.clear();
    if (!data.available) return;

    for (const CraftQueueItem& entry : data.queue) craft_queue.push_back(Shared<CraftQueueItem>::Make(entry));
    if (data.is_crafting) RestoreRun(data);
    Join();
    wgo()->OnCraftStateChanged();
}

void CraftComponent::RestoreRun(const SerializableWGO::SerializableCraft& data) {
    _cur_craft_items_used = ExactCopies(data.cur_craft_items_used);
    const ItemPtr tool = FindAgain(_cur_craft_items_used, data.dur_item_id, data.dur_item_dur, nullptr);
    const ItemPtr particular = FindAgain(_cur_craft_items_used, data.cur_item_id, data.cur_item_dur, tool);
    // Without its recipe the station is idle, and drops the goods at its first update.
    current_craft = DeserializeCraftDefinition(data.cur_craft_id);
    if (!current_craft) return;
    is_crafting = true;
    craft_amount = std::max(data.craft_amount, 1);
    _dur_item = tool;
    _current_item = particular;
    _multiquality_craft_item_id = data.multiquality_item_id;
    if (current_craft->IsMultiqualityOutput()) _multiquality_craft_result = data.multiquality_craft_result;
}

Def<CraftDefinition> CraftComponent::DeserializeCraftDefinition(const std::string& craft_id) {
    if (craft_id.empty()) return nullptr;
    if (auto craft = GameBalance::me()->GetDataOrNull<CraftDefinition>(craft_id)) return craft;
    return GameBalance::me()->GetData<ObjectCraftDefinition>(craft_id);
}
