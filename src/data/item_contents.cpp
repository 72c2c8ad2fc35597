/*
 * Adds, takes, counts, finds and sorts the contents of an item, within the number of its slots and
 * the stack size of each kind. Adding is tried out on plain numbers in `Slots` and written back
 * only if it fits, so a refusal changes nothing. The checked ways of taking count or share out
 * first and then leave the work to `RemoveItemNoCheck`, which takes what it finds from the end of
 * the list. Moving joins both halves: the target has to accept a copy before the source loses
 * anything.
 */
#include <algorithm>
#include <cstdint>

#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "data/item.h"
#include "data/needs.h"

namespace {

// What lies in an item, as plain numbers: whatever is to be added is tried out here first.
class Slots {
public:
    // The id is only a view of the text in an item, so the contents and the items tried out must
    // outlive the Slots. The wide count keeps the sums below from overflowing.
    struct Stack {
        std::string_view id;
        std::int64_t count;
    };

    // Makes one stack for each entry, in the same order, because `AddItem` matches them by index
    // afterwards. A negative size counts as no slots.
    Slots(const ItemList& contents, int size) : _size(static_cast<std::size_t>(std::max(size, 0))) {
        stacks.reserve(contents.size() + 1);
        for (const ItemPtr& item : contents) stacks.push_back({item->id, item->value});
    }

    // Fills the stacks of the thing, then empty slots. A stack that was too large gives away what is too
    // much. False when there is no room; then the numbers mean nothing any more.
    bool Add(const Item& item) {
        const auto definition = GameBalance::me()->GetData<ItemDefinition>(item.id);
        const std::int64_t most = definition ? definition->stack_count : 0;
        if (most < 1) return false;
        std::int64_t left = item.value;
        if (most > 1) {
            for (Stack& stack : stacks) {
                if (left < 1) break;
                if (stack.id != item.id) continue;
                // For a stack that is too large this is negative. With a limit of 10, stacks of 8
                // and 12 and 5 to add, the first takes 2, the second gives back 2, and 5 are left
                // for a new slot: 10, 10, 5.
                const std::int64_t added = std::min(left, most - stack.count);
                stack.count += added;
                left -= added;
            }
        }
        // Rounds up: 25 left with a limit of 10 need (25 + 9) / 10 = 3 slots, filled with 10, 10
        // and 5. The test for room is skipped when none are needed, so stacks can be topped up
        // even where the contents already exceed the size.
        const std::int64_t needed = (std::max<std::int64_t>(left, 0) + most - 1) / most;
        if (needed > 0 && stacks.size() + static_cast<std::size_t>(needed) > _size) return false;
        for (; left > 0; left -= most) stacks.push_back({item.id, std::min(left, most)});
        return true;
    }

    std::vector<Stack> stacks;

private:
    std::size_t _size;
};

int ToCount(std::int64_t count) { return engine::ToInt(static_cast<double>(count)); }

int CountIn(const ItemList& contents, std::string_view item_id) {
    std::int64_t count = 0;
    for (const ItemPtr& item : contents) {
        if (item->id == item_id) count += item->value;
    }
    return ToCount(count);
}

bool IsNothing(const ItemPtr& item) { return !item || item->IsEmpty(); }

}  // namespace

// Sums the room in stacks of the id and, if asked, in empty slots. With a limit of 10, stacks of 8
// and 12 give 2 - 2 = 0, so an overfull stack uses up room as it does in `Slots`; two empty slots
// add 20. Things that don't stack need empty slots, and an unknown kind has no room.
int Item::CanAddCount(const std::string& item_id, bool count_empty) const {
    if (item_id.empty()) return 0;
    const auto added = GameBalance::me()->GetData<ItemDefinition>(item_id);
    if (!added || added->stack_count < 1) return 0;
    const std::int64_t most = added->stack_count;
    std::int64_t room = 0;
    if (most > 1) {
        for (const ItemPtr& item : inventory) {
            if (item->id == item_id) room += most - item->value;
        }
    }
    if (count_empty) room += most * std::max<std::int64_t>(inventory_size() - std::ssize(inventory), 0);
    return ToCount(room);
}

int Item::CanAddCount(const ItemPtr& item, bool count_empty) const {
    return IsNothing(item) ? 0 : CanAddCount(item->id, count_empty);
}

bool Item::CanAddItem(const ItemPtr& item, bool count_empty) const {
    return !IsNothing(item) && CanAddCount(item->id, count_empty) >= item->value;
}

