// What is declared and not built yet.
// clang-format off
#include "world/world.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

TYPE(World);
auto World::InitWorldOnApplicationStart() -> void { PENDING("World::InitWorldOnApplicationStart"); }
auto World::FindAndRemovePlayerPrefab() -> void { PENDING("World::FindAndRemovePlayerPrefab"); }
auto World::player_default_pos() -> glm::vec3 { PENDING("World::player_default_pos"); return {}; }
