#pragma once

#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/item_ptr.h"

// The things that a grave asks for.
class GraveRequirement : public BalanceBaseObject {
public:
    std::vector<ItemPtr> GetRequiredItems() const;

private:
    std::vector<ItemPtr> _grave_req;

    FIELDS(GraveRequirement, _grave_req)
};
