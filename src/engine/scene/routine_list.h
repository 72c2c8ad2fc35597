#pragma once

#include "engine/scene/routine.h"

namespace engine {

class Component;

// The routines that are running, in the order of their starts.
class RoutineList {
public:
    static void Start(Component& owner, Routine routine);
    // Ends all of this component; one that is just running stops at its next wait.
    static void End(const Component& owner);
    static void ResumeAfterUpdates();
    static void ResumeAtFrameEnd();
};

}  // namespace engine
