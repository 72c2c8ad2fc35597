/*
 * Ties the run of a graph to the enabling and disabling of its component.
 */
#include "engine/graphs/graph_owner.h"

namespace engine {

TYPE(Blackboard, Component);
TYPE(GraphOwner, Component);

void GraphOwner::OnEnable() {
    // Does nothing until Start has run; after that, a paused graph goes on.
    if (*begun_ && starts_by_itself && state() != GraphState::Running) StartGraph();
}

void GraphOwner::Start() {
    *begun_ = true;
    OnEnable();
}

void GraphOwner::OnDisable() {
    switch (when_disabled) {
        case WhenDisabled::Stop:
            return StopGraph();
        case WhenDisabled::Pause:
            return PauseGraph();
        case WhenDisabled::DoNothing:
            return;
    }
}

}  // namespace engine
