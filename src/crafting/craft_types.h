#pragma once

#include "engine/core/enum.h"

// Which window and which rules a recipe belongs to.
enum class CraftType : int {
    None,
    ResourcesBasedCraft,
    Survey,
    MixedCraft,
    Fixing,
    AlchemyDecompose,
    PrayCraft
};
ENUM(CraftType, None, ResourcesBasedCraft, Survey, MixedCraft, Fixing, AlchemyDecompose, PrayCraft);

enum class CraftSubType : int { None, Alchemy, SurveySciencePoints };
ENUM(CraftSubType, None, Alchemy, SurveySciencePoints);

// Whether a recipe may wait in a station's queue.
enum class EnqueueType : int { Default, CanEnqueue, NeverEnqueue };
ENUM(EnqueueType, Default, CanEnqueue, NeverEnqueue);
