#pragma once

#include <string>

#include "engine/core/enum.h"
#include "engine/graphs/blackboard.h"

namespace engine {

enum class GraphState { Stopped, Running, Paused };

// What a graph does when its object is deactivated.
enum class WhenDisabled { Stop, Pause, DoNothing };
ENUM(WhenDisabled, Stop, Pause, DoNothing);

// Runs a graph for its object: a flow graph or a behaviour tree. It starts by itself before its first update,
// and later whenever it is enabled and the graph does not run. To reach all graphs of an object, ask it for
// its GraphOwners.
class GraphOwner : public Component {
public:
    WhenDisabled when_disabled = WhenDisabled::Stop;
    bool starts_by_itself = true;
    Ref<Blackboard> blackboard;

    virtual GraphState state() const = 0;
    // Starts the graph from the beginning, or lets it go on when it is paused.
    virtual void StartGraph() = 0;
    virtual void PauseGraph() = 0;
    virtual void StopGraph() = 0;
    virtual void SendEvent(const std::string& /*event*/) {}

    void OnEnable() override;
    void Start() override;
    void OnDisable() override;
    void OnDestroy() override { StopGraph(); }

private:
    Fresh<bool> begun_;  // its Start has run

    FIELDS(GraphOwner, when_disabled, starts_by_itself, blackboard)
};

}  // namespace engine
