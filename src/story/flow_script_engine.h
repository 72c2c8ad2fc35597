#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "foundation/text/engine_words.h"

namespace engine {
class FlowScriptController;
}

// Keeps the permanent graphs, those below its object, which run for as long as a game is played. The world's
// scene has one.
class FlowScriptEngine : public engine::Component {
public:
    // Each game gets them fresh.
    static void StartAllBehaviours();
    // Play is over: stops them, and destroys every running script too.
    static void StopAllBehaviours();
    static void SendEvent(const std::string& event_name);
    // True, with an error, when there is none.
    static bool Assert();

    void Awake() override;

private:
    static inline Ref<FlowScriptEngine> _me;

    std::vector<Ref<engine::FlowScriptController>> _scripts;

    FIELDS(FlowScriptEngine)
};
