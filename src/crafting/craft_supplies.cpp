/*
 * Finds the goods for a craft order and later moves them out of the inventories. Find works on
 * copies of the needs and sets three things aside in turn: the item the player picked, the tool
 * that wears, and the parts that cover the rest. Take then removes exactly these and charges the
 * station's own item. It does not check again for a shortage, so the inventories and the station
 * must not change between the two calls.
 */
#include "crafting/craft_supplies.h"

#include <algorithm>

#include "crafting/craft_definition.h"
#include "data/definitions/game_balance.h"
#include "data/definitions/item_definition.h"
#include "data/inventory.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "world/world_game_object.h"

namespace {

// An item without a definition does not count as single.
bool IsSingle(const Item& item) { return item.definition() && item.definition()->stack_count == 1; }

// Copies that may be changed, and that keep the qualities they stand for.
std::vector<ItemPtr> Multiplied(const std::vector<ItemPtr>& needs, int amount) {
    // The finders below lower these values, so they must not work on the recipe's own items. A
    // need of 2 with an amount of 3 becomes 6.
    std::vector<ItemPtr> copies;
    for (const ItemPtr& need : needs) {
        copies.push_back(ItemPtr::Make(*need));
        copies.back()->value = engine::ToInt(static_cast<double>(need->value) * amount);
    }
    return copies;
}

}  // namespace

std::optional<CraftSupplies> CraftSupplies::Find(CraftOrder order, const MultiInventory& inventories,
                                                 const Item& station) {
    const Def<CraftDefinition> craft = order.craft;
    const bool is_surgery = craft->IsBodyPartExtractionCraft() || craft->IsBodyPartInsertionCraft();
    // An amount of 0 or less counts as 1, and surgery on a particular item is done once however
    // many were asked for.
    if (order.amount < 1 || (is_surgery && order.particular_item)) order.amount = 1;
    std::vector<ItemPtr> needs = Multiplied(order.override_needs.value_or(craft->needs), order.amount);

    CraftSupplies supplies;
    supplies._order = std::move(order);
    for (const Shared<Inventory>& inventory : inventories.all()) {
        auto& list = supplies._inventories;
        // Each holder goes to the front, so the last inventory is drawn from first. One that is
        // listed twice is entered once, or its stock would count double.
        if (!Contains(list, inventory->data())) list.insert(list.begin(), inventory->data());
    }
    // The order matters: FindTool may turn the particular item into the tool, and both steps lower
    // the needs that FindRest has to cover.
    supplies.FindParticularItem(needs);
    if (!supplies.FindTool(needs) || !supplies.FindRest(std::move(needs))) return std::nullopt;
    if (!station.IsEnoughItems(craft->needs_from_wgo, supplies._order.amount)) {
        LogError("Not enough needs_from_wgo to craft");
        return std::nullopt;
    }
    return supplies;
}

bool CraftSupplies::Holds(const ItemPtr& item) const {
    return std::ranges::any_of(_inventories,
                               [&](const ItemPtr& holder) { return Contains(holder->inventory, item); });
}

// An item that doesn't fit is passed over without failing the order, and the needs stay whole. For
// an extraction it is not looked for in the inventories.
void CraftSupplies::FindParticularItem(std::vector<ItemPtr>& needs) {
    const ItemPtr& item = _order.particular_item;
    if (!item || item->IsEmpty()) return;
    if (_order.craft->IsBodyPartExtractionCraft()) {
        _extracted = item;
    } else if (_order.craft->IsBodyPartInsertionCraft()) {
        if (IsSingle(*item) && Holds(item)) _particular = item;
    } else if (IsSingle(*item) && !needs.empty() && Holds(item)) {
        const bool is_chosen = !_order.multiquality_ids.empty() && _order.multiquality_ids[0] == item->id;
        if (needs[0]->id != item->id && !is_chosen) return;
        _particular = item;
        // The item covers one unit of the first need, so 3 needed leave 2 for FindRest.
        --needs[0]->value;
    }
}

// False stops the order; a recipe that wears no tool passes at once.
bool CraftSupplies::FindTool(std::vector<ItemPtr>& needs) {
    const CraftDefinition& craft = *_order.craft;
    if (!craft.takes_item_durability()) return true;
    const auto index = static_cast<std::size_t>(craft.dur_needs_item_index);
    if (index >= needs.size()) {
        LogError("Can't take durability of 'needs' because it is empty, dur_needs_item_index = ",
                 craft.dur_needs_item_index, ", needs.Count = ", needs.size());
        return false;
    }
    Item& need = *needs[index];
    // The tool is worn and not used up, so one serves all repetitions: a need multiplied to 5
    // drops to 0 here, and FindRest counts the one tool separately.
    need.value = 0;
    // A particular item that fills the first need is itself the tool. It moves over, so that it is
    // not taken twice.
    if (_particular && index == 0 && !craft.IsBodyPartInsertionCraft()) {
        _tool = std::exchange(_particular, nullptr);
        return true;
    }
    // The player's choice counts only for a need whose own id has no definition.
    const bool is_chosen = !need.definition() && index < _order.multiquality_ids.size();
    const std::vector<std::string> ids = need.IdsToCount(is_chosen ? _order.multiquality_ids[index] : "");
    for (const std::string& id : ids) {
        const auto definition = GameBalance::me()->GetDataOrNull<ItemDefinition>(id);
        if (definition && definition->stack_count != 1) {
            LogError(
                "Balance error: takes_1st_item_durability can be used only with stack_count = 1, item_id = ",
                id);
            return false;
        }
    }
    for (const ItemPtr& holder : _inventories) {
        for (const ItemPtr& item : holder->inventory) {
            if (item == _particular || !Contains(ids, item->id)) continue;
            // The most worn one wins, and among equals the last one met: of 0.4, 0.7 and 0.4 it is
            // the third.
            if (!_tool || item->durability() <= _tool->durability()) _tool = item;
        }
    }
    if (!_tool) LogError("Can't find item in multi-inventory, id = ", ids.size() == 1 ? ids[0] : need.id);
    return static_cast<bool>(_tool);
}

