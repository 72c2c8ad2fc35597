#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/item_ptr.h"

// A body as it can be brought to the graveyard.
class BodyDefinition : public BalanceBaseObject {
public:
    std::vector<Id<Named::Item>> parts_ids;
    int tier = 0;
    Id<Named::Item> linked_item_id;  // the item that holds the parts

    // A new body with its parts in it.
    ItemPtr GenerateBodyItem() const;

    FIELDS(BodyDefinition, parts_ids, tier, linked_item_id)
};
