#pragma once

#include <string>
#include <utility>
#include <vector>

// What a window says at its top about the object the player works at.
struct UniversalObjectInfo {
    std::string icon;
    std::string header;                                    // localised
    std::string descr;                                     // localised; empty hides the line
    std::string icon_color = "72573BFF";                   // red, green, blue and alpha, two digits each
    std::vector<std::pair<std::string, int>> right_items;  // item ids with their counts
};
