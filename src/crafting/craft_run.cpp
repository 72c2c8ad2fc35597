/*
 * Keeps account of the goods and the tool while a station repeats a recipe. StrikeOff comes before
 * Next: it removes one repetition's goods, and Next copies what remains, lowers the count and
 * wears the tool. Both runs point to the same tool, so wear on one shows in the other.
 */
#include "crafting/craft_run.h"

#include <algorithm>
#include <map>

#include "crafting/craft_definition.h"
#include "data/definitions/item_definition.h"
#include "data/item.h"

void CraftRun::WearTool(float share) const {
    if (tool) tool->GetParams().set_durability(tool->durability() - share);
}

void CraftRun::StrikeOff() {
    if (std::exchange(output_given, true)) return;
    particular_item = nullptr;
    if (amount < 2) {
        tool = nullptr;
        return used_items.clear();
    }
    // Each repetition has the same number of each thing, though perhaps of other qualities.
    const auto kind = [](const ItemPtr& item) {
        return ItemDefinition::StaticGetNameWithoutQualitySuffix(item->id);
    };
    std::map<std::string, int> share;
    for (const ItemPtr& item : used_items) {
        if (item != tool) share[kind(item)] += item->value;
    }
    // Rounds up: 7 units for 3 repetitions give (7 + 2) / 3 = 3 now.
    for (auto& [id, units] : share) units = (units + amount - 1) / amount;
    for (ItemPtr& item : used_items) {
        if (item == tool) continue;
        int& units = share[kind(item)];
        const int used = std::min(units, item->value);
        units -= used;
        // A stack used in part is replaced by a smaller copy, because an earlier run may still
        // point to the old one.
        item = used < item->value ? item->Copy(item->value - used) : nullptr;
    }
    std::erase(used_items, nullptr);
}

CraftRun CraftRun::Next() const {
    CraftRun next = *this;
    --next.amount;
    next.output_given = false;
    next.WearTool(craft->dur_needs_item);
    return next;
}
