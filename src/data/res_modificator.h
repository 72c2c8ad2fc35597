#pragma once

#include <span>
#include <vector>

#include "data/item_ptr.h"

class WorldGameObject;

// Rolls drop tables: what a tree, a mob or a recipe really gives this time.
class ResModificator {
public:
    // New items. Each entry outside of a group comes by its own chance; of all that are in groups one is
    // drawn by weight. Then their counts are drawn.
    static std::vector<ItemPtr> ProcessItemsListBeforeDrop(std::span<const ItemPtr> items,
                                                           Ref<WorldGameObject> wgo);
};
