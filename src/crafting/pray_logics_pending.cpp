// What is declared and not built yet.
// clang-format off
#include "crafting/pray_logics.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives the sermon methods bodies that name themselves to PENDING and then return empty values: a
// result with zero counts and no success, a chance of 0, and no place. The void ones leave the
// listeners and their parameters as they are.
auto PrayLogics::CalculatePray(const std::string& pray_event_id) -> PrayResult { PENDING("PrayLogics::CalculatePray"); return {}; }
auto PrayLogics::CalculatePray(const std::string& pray_event_id, const Def<CraftDefinition>& sermon, float church_quality) -> PrayResult { PENDING("PrayLogics::CalculatePray"); return {}; }
// A reference needs an object to refer to and there is none here, so this throws std::logic_error
// where the others return an empty value.
auto PrayLogics::last_pray_result() -> const PrayResult& { PENDING("PrayLogics::last_pray_result"); throw std::logic_error("not built yet"); }
auto PrayLogics::SuccessChance(const CraftDefinition& sermon, float church_quality) -> float { PENDING("PrayLogics::SuccessChance"); return {}; }
auto PrayLogics::DropPrayItems() -> void { PENDING("PrayLogics::DropPrayItems"); }
auto PrayLogics::InitPrayPlacesList() -> void { PENDING("PrayLogics::InitPrayPlacesList"); }
auto PrayLogics::GetPrayPlace() -> Ref<engine::SceneObject> { PENDING("PrayLogics::GetPrayPlace"); return {}; }
auto PrayLogics::SpreadFaithIncome(std::vector<Ref<WorldGameObject>>& prayers, int faith) -> void { PENDING("PrayLogics::SpreadFaithIncome"); }
auto PrayLogics::SpreadMoneyIncome(const std::vector<Ref<WorldGameObject>>& prayers, float money, float success_percent) -> void { PENDING("PrayLogics::SpreadMoneyIncome"); }
