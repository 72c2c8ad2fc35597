#pragma once

namespace engine {

// The objects and components that are on their way out.
class Destruction {
public:
    // Ends and deletes all that is due, and what their last callbacks destroy in turn.
    static void Finish();
    // Forgets what still waits for its time, when a game ends.
    static void Forget();
};

}  // namespace engine