bool CraftSupplies::FindRest(std::vector<ItemPtr> needs) {
    MultiqualityIds chosen = _order.multiquality_ids;
    // An insertion takes its part and nothing else.
    if (_order.craft->IsBodyPartInsertionCraft() && _order.particular_item) {
        // With the part already set aside, the need is 0 and only the entry below asks for it;
        // otherwise one unit is looked for by id.
        needs = {Item::Make(_order.particular_item->id, _particular ? 0 : 1)};
        chosen.clear();
    }
    // The two single things are counted too, so that they are not promised twice.
    std::vector<ItemPtr> set_aside;
    for (const ItemPtr& item : {_particular, _tool}) {
        if (item) set_aside.push_back(Item::Make(item->id));
    }
    // Resized before the set-aside needs join the list, so that a surplus choice can't land on one
    // of them.
    chosen.resize(needs.size());
    needs.insert(needs.end(), set_aside.begin(), set_aside.end());

    std::vector<const Item*> stock;
    for (const ItemPtr& holder : _inventories) stock.push_back(holder.get());
    const PayBy order = _order.multiquality_ids.empty() ? PayBy::Inventory : PayBy::Quality;
    auto parts = ShareOut(stock, needs, chosen, 1, order);
    if (!parts) return false;
    _rest = std::move(*parts);
    // Take removes these two as the very items they are; if their parts stayed, it would take
    // another unit for each.
    std::erase_if(_rest, [&](const NeedPart& part) { return Contains(set_aside, part.need); });
    return true;
}

// It remembers whether it was the player's own, to find its way back.
void CraftSupplies::TakeOut(const ItemPtr& item) const {
    const Ref<WorldGameObject>& player = MainGame::me->player;
    // This has to be asked before the removal below, after which the item is no longer in the
    // list.
    const bool is_players = player && (Contains(player->data()->inventory, item) ||
                                       Contains(player->data()->secondary_inventory, item));
    item->SetParam(Item::TAKEN_FROM_PLAYER_INV, is_players ? 1 : 0);
    for (const ItemPtr& holder : _inventories) holder->RemoveThisItem(item);
}

CraftSupplies::Taken CraftSupplies::Take(Item& station) const {
    Taken taken{{}, _particular, _tool};
    if (_extracted) {
        taken.items.push_back(_extracted);
        if (IsSingle(*_extracted)) taken.particular_item = _extracted;
    }
    // These go before the rest, because TakeUnits goes by id alone and could otherwise pick up one
    // of them as an ordinary unit.
    for (const ItemPtr& item : {_particular, _tool}) {
        if (!item) continue;
        TakeOut(item);
        taken.items.push_back(item);
    }
    for (const NeedPart& part : _rest) {
        int missing = part.count;
        for (const ItemPtr& holder : _inventories) {
            // What one holder lacks comes from the next: for 5 units, with 3 in the first and 4 in
            // the second, it takes 3 and then 2. Once nothing is missing, the call returns an
            // empty list.
            for (const ItemPtr& units : TakeUnits(holder->inventory.entries(), part.id, missing)) {
                missing -= units->value;
                taken.items.push_back(units);
            }
        }
    }
    // FindRest asked for a single unit of the part here, and the rest is taken last, so it is at
    // the end of the list.
    if (_order.craft->IsBodyPartInsertionCraft() && _order.particular_item && !_particular) {
        taken.particular_item = taken.items.back();
    }
    for (const ItemPtr& item : taken.items) item->equipped_as = EquipmentType::None;
    for (const ItemPtr& need : Multiplied(_order.craft->needs_from_wgo, _order.amount)) {
        station.RemoveItemOrReturnLeftCount(need);
    }
    return taken;
}

// Returns fewer units than asked when the list runs out. For 6 units from stacks of 3 and 5, it
// hands over the 5 whole and splits 1 off the 3, which stays with 2.
std::vector<ItemPtr> CraftSupplies::TakeUnits(std::vector<ItemPtr>& from, std::string_view id, int count) {
    std::vector<ItemPtr> taken;
    for (std::size_t i = from.size(); i-- > 0 && count > 0;) {
        const ItemPtr stack = from[i];
        if (stack->id != id || stack->value < 1) continue;
        if (stack->value > count) {
            stack->value -= count;
            taken.push_back(stack->Copy(count));
        } else {
            // Going backwards, an erase shifts only entries that have been visited already.
            from.erase(from.begin() + static_cast<std::ptrdiff_t>(i));
            taken.push_back(stack);
        }
        count -= taken.back()->value;
    }
    return taken;
}
