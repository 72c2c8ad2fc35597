/*
 * Keeps the crafts that wait at a station and starts them once their needs are met. EnqueueCraft
 * merges a request into craft_queue and goes straight on to TryStartCraftFromQueue, which takes
 * the first entry that CanStartCraftFromQueue accepts, finds its supplies and passes them to
 * CraftReally. A start may lead back into this code before it returns, so nested calls share
 * _queue_depth and _queue_starts.
 */
#include <algorithm>

#include "crafting/craft_component.h"
#include "crafting/craft_definition.h"
#include "crafting/craft_supplies.h"
#include "data/inventory.h"
#include "game/main_game.h"

namespace {

// So many crafts may start in one call: instant ones could go on for ever.
constexpr int MAX_STARTS = 501;

Shared<MultiInventory> InventoriesOf(WorldGameObject& station, bool with_player) {
    return station.GetMultiInventory(
        {}, {}, with_player ? PlayerMultiInventory::IncludePlayer : PlayerMultiInventory::ExcludePlayer);
}

// Counts a call that is inside of others, also when that throws.
class Nesting {
public:
    Nesting(CraftComponent& owner, int& depth) : _owner(&owner), _depth(depth) { ++_depth; }
    ~Nesting() {
        // The depth is a member of the owner, so the reference dangles once the owner is gone and
        // must then be left alone.
        if (_owner) --_depth;
    }
    bool owner_exists() const { return static_cast<bool>(_owner); }

private:
    Ref<CraftComponent> _owner;
    int& _depth;
};

}  // namespace

void CraftComponent::EnqueueCraft(const Def<CraftDefinition>& craft, const MultiqualityIds&, int amount,
                                  bool can_use_player_inventory) {
    if (!craft) return LogError("Trying to enqueue a null craft");
    LogInfo("EnqueueCraft ", craft->id, ", amount=", amount);
    const auto entry = std::ranges::find_if(
        craft_queue, [&](const Shared<CraftQueueItem>& item) { return item && item->id == craft->id; });
    // One entry per craft id: 2 queued and 3 more asked for become a single entry of 5, at its old
    // place.
    if (entry != craft_queue.end()) {
        (*entry)->n += amount;
    } else {
        craft_queue.push_back(Shared<CraftQueueItem>::Make(CraftQueueItem{craft->id, amount}));
    }
    TryStartCraftFromQueue(can_use_player_inventory);
}

bool CraftComponent::IsCraftQueueEmpty() {
    // More than a test: null entries and those whose id has no definition go first.
    // CanStartCraftFromQueue relies on this when it dereferences both without a check.
    std::erase_if(craft_queue, [](const Shared<CraftQueueItem>& entry) { return !entry || !entry->craft(); });
    return craft_queue.empty();
}

Shared<CraftQueueItem> CraftComponent::CanStartCraftFromQueue(bool use_player_inventory) {
    if (IsCraftQueueEmpty()) return nullptr;
    const Shared<MultiInventory> inventories = InventoriesOf(*wgo(), use_player_inventory);
    // Walks a copy, so a change to craft_queue during the checks can't invalidate the loop.
    for (const Shared<CraftQueueItem>& entry : std::vector(craft_queue)) {
        const Def<CraftDefinition> craft = entry->craft();
        const bool has_needs = craft->needs.empty() ||
                               (!inventories->IsEmpty(false) && inventories->IsEnoughItems(craft->needs));
        if (has_needs && HasRoomFor(*craft) && wgo()->data()->IsEnoughItems(craft->needs_from_wgo) &&
            craft->condition.EvaluateBoolean(wgo())) {
            return entry;
        }
    }
    return nullptr;
}

void CraftComponent::TryStartCraftFromQueue(bool can_use_player_inventory) {
    std::erase_if(craft_queue, [](const Shared<CraftQueueItem>& entry) { return !entry || entry->n < 1; });
    // Only the outermost call starts the count anew. Nested ones add to the same total.
    if (_queue_depth == 0) _queue_starts = 0;
    const Nesting nesting(*this, _queue_depth);
    while (nesting.owner_exists() && !is_crafting() && _follow_up.empty() && _queue_starts <= MAX_STARTS) {
        const Shared<CraftQueueItem> entry = CanStartCraftFromQueue(can_use_player_inventory);
        if (!entry) return;
        // The 501st try still passes. The 502nd is logged, and leaves the count at 502, which ends
        // the outer loops without a second message.
        if (++_queue_starts > MAX_STARTS) {
            return LogError("TryStartCraftFromQueue iterator is too big, wgo: ", wgo()->object().name(),
                            ", craft: ", entry->id);
        }
        const Def<CraftDefinition> craft = entry->craft();
        const auto supplies =
            CraftSupplies::Find({craft}, *InventoriesOf(*wgo(), can_use_player_inventory), *wgo()->data());
        // Returns before the count is lowered, so the entry keeps its place and can be tried
        // again.
        if (!supplies) return;
        // An instant craft ends inside its start, and looks at the queue again.
        if (!entry->infinite && --entry->n < 1) std::erase(craft_queue, entry);
        CraftReally(*supplies);
        if (!craft->craft_time_is_zero || !craft->craft_after_finish.empty()) return;
    }
}
