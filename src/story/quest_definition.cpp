/*
 * Decides whether a quest may start, and sets off the scripts and expressions that belong to its
 * start, success and failure.
 */
#include "story/quest_definition.h"

#include "story/gs.h"
#include "story/quest_system.h"

TYPE(QuestDefinition, BalanceBaseObject);

namespace {

void RunIfNamed(const std::string& script) {
    if (!script.empty()) GS::RunFlowScript(script);
}

// Runs them in list order for their effects; the results are dropped.
void EvaluateAll(const std::vector<SmartExpression>& expressions) {
    for (const SmartExpression& expression : expressions) expression.Evaluate();
}

}  // namespace

bool QuestDefinition::IsReadyToStart(const QuestSystem& quest_system) const {
    // Stands before the draw, so a one-time quest that has been executed is refused whatever its
    // chance.
    if (one_time_quest && quest_system.CheckIfQuestWasExecuted(id)) return false;
    return start_trigger.EvaluateChance();
}

void QuestDefinition::StartStartingScripts() const { RunIfNamed(start_script); }
void QuestDefinition::StartSucceedScript() const { RunIfNamed(success_script); }
void QuestDefinition::StartFailedScript() const { RunIfNamed(fail_script); }
void QuestDefinition::ExpressionsSuccess() const { EvaluateAll(success_expressions); }
void QuestDefinition::ExpressionsFail() const { EvaluateAll(fail_expressions); }
