#pragma once

#include <string>

#include "engine/scene/routine.h"

// The steps behind the loading screen. Whatever goes wrong in them ends in a message and the main menu, never
// in a bar that stands still.
class LoadingSteps {
public:
    static void Run(engine::Routine steps);
    // Stops what has begun and tells the player; without a text, that the save can't be read.
    static void GiveUp(const std::string& message = {});
};