bool Item::CanCollectItemAsDrop(const ItemPtr& item) const {
    return !IsNothing(item) && item->definition() && !item->definition()->is_big() && CanAddItem(item);
}

// All items are tried on the same Slots, so each one sees the room that those before it have used.
// With one free slot, two different things that each need a slot fail together, though each would
// pass `CanAddItem`. Empty items are passed over.
bool Item::CanAddItems(std::span<const ItemPtr> items_to_add) const {
    Slots slots(inventory, inventory_size());
    return std::ranges::all_of(items_to_add,
                               [&](const ItemPtr& item) { return IsNothing(item) || slots.Add(*item); });
}

bool Item::AddItem(ItemPtr item) {
    Slots slots(inventory, inventory_size());
    if (IsNothing(item) || !slots.Add(*item)) {
        LogInfo("Can not add item [", item ? item->id : "", ":", item ? item->value : 0, "]");
        return false;
    }
    // The first stacks are the existing entries in their old order, so only their counts are
    // written; those behind them are new. Each push makes the list just long enough for the next
    // index to be new as well.
    for (std::size_t i = 0; i < slots.stacks.size(); ++i) {
        const int count = static_cast<int>(slots.stacks[i].count);
        if (i < inventory.size()) {
            inventory[i]->value = count;
        } else {
            // What goes in is a copy, even for a full stack. The item that was passed in never
            // lies in the list itself, so the caller can't use it to take exactly this one out
            // again.
            inventory.push_back(item->Copy(count));
        }
    }
    return true;
}

bool Item::AddItems(std::span<const ItemPtr> items, bool return_false_if_cannot_add_all) {
    if (return_false_if_cannot_add_all && !CanAddItems(items)) return false;
    bool all_added = true;
    // `AddItem` stands before `all_added`, so the later items are still tried after one has
    // failed.
    for (const ItemPtr& item : items) all_added = (IsNothing(item) || AddItem(item)) && all_added;
    return all_added;
}

bool Item::AddNotFoldedItemsWithoutCheck(std::span<const ItemPtr> items) {
    bool all_added = true;
    // Here an empty item makes the answer false, since `AddItem` refuses it, while `AddItems`
    // passes over it. A null item is not allowed.
    for (const ItemPtr& item : items) all_added = AddNotFoldedItem(item) && all_added;
    return all_added;
}

// Compares the pointers, not the ids. The parameter may refer to an entry of this very list, so it
// must not be used after the erase.
bool Item::RemoveThisItem(const ItemPtr& item) {
    ItemList::Entries& entries = inventory.entries();
    const auto place = std::ranges::find(entries, item);
    if (place == entries.end()) return false;
    entries.erase(place);
    return true;
}

// The item must not be null, and nobody checks here whether there is enough: the answer can be
// less than what was wanted.
int Item::RemoveItemNoCheck(ItemPtr item, int count, const std::string& multiquality_id,
                            std::vector<ItemPtr>* out_really_removed_items) {
    const int wanted = count == 0 ? item->value : count;
    int removed = 0;
    if (multiquality_id.empty() && item->is_multiquality() && !item->definition()) {
        // The qualities are used up in the order of the list. For 5 wanted, with 2 of the first
        // and 4 of the second, it takes 2 and then 3. The break also keeps a remainder of 0 from
        // being passed on, which would mean the item's own count.
        for (const std::string& quality : item->multiquality_items) {
            if (removed >= wanted) break;
            removed += RemoveItemNoCheck(item, wanted - removed, quality, out_really_removed_items);
        }
        return removed;
    }
    const std::string removed_id = multiquality_id.empty() ? item->id : multiquality_id;
    // Notes a fresh item for each stack that was touched, with id and units only; the parameters
    // of what was taken are not in it.
    const auto note = [&](int units) {
        removed += units;
        if (out_really_removed_items) out_really_removed_items->push_back(Make(removed_id, units));
    };
    // Takes the very item that was passed in before any other of the same id, so that a particular
    // sword goes and not just the last one. The comparison of ids prevents this when another
    // quality was chosen.
    const bool is_single = item->value == 1 && item->definition() && item->definition()->stack_count == 1;
    if (is_single && wanted > 0 && item->id == removed_id && RemoveThisItem(item)) note(1);

    ItemList::Entries& entries = inventory.entries();
    // Walking backwards keeps the indices still to come valid after an erase. From stacks of 10,
    // 10 and 4 with 6 wanted, the 4 go whole and 2 come from the middle one, which leaves 10 and
    // 8. Entries without units are skipped and stay.
    for (std::size_t i = entries.size(); i-- > 0 && removed < wanted;) {
        if (entries[i]->id != removed_id || entries[i]->value < 1) continue;
        const int units = std::min(entries[i]->value, wanted - removed);
        if (units < entries[i]->value) {
            entries[i]->value -= units;
        } else {  // keeps its count for whoever takes it from here
            entries.erase(entries.begin() + static_cast<std::ptrdiff_t>(i));
        }
        note(units);
    }
    return removed;
}

