/*
 * Finds the texts of a buff, with its id as the key to both.
 */
#include "crafting/buff_definition.h"

#include "data/definitions/descriptions.h"
#include "foundation/text/kwl.h"

std::string BuffDefinition::GetLocalizedName() const { return KwL::L(id); }

std::string BuffDefinition::GetDescriptionIfExists() const { return DescriptionOf(id); }
