#pragma once

// What the dungeon changes while the player is in it, and the ways in which that ends.
class DungeonVisit {
public:
    // Whether a level is loaded.
    static bool IsOn();
    // As behind a door, the player does nothing until he sees again: he takes no other stairs, and doesn't
    // die.
    static void GoDownTo(int level);
    static void StartMusic();
    static void StopMusic();
    // Notes what is left on the level, and takes it away.
    static void SaveAndRemoveLevel();
    // Takes level and music away; nothing is noted.
    static void Abandon();
};
