#pragma once

#include "engine/core/enum.h"

// What a character is seen doing. Its animator gets the number as "global_state"; for a tool, 100 more than
// the tool's item type.
enum class CharAnimState : int {
    Walking = -1,
    Idle,
    Tool,
    Attack,
    Jump,
    Fishing,
    Dying,
    ThrowBody,
    Disabled = 999
};
ENUM(CharAnimState, Walking, Idle, Tool, Attack, Jump, Fishing, Dying, ThrowBody, Disabled);
