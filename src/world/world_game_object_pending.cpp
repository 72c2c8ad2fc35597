// What is declared and not built yet.
// clang-format off
#include "world/world_game_object.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto WorldGameObject::RoomFor(const ItemPtr& item) -> int { PENDING("WorldGameObject::RoomFor"); return {}; }
