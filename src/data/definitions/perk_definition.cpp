/*
 * Looks up a perk's description through DescriptionOf, keyed by its id.
 */
#include "data/definitions/perk_definition.h"

#include "data/definitions/descriptions.h"

TYPE(PerkDefinition, BalanceBaseObject);

std::string PerkDefinition::GetDescriptionIfExists() const { return DescriptionOf(id); }
