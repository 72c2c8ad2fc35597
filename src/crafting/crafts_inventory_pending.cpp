// What is declared and not built yet.
// clang-format off
#include "crafting/crafts_inventory.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the three list methods bodies that pass their own name to PENDING. The two getters then
// return empty lists, and none of them reads or changes _craft_ids.
auto CraftsInventory::RemoveCraft(const std::string& id) -> void { PENDING("CraftsInventory::RemoveCraft"); }
auto CraftsInventory::GetCraftsList() const -> std::vector<Def<CraftDefinition>> { PENDING("CraftsInventory::GetCraftsList"); return {}; }
auto CraftsInventory::GetObjectCraftsList() const -> std::vector<Def<ObjectCraftDefinition>> { PENDING("CraftsInventory::GetObjectCraftsList"); return {}; }
