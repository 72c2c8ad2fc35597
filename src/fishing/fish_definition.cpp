#include "fishing/fish_definition.h"

TYPE(FishDefinition, BalanceBaseObject);
TYPE(FishDefinition::WeightData);
TYPE(FishDefinition::BaitData);
