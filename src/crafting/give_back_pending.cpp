// What is declared and not built yet.
// clang-format off
#include "crafting/give_back.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto GiveBack::ToPlayer(const std::vector<ItemPtr>& items, WorldGameObject& place) -> void { PENDING("ToPlayer"); }
auto GiveBack::ToStorages(const std::vector<ItemPtr>& items, WorldGameObject& place) -> void { PENDING("ToStorages"); }