// With 10 wanted and 7 there, 7 are taken and the answer is 3. For no item, or an empty one,
// nothing is missing.
int Item::RemoveItemOrReturnLeftCount(ItemPtr item, int count, const std::string& multiquality_id,
                                      std::vector<ItemPtr>* out_really_removed_items) {
    if (IsNothing(item)) return 0;
    const int wanted = count == 0 ? item->value : count;
    return wanted - RemoveItemNoCheck(item, wanted, multiquality_id, out_really_removed_items);
}

bool Item::RemoveItem(ItemPtr item, int count) {
    if (IsNothing(item)) return false;
    const int wanted = count == 0 ? item->value : count;
    // Counts before anything is touched, since `RemoveItemNoCheck` would take a part of it.
    if (GetItemsCount(item->id) < wanted) return false;
    RemoveItemNoCheck(item, wanted);
    return true;
}

// One empty need refuses the whole list, unlike in `AddItems`. All needs are shared out before the
// first unit is taken, so a refusal leaves the contents as they were.
bool Item::RemoveItems(std::span<const ItemPtr> items, int multiplier) {
    if (std::ranges::any_of(items, IsNothing)) return false;
    std::vector<std::string> ids;  // only these, whatever the needs could stand for
    for (const ItemPtr& item : items) ids.push_back(item->id);
    const Item* const self[] = {this};
    const auto parts = ShareOut(self, items, ids, multiplier);
    if (!parts) return false;
    for (const NeedPart& part : *parts) RemoveItemNoCheck(part.need, part.count);
    return true;
}

int Item::GetTotalCount(std::string_view item_id) const {
    if (item_id.empty()) return 0;
    return ToCount(std::int64_t{CountIn(inventory, item_id)} + (id == item_id ? value : 0));
}

int Item::GetItemsCount(std::string_view item_id, bool count_secondary_inventory) const {
    if (inventory.empty() || item_id.empty()) return 0;
    const std::int64_t worn = count_secondary_inventory ? CountIn(secondary_inventory, item_id) : 0;
    return ToCount(CountIn(inventory, item_id) + worn);
}

// Units already promised are taken off first. With 3 used and 9 found, 6 remain, which is just
// enough for a need of 3 with a multiplier of 2. `GetTotalCount` adds this item's own units if its
// id matches.
bool Item::IsEnoughItems(const ItemPtr& item, const std::string& multiquality_id, int used_items,
                         int multiplier) const {
    if (IsNothing(item)) return true;
    std::int64_t count = -std::int64_t{used_items};
    for (const std::string& counted : item->IdsToCount(multiquality_id)) count += GetTotalCount(counted);
    return count >= std::int64_t{multiplier} * item->value;
}

// Passes no chosen ids, while `RemoveItems` holds each need to its own id. For needs of any
// quality, a yes here is therefore no promise that `RemoveItems` succeeds.
bool Item::IsEnoughItems(std::span<const ItemPtr> items, int multiplier) const {
    const Item* const self[] = {this};
    return ShareOut(self, items, {}, multiplier).has_value();
}

std::vector<std::string> Item::IdsToCount(const std::string& multiquality_id) const {
    if (!multiquality_id.empty()) return {multiquality_id};
    return multiquality_items.size() > 1 ? multiquality_items : std::vector{id};
}

// Answers the entry itself, not a copy, or null if there is none. Of equally worn ones the first
// is kept, because only a strictly lower durability replaces it.
ItemPtr Item::GetItemWithID(std::string_view item_id, ItemFindLogics item_find_logics) const {
    ItemPtr found;
    for (const ItemPtr& item : inventory) {
        if (item->id != item_id) continue;
        if (item_find_logics == ItemFindLogics::FirstFound) return item;
        if (!found || item_find_logics == ItemFindLogics::LastFound ||
            item->durability() < found->durability()) {
            found = item;
        }
    }
    return found;
}

