#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"

// When one of the world's logics runs next, and which of its scripts run now.
class LogicData {
public:
    std::string id;  // of its LogicDefinition

private:
    float _next_execution_time = 0;
    bool _started = false;
    std::vector<std::string> _running_scripts;
    std::vector<std::string> _waiting_finish_scripts;

    FIELDS(LogicData, id, _next_execution_time, _started, _running_scripts, _waiting_finish_scripts)
};

// What the world does by itself at its time.
class GameLogics {
private:
    std::vector<LogicData> _logics;
    std::vector<std::string> _black_list;  // those that never run again
    bool _initialized = false;

    FIELDS(GameLogics, _logics, _black_list, _initialized)
};
