#include "crafting/buff_definition.h"

#include "data/descriptions.h"
#include "foundation/kwl.h"

std::string BuffDefinition::GetLocalizedName() const { return KwL::L(id); }

std::string BuffDefinition::GetDescriptionIfExists() const { return DescriptionOf(id); }
