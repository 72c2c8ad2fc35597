// What is declared and not built yet.
// clang-format off
#include "crafting/buffs_logics.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Defines the same members as buffs_logics.cpp, so only one of the two can be linked. The default
// arguments stay in the header, because repeating them here would not compile.
auto BuffsLogics::AddBuff(const std::string& buff_id, std::optional<float> length , bool add_time_if_buff_exists ) -> void { PENDING("BuffsLogics::AddBuff"); }
auto BuffsLogics::RemoveBuff(const std::string& buff_id) -> void { PENDING("BuffsLogics::RemoveBuff"); }
// Alone among these it has a value to return; {} is an empty Shared, which callers read as "no
// such buff".
auto BuffsLogics::FindBuffByID(const std::string& buff_id) -> Shared<PlayerBuff> { PENDING("BuffsLogics::FindBuffByID"); return {}; }
auto BuffsLogics::GiveBuffIfNotExists(const BuffDefinition& buff) -> void { PENDING("BuffsLogics::GiveBuffIfNotExists"); }
auto BuffsLogics::RecalculateBuffs() -> void { PENDING("BuffsLogics::RecalculateBuffs"); }
auto BuffsLogics::UpdateEveryFrame() -> void { PENDING("BuffsLogics::UpdateEveryFrame"); }
auto BuffsLogics::CheckBuffsGiveConditions() -> void { PENDING("BuffsLogics::CheckBuffsGiveConditions"); }
