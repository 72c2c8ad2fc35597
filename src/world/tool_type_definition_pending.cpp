// What is declared and not built yet.
// clang-format off
#include "world/tool_type_definition.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto ToolTypeDefinition::Get(ItemType item_type) -> const ToolTypeDefinition* { PENDING("ToolTypeDefinition::Get"); return {}; }
