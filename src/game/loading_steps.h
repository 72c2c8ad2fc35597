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

// Another world in place of the one that is being played, without a way through the menu. Between Begin and
// Finish the game stands still, and objects and players may be destroyed and made.
class WorldChange {
public:
    // The player is in the middle of nothing that it would break off.
    static bool IsConvenient();
    // Ends a guest's scripts, closes windows and leaves the dungeon and the build mode.
    static void Begin();
    static void RemovePlayers();
    // Play goes on at the end of this frame, when the former objects are gone.
    static void Finish();
    static bool is_on();
};
