/*
 * Treats several inventories as one stock to count, take from and move out of. `Walk` turns the
 * list into distinct items in the wanted order, and counting, finding and removing go over its
 * result. Additions go to the first inventory alone. `RemoveItem`, `RemoveItems` and `Move` test
 * the stock before they take anything, while the NoCheck methods leave that to the caller. `Move`
 * joins both halves: it checks stock and room, takes from the sources and adds to the goal.
 */
#include "data/inventory.h"

#include <algorithm>
#include <cstdint>

#include "data/definitions/item_definition.h"
#include "data/definitions/object_definition.h"
#include "data/needs.h"
#include "foundation/lists.h"
#include "foundation/text/kwl.h"
#include "world/world_game_object.h"

Inventory::Inventory(ItemPtr data, std::string name, std::string preset)
    : _data(std::move(data)), _name(std::move(name)), _preset(std::move(preset)) {}

Inventory::Inventory(WorldGameObject& obj)
    : _data(obj.data()),
      _name((obj.is_player() ? "player" : obj.obj_id) + "_inventory"),
      _is_player(obj.is_player()),
      _obj_id(obj.obj_id) {
    // The player gets no preset, and neither does an object without a definition.
    if (!_is_player && obj.obj_def) _preset = obj.obj_def->inventory_preset;
}

// Wraps the wearer's secondary inventory in an item of its own, so that the belt can be handled
// like any other `Inventory`.
Shared<Inventory> Inventory::OfToolbelt(Item& wearer, std::string name) {
    const ItemPtr belt = Item::empty();
    belt->inventory = wearer.secondary_inventory.Share();
    belt->SetInventorySize(Item::TOOLBELT_INVENTORY_SIZE);
    return Shared<Inventory>::Make(belt, std::move(name));
}

// `_name` stays the key for the text; `KwL::L` is asked at each call.
std::string Inventory::name() const { return KwL::L(_name); }

MultiInventory::MultiInventory(const Shared<Inventory>& inventory1, const Shared<Inventory>& inventory2,
                               const Shared<Inventory>& inventory3) {
    // Places left null are dropped by `AddInventory`, so the other methods use the entries without
    // a test.
    for (const auto& inventory : {inventory1, inventory2, inventory3}) AddInventory(inventory);
}

void MultiInventory::AddInventory(const Shared<Inventory>& inventory) {
    if (inventory) _inventories.push_back(inventory);
}

bool MultiInventory::IsEmpty(bool print_log) const {
    if (_inventories.empty() && print_log) LogError("empty MultiInventories");
    return _inventories.empty();
}

std::vector<Item*> MultiInventory::Walk(DestinationType destination) const {
    std::vector<Item*> walk;
    for (const auto& inventory : _inventories) {
        Item* item = &*inventory->data();
        // Two inventories may stand on the same item; without this its contents would be counted
        // twice.
        if (!Contains(walk, item)) walk.push_back(item);
        if (destination == OnlyFirst) break;
    }
    // Turned around only after doubles are gone, so an item keeps its first place: A, B, A becomes
    // A, B and then B, A.
    if (destination == AllFromLast) std::ranges::reverse(walk);
    return walk;
}

float MultiInventory::money() const {
    float sum = 0;
    for (const Item* item : Walk(AllFromFirst)) sum += item->money();
    return sum;
}

bool MultiInventory::CanAddItem(const ItemPtr& item) const {
    // Only the first inventory takes additions, so room in the others doesn't help.
    return !IsEmpty() && _inventories[0]->data()->CanAddItem(item);
}

bool MultiInventory::CanAddItems(std::span<const ItemPtr> items) const {
    return !IsEmpty() && _inventories[0]->data()->CanAddItems(items);
}

int MultiInventory::CanAddCount(const std::string& item_id) const {
    return IsEmpty() ? 0 : _inventories[0]->data()->CanAddCount(item_id, true);
}

bool MultiInventory::AddItem(const ItemPtr& item) { return CanAddItem(item) && AddItemNoCheck(item); }

bool MultiInventory::AddItems(std::span<const ItemPtr> items) {
    return !IsEmpty() && _inventories[0]->data()->AddItems(items, true);
}

bool MultiInventory::AddItemNoCheck(const ItemPtr& item) {
    return !IsEmpty() && _inventories[0]->data()->AddItem(item);
}

int MultiInventory::GetTotalCount(std::string_view item_id, DestinationType destination) const {
    if (IsEmpty()) return 0;
    // Summed in 64 bits, so that adding up several big counts can't overflow an int on the way.
    std::int64_t count = 0;
    for (const Item* item : Walk(destination)) count += item->GetTotalCount(item_id);
    return engine::ToInt(static_cast<double>(count));
}

bool MultiInventory::IsEnoughItem(const ItemPtr& item, DestinationType destination,
                                  const std::string& multiquality_id, int used_items, int multiplier) const {
    // An empty need is met even when there are no inventories, so this comes before `IsEmpty`.
    if (!item || item->IsEmpty()) return true;
    if (IsEmpty()) return false;
    // Used items count as gone already: with 5 in stock, 2 used and 3 needed, 3 >= 3 still holds.
    std::int64_t count = -std::int64_t{used_items};
    for (const std::string& id : item->IdsToCount(multiquality_id)) {
        for (const Item* inventory : Walk(destination)) count += inventory->GetItemsCount(id);
    }
    return count >= std::int64_t{multiplier} * item->value;
}

bool MultiInventory::IsEnoughItems(std::span<const ItemPtr> items, DestinationType destination,
                                   std::span<const std::string> multiquality_ids, int multiplier) const {
    // All needs go in together. Asked one by one through `IsEnoughItem`, two needs of 3 would both
    // pass on the same 3 items.
    return !IsEmpty() && ShareOut(Walk(destination), items, multiquality_ids, multiplier);
}

