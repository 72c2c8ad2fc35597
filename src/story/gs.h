#pragma once

#include <string>

#include "foundation/engine_words.h"

namespace engine {
class FlowScriptController;
}

// What scripts can do with the game as a whole.
class GS {
public:
    // Starts a script that belongs to no object. Calls back with its name when it has finished.
    static Ref<engine::FlowScriptController> RunFlowScript(
        const std::string& uscript_name, Callback<const std::string&> on_finished = nullptr);
};
