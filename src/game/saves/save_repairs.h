#pragma once

#include <vector>

// Mends what older versions have left in a save, at each start of play until the game is saved again.
class SaveRepairs {
public:
    // The numbers, from 1 on, of the repairs that a save of this version gets.
    static std::vector<int> DueFor(float version);
};