ItemPtr MultiInventory::GetItem(std::string_view item_id, Item::ItemFindLogics item_find_logics) const {
    // Takes one candidate from each inventory at most; the choice below is made among these.
    std::vector<ItemPtr> found;
    for (const Item* inventory : Walk(AllFromFirst)) {
        if (const ItemPtr item = inventory->GetItemWithID(item_id, item_find_logics)) found.push_back(item);
    }
    if (found.empty()) return nullptr;
    if (item_find_logics == Item::ItemFindLogics::WithLowestDurability)
        Item::SortItemsListByFindLogics(found, item_find_logics);
    return item_find_logics == Item::ItemFindLogics::LastFound ? found.back() : found.front();
}

// Carries the missing count from one inventory to the next: of 5 wanted, one with 2 leaves 3 and
// one with 4 leaves 0. The result is what could not be removed.
int MultiInventory::RemoveItemNoCheck(ItemPtr item, int count, DestinationType destination,
                                      const std::string& multiquality_id,
                                      std::vector<ItemPtr>* out_really_removed_items) {
    for (Item* inventory : Walk(destination)) {
        if (count < 1) break;
        count =
            inventory->RemoveItemOrReturnLeftCount(item, count, multiquality_id, out_really_removed_items);
    }
    return count;
}

bool MultiInventory::RemoveItem(const ItemPtr& item, int count, DestinationType destination) {
    if (IsEmpty() || !item) return false;
    const int wanted = count == 0 ? item->value : count;
    // `IsEnoughItem` compares with the item's own value, so the difference goes in as used items.
    // For a value of 2 and 5 wanted that is 3, and a stock of 5 passes with 5 - 3 >= 2.
    if (!IsEnoughItem(item, destination, {}, wanted - item->value)) return false;
    RemoveItemNoCheck(item, wanted, destination);
    return true;
}

bool MultiInventory::RemoveItems(std::span<const ItemPtr> items, DestinationType destination,
                                 const std::vector<std::string>* multiquality_ids,
                                 std::vector<ItemPtr>* out_really_removed_items) {
    if (IsEmpty()) return false;
    const auto parts = multiquality_ids
                           ? ShareOut(Walk(destination), items, *multiquality_ids, 1, PayBy::Quality)
                           : ShareOut(Walk(destination), items);
    // Nothing has been removed yet, so needs that can't be met leave the stock as it was.
    if (!parts) return false;
    for (const auto& [need, id, count] : *parts) {
        RemoveItemNoCheck(need, count, destination, id, out_really_removed_items);
    }
    return true;
}

bool MultiInventory::TryRemoveSpecificItemNoCheck(const ItemPtr& item, DestinationType destination) {
    // Any destination but `OnlyFirst` searches all inventories from the first on.
    for (Item* inventory : Walk(destination == OnlyFirst ? OnlyFirst : AllFromFirst)) {
        if (inventory->RemoveThisItem(item)) return true;
    }
    LogError("Couldn't find a specific item: ", item->id);
    return false;
}

// Moves up to `count` of an item to the goal, or the item's whole value when `count` is 0.
bool MultiInventory::Move(Item& to, ItemPtr item, int count) {
    // A count above the stock is cut down: 10 asked with 4 there moves 4.
    const int moved = count == 0 ? item->value : std::min(count, GetTotalCount(item->id));
    const ItemPtr copy = item->Copy(moved);
    // The copy must not arrive as worn equipment.
    copy->equipped_as = EquipmentType::None;
    // Both tests come before the first removal, so a refusal changes neither side.
    if (!IsEnoughItem(copy) || !to.CanAddItem(copy)) return false;

    // An item without a definition is taken to stack.
    const bool stacks = !item->definition() || item->definition()->stack_count != 1;
    if (!stacks && moved > 1) {
        // Each has its own wear, so they go one by one.
        for (int i = 0; i < moved; ++i) {
            // With a count of 1 the inner call skips this branch, so it goes only one level deep.
            // The given item goes first, and the others are looked up by id.
            Move(to, i == 0 ? item : GetItem(copy->id, Item::ItemFindLogics::LastFound), 1);
        }
        return true;
    }
    // Takes out this very item, not just one of the same id. The copy is added only after that
    // worked, or the item would be there twice. When it isn't found, the removal by id below takes
    // over.
    if (!stacks && TryRemoveSpecificItemNoCheck(item)) {
        to.AddItem(copy);
        return true;
    }
    // Where the goal is one of the sources, the others give; what they lack is there already.
    int missing = moved;
    for (Item* source : Walk(AllFromLast)) {
        if (source != &to && missing > 0) missing = source->RemoveItemOrReturnLeftCount(copy, missing);
    }
    // Adds only what the sources gave. If 5 are to move, the goal holds 2 and the others give 3,
    // then 2 stay missing, 3 are added and the goal ends with 5.
    if (missing < moved) to.AddItem(copy->Copy(moved - missing));
    return true;
}

bool MultiInventory::MoveItemTo(MultiInventory& another_inventory, const ItemPtr& item, int count,
                                bool use_only_first_from_inventory) {
    if (IsEmpty() || another_inventory.IsEmpty()) return false;
    Item& to = *another_inventory._inventories[0]->data();
    // The temporary holds just the first inventory, so the count, the check and the removal in
    // `Move` all see that one alone.
    return use_only_first_from_inventory ? MultiInventory(_inventories[0]).Move(to, item, count)
                                         : Move(to, item, count);
}

bool MultiInventory::MoveItemTo(Item& another_inventory, const ItemPtr& item, int count) {
    return Move(another_inventory, item, count);
}
