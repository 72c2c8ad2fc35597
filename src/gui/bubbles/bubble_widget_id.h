#pragma once

#include "engine/core/enum.h"

// The entries that the bubble over an object can have, each at most once.
enum class BubbleWidgetID : int {
    None,
    HPProgress,
    CraftingItem,
    CraftingProgress,
    Fishing,
    Interaction,
    Work,
    Progress,
    Quality
};
ENUM(BubbleWidgetID, None, HPProgress, CraftingItem, CraftingProgress, Fishing, Interaction, Work, Progress,
     Quality);
