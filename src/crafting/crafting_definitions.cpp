/*
 * Registers the definition types of crafting, each with its base class, and gives buffs their
 * texts, where the buff's id is the key to both name and description.
 */
#include "crafting/buff_definition.h"
#include "crafting/object_craft_definition.h"
#include "crafting/pray_event_definition.h"
#include "crafting/tech_definition.h"
#include "data/descriptions.h"
#include "data/item.h"
#include "foundation/kwl.h"

TYPE(CraftDefinition, BalanceBaseObject);
TYPE(ObjectCraftDefinition, CraftDefinition);
TYPE(TechDefinition, BalanceBaseObject);
TYPE(PrayEventDefinition, BalanceBaseObject);
TYPE(BuffDefinition, BalanceBaseObject);

std::string BuffDefinition::GetLocalizedName() const { return KwL::L(id); }

std::string BuffDefinition::GetDescriptionIfExists() const { return DescriptionOf(id); }
