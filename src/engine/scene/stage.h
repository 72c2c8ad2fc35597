#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace engine {

// Runs the life of all components, phase by phase, as the frame asks for it.
class Stage {
public:
    // Takes the list of what is updated in this frame: whatever is activated from here on waits for the next.
    static void BeginFrame();
    static void RunStarts();
    static void RunEarlyUpdates();
    static void RunUpdates();
    static void RunLateUpdates();  // also of what was activated in this frame
    // Deletes what was destroyed in this frame.
    static void EndDestroyed();
    // Goes on with the routines that wait for the end of the frame, and deletes what they destroy.
    static void EndFrame();

private:
    friend class Component;

    // The running components of one phase in the order of their activation, with holes where one has left.
    struct List {
        std::vector<Component*> members;
        std::size_t count = 0;  // those that take part in this frame
        bool holes = false;
    };
    static List lists_[PHASES];
};

}  // namespace engine
