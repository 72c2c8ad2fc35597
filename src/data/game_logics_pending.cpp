// What is declared and not built yet.
// clang-format off
#include "data/game_logics.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// The definitions below name their class first and their return type last, so class names such as
// `Scripts` are found without a prefix.
LogicData::LogicData(std::string logic_id) {}
auto LogicData::definition() const -> Def<LogicDefinition> { PENDING("LogicData::definition"); return {}; }
// Once past the mark, the `{}` gives 0, the value that `_next_execution_time` keeps for never.
auto LogicData::GetNextExecutionTime() const -> float { PENDING("LogicData::GetNextExecutionTime"); return {}; }
auto LogicData::Update() -> void { PENDING("LogicData::Update"); }
// Gives false, which tells the caller that the logic did not run; `GameLogics::ForceExecute`
// answers the same way.
auto LogicData::ForceExecute(bool check_condition) -> bool { PENDING("LogicData::ForceExecute"); return {}; }
auto LogicData::OnAfterDeserialize() -> void { PENDING("LogicData::OnAfterDeserialize"); }
// False stands for not due.
auto LogicData::CheckPeriod() -> bool { PENDING("LogicData::CheckPeriod"); return {}; }
auto LogicData::Execute() -> void { PENDING("LogicData::Execute"); }
// `Scripts` is a private alias of the class; it can be named here because the parameters come
// after `LogicData::`.
auto LogicData::RunScripts(const Scripts& scripts) -> void { PENDING("LogicData::RunScripts"); }
auto LogicData::RunGroup(const Scripts& scripts, std::size_t first) -> void { PENDING("LogicData::RunGroup"); }
auto LogicData::RunScript(const Scripts& scripts, std::size_t place) -> void { PENDING("LogicData::RunScript"); }
auto LogicData::OnScriptFinished(const Scripts& scripts, std::size_t place) -> void { PENDING("LogicData::OnScriptFinished"); }
auto GameLogics::Init() -> void { PENDING("GameLogics::Init"); }
auto GameLogics::Update() -> void { PENDING("GameLogics::Update"); }
// Gives a null pointer, so a caller has to test the result before using it.
auto GameLogics::GetLogicByID(const std::string& id) -> LogicData* { PENDING("GameLogics::GetLogicByID"); return {}; }
auto GameLogics::AddToBlackList(const std::string& logic_id) -> bool { PENDING("GameLogics::AddToBlackList"); return {}; }
auto GameLogics::ForceExecute(const std::string& id, bool check_condition ) -> bool { PENDING("GameLogics::ForceExecute"); return {}; }
auto GameLogics::IsBlackListed(const std::string& id) const -> bool { PENDING("GameLogics::IsBlackListed"); return {}; }
