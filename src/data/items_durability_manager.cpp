#include "data/items_durability_manager.h"

#include "engine/scene/routine.h"

engine::Routine ItemsDurabilityManager::DoRecalcStep(float) { co_return; }
