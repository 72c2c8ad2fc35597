#pragma once

#include <string>
#include <vector>

#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"
#include "expressions/smart_expression.h"

class QuestSystem;

// A quest: the keys that can start it, the chances that it starts, succeeds and fails, and what follows. A
// running quest keeps a copy in the save.
class QuestDefinition : public BalanceBaseObject {
public:
    SmartExpression start_trigger;
    SmartExpression success_trigger;
    SmartExpression fail_trigger;
    std::vector<std::string> start_key;
    GameRes rew_on_success_params;
    GameRes rew_on_fail_params;
    bool one_time_quest = false;
    Id<Named::Script> start_script;
    Id<Named::Script> success_script;
    Id<Named::Script> fail_script;
    bool quest_visible = false;
    std::string arrow_wgo_custom_tag;  // the object that an arrow points to
    Id<Named::Object> arrow_wgo_obj_id;
    std::vector<SmartExpression> success_expressions;
    std::vector<SmartExpression> fail_expressions;

    // Each of the three draws its chance anew; an empty trigger means never.
    bool IsReadyToStart(const QuestSystem& quest_system) const;
    bool IsSucceed() const { return success_trigger.EvaluateChance(); }
    bool IsFailed() const { return fail_trigger.EvaluateChance(); }

    // Nobody waits for these scripts.
    void StartStartingScripts() const;
    void StartSucceedScript() const;
    void StartFailedScript() const;
    void ExpressionsSuccess() const;
    void ExpressionsFail() const;

    void InitQuestStartTriggers() const {}
    void InitQuestEndTriggers() const {}

    FIELDS(QuestDefinition, start_trigger, success_trigger, fail_trigger, start_key, rew_on_success_params,
           rew_on_fail_params, one_time_quest, start_script, success_script, fail_script, quest_visible,
           arrow_wgo_custom_tag, arrow_wgo_obj_id, success_expressions, fail_expressions)
};
