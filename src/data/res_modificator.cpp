/*
 * Tries the entries with chance_group -1 one by one, while all others, whatever their group
 * number, share a single weighted draw. The winners are then copied with a count of their own.
 */
#include "data/res_modificator.h"

#include <algorithm>

#include "data/item.h"
#include "engine/core/random.h"
#include "world/world_game_object.h"

std::vector<ItemPtr> ResModificator::ProcessItemsListBeforeDrop(std::span<const ItemPtr> items,
                                                                Ref<WorldGameObject> wgo) {
    struct Weighted {
        const Item* item;
        float sum;  // of the weights up to this one
    };
    std::vector<const Item*> drawn;
    std::vector<Weighted> pool;
    float total = 0;
    for (const ItemPtr& item : items) {
        if (item->chance_group == -1) {
            if (item->self_chance.EvaluateChance(wgo)) drawn.push_back(item.get());
            continue;
        }
        const float weight = item->common_chance.EvaluateFloat(wgo);
        // Entries without a positive weight stay out. Weights 2, 0 and 3 give the sums 2 and 5, so
        // a pick of 2.5 finds the third entry.
        if (weight > 0) pool.push_back({item.get(), total += weight});
    }
    if (!pool.empty()) {
        const float pick = engine::RandomFloat(0, total);
        drawn.push_back(std::ranges::find_if(pool, [&](const Weighted& w) { return w.sum >= pick; })->item);
    }

    std::vector<ItemPtr> result;
    for (const Item* item : drawn) {
        int count = item->value;
        if (item->min_value && item->min_value->has_expression()) {
            const int least = std::max(RoundToInt(item->min_value->EvaluateFloat(wgo)), 0);
            const int most = item->max_value ? RoundToInt(item->max_value->EvaluateFloat(wgo)) : least;
            // When the upper bound is not above the lower one, the lower one wins: 5 and 3 give 5.
            count = most > least ? engine::RandomInt(least, most + 1) : least;
        }
        result.push_back(item->Copy(count));
    }
    return result;
}
