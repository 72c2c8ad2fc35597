// What is declared and not built yet.
// clang-format off
#include "crafting/tech_definition.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the tech tree's methods bodies that name themselves to PENDING. No links, unlocks or perks
// are added, and the lists and yes-or-no answers come back empty or false.
auto TechDefinition::LinkTechs() -> void { PENDING("TechDefinition::LinkTechs"); }
auto TechDefinition::InitParentsAndChildren() const -> void { PENDING("TechDefinition::InitParentsAndChildren"); }
auto TechDefinition::AddParent(const TechDefinition& tech) const -> void { PENDING("TechDefinition::AddParent"); }
auto TechDefinition::AddChild(const TechDefinition& tech) const -> void { PENDING("TechDefinition::AddChild"); }
// The empty value of TechState is its first entry, so this answers Purchased.
auto TechDefinition::GetState() const -> TechState { PENDING("TechDefinition::GetState"); return {}; }
// Returns a reference, for which there is no object here, so it throws std::logic_error instead of
// giving back an empty list.
auto TechDefinition::GetUnlocksList() const -> const std::vector<Shared<TechUnlock>>& { PENDING("TechDefinition::GetUnlocksList"); throw std::logic_error("not built yet"); }
auto TechDefinition::GetVisibleUnlocksList() const -> std::vector<Shared<TechUnlock>> { PENDING("TechDefinition::GetVisibleUnlocksList"); return {}; }
auto TechDefinition::ApplyTech() const -> void { PENDING("TechDefinition::ApplyTech"); }
auto TechDefinition::ResetLanguageCache() const -> void { PENDING("TechDefinition::ResetLanguageCache"); }
auto TechDefinition::IsHidden() const -> bool { PENDING("TechDefinition::IsHidden"); return {}; }
auto TechDefinition::DescendsFrom(const TechDefinition& tech) const -> bool { PENDING("TechDefinition::DescendsFrom"); return {}; }
