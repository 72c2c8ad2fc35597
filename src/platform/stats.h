#pragma once

#include <string_view>

// Tells the makers of the game how it is played. Nothing is sent.
class Stats {
public:
    static void DesignEvent(std::string_view) {}
};
