#pragma once

// The one counted source of chance for generating and building a level. A level is saved as its seed and a
// count of draws, so every draw has to keep its place.
class DungeonRandom {
public:
    // Goes to where the sequence of this seed stands after so many draws.
    static void SetRandomSeed(int seed, int random_calls_count);
    static bool RandomIsInitialized();
    static int GetRandomCallsCount();

    // Both are worked out in single precision.
    static float RandomFloat(float min, float max);
    static int RandomInt(int min, int max);  // min … max - 1
};