void Item::SortItemsListByFindLogics(std::vector<ItemPtr>& items, ItemFindLogics item_find_logics) {
    if (item_find_logics != ItemFindLogics::WithLowestDurability) throw std::out_of_range("item_find_logics");
    // Stable, so equally worn items keep their order.
    std::ranges::stable_sort(items, {}, [](const ItemPtr& item) { return item->durability(); });
}

ItemPtr Item::GetItemOfType(ItemType type, bool first) const {
    ItemPtr found;
    for (const ItemPtr& item : inventory) {
        if (!item->definition() || item->definition()->type != type) continue;
        found = item;
        if (first) break;
    }
    return found;
}

ItemPtr Item::GetItemFromList(std::span<const ItemPtr> list, std::string_view item_id) {
    const auto found = std::ranges::find_if(list, [&](const ItemPtr& item) { return item->id == item_id; });
    return found == list.end() ? nullptr : *found;
}

// Affects only the first match. With the flag, a new item with a count of 0 takes its place: the
// list keeps its length, and the old item is unchanged for others who hold it.
void Item::RemoveItemWithIDFromTheList(std::vector<ItemPtr>& list, std::string_view item_id,
                                       bool dont_remove_but_set_zero) {
    const auto found = std::ranges::find_if(list, [&](const ItemPtr& item) { return item->id == item_id; });
    if (found == list.end()) return;
    if (dont_remove_but_set_zero) {
        *found = Make(std::string(item_id), 0);
    } else {
        list.erase(found);
    }
}

void Item::Sort() {
    std::ranges::stable_sort(inventory.entries(), [](const ItemPtr& left, const ItemPtr& right) {
        return CompareItems(left, right) < 0;
    });
}

int Item::CompareItems(const ItemPtr& left, const ItemPtr& right) {
    // The larger one stands first.
    const auto falling = [](auto a, auto b) { return (a < b) - (a > b); };
    // Missing items go to the end, and before them those without a definition. Two of the same
    // sort count as equal, so the stable sort leaves them in their order.
    if (!left || !right) return falling(static_cast<bool>(left), static_cast<bool>(right));
    const Def<ItemDefinition>& a = left->definition();
    const Def<ItemDefinition>& b = right->definition();
    if (!a || !b) return falling(static_cast<bool>(a), static_cast<bool>(b));
    for (const int order : {
             // The swapped arguments turn the order round: the type rises, while weight, tier and
             // price fall. The id separates different kinds, so count and durability decide only
             // between stacks of the same one.
             falling(b->type, a->type),
             falling(a->product_weight, b->product_weight),
             falling(a->product_tier, b->product_tier),
             falling(a->base_price, b->base_price),
             a->id.compare(b->id),
             falling(left->value, right->value),
         }) {
        if (order != 0) return order;
    }
    return falling(left->durability(), right->durability());
}

std::vector<ItemPtr> Item::GetInventoryCopy() const {
    std::vector<ItemPtr> copy;
    for (const ItemPtr& item : inventory) copy.push_back(item->Copy());
    return copy;
}

// The first entry of an id sets its place: 10 wood, 3 stone and 4 wood become 14 wood and 3 stone.
// These are new items without the parameters of the stacks, and their counts may exceed the stack
// size.
std::vector<ItemPtr> Item::GetInventoryAsCollapsedStacks() const {
    std::vector<ItemPtr> stacks;
    for (const ItemPtr& item : inventory) {
        if (!GetItemFromList(stacks, item->id)) stacks.push_back(Make(item->id, GetItemsCount(item->id)));
    }
    return stacks;
}

// At most the item's own count is moved, so 8 asked from a stack of 5 move 5. The item is held by
// value and so stays alive while it is taken out of the list.
bool Item::MoveItemTo(MultiInventory& another_inventory, ItemPtr item, int count) {
    const int moved = count == 0 ? item->value : std::min(count, item->value);
    const ItemPtr copy = item->Copy(moved);
    copy->equipped_as = EquipmentType::None;
    // The order matters: the source is counted first, so that nothing is added which isn't there,
    // and the removal waits until the target has accepted the copy.
    if (GetItemsCount(item->id) < moved || !another_inventory.AddItem(copy)) return false;
    RemoveItemNoCheck(item, moved);
    return true;
}
