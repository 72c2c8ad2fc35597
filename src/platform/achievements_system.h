#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"

// How far the player is with the achievements of this game.
class AchievementsSystem {
private:
    std::vector<std::string> _completed_fully;
    std::vector<std::string> _completed;  // those that have to succeed several times,
    std::vector<int> _completed_n;        // and how often they have

    FIELDS(AchievementsSystem, _completed_fully, _completed, _completed_n)
};
