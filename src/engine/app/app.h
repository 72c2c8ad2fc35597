#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/callback.h"

namespace engine {

// One run of the game, from the first frame to the last. There is one at a time; a test may start many in a
// row, and none knows anything of those before.
class App {
public:
    // With a seed the run is repeatable: the same seed, frame times and input play the same game.
    explicit App(std::optional<std::uint64_t> seed = {});
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    // Everything that happens in one frame, in order.
    void Frame(float seconds);

    // Writes what the player sees now into a PNG file; answers whether that worked.
    static bool SaveScreenshot(const std::string& file);

    static void Quit() { quitting_ = true; }
    // The player closes the window. It quits, unless somebody who hears `closing` sets it to false.
    static void Close();
    static Event<bool&>& closing();
    static bool quitting() { return quitting_; }

private:
    static inline bool quitting_ = false;
};

}  // namespace engine
