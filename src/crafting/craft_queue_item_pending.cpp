// What is declared and not built yet.
// clang-format off
#include "crafting/craft_queue_item.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto CraftQueueItem::craft() const -> engine::Def<CraftDefinition> { PENDING("CraftQueueItem::craft"); return {}; }
