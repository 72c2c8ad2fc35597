#pragma once

#include <cstddef>
#include <string>
#include <vector>

#include "data/definitions/id.h"
#include "engine/core/fields.h"
#include "foundation/text/engine_words.h"

class LogicDefinition;

// When one of the world's logics runs next, and which of its scripts run now.
class LogicData {
public:
    std::string id;  // of its LogicDefinition

    LogicData() = default;
    explicit LogicData(std::string logic_id);

    Def<LogicDefinition> definition() const;
    // Whether scripts of its last run are still to end.
    bool executing() const { return !_waiting_finish_scripts.empty(); }

    // The first time of a schedule after a moment. Without a period that is its start, or the moment itself
    // when the start has passed.
    static float NextTimeAfter(float now, float start, float period);
    float GetNextExecutionTime() const;
    // Runs it when it is due and its condition holds.
    void Update();
    // Runs it out of turn, and answers whether it did.
    bool ForceExecute(bool check_condition);

    // No script outlives a save.
    void OnAfterDeserialize();
    void OnSmartPostDeserialize() { OnAfterDeserialize(); }

private:
    using Scripts = std::vector<Id<Named::Script>>;

    // Whether it is due; a periodic one moves on to its next time.
    bool CheckPeriod();
    void Execute();
    void RunScripts(const Scripts& scripts);
    // Starts the scripts from this place up to the next ">".
    void RunGroup(const Scripts& scripts, std::size_t first);
    void RunScript(const Scripts& scripts, std::size_t place);
    void OnScriptFinished(const Scripts& scripts, std::size_t place);

    float _next_execution_time = 0;  // in days; 0 is never
    bool _started = false;
    bool _is_beginning = false;  // its own formulas can't begin it again
    Scripts _running_scripts;
    Scripts _waiting_finish_scripts;
    mutable Def<LogicDefinition> _definition;

    FIELDS(LogicData, id, _next_execution_time, _started, _running_scripts, _waiting_finish_scripts)
};

// What the world does by itself at its time: the cart at dusk, the grass that grows back.
class GameLogics {
public:
    // At the start of play: one state for each logic of the table, the saved one where there is one.
    void Init();
    // Every frame; nothing happens while the game's time stands still.
    void Update();

    // Holds until the next Init or Update.
    LogicData* GetLogicByID(const std::string& id);
    // It runs on schedule no more. False when it was listed before.
    bool AddToBlackList(const std::string& logic_id);
    // Runs a logic now, and answers whether it did. Only the check keeps to the black list.
    bool ForceExecute(const std::string& id, bool check_condition = false);
    bool ForceExecuteCond(const std::string& id) { return ForceExecute(id, true); }

private:
    bool IsBlackListed(const std::string& id) const;

    std::vector<LogicData> _logics;
    std::vector<std::string> _black_list;
    bool _initialized = false;

    FIELDS(GameLogics, _logics, _black_list, _initialized)
};
