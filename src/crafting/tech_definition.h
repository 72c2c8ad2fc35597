#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "data/balance_base_object.h"
#include "data/game_res.h"

// A technology that the player can buy with tech points, and what it unlocks. An id with "@" before it is
// unlocked without a word.
class TechDefinition : public BalanceBaseObject {
public:
    static constexpr int MAX_VISIBLE_UNLOCKS = 3;
    // The ids of the tech points.
    static constexpr std::array<std::string_view, 4> TECH_POINTS{"r", "g", "b", "v"};
    static constexpr bool IsTechPoint(std::string_view id) {
        for (const std::string_view point : TECH_POINTS) {
            if (point == id) return true;
        }
        return false;
    }

    int branch_type = 0;
    GameRes price;
    std::vector<std::string> crafts;
    std::vector<std::string> works;
    std::vector<std::string> phrases;
    std::vector<std::string> perks;
    std::vector<std::string> _parents;
    int x = 0;  // its place in the tree
    float y = 0;
    std::string icon;
    bool hidden = false;

    FIELDS(TechDefinition, branch_type, price, crafts, works, phrases, perks, _parents, x, y, icon, hidden)
};
