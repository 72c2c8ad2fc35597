#pragma once

#include <string>
#include <vector>

#include "engine/core/fields.h"

// How far the player is with the achievements of this game.
class AchievementsSystem {
public:
    // Counts for all achievements that listen to this key, and reports those that it completes.
    void CheckKeyQuests(const std::string& key, int increment = 1);
    bool IsCompleted(const std::string& id) const;

private:
    int& CountOf(const std::string& id);

    std::vector<std::string> _completed_fully;
    std::vector<std::string> _completed;  // those that have succeeded at least once,
    std::vector<int> _completed_n;        // and how often they have

    FIELDS(AchievementsSystem, _completed_fully, _completed, _completed_n)
};
