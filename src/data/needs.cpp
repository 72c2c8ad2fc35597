#include "data/needs.h"

#include <algorithm>
#include <cstdint>
#include <map>

#include "data/item.h"

std::optional<std::vector<NeedPart>> ShareOut(std::span<const Item* const> inventories,
                                              std::span<const ItemPtr> needs,
                                              std::span<const std::string> multiquality_ids, int multiplier) {
    std::map<std::string, std::int64_t> stock;
    std::vector<NeedPart> parts;
    for (const bool any_quality : {false, true}) {
        for (std::size_t i = 0; i < needs.size(); ++i) {
            if (!needs[i] || needs[i]->IsEmpty()) continue;
            const auto ids = needs[i]->IdsToCount(i < multiquality_ids.size() ? multiquality_ids[i] : "");
            if (any_quality != (ids.size() > 1)) continue;
            std::int64_t wanted = std::int64_t{multiplier} * needs[i]->value;
            for (const std::string& id : ids) {
                const auto [left, is_new] = stock.try_emplace(id, 0);
                if (is_new) {
                    for (const Item* inventory : inventories) left->second += inventory->GetItemsCount(id);
                }
                const std::int64_t taken = std::min(left->second, wanted);
                if (taken < 1) continue;
                left->second -= taken;
                wanted -= taken;
                parts.push_back({needs[i], id, static_cast<int>(taken)});
            }
            if (wanted > 0) return std::nullopt;
        }
    }
    return parts;
}
