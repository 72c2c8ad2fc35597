#pragma once

#include "foundation/text/engine_words.h"

class SaveSlotData;

// From a save into play, and out of it again.
class GameSession {
public:
    // Both call back when the world of the save is in the scene. When they fail, the player is told and the
    // main menu opens.
    static void OnNewGame(Callback<> on_loaded);
    static void OnLoadSlot(Shared<SaveSlotData> slot, Callback<> on_loaded);
    static void StartPlayingGame();
    // Saves nothing.
    static void StopPlayingGame();
    // Before a world is built anew.
    static void PrepareScene();
};
