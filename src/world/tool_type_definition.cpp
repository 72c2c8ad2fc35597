/*
 * Registers the tool type definition together with its base, BalanceBaseObject.
 */
#include "world/tool_type_definition.h"

TYPE(ToolTypeDefinition, BalanceBaseObject);
