#pragma once

#include <string_view>

// Tells the makers of the game how it is played. Nothing is kept and nothing is sent; an amount that isn't
// above 0 gets a warning.
class Stats {
public:
    static void Init() {}
    static void DesignEvent(std::string_view) {}
    static void DesignEvent(std::string_view, float) {}
    static void PlayerAddMoney(float amount, std::string_view trader_name);
    static void PlayerDecMoney(float amount, std::string_view trader_name);
    static void ResourceEvent(bool is_source, std::string_view resource_name, float amount,
                              std::string_view item_type);
};
