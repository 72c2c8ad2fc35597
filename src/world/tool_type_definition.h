#pragma once

#include "data/balance_base_object.h"

// How a kind of tool works. Its id is the number of the item type.
class ToolTypeDefinition : public BalanceBaseObject {
public:
    enum class Flag : int { None, Collider, Work };

    Flag flag = Flag::None;

    // The animation of the swing says when it hits.
    bool driven_by_anim_event() const { return flag == Flag::None; }

    FIELDS(ToolTypeDefinition, flag)
};
ENUM(ToolTypeDefinition::Flag, None, Collider, Work);
