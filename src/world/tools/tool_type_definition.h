#pragma once

#include "data/definitions/balance_base_object.h"
#include "data/item_types.h"

// How a kind of tool works. Its id is the number of the item type.
class ToolTypeDefinition : public BalanceBaseObject {
public:
    enum class Flag : int { None, Collider, Work };

    Flag flag = Flag::None;

    // None when the table has no row for this type.
    static const ToolTypeDefinition* Get(ItemType item_type);

    // The animation of the swing says when it hits.
    bool driven_by_anim_event() const { return flag == Flag::None; }

    FIELDS(ToolTypeDefinition, flag)
};
ENUM(ToolTypeDefinition::Flag, None, Collider, Work);
