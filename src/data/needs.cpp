/*
 * Serves the needs greedily in two passes over the same table of promised amounts. The item
 * contents are only counted, never changed, so the caller does the taking from the returned parts.
 */
#include "data/needs.h"

#include <algorithm>
#include <cstdint>
#include <map>

#include "data/item.h"

std::optional<std::vector<NeedPart>> ShareOut(std::span<const Item* const> inventories,
                                              std::span<const ItemPtr> needs,
                                              std::span<const std::string> multiquality_ids, int multiplier,
                                              PayBy order) {
    std::map<std::pair<std::size_t, std::string>, std::int64_t> promised;  // by inventory and id
    std::vector<std::vector<NeedPart>> parts_of(needs.size());
    for (const bool any_quality : {false, true}) {
        for (std::size_t i = 0; i < needs.size(); ++i) {
            if (!needs[i] || needs[i]->IsEmpty()) continue;
            const auto ids = needs[i]->IdsToCount(i < multiquality_ids.size() ? multiquality_ids[i] : "");
            // A need without a single id falls into the first pass, finds no payer and fails the
            // whole call if anything is wanted.
            if (any_quality != (ids.size() > 1)) continue;
            std::int64_t wanted = std::int64_t{multiplier} * needs[i]->value;
            const bool by_inventory = order == PayBy::Inventory;
            // One counter walks all pairs of inventory and id. With 2 inventories and 3 ids, turn
            // 4 means inventory 1 and id 1 by inventory, but inventory 0 and id 2 by quality.
            for (std::size_t turn = 0; wanted > 0 && turn < inventories.size() * ids.size(); ++turn) {
                const std::size_t payer = by_inventory ? turn / ids.size() : turn % inventories.size();
                const std::string& id = ids[by_inventory ? turn % ids.size() : turn / inventories.size()];
                std::int64_t& gone = promised[{payer, id}];
                const std::int64_t taken = std::min(inventories[payer]->GetItemsCount(id) - gone, wanted);
                if (taken < 1) continue;
                gone += taken;
                wanted -= taken;
                parts_of[i].push_back({needs[i], id, static_cast<int>(taken)});
            }
            if (wanted > 0) return std::nullopt;
        }
    }
    std::vector<NeedPart> parts;
    // The passes serve needs out of order, so parts are kept per need and joined here.
    for (const auto& of_need : parts_of) parts.insert(parts.end(), of_need.begin(), of_need.end());
    return parts;
}
