// What is declared and not built yet.
// clang-format off
#include "data/items_durability_manager.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "world/world_game_object.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Registers the type and gives its four methods bodies that do nothing but hand their own
// qualified name to PENDING. None of them reads its arguments, which is why the warning about
// unused parameters is switched off above.
TYPE(ItemsDurabilityManager);
auto ItemsDurabilityManager::Init(const std::vector<Ref<WorldGameObject>>& wgos_list, const std::vector<ItemPtr>& drops_list) -> void { PENDING("ItemsDurabilityManager::Init"); }
auto ItemsDurabilityManager::Stop() -> void { PENDING("ItemsDurabilityManager::Stop"); }
auto ItemsDurabilityManager::EveryFrameUpdate(float delta_time) -> void { PENDING("ItemsDurabilityManager::EveryFrameUpdate"); }
auto ItemsDurabilityManager::DoRecalc(float delta_time) -> void { PENDING("ItemsDurabilityManager::DoRecalc"); }
