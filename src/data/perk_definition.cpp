/*
 * Registers perk definitions and looks up their description by id.
 */
#include "data/perk_definition.h"

#include "data/descriptions.h"

TYPE(PerkDefinition, BalanceBaseObject);

std::string PerkDefinition::GetDescriptionIfExists() const { return DescriptionOf(id); }
