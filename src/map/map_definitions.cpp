/*
 * Declares the two balance definitions as types based on BalanceBaseObject.
 */
#include "map/aura_definition.h"
#include "map/world_zone_definition.h"

TYPE(AuraDefinition, BalanceBaseObject);
TYPE(WorldZoneDefinition, BalanceBaseObject);
