// What is declared and not built yet.
// clang-format off
#include "crafting/craft_definition.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// `{}` takes its meaning from the declared return type, so the same ending stands for an empty
// string here and for false, 0 or an empty pointer further down.
auto CraftDefinition::GetNameNonLocalized() const -> std::string { PENDING("CraftDefinition::GetNameNonLocalized"); return {}; }
auto CraftDefinition::GetDescription() const -> std::string { PENDING("CraftDefinition::GetDescription"); return {}; }
// The default of 1 for the multiplier stands in the header alone; C++ does not allow it to be
// repeated in this definition.
auto CraftDefinition::GetSpendTxt(Ref<WorldGameObject> wgo, int multiplier ) const -> std::string { PENDING("CraftDefinition::GetSpendTxt"); return {}; }
auto CraftDefinition::GetCraftIcon() const -> std::string { PENDING("CraftDefinition::GetCraftIcon"); return {}; }
auto CraftDefinition::GetFirstRealOutput() const -> ItemPtr { PENDING("CraftDefinition::GetFirstRealOutput"); return {}; }
auto CraftDefinition::IsMultiqualityOutput() const -> bool { PENDING("CraftDefinition::IsMultiqualityOutput"); return {}; }
// A false makes CraftSupplies::FindTool return at once, with the needs unchanged and no tool
// chosen.
auto CraftDefinition::takes_item_durability() const -> bool { PENDING("CraftDefinition::takes_item_durability"); return {}; }
auto CraftDefinition::IsLocked() const -> bool { PENDING("CraftDefinition::IsLocked"); return {}; }
auto CraftDefinition::CanCraftMultiple() const -> bool { PENDING("CraftDefinition::CanCraftMultiple"); return {}; }
auto CraftDefinition::CanEnqueue() const -> bool { PENDING("CraftDefinition::CanEnqueue"); return {}; }
// 0 is also the value for a perk that the player does not have.
auto CraftDefinition::GetPerkValue(const std::string& perk_id) const -> float { PENDING("CraftDefinition::GetPerkValue"); return {}; }
auto CraftDefinition::GetBuffValue(const std::string& buff_id) const -> float { PENDING("CraftDefinition::GetBuffValue"); return {}; }
// `{}` is an optional without a value, which means a result without qualities, and not one that
// holds a default MultiqualityCraftResult.
auto CraftDefinition::GetMultiqualityResult( std::span<const std::string> multiquality_ids) const -> std::optional<MultiqualityCraftResult> { PENDING("CraftDefinition::GetMultiqualityResult"); return {}; }
