// What is declared and not built yet.
// clang-format off
#include "world/tool_actions.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto ToolActions::GetToolK(ItemType item_type) const -> std::optional<float> { PENDING("ToolActions::GetToolK"); return {}; }
auto ToolActions::HasToolK(ItemType item_type) const -> bool { PENDING("ToolActions::HasToolK"); return {}; }
