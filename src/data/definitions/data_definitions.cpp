// The definitions of the game's data that are nothing but their fields.

#include "data/definitions/job_definitions.h"
#include "data/definitions/logic_definition.h"
#include "data/definitions/small_definitions.h"
#include "data/definitions/vendor_definition.h"

// The root comes without a base, and the definitions below name it as theirs.
TYPE(BalanceBaseObject);
TYPE(CharDefinition, BalanceBaseObject);
TYPE(JobDefinition, BalanceBaseObject);
TYPE(JobAtomDefinition, BalanceBaseObject);
TYPE(WorkDefinition, BalanceBaseObject);
TYPE(ProductTypeDefinition, BalanceBaseObject);
TYPE(ReservoirsDefinition, BalanceBaseObject);
TYPE(VendorDefinition, BalanceBaseObject);
// A record nested in a definition has no id of its own to inherit, so no base is named for it or
// for ItemModificator and ExecutableEvent.
TYPE(VendorDefinition::CountModificator);
TYPE(VendorDefinition::ItemModificator);
TYPE(LogicDefinition, BalanceBaseObject);
TYPE(LogicDefinition::ExecutableEvent);
